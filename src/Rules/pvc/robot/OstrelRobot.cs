/*
 * Runs the computer players of one table. The first addPlayer sets up the helpers, and until then
 * update does nothing. update lets the players use lumber in each call, and in the first call of a
 * new second it passes those whose waiting time is over to play. play refreshes the player's linfo
 * and then goes through technology, food, hero and fighters; these steps share linfo, so its gold
 * and food are read again after technology or a raise of food.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ostrel;

/// <summary>
/// Plays the computer's seats. Lumber is looked at in every call; the costly decisions once a second of the clock
/// for each player.
/// </summary>
public class OstrelRobot : OstrelRobotIF
{
    private const int HeroGold = 25;
    private const string Militia = "7_minbing";

    private CanBuildMonsters cbm_ = null!;
    private BuildHero bh = null!;
    private TechUpgrade tu = null!;
    private OstrelTableIF lt = null!;
    private OstrelDef.RobotTable? rt;
    /// <summary>
    /// The clock second last acted on; any different value lets the next pass through.
    /// </summary>
    private int lastUpdateSec_;
    /// <summary>
    /// Counts the seconds acted on and is shared by the players, so one who joins later finds part
    /// of his waitSecToStartBuild already used up.
    /// </summary>
    private int updated_;

    /// <summary>
    /// Another call would replace rt and lose the players in it, so addPlayer calls this only while
    /// rt is null.
    /// </summary>
    [MemberNotNull(nameof(rt))]
    public void init(OstrelTableIF table)
    {
        lt = table;
        cbm_ = new CanBuildMonsters();
        cbm_.init(table);
        bh = new BuildHero();
        tu = new TechUpgrade(table);
        rt = new OstrelDef.RobotTable(table);
    }

    public OstrelTableIF getTable() => lt;

    public void addPlayer(OstrelTableIF table, long playerID, byte position, int ruleid, OstrelDef.DifficultyLevel dl)
    {
        if (rt == null)
        {
            init(table);
        }

        // An ID that is already seated is left as it is, so a repeated call changes nothing.
        for (var i = 0; i < rt.players.count(); i++)
        {
            if (rt.players.get(i).playerID == playerID)
            {
                return;
            }
        }

        rt.players.add(new OstrelDef.RobotPlayer(playerID, position, BattleMode.logicVersion, ruleid, lt, dl));
        lt.log(playerID, position, "robot start room:" + table.getRoomID() + " table:" + table.getTableID());
    }

    /// <summary>Who comes back to a battle has fighters there that he hasn't built in this process.</summary>
    public void takeOver(long playerID, int monsterID, string name, int x, int z, int level)
    {
        // While rt is null the count is null, the comparison is false and the loop does not run.
        for (var i = 0; i < rt?.players.count(); i++)
        {
            var player = rt.players.get(i);
            // A fighter that the player already has is skipped, so a repeated call does not enter
            // it twice.
            if (player.playerID != playerID || player.has(monsterID, x, z))
            {
                continue;
            }

            if (lt.needMonsterBasic(0, name).type == MonsterBasic.HeroType)
            {
                BuildHero.add(player, lt, monsterID, name, x, z, level);
            }
            else
            {
                cbm_.takeOver(monsterID, x, z, name, player, lt);
            }
        }
    }

    public void update(int round, byte step)
    {
        if (rt == null)
        {
            return;
        }

        for (var i = 0; i < rt.players.count(); i++)
        {
            var player = rt.players.get(i);
            // Lumber is left alone until the player has at least one monster. This stands before
            // the test of the second, which would otherwise hold it back.
            if (player.monsters.count() > 0)
            {
                player.wu.useWood(player.playerID, player.position, lt, round, step, player.difficultyLevel, player.enterMS);
            }
        }

        if (step == lt.battleStepValue())
        {
            lt.healKingIfNeed();
        }

        var second = lt.nowSec();
        if (second == lastUpdateSec_)
        {
            return;
        }

        lastUpdateSec_ = second;
        updated_++;

        // The build of a PK is planned as the next round's; the round before a boss as the boss's.
        var afterPK = lt.pkBuildingStep(step);
        // Round 9 is planned as 10 and round 19 as 20. After a PK, round 12 is planned as 13 with
        // the building step, although the clock is still in 12.
        var plannedRound = afterPK || (round + 1) % 10 == 0 ? round + 1 : round;
        var plannedStep = afterPK ? lt.buildingStepValue() : step;
        for (var i = 0; i < rt.players.count(); i++)
        {
            var player = rt.players.get(i);
            if (updated_ >= player.waitSecToStartBuild)
            {
                play(player, plannedRound, plannedStep, rt.kulouBuild);
            }
        }
    }

    /// <summary>One player's second.</summary>
    private void play(OstrelDef.RobotPlayer p, int round, byte step, OstrelDef.IntRe kulouBuild)
    {
        var info = p.linfo;
        var battle = step == lt.battleStepValue();
        info.round = round;
        info.step = step;
        info.freeFood = lt.getCurrentFreeFood(p.playerID);
        info.gold = lt.getCurrentGold(p.playerID);
        // Must follow the filling of info, because the answer depends on info.round.
        var worksOnTechnology = toUpgradeTech(p, battle);
        // Asks again in every second of that battle in which 20 lumber are at hand.
        if (battle && round == 2 && info.longluanlingzhu1 && lt.getCurrentLumber(p.playerID) >= 20)
        {
            lt.createWoodMonster(p.playerID, Militia);
        }

        if (worksOnTechnology)
        {
            // A waiting upgrade lifts averageTech to at least 4 before TechUpgrade reads info.
            if (info.waitingToBeGig && info.averageTech <= 3)
            {
                info.averageTech = 4;
            }

            tu.upgrade(p.playerID, 0, info, lt, p.difficultyLevel, p.enterMS);
            // The steps below decide by the gold and food in info, so they need the values left
            // after the technology.
            readPurse(p, lt);
        }

        var left = lt.buildingLeftSec();
        // Technology may go on outside the building time, but nothing below may.
        if (left < 2 || !lt.buildingStep(step))
        {
            return;
        }

        if (info.freeFood <= 0)
        {
            var food = lt.upgradeFood(p.playerID);
            if (food >= 1)
            {
                info.freeFood = food;
                info.gold = lt.getCurrentGold(p.playerID);
            }
        }

        var clever = p.difficultyLevel != OstrelDef.DifficultyLevel.Idiot;
        // In these cases the hero comes before the fighters and so has the first claim on the
        // gold.
        if (clever && info.freeFood >= 1 && info.gold >= HeroGold && (round > 8 || info.needHero))
        {
            bh.build(p, lt, null);
        }

        // The fighters' build stands first in the condition so that it runs at every level, Idiot
        // included. A -1 ends the second, so no hero takes gold after it.
        if (cbm_.build(p, lt, bh, kulouBuild) == -1 || !clever || info.gold < HeroGold)
        {
            return;
        }

        // In rounds 7 and 8 the hero normally waits until fewer than 10 seconds are left, so
        // fighters get the gold first; with equipment and no hero built yet he comes at once.
        if (round is 7 or 8 && (left < 10 || (!info.heroBuilt && lt.heroHasEquipement(p.playerID))))
        {
            bh.build(p, lt, null);
        }
        else if (round == 2 && left >= 3 && info.xueshanfeihu8 && lt.getCurrentTroops(p.playerID) < 350)
        {
            bh.build(p, lt, null);
        }
    }

    private bool toUpgradeTech(OstrelDef.RobotPlayer p, bool battle)
    {
        var info = p.linfo;
        var leakRound = lt.getMyLastLeakRound(p.playerID);
        // During a battle this round's building time is over, so the next round is the one judged.
        var fighting = CanBuildMonsters.isFightingRound(info.round + (battle ? 1 : 0), info.round5, info.lastBuildRound, p.difficultyLevel);
        if (info.round % 10 == 0)
        {
            lt.log(p.playerID, p.position, "toUpgradeTech = false toUpgradeTech");
            return false;
        }

        // After a leak in round 5, rounds 5 and 6 get no technology. From 7 on it is allowed even
        // with an upgrade waiting, because the tests further down are not reached.
        if (leakRound is >= 1 and <= 9)
        {
            if (leakRound != info.round && leakRound != info.round - 1)
            {
                return true;
            }

            lt.log(p.playerID, p.position, "toUpgradeTech=false leakRound:" + leakRound + "==round:" + info.round + " || leakRound==(round-1)");
            return false;
        }

        // Without a waiting upgrade technology is free to go on. With one, a single fighter
        // forbids it, two allow it only with no hero and no fighting round, and other counts only
        // ask that it be no fighting round.
        var works = !info.waitingToBeGig || info.count switch
        {
            1 => false,
            2 => !(info.heroBuilt || fighting),
            _ => !fighting,
        };
        if (!works)
        {
            lt.log(p.playerID, p.position, "toUpgradeTech=false waitingToBeGig:" + info.waitingToBeGig + " p.linfo.count:" + info.count
                + " p.linfo.heroBuilt:" + info.heroBuilt + " fightingRound:" + fighting);
        }

        return works;
    }

    /// <summary>Keeps the last values when the battle has none to give.</summary>
    internal static void readPurse(OstrelDef.RobotPlayer p, OstrelTableIF table)
    {
        var food = table.getCurrentFreeFood(p.playerID);
        // Zero is a real value and is stored; only a negative one leaves the old in place.
        if (food >= 0)
        {
            p.linfo.freeFood = food;
        }

        var gold = table.getCurrentGold(p.playerID);
        if (gold >= 0)
        {
            p.linfo.gold = gold;
        }
    }
}
