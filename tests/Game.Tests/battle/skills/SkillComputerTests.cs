/*
 * Checks how a skill keeps track of the units it affects, and how skills are numbered and read
 * from the game data. The tests of auras use a scripted skill whose reach is the list near and
 * which writes each arrival and departure to changes. A test therefore moves units in and out by
 * editing near and then runs frames. xUnit makes a new instance for each test, so these lists
 * start empty.
 */
namespace Ostrel.Game.Tests;

public sealed class SkillComputerTests : IDisposable
{
    private readonly TestBattle battle = new();
    private readonly List<Monster> near = [];
    private readonly List<string> changes = [];

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// The reach is a fresh copy of near at each search, so later edits of the list don't alter
    /// what the skill has already found. An entry such as +12 means that the effect was given to
    /// unit 12.
    /// </summary>
    private ScriptedSkill aura() => new("aura")
    {
        kind = SkillComputer.SkillType.Aura,
        reach = _ => [.. near],
        onAdd = monster => changes.Add("+" + monster.monsterID),
        onRemove = (monster, _) => changes.Add("-" + monster.monsterID),
    };

    [Fact]
    public void An_aura_works_once_a_second_on_those_who_come_and_go()
    {
        var carrier = battle.put(battle.kind("carrier", aura()), 1, 10);
        var basic = battle.kind("friend");
        var first = battle.put(basic, 1, 11);
        var second = battle.put(basic, 1, 12);
        // Added against the order of their numbers, to tell the order of the search, seen in
        // changes, from the sorted order kept in skillToMonsters.
        near.AddRange([second, first]);

        battle.frames(33);
        Assert.Equal(["+12", "+11"], changes);

        // As all clients have them, however the search found them.
        Assert.Equal([first, second], carrier.skillComputers.Found()[0].skillToMonsters);
        // The 33 frames make up about a second. One more brings the next search, which notices
        // that the first unit has gone.
        near.Remove(first);
        battle.frames(1);

        Assert.Equal(["+12", "+11", "-11"], changes);
        Assert.Equal([second], carrier.skillComputers[0].skillToMonsters);
    }

    [Fact]
    public void Two_carriers_share_one_effect_and_the_last_of_them_ends_it()
    {
        var basic = battle.kind("carrier", aura());
        var one = battle.put(basic, 1, 10);
        var two = battle.put(basic, 1, 11);
        var friend = battle.put(battle.kind("friend"), 1, 12);
        near.Add(friend);
        battle.frames(1);
        Assert.Equal(["+12"], changes);

        // More than the unit has, so it dies. The other carrier still reaches the friend, so
        // nothing may be taken away yet.
        one.addResidualHP(-1000, null, 0, null);
        Assert.Equal(["+12"], changes);
        two.addResidualHP(-1000, null, 0, null);

        Assert.Equal(["+12", "-12"], changes);
    }

    [Fact]
    public void Lasting_effects_end_one_by_one_after_the_last_hit()
    {
        var skill = new ScriptedSkill("poison") { monsterID = 10, sendToPlayerPos = 1 };
        var basic = battle.kind("victim");
        battle.put(basic, 5, 11);
        battle.put(basic, 5, 12);
        LinkedList<IntKeyValuePair> hits = new();
        // Answers whether the unit was in the list already and enters it if not; a repeated hit
        // starts its time again.
        Assert.False(skill.findMonsterID(hits, 11));
        Assert.False(skill.findMonsterID(hits, 12));
        battle.frames(10);
        Assert.True(skill.findMonsterID(hits, 11));

        // Now 12 was hit 33 frames ago, which is past 1000 ms, but 11 only 23 frames ago because
        // of its second hit. So 12 leaves first, the next call finds nothing, and 11 follows ten
        // frames later.
        battle.frames(23);
        Assert.Equal(12, SkillComputer.removeMonsterID(hits, 1000)?.monsterID);
        Assert.Null(SkillComputer.removeMonsterID(hits, 1000));
        battle.frames(10);
        Assert.Equal(11, SkillComputer.removeMonsterID(hits, 1000)?.monsterID);
        Assert.Empty(hits);
    }

    /// <summary>A skill without a number stands in none of the table's lists, and nobody finds it by its name.</summary>
    [Fact]
    public void Every_skill_of_the_table_has_its_number()
    {
        var table = new ScriptDataManager().scriptData;
        // Takes fields that hold one skill as well as arrays of them: for an array the element
        // type is looked at, otherwise the type of the field itself.
        foreach (var field in typeof(ScriptData).GetFields().Where(static field => (field.FieldType.GetElementType() ?? field.FieldType).IsSubclassOf(typeof(SkillComputer))))
        {
            // An array of any kind of skill can be read as a sequence of SkillComputer; a single
            // skill is wrapped, so that both are checked alike.
            var skills = field.GetValue(table) as IEnumerable<SkillComputer> ?? [(SkillComputer)field.GetValue(table).Found()];
            Assert.All(skills, skill => Assert.True(skill.skillID > 0, field.Name));
        }
    }

    [Fact]
    public void A_converter_knows_the_kinds_of_the_game_data_only()
    {
        // Has to be announced before the calls with unknown names below, which report this fault
        // and return null.
        Faults.Expect("ClassName is error");
        var skill = SkillConverter.jsonStrToSkill("HPRate", """{"skillName":"x","point":7}""");
        Assert.Equal(("x", 7), (skill.Found().skillName, (int)Assert.IsType<HPRate>(skill).point));
        // Names are compared by case, so this is not the HPRate read above.
        Assert.Null(SkillConverter.jsonStrToSkill("hpRate", "{}"));
        Assert.Null(SkillConverter.jsonStrToSkill("Mirror", "{}"));
        Assert.Null(SkillConverter.jsonStrToSkill(null, "{}"));
    }
}
