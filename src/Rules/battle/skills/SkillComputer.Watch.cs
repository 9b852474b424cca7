namespace Ostrel;

/// <summary>The watch list of monsters on which a hit leaves an effect for a fixed time after the last hit.</summary>
public abstract partial class SkillComputer
{
    /// <summary>Notes a hit; false when the monster is new to the list and the effect is to be applied.</summary>
    public bool findMonsterID(LinkedList<IntKeyValuePair> monsterIDs, int monsterID)
    {
        for (var node = monsterIDs.First; node != null; node = node.Next)
        {
            if (node.Value.key == monsterID)
            {
                node.Value = new IntKeyValuePair(monsterID, LogicTime.frameCount);
                return true;
            }
        }

        if (monsterIDs.Count == 0)
        {
            ComputeContext.battleManager.skillManager.addLimitSkill(this);
        }

        monsterIDs.AddLast(new IntKeyValuePair(monsterID, LogicTime.frameCount));
        return false;
    }

    /// <summary>Takes the next monster off the list whose time is up and that still lives: its effect is to be undone.</summary>
    public static Monster? removeMonsterID(LinkedList<IntKeyValuePair> monsterIDs, int durationMS)
    {
        var table = ComputeContext.battleManager.table;
        if (table == null)
        {
            monsterIDs.Clear();
            return null;
        }

        for (var node = monsterIDs.First; node != null;)
        {
            var next = node.Next;
            if ((LogicTime.frameCount - node.Value.value) * ComputeContext.FIX_UPDATE_TIME >= durationMS)
            {
                monsterIDs.Remove(node);
                if (table.getMonsterFromLogic(node.Value.key) is { isDead: false } monster)
                {
                    return monster;
                }
            }

            node = next;
        }

        return null;
    }
}
