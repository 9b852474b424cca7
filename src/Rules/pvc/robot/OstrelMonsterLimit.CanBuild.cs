/*
 * Decides whether one plan can be carried out now, and which monster is to be placed or upgraded
 * for it. canBuild finds the latest earlier stage that the player holds, asks refusal whether the
 * plan suits the army without that fighter, and then checks food and gold. Its answer is the
 * return value together with the three result objects, which it resets on entry. On the way it can
 * have the player's food raised and linfo renewed, even if it ends with 0. The field basic has to
 * be filled beforehand; while it is null the answer is 0.
 */
namespace Ostrel;

public partial class OstrelMonsterLimit
{
    /// <summary>The player's army without the fighter that an upgrade would consume.</summary>
    private ref struct Army
    {
        public int count;
        public int tankCount;
        public int outputCount;
        public int auraCount;
        public int tankHP;
        public int outputAttack;
        public int attack;
    }

    /// <summary>1: do it now; 0: not now; -1: a big upgrade under way that cannot be paid yet.</summary>
    public int canBuild(long playerID, byte position, OstrelDef.OstrelInfo linfo, bool buildForBoss, OstrelTableIF ltable, OstrelDef.DifficultyLevel dl,
        OstrelDef.IntRe waitingToBeGig, OstrelDef.StringRe newMonster, OstrelDef.StringRe upgradeFromMonster)
    {
        newMonster.re = null;
        upgradeFromMonster.re = null;
        waitingToBeGig.re = 0;
        if (basic == null || (buildForBoss && dl != OstrelDef.DifficultyLevel.Idiot && afraidOfBoss))
        {
            return 0;
        }

        var stage1 = upgradeFrom1 == null ? null : ltable.getMonsterBasic(0, upgradeFrom1);
        var stage2 = upgradeFrom2 == null ? null : ltable.getMonsterBasic(0, upgradeFrom2);
        // The later stage wins when both are held, so the fighter nearest to the goal is carried
        // on.
        var held = linfo.getCount(sequenceID, upgradeFrom2) != 0 ? stage2 : linfo.getCount(sequenceID, upgradeFrom1) != 0 ? stage1 : null;
        // The stage that is held: 0 for none, 1 for upgradeFrom1, 2 for upgradeFrom2.
        waitingToBeGig.re = held == null ? 0 : held == stage2 ? 2 : 1;
        // Zero means not yet added up, so the sum is made once and then kept.
        if (totalGold == 0)
        {
            totalGold = basic.gold + (stage1?.gold ?? 0) + (stage2?.gold ?? 0);
        }

        // canBuildNew concerns only placing: a plan with a stage already held goes on without it.
        if (!canBuildNew && held == null)
        {
            return 0;
        }

        // A chain of three goes from stage 1 to stage 2 to basic. With stage 2 held, or with no
        // second stage, the next step is basic.
        var next = stage2 != null && waitingToBeGig.re == 1 ? stage2 : basic;
        // This upgrade skips refusal, so no limit or partner rule can stop it halfway, and missing
        // means give -1 instead of 0.
        if (needTheBig && held != null)
        {
            // Food has to be asked for before gold: raising it renews linfo.gold, which hasGold
            // then reads.
            if (!hasFood(next) || !hasGold(next))
            {
                return -1;
            }

            newMonster.re = next.name;
            upgradeFromMonster.re = held.name;
            return 1;
        }

        if (refusal(linfo, armyWithout(linfo, held), dl) is { } reason)
        {
            ltable.log(playerID, position, basic.name + reason);
            return 0;
        }

        // The chain starts with its first stage. upgradeFromMonster stays null, because nothing is
        // consumed.
        if (held == null && stage1 != null)
        {
            if (!hasFood(stage1) || !hasGold(stage1) || (mustBuildBig && !canGoOn(playerID, linfo, ltable, stage1, stage2 ?? basic)))
            {
                return 0;
            }

            newMonster.re = stage1.name;
            return 1;
        }

        if (!hasFood(next) || !hasGold(next))
        {
            return 0;
        }

        newMonster.re = next.name;
        // Null here means that the plan has no first stage and its monster is placed new.
        upgradeFromMonster.re = held?.name;
        return 1;

        // Passes at once when the free food covers the kind; otherwise it has the table raise the
        // food, and a result below 1 is a failure. After a raise both food and gold in linfo are
        // renewed, because the later checks rely on them.
        bool hasFood(OstrelDef.MonsterBasic kind)
        {
            if (linfo.freeFood >= kind.food)
            {
                return true;
            }

            var food = ltable.upgradeFood(playerID);
            if (food < 1)
            {
                ltable.log(playerID, position, basic.name + "no food, linfo.freeFood:" + linfo.freeFood + " < linfo.gold:" + linfo.gold);
                return false;
            }

            linfo.freeFood = food;
            linfo.gold = ltable.getCurrentGold(playerID);
            return true;
        }

        bool hasGold(OstrelDef.MonsterBasic kind)
        {
            if (linfo.gold >= kind.gold)
            {
                return true;
            }

            var which = kind == basic ? "basic" : kind == stage2 ? "upgradeFromBasic2" : "upgradeFromBasic1";
            ltable.log(playerID, position, basic.name + " linfo.gold:" + linfo.gold + " < " + which + ".gold:" + kind.gold);
            return false;
        }
    }

