/*
 * Carries out a decision and keeps the robot's records and the summary in linfo in step with the
 * battle. build_i either places a new fighter or upgrades a held one; both end in add, which
 * stores the record and calls addLinfo. There the running sums are changed by one fighter, and
 * recount derives the rest afresh from all plans held. The list of records must be changed before
 * the summary, because the number of fighters is read from it. takeOver uses the same path for
 * fighters that the robot did not build itself.
 */
namespace Ostrel;

public partial class CanBuildMonsters
{
    /// <summary>1: done; 0: no free place; -1: the battle refused.</summary>
    public int build_i(string newMonsterName, string? fromMonsterName, OstrelMonsterLimit limit, OstrelDef.RobotPlayer p, OstrelTableIF ltable,
        bool fightBoss, OstrelDef.XAndZ? preferI) => fromMonsterName == null
        ? place(newMonsterName, limit, p, ltable, fightBoss, preferI)
        : upgrade(newMonsterName, fromMonsterName, limit, p, ltable, fightBoss);

    /// <summary>The summary after a record was added.</summary>
    public void addLinfo(OstrelMonsterLimit limit, OstrelDef.RobotPlayer p, OstrelDef.OstrelMonster m, OstrelTableIF ltable, bool fightBoss)
    {
        var info = p.linfo;
        // The sums move by this one fighter, so calling this twice for a record would count it
        // twice.
        count(info, m, 1);
        info.count = p.monsters.count();
        OstrelRobot.readPurse(p, ltable);
        // Once set, this stays: neither removeLinfo nor recount takes it back.
        info.bigTech1 |= limit.tech == 1 && limit.needTheBig && !m.needUpgrade;
        info.setCount(ltable, limit.sequenceID, m.basic.name, info.getCount(limit.sequenceID, m.basic.name) + 1);
        recount(p, fightBoss);
    }

    /// <summary>The summary after a record left.</summary>
    public void removeLinfo(OstrelMonsterLimit limit, OstrelDef.RobotPlayer p, OstrelDef.OstrelMonster m, OstrelTableIF ltable)
    {
        // Does not call recount. An upgrade gets it through the add that follows, but a sale must
        // call it itself.
        var info = p.linfo;
        count(info, m, -1);
        info.count = p.monsters.count();
        var held = info.getCount(limit.sequenceID, m.basic.name);
        // The last one takes its entry along instead of leaving a zero.
        if (held == 1)
        {
            info.removeCount(limit.sequenceID, m.basic.name);
        }
        else if (held > 1)
        {
            info.setCount(ltable, limit.sequenceID, m.basic.name, held - 1);
        }
    }

    private int upgrade(string newMonsterName, string fromMonsterName, OstrelMonsterLimit limit, OstrelDef.RobotPlayer p, OstrelTableIF ltable, bool fightBoss)
    {
        for (var i = 0; i < p.monsters.count(); i++)
        {
            var old = p.monsters.get(i);
            // Plans are compared as objects: the same kind held under another plan is not touched.
            if (old.limit != limit || old.basic.name != fromMonsterName)
            {
                continue;
            }

            var id = ltable.upgradeMonster(p.playerID, newMonsterName, old.monsterID, fromMonsterName);
            log(ltable, p, "Robot upgrade:" + id + "_" + newMonsterName + " from:" + old.monsterID + "_" + fromMonsterName);
            // Nothing in the records has changed yet, so a refusal leaves them as they were.
            if (id == 0)
            {
                return -1;
            }

            // Removing inside the loop is harmless since the method returns right after. The
            // upgraded fighter gets a new record with its new id at the old position.
            p.monsters.remove(i);
            removeLinfo(limit, p, old, ltable);
            add(id, old.posX, old.posZ, newMonsterName, limit, p, ltable, fightBoss);
            return 1;
        }

        log(ltable, p, "fromMonsterName:" + fromMonsterName + " not found");
        ltable.check(false);
        return -1;
    }

    private int place(string newMonsterName, OstrelMonsterLimit limit, OstrelDef.RobotPlayer p, OstrelTableIF ltable, bool fightBoss, OstrelDef.XAndZ? preferI)
    {
        var point = new OstrelDef.XAndZ();
        // A fresh instance for each placement keeps its scratch arrays apart. The point comes back
        // in world coordinates, as buildMonster and the record use them.
        if (!new BuildPositionCompute().compute(ltable, p, limit.preferPosition, limit.indentedPos, limit == xuerenLimit_, p.linfo.xueshanfeihu8, false, preferI, point))
        {
            return 0;
        }

        var id = ltable.buildMonster(p.playerID, newMonsterName, point.x, point.z);
        log(ltable, p, "Robot build:" + id + "_" + newMonsterName + " pos:" + point.x + "_" + point.z);
        if (id == 0)
        {
            ltable.check(false);
            return -1;
        }

        add(id, point.x, point.z, newMonsterName, limit, p, ltable, fightBoss);
        return 1;
    }

