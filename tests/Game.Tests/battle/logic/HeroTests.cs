/*
 * Tests how Hero.upgrade builds a hero from a level and a pack of equipment, and how resetField
 * brings him back for a new round. The constructor makes one hero kind with two skills of its own
 * and arrays of attacks and hit points for three levels, and it registers the aura of a full set.
 * Each test then puts its own hero into a battle in the build step.
 */
namespace Ostrel.Game.Tests;

public sealed class HeroTests : IDisposable
{
    private const byte Frost = (byte)Equipment.EquipmentType.Frost;

    private readonly TestBattle battle = new(TestBattle.BuildStep);
    private readonly MonsterBasic basic;

    public HeroTests()
    {
        basic = battle.kind("h_hero", new ScriptedSkill("own1"), new ScriptedSkill("own2"));
        basic.type = MonsterBasic.Type.HERO;
        battle.data.scriptData.heroUpgradeInfo = [new HeroUpgradeInfo { name = "h_hero", attacks = [10, 20, 30], hps = [100, 200, 300] }];
        battle.register(new ScriptedSkill("h_3_xp") { kind = SkillComputer.SkillType.Aura });
    }

    public void Dispose() => battle.Dispose();

    /// <summary>One piece of frost equipment for each position, with the given levels.</summary>
    private HeroEquipmentPack wear(params byte[] levels)
    {
        // A position that gets no level keeps id 0, and nothing is worn there.
        var ids = new int[6];
        for (var i = 0; i < levels.Length; i++)
        {
            var piece = new Equipment { type = Frost, level = levels[i], position = (byte)(i + 1), name = "piece" + i, points = [1] };
            battle.data.equipmentDic[piece.getID()] = piece;
            // Each worn piece brings the hero this one skill, which is why the skill counts below
            // grow with the number of pieces.
            battle.register(new EquipmentHook { skillName = piece.name, equipment = piece });
            ids[i] = piece.getID();
        }

        return new HeroEquipmentPack { heroname_ = "h_hero", helmet_ = ids[0], ring_ = ids[1], weapon_ = ids[2], armor_ = ids[3], belt_ = ids[4], caliga_ = ids[5] };
    }

    private sealed class EquipmentHook : EquipmentComputer
    {
        public override SkillComputer stubClone() => new EquipmentHook { equipment = equipment };
    }

    [Fact]
    public void A_level_decides_attack_and_hit_points()
    {
        Faults.Expect("has no level 9");
        var hero = (Hero)battle.put(basic);
        hero.upgrade(3, null, new V2(1, 1), false);
        // Level 3 reads the third entries, 30 and 300. There is no entry for level 9, so that call
        // leaves the hero as he is.
        Assert.Equal((30, 30, 300, 3), ((int)hero.minAttack, (int)hero.maxAttack, hero.residualHP, (int)hero.level));

        hero.upgrade(9, null, new V2(1, 1), false);
        Assert.Equal((30, 3), ((int)hero.minAttack, (int)hero.level));
    }

    [Fact]
    public void Six_pieces_of_one_set_add_its_aura()
    {
        var hero = (Hero)battle.put(basic);
        hero.upgrade(3, wear(2, 2, 3, 2, 4, 2), new V2(1, 1), false);

        Assert.Equal(2 + 6 + 1, hero.skillComputers.Found().Length);
        Assert.Equal(("h_3_xp", "h_3_2_xp"), (hero.getEquipmentAura(), hero.getEffectName()));
        // The aura has level 2, the lowest that is worn, though two pieces are higher. His own
        // skills go by the hero's level, 3.
        Assert.Equal([2], hero.getSkillValue("h_3_xp").Found());
        Assert.Equal([3], hero.getSkillValue("own1").Found());
        Assert.Equal(6, hero.getEquipments().Count);

        // Taken back after a sale, it has one set of skills, not two.
        hero.upgrade(2, wear(2, 2, 3, 2, 4), new V2(1, 1), false);
        Assert.Equal(2 + 5, hero.skillComputers.Length);
        Assert.Null(hero.getEquipmentAura());
    }

    [Fact]
    public void A_round_takes_back_lent_hit_points_only()
    {
        var hero = (Hero)battle.put(basic);
        hero.upgrade(2, null, new V2(1, 1), false);
        hero.hp += 20;
        hero.addHP += 20;
        hero.addResidualHP(-50, null, 0, null);

        hero.resetField();

        // Level 2 gives 200. The 20 lent points, which addHP keeps count of, are taken off the
        // 220, the wound of 50 is healed, and the attack of the level stays.
        Assert.Equal((200, 200, 20), ((int)hero.hp, hero.residualHP, (int)hero.minAttack));
    }
}
