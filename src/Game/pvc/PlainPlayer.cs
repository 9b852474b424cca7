namespace Ostrel.Game;

/// <summary>
/// A player without a plan, as a measure for the others: builds what it can pay, or one fighter only, and takes it up to
/// its final form.
/// </summary>
public sealed class PlainPlayer
{
    private readonly OstrelTableIF table;
    private readonly OstrelDef.RobotPlayer player;

    /// <summary>The stages from the kind that is placed to the one that is wanted; none for a player that takes anything.</summary>
    private readonly string[]? stages;
    private int lastSecond = -1;

    public PlainPlayer(OstrelTableIF table, Player player, int rule, string? kind)
    {
        this.table = table;
        this.player = new OstrelDef.RobotPlayer(player.playerID, player.position, App.Instance.logicVersion, rule, table, OstrelDef.DifficultyLevel.Idiot);
        stages = kind == null ? null : stagesTo(kind);
    }

    /// <summary>One order a second while there is time to build.</summary>
    public void update(byte step)
    {
        var second = table.nowSec();
        if (second == lastSecond || !table.buildingStep(step) || table.buildingLeftSec() < 2)
        {
            return;
        }

        lastSecond = second;
        var gold = table.getCurrentGold(player.playerID);
        if (stages != null && upgradeOne(gold, stages))
        {
            return;
        }

        var names = stages == null ? table.getCanBuildMonsters(player.playerID) : stages[..1];
        var dearest = names.Select(name => table.getMonsterBasic(0, name)).OfType<OstrelDef.MonsterBasic>().Where(kind => kind.gold <= gold).MaxBy(kind => kind.gold);
        if (dearest != null)
        {
            place(dearest);
        }
    }

    private void place(OstrelDef.MonsterBasic kind)
    {
        if (table.getCurrentFreeFood(player.playerID) < kind.food && table.upgradeFood(player.playerID) < kind.food)
        {
            return;
        }

        // The food may have taken the gold that was meant for the fighter.
        if (table.getCurrentGold(player.playerID) < kind.gold)
        {
            return;
        }

        var point = new OstrelDef.XAndZ();
        var plan = new OstrelMonsterLimit { basic = kind };
        if (!new BuildPositionCompute().compute(table, player, 0, false, false, false, false, null, point))
        {
            return;
        }

        var id = table.buildMonster(player.playerID, kind.name, point.x, point.z);
        if (id != 0)
        {
            player.monsters.add(new OstrelDef.OstrelMonster { monsterID = id, posX = point.x, posZ = point.z, basic = kind, limit = plan });
        }
    }

    private bool upgradeOne(int gold, string[] stages)
    {
        for (var i = 0; i < player.monsters.count(); i++)
        {
            var fighter = player.monsters.get(i);
            var stage = Array.IndexOf(stages, fighter.basic.name) + 1;
            if (stage == stages.Length)
            {
                continue;
            }

            var next = table.getMonsterBasic(0, stages[stage]);
            var id = gold < next!.gold ? 0 : table.upgradeMonster(player.playerID, next.name, fighter.monsterID, fighter.basic.name);
            if (id != 0)
            {
                fighter.monsterID = id;
                fighter.basic = next;
                return true;
            }
        }

        return false;
    }

    private static string[] stagesTo(string kind)
    {
        var basics = ComputeContext.scriptDataManager.scriptData.playerMonsterBasics;
        var stages = new List<string>();
        for (var name = kind; name != null; name = basics.FirstOrDefault(basic => basic.upgradeMonsterNames?.Contains(name) == true)?.name)
        {
            stages.Insert(0, name);
        }

        return [.. stages];
    }
}