    /// <summary>A fighter that stands there already goes on by a plan that ends with its kind, or leads over it.</summary>
    public void takeOver(int id, int x, int z, string name, OstrelDef.RobotPlayer p, OstrelTableIF ltable)
    {
        var plans = ltable.robotData.fighters;
        // The first match in the list is taken, and a plan that ends with the kind goes before one
        // that leads over it. The makeshift plan has the fighter's own kind as its goal, so it
        // never waits for an upgrade.
        var plan = Array.Find(plans, plan => plan.monster == name) ?? Array.Find(plans, plan => plan.upgradeFrom1 == name || plan.upgradeFrom2 == name)
            ?? new OstrelMonsterLimit { table = 1, basic = ltable.needMonsterBasic(0, name) };
        // The counts are kept by sequence and name, so this must be set before add.
        plan.sequenceID = plan.table;
        add(id, x, z, name, plan, p, ltable, false);
    }

    private void add(int id, int x, int z, string name, OstrelMonsterLimit limit, OstrelDef.RobotPlayer p, OstrelTableIF ltable, bool fightBoss)
    {
        var record = new OstrelDef.OstrelMonster
        {
            monsterID = id,
            posX = x,
            posZ = z,
            limit = limit,
            basic = ltable.needMonsterBasic(0, name),
            needUpgrade = name != limit.basic.name,
        };
        p.monsters.add(record);
        addLinfo(limit, p, record, ltable, fightBoss);
    }

    private static void count(OstrelDef.OstrelInfo info, OstrelDef.OstrelMonster m, int sign)
    {
        // A plan can be both tank and output and then counts in both groups; health and average
        // attack are summed for every fighter.
        if (m.limit.isTank)
        {
            info.tankCount += sign;
            info.tankHP += sign * m.basic.hp;
        }

        if (m.limit.isOutput)
        {
            info.outputCount += sign;
            info.outputAttack += sign * m.basic.output;
        }

        info.hp += sign * m.basic.hp;
        info.attack += sign * m.basic.averageAttack;
    }

    /// <summary>What follows from the plans of all fighters held.</summary>
    private static void recount(OstrelDef.RobotPlayer p, bool fightBoss)
    {
        var info = p.linfo;
        // All of these are built up in the loop by adding, by or, or by the greatest value, so
        // without the reset a fighter that has left would still have its say.
        info.MPConsumers = 0;
        info.waitingToBeGig = false;
        info.noNeedNewBeforeRound = 0;
        info.auraCount = 0;
        info.longluanlingzhu1 = false;
        info.round5 = false;
        info.xueshanfeihu8 = false;
        info.needHero = false;
        float weight = 0;
        float weighted = 0;
        for (var i = 0; i < p.monsters.count(); i++)
        {
            var fighter = p.monsters.get(i);
            var plan = fighter.limit;
            if (plan.tech != 0)
            {
                // Plans weigh by their gold, and those with tech 0 stay out. Tech 1 for 100 gold
                // and tech 4 for 300 give 1300 / 400 = 3.25, hence 3.
                weight += plan.totalGold;
                weighted += plan.tech * plan.totalGold;
            }

            info.waitingToBeGig |= fighter.needUpgrade && plan.needTheBig && !(fightBoss && plan.afraidOfBoss);
            // The strictest plan decides: with bans until round 4 and round 6, it is 6.
            info.noNeedNewBeforeRound = Math.Max(info.noNeedNewBeforeRound, plan.noNeedNewBeforeRound);
            info.auraCount += plan.isAura ? 1 : 0;
            info.longluanlingzhu1 |= info.round == 1 && fighter.basic.name == "6_longluanlingzhu";
            info.round5 |= plan.cannotBuildInRounds is [5, ..];
            // Depends on the round at the time of the count; place hands it to the search for a
            // position.
            info.xueshanfeihu8 |= info.round <= 8 && fighter.basic.name == "1_xueshanfeihu";
            info.needHero |= plan.needHero;
        }

        // Halves go up.
        var mean = weight > 0 ? weighted / weight : 3;
        // A mean of 2.5 becomes 3. The two weakest levels get fixed values, so only the others can
        // reach the average of 1 that lifts the ban on new fighters in build.
        info.averageTech = p.difficultyLevel switch
        {
            OstrelDef.DifficultyLevel.Idiot => 7,
            OstrelDef.DifficultyLevel.Easy => (byte)(p.enterMS % 2 == 1 ? 6 : 5),
            _ => (byte)((int)mean + (mean - (int)mean >= 0.5f ? 1 : 0)),
        };
    }
}
