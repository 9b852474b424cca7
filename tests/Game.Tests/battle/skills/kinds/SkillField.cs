namespace Ostrel.Game.Tests;

/// <summary>Open ground on which units with real skills stand and find one another. The west has seat 1, the east seat 5.</summary>
public sealed class SkillField : IDisposable
{
    public const byte West = 1, East = 5;

    public readonly TestBattle battle;
    private int kinds;

    public SkillField(byte step = TestBattle.FightStep, ScriptDataManager? shipped = null)
    {
        // Kings reach as far as the map that was chosen last says.
        SceneSwitcher.change(SceneSwitcher.k1V1, null, null);
        battle = new TestBattle(step, shipped);
        AstarObstacles.registerPlane(new AstarDef.PlaneGridRange(1, "ground") { toIndex = new AstarDef.GridIndex(500, 500) });
        _ = new AstarPathBehaviour();
    }

    /// <summary>
    /// A unit of 1000 hit points and 100 mana that strikes for 10 without delay; <paramref name="steps"/> are range units
    /// east of the middle.
    /// </summary>
    public Monster put(byte seat, int steps, Action<MonsterBasic>? tune = null, params SkillComputer[] skills)
    {
        foreach (var skill in skills)
        {
            skill.skillName ??= skill.GetType().Name;
        }

        var basic = battle.kind("kind" + ++kinds, skills);
        basic.hp = 1000;
        tune?.Invoke(basic);
        var monster = battle.put(basic, seat);
        stand(monster, steps);
        AstarPathBehaviour.searchCompute_.addMonster(new AstarMonsterInGrid(null, monster), "test");
        return monster;
    }

    public static void stand(Monster monster, int steps) => monster.setPosition(new AstarDef.V2(150000 + steps * AstarDef.RangeUnit, 150000), false);

    /// <summary>Plain numbers for comparisons.</summary>
    public static int rate(Monster monster) => monster.attackRate;

    public static int speed(Monster monster) => monster.moveSpeed;

    public void frames(int count) => battle.frames(count);

    public void Dispose()
    {
        battle.Dispose();
    }
}