    /// <summary>Such a fighter is placed only when its next stage can follow at once.</summary>
    private static bool canGoOn(long playerID, OstrelDef.OstrelInfo linfo, OstrelTableIF ltable, OstrelDef.MonsterBasic first, OstrelDef.MonsterBasic next)
    {
        // Gold left after both stages: 300 with costs of 100 and 150 leaves 50, and a raise of
        // food would have to be paid from that.
        var spare = linfo.gold - first.gold - next.gold;
        if (ltable.buildingLeftSec() < 2 || spare < 0)
        {
            return false;
        }

        if (linfo.freeFood >= first.food + next.food)
        {
            return true;
        }

        var costs = getSpriteInfo(ltable);
        // Only tests whether one raise of food could be paid; nothing is spent here.
        return ltable.getCurrentLumber(playerID) >= costs.upFoodNeedLumber && spare >= costs.upFoodNeedGold;
    }

    /// <summary>
    /// Works on a copy, so linfo keeps the full totals. The held fighter is taken out by the roles
    /// of this plan: with innerType 4 it leaves both the tank and the output figures, with 2 the
    /// aura count, and in every case the count and the attack.
    /// </summary>
    private Army armyWithout(OstrelDef.OstrelInfo linfo, OstrelDef.MonsterBasic? held)
    {
        var army = new Army
        {
            count = linfo.count,
            tankCount = linfo.tankCount,
            outputCount = linfo.outputCount,
            auraCount = linfo.auraCount,
            tankHP = linfo.tankHP,
            outputAttack = linfo.outputAttack,
            attack = linfo.attack,
        };
        if (held == null)
        {
            return army;
        }

        army.count--;
        army.attack -= held.averageAttack;
        if (isAura)
        {
            army.auraCount--;
        }

        if (isTank)
        {
            army.tankCount--;
            army.tankHP -= held.hp;
        }

        if (isOutput)
        {
            army.outputCount--;
            army.outputAttack -= held.output;
        }

        return army;
    }

