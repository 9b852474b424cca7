/*
 * Plays one seat by simple greedy rules, giving its orders straight to the table. The first update
 * in each new second of building time reads the purse, then tries the next stage of the wanted
 * fighter, then the taught extras, and last the placing of a new fighter. Successful placements
 * and upgrades are mirrored in player.monsters, and later upgrades name their target by the id and
 * kind kept there, so that list must follow the table.
 */
namespace Ostrel.Game;

/// <summary>
/// A player without a plan, as a measure for the others: builds what it can pay, or one fighter only, and takes it up to
/// its final form. One who was taught does what the guide shows: upgrades, hires lumberjacks, builds a hero and sends creeps, too.
/// </summary>
public sealed class PlainPlayer
{
    private const string Hero = "h_conglinshouhuzhe";
    private const string Creep = "7_shandianxiyi";

    /// <summary>An order beside the army may take one part in so many of the purse.</summary>
    private const int PartOfPurse = 3;

    private readonly OstrelTableIF table;
    private readonly OstrelDef.RobotPlayer player;

    /// <summary>The stages from the kind that is placed to the one that is wanted; none for a player that takes anything.</summary>
    private readonly string[]? stages;
    private readonly bool wasTaught;
    /// <summary>
    /// Starts at -1 so that second 0 also counts as new.
    /// </summary>
    private int lastSecond = -1;
    /// <summary>
    /// Set only once the hero stands, so a failed attempt is repeated in a later second.
    /// </summary>
    private bool hasHero;

    public PlainPlayer(OstrelTableIF table, Player player, int rule, ComputerBattle.Side side)
    {
        this.table = table;
        this.player = new OstrelDef.RobotPlayer(player.playerID, player.position, App.Instance.logicVersion, rule, table, OstrelDef.DifficultyLevel.Idiot);
        stages = side.Kind == null ? null : stagesTo(side.Kind);
        wasTaught = side.WasTaught;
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
        // A successful upgrade ends the turn, since gold was read before it and no longer matches
        // the purse.
        if ((stages != null && upgradeOne(gold, stages)) || (wasTaught && doAsTaught(gold)))
        {
            return;
        }

        // Only the first stage is ever placed; upgradeOne brings it to the later ones.
        var names = stages == null ? table.getCanBuildMonsters(player.playerID) : stages[..1];
        // Names without data drop out, and MaxBy gives null when nothing is affordable, so the
        // second passes without a placement.
        var dearest = names.Select(name => table.getMonsterBasic(0, name)).OfType<OstrelDef.MonsterBasic>().Where(kind => kind.gold <= gold).MaxBy(kind => kind.gold);
        if (dearest != null)
        {
            place(dearest);
        }
    }

    /// <summary>
    /// True when a lumberjack, the hero or an upgrade was ordered, which keeps update from placing
    /// a fighter too. The creep depends on lumber alone and doesn't end the turn.
    /// </summary>
    private bool doAsTaught(int gold)
    {
        var id = player.playerID;
        var prices = table.getSpriteInfo();
        if (table.getCurrentLumber(id) >= table.needMonsterBasic(1, Creep).lumber + table.upFoodNeedLumber())
        {
            table.createWoodMonster(id, Creep);
        }

        // With a price of 50, the purse must hold 150 before a lumberjack is hired.
        if (table.getCurrentTroops(id) >= prices.buildSpriteNeedTroop && table.getCurrentFeller(id) < prices.maxSprites
            && gold >= prices.buildGold * PartOfPurse && table.buildFeller(id) > 0)
        {
            return true;
        }

        return buildHero(gold) || upgradeAny(gold);
    }

    private bool buildHero(int gold)
    {
        var hero = table.needMonsterBasic(2, Hero);
        if (hasHero || gold < hero.gold * PartOfPurse)
        {
            return false;
        }

        hasHero = place(hero);
        return hasHero;
    }

    /// <summary>
    /// Goes through the fighters in the order they were placed and stops at the first success.
    /// Other than for a hero's level, the first upgrade name is taken; a kind without one is passed
    /// over.
    /// </summary>
    private bool upgradeAny(int gold)
    {
        for (var i = 0; i < player.monsters.count(); i++)
        {
            var fighter = player.monsters.get(i);
            if (fighter.basic.name == Hero && levelUp(fighter, gold))
            {
                return true;
            }

            if (ComputeContext.scriptDataManager.getMonsterBasic(fighter.basic.name)?.upgradeMonsterNames is [var name, ..]
                && upgrade(fighter, table.needMonsterBasic(0, name), gold))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// The current level is the index of the troops needed for the next one: with conditions 5 and
    /// 10, a hero at level 1 needs 10, and at level 2 it is finished. The upgrade comes last in the
    /// test because it places the order, and it names the hero's own kind as the next.
    /// </summary>
    private bool levelUp(OstrelDef.OstrelMonster hero, int gold)
    {
        var troops = table.getHeroTroopsCondition();
        if (hero.heroLevel >= troops.Length || table.getCurrentTroops(player.playerID) < troops[hero.heroLevel] || !upgrade(hero, hero.basic, gold))
        {
            return false;
        }

        hero.heroLevel++;
        return true;
    }

    private bool place(OstrelDef.MonsterBasic kind)
    {
        // Food is bought only when the free food is too little; the result counts as the free food
        // afterwards.
        if (table.getCurrentFreeFood(player.playerID) < kind.food && table.upgradeFood(player.playerID) < kind.food)
        {
            return false;
        }

        // The food may have taken the gold that was meant for the fighter.
        if (table.getCurrentGold(player.playerID) < kind.gold)
        {
            return false;
        }

        var point = new OstrelDef.XAndZ();
        var plan = new OstrelMonsterLimit { basic = kind };
        if (!new BuildPositionCompute().compute(table, player, 0, false, false, false, false, null, point))
        {
            return false;
        }

        var id = table.buildMonster(player.playerID, kind.name, point.x, point.z);
        if (id == 0)
        {
            return false;
        }

        player.monsters.add(new OstrelDef.OstrelMonster { monsterID = id, posX = point.x, posZ = point.z, basic = kind, limit = plan });
        return true;
    }

    private bool upgradeOne(int gold, string[] stages)
    {
        for (var i = 0; i < player.monsters.count(); i++)
        {
            var fighter = player.monsters.get(i);
            // For stages A, B, C a fighter of kind A gives 0 + 1, so B is next; C gives 3, the
            // length, and is finished.
            var stage = Array.IndexOf(stages, fighter.basic.name) + 1;
            if (stage == stages.Length)
            {
                continue;
            }

            if (upgrade(fighter, table.needMonsterBasic(0, stages[stage]), gold))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Too little gold counts like a refusal, id 0, without asking the table. On success the new id
    /// and kind must be stored, or the next order would name a fighter by its old ones.
    /// </summary>
    private bool upgrade(OstrelDef.OstrelMonster fighter, OstrelDef.MonsterBasic next, int gold)
    {
        var id = gold < next.gold ? 0 : table.upgradeMonster(player.playerID, next.name, fighter.monsterID, fighter.basic.name);
        if (id == 0)
        {
            return false;
        }

        fighter.monsterID = id;
        fighter.basic = next;
        return true;
    }

    /// <summary>
    /// Walks back from the wanted kind to the one that upgrades into it, putting each in front: if
    /// A becomes B and B becomes C, asking for C gives A, B, C. The upgrades must not form a ring,
    /// or the walk wouldn't end.
    /// </summary>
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
