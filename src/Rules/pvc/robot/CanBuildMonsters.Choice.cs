/*
 * Decides what the robot does with its gold at one moment of a round. build collects the plans
 * that come into question in gatherPlans, sorted by their order, and asks test about one after the
 * other until one leads to a building or an upgrade through build_i. If none does and enough gold
 * is left, it may ask for other kinds to choose from. The answer of a test lies in three shared
 * fields that the next test overwrites, so it must be used before that.
 */
namespace Ostrel;

public partial class CanBuildMonsters
{
    private enum Wanted { Anything, OnlyTanks, OnlyOutput }

    /// <summary>
    /// Limits only the exchange that is made while the robot has no fighter; the one at the end of
    /// build does not look at it.
    /// </summary>
    private const int MostChanges = 3;

    /// <summary>
    /// Filled by canBuild through test. A null in upgradeFromMonster means that a new fighter is to
    /// be placed; otherwise it names the kind to be upgraded.
    /// </summary>
    private readonly OstrelDef.StringRe newMonster = new();
    private readonly OstrelDef.StringRe upgradeFromMonster = new();
    private readonly OstrelDef.IntRe waitingToBeGig = new();

    /// <summary>-1 when an idiot sits out the round, else 1.</summary>
    public int build(OstrelDef.RobotPlayer p, OstrelTableIF ltable, BuildHero bh, OstrelDef.IntRe kulouBuildInTable)
    {
        var info = p.linfo;
        var dl = p.difficultyLevel;
        // The third pause differs by player: enterMS % 3 puts it in round 3, 4 or 5.
        if (dl == OstrelDef.DifficultyLevel.Idiot && (info.round is 7 or 10 || info.round == 3 + p.enterMS % 3))
        {
            return -1;
        }

        var fighting = isFightingRound(info.round, info.round5, info.lastBuildRound, dl);
        var fightBoss = p.fightBoss(ltable);
        var plans = gatherPlans(p, ltable, fightBoss, out var canOpenWithXueren);
        // True from sellForOpening ends this call, so the freed ground and gold are used by a
        // later one. With false the plans are tried right away.
        if (canOpenWithXueren && dl >= OstrelDef.DifficultyLevel.Normal && sellForOpening(p, ltable))
        {
            return 1;
        }

        var wanted = balance(info, ltable.buildingLeftSec(), fighting);
        var noNeedNew = false;
        var sorted = plans.values();
        for (var i = 0; i < sorted.count(); i++)
        {
            var plan = sorted.get(i);
            if ((wanted == Wanted.OnlyTanks && !plan.isTank) || (wanted == Wanted.OnlyOutput && !plan.isOutput))
            {
                continue;
            }

            var answer = test(plan, p, ltable, fightBoss);
            // The second test overwrites the shared fields, which does no harm because the loop
            // goes on to the next plan.
            if (answer == 0)
            {
                testWithoutHeldStage(plan, p, ltable, fightBoss);
                continue;
            }

            // A held plan can forbid new fighters until a given round, but upgrades pass. The ban
            // is lifted after round 1 for an army with average tech 1 and fewer than 350 troops.
            // noNeedNew stays set for the rest of the call and also blocks the exchange of choices
            // at the end.
            if (upgradeFromMonster.re == null && info.round < info.noNeedNewBeforeRound
                && !(info.round > 1 && info.averageTech == 1 && ltable.getCurrentTroops(p.playerID) < 350))
            {
                noNeedNew = true;
                continue;
            }

            if (answer == -1)
            {
                // Waiting is allowed for one round at most: with the last building in round 5,
                // round 6 saves, but round 7 goes on to the next plan. Round 2 and the rounds of
                // mustBuildRound do not wait, unlike a round under noNeedNew, which waits unless
                // mustBuildRound holds.
                var goesOn = !noNeedNew && (info.round - info.lastBuildRound > 1 || info.round == 2);
                if (goesOn || mustBuildRound(info))
                {
                    continue;
                }

                // Saves for the upgrade.
                log(ltable, p, plan.monster + " re == -1, round:" + info.round + " step:" + info.step + " gold:" + info.gold);
                return 1;
            }

            // A first fighter with a poor order would shape the whole army, so the choices are
            // exchanged instead, three times at most.
            if (dl >= OstrelDef.DifficultyLevel.Normal && info.count == 0 && plan.buildOrder > normalOrder_ && info.canBuildChanged < MostChanges)
            {
                changeChoices(p, ltable, "call changeCanBuildMonsters for first monster is not acceptable");
                break;
            }

            var placesNew = upgradeFromMonster.re == null;
            // Without a free place or with a refusal by the battle, the next plan gets its chance.
            if (newMonster.re is not { } chosen || build_i(chosen, upgradeFromMonster.re, plan, p, ltable, fightBoss, null) != 1)
            {
                continue;
            }

            info.lastBuildRound = info.round;
            // A new fighter of such a plan is taken further in the same call if the gold still
            // allows it. The test must run again, since the purse and the counts have changed and
            // the fields still name the first step.
            if (placesNew && plan.mustBuildBig && test(plan, p, ltable, fightBoss) == 1)
            {
                build_i(newMonster.re ?? chosen, upgradeFromMonster.re, plan, p, ltable, fightBoss, null);
            }

            return 1;
        }

        // Reached when no plan was carried out. The exchange also needs more than five seconds,
        // and either free food for another fighter or the lumber to raise the limit.
        var rich = fighting && info.gold > freeGoldAllowed(info) && ltable.buildingStep(info.step) && ltable.buildingLeftSec() > 5;
        if (!noNeedNew && rich && (ltable.getCurrentFreeFood(p.playerID) >= 2 || ltable.getCurrentLumber(p.playerID) >= ltable.upFoodNeedLumber()))
        {
            changeChoices(p, ltable, "call changeCanBuildMonsters, round:" + info.round + " step:" + info.step + " gold:" + info.gold);
        }

        return 1;
    }

