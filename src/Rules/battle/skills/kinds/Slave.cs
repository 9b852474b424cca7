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
    public int endRoundCompute(Monster? monster)
    {
        if (ComputeContext.battleManager.table is not { } table)
        {
            return 0;
        }

        foreach (var player in table.players)
        {
            if (player != null && payFor(livingOf(table, player.position)) is > 0 and var pay)
            {
                player.changeGold(pay, false, true);
            }
        }

        var mine = livingOf(table, PlayerManager.player.position);
        return BattleMode.logicVersion < 11 ? worthOf(mine) : payFor(mine);
    }

    /// <summary>What these units earn their builder.</summary>
    public int payFor(ICollection<string> kinds) => kinds.Contains(slaveholderName) ? worthOf(kinds) : 0;

    public static List<string> livingOf(Table table, int seat)
    {
        List<string> kinds = [];
        foreach (var unit in table.monsters)
        {
            if (unit.builderPos == seat && !unit.isDead)
            {
                kinds.Add(unit.basicName);
            }
        }

        return kinds;
    }

    private int worthOf(ICollection<string> kinds) => kinds.Sum(kind => kind == slaveholderName ? slaveholderGold : kind == slaveName ? (int)gold : 0);
}
