namespace Ostrel;

/// <summary>A unit as the scheduler sees it: base of its record in path finding and of its record in the view index.</summary>
public class AstarDblQueueObj
{
    public AstarMonsterInGrid m;
    public readonly AstarDblQueueItem normalItem;

    /// <summary>Made when the unit is first seen leaked.</summary>
    public AstarDblQueueItem? leakItem;

    public AstarDblQueueObj(AstarMonsterInGrid m)
    {
        this.m = m;
        normalItem = new AstarDblQueueItem(this);
    }

    public int id => m.monsterID;

    public bool leaked
    {
        get
        {
            var result = m.monster.leaked;
            if (result)
            {
                leakItem ??= new AstarDblQueueItem(this);
            }

            return result;
        }
    }

    public bool isAliveBuildFighter => !m.monster.isDead && !m.monster.destroyed && m.monster.isPlayerMonster;
}
