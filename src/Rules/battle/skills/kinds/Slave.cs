namespace Ostrel;

/// <summary>
/// A rule of the game, carried by no unit: at the end of a round a builder is paid for his living slaves, if a
/// slaveholder of his lives, too.
/// </summary>
public class Slave : HookSkill
{
    public ProtectedInt slaveholderGold = 0;
    public ProtectedInt gold = 0;
    public string slaveholderName;
    public string slaveName;

    public override bool checkSub() => SkillParameters.accept(
        slaveholderGold > 0 && gold > 0 && !string.IsNullOrEmpty(slaveholderName) && !string.IsNullOrEmpty(slaveName),
        $"slaveholderGold={slaveholderGold} gold={gold} slaveholderName={slaveholderName} slaveName={slaveName}");

    /// <summary>Pays all seats; returns what the local player is told that he earned.</summary>
    public int endRoundCompute(Monster monster)
    {
        if (ComputeContext.battleManager?.table is not { } table)
        {
            return 0;
        }

        var income = new int[Table.SeatCount];
        var hasSlaveholder = new bool[Table.SeatCount];
        foreach (var pair in table.monsterDic_)
        {
            var unit = pair.Value;
            if (unit.builderPos == 0 || unit.isDead)
            {
                continue;
            }

            if (unit.basicName == slaveholderName)
            {
                income[unit.builderPos] += slaveholderGold;
                hasSlaveholder[unit.builderPos] = true;
            }
            else if (unit.basicName == slaveName)
            {
                income[unit.builderPos] += gold;
            }
        }

        foreach (var player in table.players)
        {
            if (player != null && hasSlaveholder[player.position])
            {
                player.changeGold(income[player.position], false, true);
            }
        }

        int seat = PlayerManager.player.position;
        return hasSlaveholder[seat] || BattleMode.logicVersion < 11 ? income[seat] : 0;
    }
}
