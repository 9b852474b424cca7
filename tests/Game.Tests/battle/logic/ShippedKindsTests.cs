/*
 * Lets the kinds of the shipped data, kings left out, fight in groups of up to twelve and compares
 * the results of two equal runs. A brawl places every kind of its group on both sides, starts the
 * round and then moves frame by frame, with each living unit striking at its own interval. The
 * helpers put, join, units and nearestEnemy serve that loop. A second test follows one hero until
 * the unit it summons has a place on the field.
 */
namespace Ostrel.Game.Tests;

/// <summary>Every kind of the shipped game data in a brawl: two sides of the same units, each striking its nearest enemy.</summary>
public sealed class ShippedKindsTests
{
    /// <summary>
    /// 45 seconds at 32 logic frames each, 1440 frames in all.
    /// </summary>
    private const int BrawlFrames = 32 * 45;

    [Fact]
    public void All_kinds_fight_with_their_skills_and_twice_the_same_way()
    {
        var data = ScriptDataManagerTests.load();
        // Sorted by ordinal name, so the groups depend neither on the order of the dictionary nor
        // on the culture.
        var kinds = data.monsterBasicDic.Values.Where(kind => kind.type != MonsterBasic.Type.KING).OrderBy(kind => kind.name, StringComparer.Ordinal);
        foreach (var group in kinds.Chunk(12))
        {
            var first = brawl(data, group);
            // Both runs use the same data object, so a brawl that changed the tables could show up
            // here as well.
            Assert.Equal(first, brawl(data, group));
        }
    }

    /// <summary>Those whom its holder fights from afar, too.</summary>
    [Fact]
    public void A_fountain_rises_where_its_shocks_reach_the_enemy()
    {
        var data = ScriptDataManagerTests.load();
        using var field = new UnitField(shipped: data);
        var hero = field.fighter(data.needMonsterBasic("h_fengbaozhiling"), 1, UnitField.at(0, 0)).monster;
        var archer = field.fighter(data.needMonsterBasic("3_jingyinglieren"), 5, UnitField.at(12_000, 0)).monster;
        hero.eulerAngleY = 90;
        // Mana is refilled at each check, so a lack of it cannot hold the skill back. The pattern
        // asks for exactly one summoned unit and fails on null; a zero position counts as not yet
        // placed.
        Assert.True(field.runUntil(() =>
        {
            hero.residualMP = hero.monsterBasic.mp;
            return hero.summonMonsters is [var called] && called.logicPosV2 != AstarDef.v2Zero;
        }));

        var skill = hero.skillComputers.Found().OfType<StormAirFountain>().Single();
        Assert.True(archer.isInRange(hero.summonMonsters.Found()[0], skill.shockRange));
    }

    private static List<string> brawl(ScriptDataManager data, MonsterBasic[] kinds)
    {
        using var field = new SkillField(shipped: data);
        var battle = field.battle;
        for (var i = 0; i < kinds.Length; i++)
        {
            // Kinds stand 12 steps apart and each East twin 40 steps further on: the fourth kind
            // is at 36 and 76.
            join(put(battle, kinds[i], SkillField.West), i * 12);
            join(put(battle, kinds[i], SkillField.East), i * 12 + 40);
        }

        // Comes after all units have joined, so that the start of the round finds the whole field.
        battle.manager.skillManager.resetAuraQueue();
        battle.table.doRoundStartCompute();
        for (var frame = 0; frame < BrawlFrames; frame++)
        {
            foreach (var monster in units(battle))
            {
                // A unit that appears during the brawl has not been through the placing above, so
                // it joins here once its position is seen to be zero.
                if (monster.logicPosV2 == AstarDef.v2Zero)
                {
                    join(monster, 60);
                }

                // An interval of 32 strikes at frames 0, 32, 64 and so on. The Math.Max keeps an
                // interval of 0 from dividing by zero.
                if (frame % Math.Max(monster.attackIntervalFrames, 1) == 0 && nearestEnemy(battle, monster) is { } enemy)
                {
                    monster.fight(enemy);
                }
            }

            battle.frames(1);
        }

        return [.. units(battle).Select(monster => $"{monster.name} {monster.residualHP} {monster.residualMP} {monster.moveSpeed}")];
    }

    private static Monster put(TestBattle battle, MonsterBasic kind, byte seat)
    {
        var monster = battle.put(kind, seat);
        // No dispatch runs in a brawl, so a wood monster is given to its seat, taken out of the
        // staging area and fitted with its skills by hand.
        if (kind.isWoodMonster)
        {
            monster.changeToPlayerPos(seat, 0, false);
            monster.removeFromStagingArea();
            monster.addSkillComputer();
        }

        if (kind.isHero)
        {
            monster.upgrade(3, null, new V2(1, 1), false);
        }

        return monster;
    }

    private static void join(Monster monster, int steps)
    {
        SkillField.stand(monster, steps);
        AstarPathBehaviour.searchCompute_.addMonster(new AstarMonsterInGrid(null, monster), "brawl");
    }

    /// <summary>
    /// Returns a copy, so strikes may add or remove monsters while the caller walks through it.
    /// </summary>
    private static List<Monster> units(TestBattle battle)
    {
        List<Monster> all = [];
        foreach (var monster in battle.table.monsters)
        {
            if (!monster.isDead)
            {
                all.Add(monster);
            }
        }

        return all;
    }

    /// <summary>
    /// The unit may have died since the list was copied, hence the check. With no enemy left MinBy
    /// gives null, and between equal distances it takes the first in table order, which keeps runs
    /// alike.
    /// </summary>
    private static Monster? nearestEnemy(TestBattle battle, Monster monster) => monster.isDead ? null : units(battle)
        .Where(other => other.kingPos != monster.kingPos)
        .MinBy(other => V2.distSquare(other.logicPosV2, monster.logicPosV2));
}
