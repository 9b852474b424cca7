/*
 * Checks what one call of fight does to both sides: damage, skill hooks, dodging, mana shields,
 * life steal, bounce and flight time. Each test sets up kinds through TestBattle, puts an attacker
 * and a target on the field and lets them fight; battle.frames moves time on where a blow lands
 * later. ScriptedSkill logs its hooks and lets a test change the fight factor. The last tests turn
 * to the values behind a fight, the price of a sale and the allocations of a blow.
 */
namespace Ostrel.Game.Tests;

public sealed class MonsterFightTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// Armour 71 and 100 both leave 19, so more armour no longer helps there. Ten percent of 5 is
    /// half a point but counts as a whole one, up to 6 or down to 4. Points cannot push damage
    /// below 1. A type percent of 0 is reported and leaves 1, to which the 3 points are added.
    /// </summary>
    [Theory]
    // attack, type percent, armour, skill percent, skill points, damage
    [InlineData(100, 100, 0, 0, 0, 100)]
    [InlineData(10, 150, 0, 0, 0, 15)]
    [InlineData(100, 100, 1, 0, 0, 94)]
    [InlineData(100, 100, 71, 0, 0, 19)]
    [InlineData(100, 100, 100, 0, 0, 19)]
    [InlineData(100, 100, -1, 0, 0, 106)]
    [InlineData(100, 100, -100, 0, 0, 190)]
    [InlineData(5, 100, 0, 10, 0, 6)]
    [InlineData(5, 100, 0, -10, 0, 4)]
    [InlineData(200, 100, 0, 10, 0, 220)]
    [InlineData(10, 100, 0, 0, -30, 1)]
    [InlineData(100, 0, 0, 0, 3, 4)]
    public void Damage_follows_type_armour_percent_and_points(int attack, int typePercent, int armor, int percent, int points, int damage)
    {
        if (typePercent == 0)
        {
            Faults.Expect("armorType is illegal");
        }

        var strike = new ScriptedSkill("strike") { onFight = (_, factor) => (factor.increaseAttackPercent, factor.increaseAttackPoint) = (percent, points) };
        var attacker = battle.put(battle.kind("attacker", strike));
        // Equal bounds take the chance out of the attack, so the damage is exact.
        attacker.minAttack = attacker.maxAttack = attack;
        // The key holds a 1 in its lower and a 1 in its upper sixteen bits, 65537.
        battle.data.attackToArmorPercentDic[1 | 1 << 16] = typePercent;
        var basic = battle.kind("target");
        basic.hp = 1000;
        basic.armor = Math.Max(armor, 0);
        var target = battle.put(basic, 5);
        // Negative armour comes in as added points on a base of 0, positive armour as the base
        // itself. For -1 the base is 0 and -1 is added; for 71 nothing is added.
        target.addArmorPoint(Math.Min(armor, 0), 0);

        attacker.fight(target);

        Assert.Equal(1000 - damage, target.residualHP);
    }

    [Fact]
    public void Hooks_run_in_the_order_that_skills_rely_on()
    {
        List<string> calls = [];
        ScriptedSkill skill(string name) => new(name) { calls = calls };
        var attacker = battle.put(battle.kind("attacker", skill("a1"), skill("a2")));
        var target = battle.put(battle.kind("target", skill("t")), 5);
        battle.register(skill("blessing"));
        battle.register(skill("mark"));
        // The skills are looked up by name, so they have to be registered first.
        attacker.addSkillInfo(battle.data.needSkillComputer("blessing"), 0, attacker, false, false);
        target.addSkillInfo(battle.data.needSkillComputer("mark"), 0, attacker, false, true);
        target.addSkillInfo(battle.data.needSkillComputer("blessing"), 0, target, false, false);

        attacker.fight(target);

        // "blessing" appears once, for the attacker. The same effect on the target stays silent
        // when the target is hit; only "mark", added with true as its last argument, is called
        // there.
        Assert.Equal(
            ["a1.fight", "a1.multi", "a2.fight", "a2.multi", "blessing.skill", "t.dodge", "mark.beSkill", "t.beFight", "a1.end", "a2.end"], calls);
        Assert.Equal(90, target.residualHP);
        Assert.Equal(1, attacker.attackCount);
    }

    [Fact]
    public void A_dodged_attack_does_nothing_but_still_ends()
    {
        var strike = new ScriptedSkill("strike");
        var attacker = battle.put(battle.kind("attacker", strike));
        var target = battle.put(battle.kind("target"), 5);
        target.dodgePercent = 100;

        attacker.fight(target);

        Assert.Equal(100, target.residualHP);
        Assert.Equal("strike.end", strike.calls[^1]);
    }

    [Theory]
    [InlineData(30, 5, 50)]
    [InlineData(20, 0, 60)]
    public void A_mana_shield_takes_its_share_while_the_mana_lasts(int mana, int manaLeft, int damage)
    {
        // Half of the 100 is to be absorbed, and one point of mana pays for two of damage. 50
        // points cost 25 mana, so 30 leaves 5. With 20 mana only 40 can be paid, so 60 get
        // through.
        var shield = new ScriptedSkill("shield") { onBeFight = (_, factor) => (factor.manaAbsorbPercent, factor.mp_hp) = (50, 2) };
        var attacker = battle.put(battle.kind("attacker"));
        attacker.minAttack = attacker.maxAttack = 100;
        var target = battle.put(battle.kind("target", shield), 5);
        target.residualMP = mana;
        target.hp = 500;
        // Raising hp leaves the residual hp behind, so it is filled up before the blow.
        target.makeHpFull(0);

        attacker.fight(target);

        Assert.Equal((manaLeft, 500 - damage), (target.residualMP, target.residualHP));
    }

    /// <summary>
    /// The attacker starts at 50 and regains 5, which is 10 percent of 55 rounded down. Plain
    /// bounce costs 30 percent, 16, and strikes only a NEAR attacker; far bounce costs 20 percent,
    /// 11, and strikes both.
    /// </summary>
    [Theory]
    [InlineData(MonsterBasic.NEAR, 30, 0, 50 + 5 - 16)]
    [InlineData(MonsterBasic.FAR, 30, 0, 50 + 5)]
    [InlineData(MonsterBasic.FAR, 30, 20, 50 + 5 - 11)]
    [InlineData(MonsterBasic.NEAR, 0, 20, 50 + 5 - 11)]
    public void Life_steal_and_bounce_follow_the_damage(byte reach, int bounce, int farBounce, int hpLeft)
    {
        var basic = battle.kind("attacker");
        basic.farOrNear = reach;
        var attacker = battle.put(basic);
        attacker.minAttack = attacker.maxAttack = 55;
        attacker.addResidualHP(-50, null, 0, null);
        attacker.addSuckBloodPercent(10, 0);
        var target = battle.put(battle.kind("target"), 5);
        target.addBouncePercent(bounce, 0);
        target.addFarBouncePercent(farBounce, 0);

        attacker.fight(target);

        Assert.Equal(hpLeft, attacker.residualHP);
    }

    [Fact]
    public void An_executioner_survives_the_quills_of_whom_he_beheads()
    {
        var basic = battle.kind("executioner", new Behead { skillName = "behead", probability = 100 });
        basic.delayFrame = 10;
        var attacker = battle.put(basic);
        var target = battle.put(battle.kind("target"), 5);
        target.addBouncePercent(20, 0);

        attacker.fight(target);
        battle.frames(11);

        // The loss of 20 is 20 percent of 100, the full hp of the target, so the bounce does not
        // go by any larger number.
        Assert.Equal((true, 80), (target.isDead, attacker.residualHP));
    }

    [Fact]
    public void A_shot_lands_after_its_flight()
    {
        var basic = battle.kind("archer");
        basic.speed = 10;
        basic.delayFrame = 4;
        var attacker = battle.put(basic);
        var target = battle.put(battle.kind("target"), 5);
        attacker.setPosition(new V2(1000, 1000), false);
        target.setPosition(new V2(1000, 31000), false);

        attacker.fight(target);
        // The way is 30000 units, or 30 at a thousand each. At speed 10 that takes three seconds,
        // 96 frames at 32 a second; with the 4 frames of delay the shot lands in frame 101.
        battle.frames(100);
        Assert.Equal(100, target.residualHP);
        battle.frames(1);

        Assert.Equal(90, target.residualHP);
    }

    [Fact]
    public void Speed_and_attack_rate_follow_the_sum_of_all_percents()
    {
        var basic = battle.kind("unit");
        basic.moveSpeed = 500;
        basic.attackRate = 1200;
        var monster = battle.put(basic);
        monster.buff = new SkillBuff { speedPercent = -30, attackRatePercent = 50 };

        monster.setMoveSpeed(-70, 0);
        monster.setAttackRate(50, 0);
        // The buff counts along with the calls. Speed stands at -100 percent but is held at 200;
        // the rate at +100 percent is halved to 600 ms, 19.2 frames, cut to 19.
        Assert.Equal((200, 600, 19), ((int)monster.moveSpeed, (int)monster.attackRate, monster.attackIntervalFrames));

        monster.setMoveSpeed(41, 0);
        monster.setAttackRate(-200, 0);
        // The sum goes on below the floor: -100 + 41 = -59 percent, and 41 percent of 500 is 205.
        // Counting up from the floored 200 would give more.
        Assert.Equal((205, 2400), ((int)monster.moveSpeed, (int)monster.attackRate));

        monster.setMoveSpeed(59, 0);
        monster.setAttackRate(100, 0);
        Assert.Equal((500, 1200), ((int)monster.moveSpeed, (int)monster.attackRate));
    }

    [Theory]
    [InlineData(50, 1, 1)]
    [InlineData(50, -1, -1)]
    [InlineData(100, 2, 2)]
    [InlineData(100, 0, 0)]
    public void Any_percentage_changes_an_attack_by_a_point_at_least(int maxAttack, int percent, int added)
    {
        var monster = battle.put(battle.kind("unit"));
        monster.maxAttack = maxAttack;
        monster.addAttackPercent(percent, 0);

        Assert.Equal(added, monster.addAttackPoint);
    }

    [Fact]
    public void A_sale_refunds_all_before_the_first_round_and_half_after()
    {
        var monster = battle.put(battle.kind("unit"));
        Assert.Equal(15, monster.saleCompute());
        monster.resetField();
        Assert.Equal(7, monster.saleCompute());
    }

    [Fact]
    public void A_blow_allocates_nothing()
    {
        var attacker = battle.put(battle.kind("attacker"));
        var basic = battle.kind("target");
        basic.hp = 1_000_000;
        var target = battle.put(basic, 5);
        attacker.maxAttack = 20;
        // One blow before the measurement, so that what is set up only once is not counted.
        attacker.fight(target);

        var before = GC.GetAllocatedBytesForCurrentThread();
        // A thousand blows of at most 20 take 20,000 of the million hp, so the target lives
        // through the loop and no death is measured.
        for (var i = 0; i < 1000; i++)
        {
            attacker.fight(target);
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
