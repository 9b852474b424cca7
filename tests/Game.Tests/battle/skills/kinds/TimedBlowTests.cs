/*
 * Plays short fights with timed skills and settles a round's slave income, checking the hit
 * points, effect counts and gold that come out. The blows run on the test battle's frames, while
 * the slave rule is asked directly through endRoundCompute. Each test gets its own battle,
 * disposed after it.
 */
namespace Ostrel.Game.Tests;

public sealed class TimedBlowTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    public static TheoryData<SkillComputer, int, int> blows => new()
    {
        // The damage of the first and of the second attack by a holder of attack 10, and what the target's own hits do.
        { new Slam { probability = 100, point = 50, durationMS = 1000, bossDurationMS = 3000 }, 30, 10 },
        { new Weaken { percent = 50, weakenMS = 1000, bossWeakenMS = 3000 }, 20, 5 },
    };

    [Theory]
    [MemberData(nameof(blows))]
    public void A_renewed_effect_lasts_longer_but_is_no_stronger(SkillComputer skill, int damage, int answer)
    {
        skill.skillID = 0;
        skill.skillName = skill.GetType().Name;
        Assert.True(skill.check());
        var holder = battle.put(battle.kind("holder", skill));
        var target = battle.put(battle.kind("target"), 5);
        var boss = battle.put(battle.kind("boss"), 5);
        boss.monsterBasic.type = MonsterBasic.Type.BOSS;
        holder.fight(target);
        holder.fight(boss);
        battle.frames(20);
        holder.fight(target);
        battle.frames(20);
        // The target strikes back while the effect is on: 50 percent weakness put on twice still
        // halves 10 to 5 and does not add up to 100.
        target.fight(holder);
        battle.frames(1);
        Assert.Equal((100 - damage, 100 - answer), (target.residualHP, holder.residualHP));
        Assert.Equal(1, target.timeLimitCount);

        // The second blow fell 21 frames ago and its one effect still holds; 20 more frames end
        // it, while the 3000 ms on the boss run on.
        battle.frames(20);
        Assert.Equal((0, 0, 1), (target.timeLimitCount, target.attackPercent, boss.timeLimitCount));
    }

    /// <summary>
    /// With a holder the two living slaves bring 5 + 2 * 2 = 9, and the dead one counts for
    /// nothing. Without one no gold moves, though version 10 still returns 2 * 2 = 4.
    /// </summary>
    [Theory]
    [InlineData(11, true, 9)]
    [InlineData(11, false, 0)]
    [InlineData(10, false, 4)]
    public void Slaves_pay_only_through_a_slaveholder(int version, bool hasHolder, int told)
    {
        BattleMode.logicVerFromServer = version;
        Slave rule = new() { skillName = "Slave", slaveholderGold = 5, gold = 2, slaveholderName = "owner", slaveName = "slave" };
        Assert.True(rule.check());
        Assert.Same(rule, rule.clone());
        var slave = battle.kind("slave");
        battle.put(slave);
        battle.put(slave);
        battle.put(slave).dead_ = true;
        if (hasHolder)
        {
            battle.put(battle.kind("owner"));
        }

        var before = PlayerManager.player.golds;
        Assert.Equal(told, rule.endRoundCompute(null));
        Assert.Equal(hasHolder ? 9 : 0, PlayerManager.player.golds - before);
        BattleMode.logicVerFromServer = 0;
    }
}