    /// <summary>Why the plan is not wanted now; none when it is.</summary>
    private string? refusal(OstrelDef.OstrelInfo linfo, Army army, OstrelDef.DifficultyLevel dl)
    {
        // Idiot passes without any check, Easy obeys counts and rounds, and from Normal on the
        // exclusive names and the demands on the army apply too.
        var careful = dl >= OstrelDef.DifficultyLevel.Normal;
        var round = linfo.round;
        // Counts the final kind only; a fighter still at an earlier stage does not use up the
        // limit.
        var existed = linfo.getCount(sequenceID, basic.name);
        if (careful)
        {
            string?[] exclusive = [exclusiveName1, exclusiveName2, exclusiveName3, exclusiveName4];
            var found = Array.FindIndex(exclusive, name => name != null && linfo.exists(name));
            if (found >= 0)
            {
                return " exclusiveName" + (found + 1) + ":" + exclusive[found];
            }
        }

        if (dl != OstrelDef.DifficultyLevel.Idiot)
        {
            // With limitCount1 = 1, limitCountRound1 = 10 and limitCount2 = 3, round 9 refuses a
            // second one, while round 10 allows up to three. A limitCount1 of 0 switches off both
            // limits; a limitCount2 of 0 closes the plan from the late round on.
            var late = limitCountRound1 != 0 && round >= limitCountRound1;
            var limit = late ? limitCount2 : limitCount1;
            if (limitCount1 != 0 && existed >= limit)
            {
                return (limitCountRound1 != 0 ? " curRound:" + round + " limitCountRound1:" + limitCountRound1 : "")
                    + " existedCount:" + existed + " >= limitCount" + (late ? 2 : 1) + ":" + limit;
            }

            if (cannotBuildInRounds != null && Array.IndexOf(cannotBuildInRounds, (byte)round) >= 0)
            {
                return " cannotBuildInRounds:" + round;
            }

            if (round < cannotBuildBeforeRound)
            {
                return " curRound:" + round + " < cannotBuildBeforeRound:" + cannotBuildBeforeRound;
            }

            // The named rounds themselves are allowed: before 5 and after 9 leave rounds 5 to 9.
            // Zero means no upper bound.
            if (cannotBuildAfterRound != 0 && round > cannotBuildAfterRound)
            {
                return " curRound:" + round + " > cannotBuildAfterRound:" + cannotBuildAfterRound;
            }
        }

        // Early rounds are excused only from the demands on the army below, not from the exclusive
        // names, counts and rounds above.
        if (!careful || (noLimitBeforeRound != 0 && round < noLimitBeforeRound))
        {
            return null;
        }

        // In this and the following demands a zero means that none is made.
        if (needPartners != 0 && army.count < needPartners)
        {
            return " curCount:" + army.count + " < needPartners:" + needPartners;
        }

        if (needOutputPartners != 0 && army.outputCount < needOutputPartners)
        {
            return " curOutputCount:" + army.outputCount + " < needOutputPartners:" + needOutputPartners;
        }

        if (needNotAuraPartners != 0 && army.count - army.auraCount < needNotAuraPartners)
        {
            return " curCount:" + army.count + " < curAuraCount:" + army.auraCount + " needNotAuraPartners:" + needNotAuraPartners;
        }

        if (needOutputAttack != 0 && army.outputAttack < needOutputAttack)
        {
            return " curOutputAttack:" + army.outputAttack + " < needOutputAttack:" + needOutputAttack;
        }

        if (needAttackToBuild != 0 && army.attack < needAttackToBuild)
        {
            return " curAttack:" + army.attack + " < needAttackToBuild:" + needAttackToBuild;
        }

        // The new one needs its share as well: an attack of 900 with 2 existing gives 900 / 3 =
        // 300, which meets a demand of 300 but not of 301.
        if (attackForEachToBuild != 0 && army.attack / (existed + 1) < attackForEachToBuild)
        {
            return " curAttack:" + army.attack + " existedCount:" + existed + " < attackForEachToBuild:" + attackForEachToBuild;
        }

        if (needTankPartners != 0 && army.tankCount < needTankPartners)
        {
            return " curTankCount:" + army.tankCount + " < needTankPartners:" + needTankPartners;
        }

        if (needTankHPForEachToBuild != 0 && army.tankHP / (existed + 1) < needTankHPForEachToBuild)
        {
            return " curTankHP:" + army.tankHP + " existedCount:" + existed + " < needTankHPForEachToBuild:" + needTankHPForEachToBuild;
        }

        // Read from linfo itself, since armyWithout makes no correction to this figure.
        return needMPConsumers != 0 && linfo.MPConsumers < needMPConsumers
            ? " linfo.MPConsumers:" + linfo.MPConsumers + " < needMPConsumers:" + needMPConsumers
            : null;
    }
}