    /// <summary>Plans of fighters that wait for an upgrade, then plans for the kinds that can be built now.</summary>
    private OstrelDef.SortedIF<int, OstrelMonsterLimit> gatherPlans(OstrelDef.RobotPlayer p, OstrelTableIF ltable, bool fightBoss, out bool canOpenWithXueren)
    {
        var plans = ltable.newSorted<int, OstrelMonsterLimit>();
        canOpenWithXueren = false;
        for (var i = 0; i < p.monsters.count(); i++)
        {
            var fighter = p.monsters.get(i);
            if (!fighter.needUpgrade)
            {
                continue;
            }

            var key = fighter.limit.getOrder(p.linfo, fighter.limit.sequenceID, fightBoss);
            // One plan per order: whichever comes first keeps the key, so waiting fighters go
            // before new ones of equal order.
            if (!rejected(key, p.difficultyLevel, fightBoss) && !plans.exists(key))
            {
                fighter.limit.canBuildNew = false;
                plans.put(key, fighter.limit);
            }
        }

        foreach (var name in ltable.getCanBuildMonsters(p.playerID))
        {
            // A plan of the first table that is refused for its order rules out the second plan of the kind.
            if (offer(monsters1_.find(name, null), 1, ref canOpenWithXueren))
            {
                offer(monsters2_.find(name, null), 2, ref canOpenWithXueren);
            }
        }

        return plans;

        bool offer(OstrelMonsterLimit? plan, byte sequence, ref bool xueren)
        {
            if (plan == null)
            {
                // A kind that is missing from the first table is not refused, so its plan in the
                // second is still looked at.
                return true;
            }

            // Must be set before the plan is tested, as plans are shared objects. A plan that
            // already waits for an upgrade gets canBuildNew back here and may then do both.
            plan.sequenceID = sequence;
            plan.canBuildNew = true;
            var key = plan.getOrder(p.linfo, sequence, fightBoss);
            if (rejected(key, p.difficultyLevel, fightBoss))
            {
                return false;
            }

            if (!plans.exists(key))
            {
                plans.put(key, plan);
            }

            // Counts even if another plan already holds the same order.
            xueren |= p.linfo.round == 1 && plan == xuerenLimit_;
            return true;
        }
    }

