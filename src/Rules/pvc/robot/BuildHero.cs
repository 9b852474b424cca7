/*
 * Handles the single hero of a computer player. Each call of build first makes sure of food and
 * gold, then either levels up the hero found among the player's fighters or chooses and places a
 * first one. The table behind OstrelTableIF carries out the orders, while the player's own list
 * and purse are copies that have to be brought up to date after each success. The price is looked
 * up once and kept.
 */
namespace Ostrel;

/// <summary>Gives a computer player its hero and levels it up as the player's troops grow.</summary>
public class BuildHero
{
    private const string LaolvName = "h_conglinshouhuzhe";
    private const string NvYaoName = "h_shefanvyao";

    /// <summary>From this attack range on a fighter counts as ranged.</summary>
    private const int RangeThr = 250;
    /// <summary>
    /// The innerType that add gives a hero and by which build finds it again.
    /// </summary>
    private const byte HeroType = 5;

    private int heroGold_;

    /// <summary>
    /// May spend gold: with at most 1 free food it buys a food upgrade, and that stands even if the
    /// gold left is then too little and the answer is false. With a price of 25, 24 gold gives
    /// false and 25 gives true.
    /// </summary>
    public bool checkFoodAndGold(OstrelDef.RobotPlayer p, OstrelTableIF ltable)
    {
        if (heroGold_ < 1)
        {
            heroGold_ = ltable.needMonsterBasic(2, LaolvName).gold;
            ltable.check(heroGold_ == 25);
        }

        if (p.linfo.freeFood <= 1)
        {
            var food = ltable.upgradeFood(p.playerID);
            // -1 means that the upgrade failed; other values are the new free food.
            if (food == -1)
            {
                return false;
            }

            p.linfo.freeFood = food;
            p.linfo.gold = ltable.getCurrentGold(p.playerID);
        }

        return p.linfo.gold >= heroGold_;
    }

    /// <summary>
    /// True tells that the hero was handled in this call, false that nothing was placed or
    /// levelled. Without a preferred place preferI is null.
    /// </summary>
    public bool build(OstrelDef.RobotPlayer p, OstrelTableIF ltable, OstrelDef.XAndZ? preferI)
    {
        // The weakest level is tested first, so that it never buys food for a hero it will not
        // build.
        if (p.difficultyLevel == OstrelDef.DifficultyLevel.Idiot || !checkFoodAndGold(p, ltable))
        {
            return false;
        }

        var ranged = 0;
        var melee = 0;
        var excluded = false;
        for (var i = 0; i < p.monsters.count(); i++)
        {
            var fighter = p.monsters.get(i);
            if (fighter.limit.innerType == HeroType)
            {
                // Leaves at the first hero found, so a second one is not built and the counts so
                // far no longer matter.
                return levelUp(p, ltable, fighter);
            }

            excluded |= fighter.limit.exclusiveName1 == NvYaoName;
            if (fighter.basic.attackRange >= RangeThr)
            {
                ranged++;
            }
            else
            {
                melee++;
            }
        }

        // The guardian needs a strict majority of melee fighters: 2 ranged and 3 melee give him, 2
        // and 2 or an empty table give the other hero. An excluding fighter or the Easy level
        // settles it regardless of the counts.
        var guardian = excluded || p.difficultyLevel == OstrelDef.DifficultyLevel.Easy || ranged < melee;
        return buildFirst(p, ltable, preferI, guardian ? LaolvName : NvYaoName, (byte)(guardian ? 3 : 2));
    }

    private static bool levelUp(OstrelDef.RobotPlayer p, OstrelTableIF ltable, OstrelDef.OstrelMonster hero)
    {
        var thresholds = ltable.getHeroTroopsCondition();
        // The current level is the index of the next condition: a level 1 hero needs thresholds[1]
        // troops. A level equal to the array's length is the highest.
        if (hero.heroLevel >= thresholds.Length || ltable.getCurrentTroops(p.playerID) < thresholds[hero.heroLevel])
        {
            return false;
        }

        var id = ltable.upgradeMonster(p.playerID, hero.basic.name, hero.monsterID, hero.basic.name);
        if (id == 0)
        {
            ltable.check(false);
            // Id 0 means that the order was refused. The hero keeps its id and level, but the call
            // still counts as handled.
            return true;
        }

        // The upgrade returns the id to use from now on; the next upgrade has to name this one.
        hero.monsterID = id;
        hero.heroLevel++;
        OstrelRobot.readPurse(p, ltable);
        return true;
    }

    private static bool buildFirst(OstrelDef.RobotPlayer p, OstrelTableIF ltable, OstrelDef.XAndZ? preferI, string name, byte preferPosition)
    {
        var place = new OstrelDef.XAndZ();
        // On success compute has filled in place; otherwise nothing is ordered.
        if (!new BuildPositionCompute().compute(ltable, p, preferPosition, false, false, p.linfo.xueshanfeihu8, true, preferI, place))
        {
            ltable.check(false);
            return false;
        }

        var wish = preferI == null ? "" : " preferI:" + preferI.x + "_" + preferI.z;
        ltable.log(p.playerID, p.position, "build " + name + wish + " pos:" + place.x + "_" + place.z);
        var id = ltable.buildMonster(p.playerID, name, place.x, place.z);
        if (id == 0)
        {
            ltable.check(false);
            return false;
        }

        add(p, ltable, id, name, place.x, place.z, 1);
        return true;
    }

    /// <summary>
    /// Only enters a hero that already stands on the table into the player's list; it orders
    /// nothing itself.
    /// </summary>
    public static void add(OstrelDef.RobotPlayer p, OstrelTableIF ltable, int id, string name, int x, int z, int level)
    {
        var basic = ltable.needMonsterBasic(2, name);
        p.monsters.add(new OstrelDef.OstrelMonster
        {
            monsterID = id,
            posX = x,
            posZ = z,
            basic = basic,
            limit = new OstrelMonsterLimit { innerType = HeroType, basic = basic },
            heroLevel = level,
        });
        p.linfo.heroBuilt = true;
        OstrelRobot.readPurse(p, ltable);
    }
}
