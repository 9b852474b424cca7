namespace Ostrel.Game;

/// <summary>Times an aura that slows others: made, worked out twice and taken away again.</summary>
public static class AttackAndMoveAuraTest
{
    /// <returns>The milliseconds since the start after each step.</returns>
    [NoCaller("for tools: tools/battle --run")]
    public static string testAuraComptue()
    {
        CommonTestData.init();
        var watch = System.Diagnostics.Stopwatch.StartNew();
        List<double> passed = [];
        void lap() => passed.Add(watch.Elapsed.TotalMilliseconds);

        var aura = new AttackAndMoveAura { skillName = "bingfeng" };
        lap();
        var monster = new Monster(0, new MonsterBasic { attackRange = 1 }, KingBattle.KingPos.East, 0);
        lap();
        monster.skillComputers = new SkillComputer[1];
        lap();
        monster.skillComputers[0] = aura;
        lap();
        aura.auraCompute(monster);
        lap();
        CommonTestData.changeData();
        lap();
        aura.auraCompute(monster);
        lap();
        aura.removeAura(monster, 0);
        lap();
        return string.Join(' ', passed.Select(static (time, step) => $"ms{step}:{time:f3}"));
    }
}