    /// <summary>
    /// A key equal to the bound still passes. Outside a boss fight only Hard refuses plans.
    /// </summary>
    private bool rejected(int key, OstrelDef.DifficultyLevel dl, bool fightBoss) => dl switch
    {
        OstrelDef.DifficultyLevel.Idiot => false,
        OstrelDef.DifficultyLevel.Hard => key > (fightBoss ? (int)OstrelDef.FightBossOrder.NormalValue : normalOrder_),
        _ => fightBoss && key > (int)OstrelDef.FightBossOrder.MaxValue,
    };

    /// <summary>Sells what stands there to open with the preferred fighter; true when there is time to go on next second.</summary>
    private bool sellForOpening(OstrelDef.RobotPlayer p, OstrelTableIF ltable)
    {
        for (var i = 0; i < p.monsters.count(); i++)
        {
            // Once the preferred fighter is there, nothing more may be sold.
            if (p.monsters.get(i).limit == xuerenLimit_)
            {
                return false;
            }
        }

        for (var i = 0; i < p.monsters.count(); i++)
        {
            var fighter = p.monsters.get(i);
            if (!ltable.sell(p.playerID, fighter.monsterID))
            {
                continue;
            }

            // The record leaves first, or the robot would try to upgrade a fighter that is gone.
            p.monsters.remove(i--);
            // The purse is read anew so that the tests after the sale reckon with the returned
            // gold.
            OstrelRobot.readPurse(p, ltable);
            removeLinfo(fighter.limit, p, fighter, ltable);

            // A sold fighter's wish to be alone for some rounds would forbid the one that it makes room for.
            recount(p, false);
            // With three seconds or less there may be no later call, so the loop sells on and the
            // caller builds at once.
            if (ltable.buildingLeftSec() > 3)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Early in a build step an army that leans to one side wants the other.</summary>
    private static Wanted balance(OstrelDef.OstrelInfo info, int left, bool fighting)
    {
        if (left < 16)
        {
            return Wanted.Anything;
        }

        // Whole-number division: 3 to 5 output fighters ask for one tank, 6 to 8 for two. Below, 4
        // tanks ask for two output fighters.
        if (info.outputCount >= 3 && info.tankCount < info.outputCount / 3)
        {
            return Wanted.OnlyTanks;
        }

        return fighting && info.round > 6 && info.outputCount < info.tankCount / 2 ? Wanted.OnlyOutput : Wanted.Anything;
    }

    private int test(OstrelMonsterLimit plan, OstrelDef.RobotPlayer p, OstrelTableIF ltable, bool fightBoss)
    {
        var answer = plan.canBuild(p.playerID, p.position, p.linfo, fightBoss, ltable, p.difficultyLevel, waitingToBeGig, newMonster, upgradeFromMonster);
        log(ltable, p, "canBuild re:" + answer + " item:" + plan.monster);
        return answer;
    }

    /// <summary>
    /// Nothing is built from this test, but it can raise the food limit, which later plans of the same second use.
    /// </summary>
    private void testWithoutHeldStage(OstrelMonsterLimit plan, OstrelDef.RobotPlayer p, OstrelTableIF ltable, bool fightBoss)
    {
        // Picks the last stage before the goal: upgradeFrom2 for a 2, and upgradeFrom1 for a 1 if
        // the plan has no second stage.
        var stage = waitingToBeGig.re == 2 ? plan.upgradeFrom2 : waitingToBeGig.re == 1 && plan.upgradeFrom2 == null ? plan.upgradeFrom1 : null;
        if (stage == null || !plan.canBuildNew)
        {
            return;
        }

        // The held stage is taken out of the counts for one test and must be put back, or later
        // plans would reckon with a fighter too few. Zero is not written back.
        var count = p.linfo.removeCount(plan.sequenceID, stage);
        test(plan, p, ltable, fightBoss);
        if (count >= 1)
        {
            p.linfo.setCount(ltable, plan.sequenceID, stage, count);
        }
    }

    private static void changeChoices(OstrelDef.RobotPlayer p, OstrelTableIF ltable, string why)
    {
        log(ltable, p, why);
        ltable.changeCanBuildMonsters(p.playerID);
        p.linfo.canBuildChanged++;
    }

    private static void log(OstrelTableIF ltable, OstrelDef.RobotPlayer p, string message) => ltable.log(p.playerID, p.position, message);
}
