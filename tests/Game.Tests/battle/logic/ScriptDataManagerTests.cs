/*
 * Checks how ScriptDataManager numbers skills, refuses or reports bad entries, and hands out
 * rounds, kinds and goods. The text of both tables is read once and shared, while load parses a
 * fresh tree from it for each call, lets the caller change that tree and builds a new manager from
 * the result. No change made by one test can therefore reach another. Tests that provoke a report
 * name it with Faults.Expect beforehand or collect it with Faults.Take afterwards.
 */
using System.Text.Json.Nodes;

namespace Ostrel.Game.Tests;

/// <summary>Loads the shipped tables, some of them with one thing broken.</summary>
public sealed class ScriptDataManagerTests
{
    /// <summary>
    /// Runs at the first use, with init before the two reads. Threads that arrive together wait for
    /// one reading, and a failure is kept and thrown again to later callers.
    /// </summary>
    private static readonly Lazy<(string battle, string goods)> tables = new(() =>
    {
        JsonManager.init();
        return (read(ScriptDataManager.dataFileName), read(ScriptDataManager.equipmentFileName));
    });

    private static string read(string table) => new JsonLoader(table, App.Instance.logicVersion, true).readScriptData().Found();

    private static JsonNode part(JsonNode table, string name) => table[name].Found();

    private static JsonNode first(JsonNode table, string section) => part(table, section)[0].Found();

    /// <summary>
    /// Only the battle table can be changed through breakIt; the goods text goes in as it was read.
    /// Without breakIt the table is parsed and written back unchanged.
    /// </summary>
    internal static ScriptDataManager load(Action<JsonNode>? breakIt = null)
    {
        var table = JsonNode.Parse(tables.Value.battle).Found();
        breakIt?.Invoke(table);
        return new ScriptDataManager(table.ToJsonString(), tables.Value.goods);
    }

    [Fact]
    public void Skills_are_numbered_in_the_order_that_all_clients_share()
    {
        var data = load();

        // These numbers are fixed on purpose of the test: a skill put in before eSacredAura would
        // shift it away from 87.
        Assert.Equal((1, 87), (data.scriptData.analeptic.skillID, data.scriptData.eSacredAura.skillID));

        // New single skills come behind the last one, and move all groups.
        Assert.True(data.scriptData.armors[0].skillID > data.scriptData.eSacredAura.skillID);
        // Numbers start at 1, so a gap would make the highest one exceed the count.
        Assert.Equal(data.skillDic.Count, data.skillDic.Values.Max(skill => skill.skillID));
        // The skills of the equipments are numbered straight on from the last group of the battle
        // table, so a longer group moves them too.
        Assert.Equal(data.scriptData.shockWave[^1].skillID + 1, data.needSkillComputer(data.goodsData.equipments[0].name).skillID);
    }

    /// <summary>
    /// Each row holds a label, one change to the parsed tree and a text that the refusal must
    /// contain. The repeated name and number are read out as plain values, because a JsonNode that
    /// already has a parent cannot be put in a second place.
    /// </summary>
    public static TheoryData<string, Action<JsonNode>, string> BrokenTables => new()
    {
        { "a missing section", table => table.AsObject().Remove("levelInfos"), "'levelInfos'" },
        { "an empty skill array", table => part(table, "treats").AsArray().Clear(), "scriptData is error" },
        { "a missing skill", table => table.AsObject().Remove("fast"), "'fast'" },
        { "a skill without its parameter", table => part(table, "bleed").AsObject().Remove("durationMS"), "Bleed" },
        { "a repeated skill", table => part(table, "bleed")["skillName"] = part(part(table, "bite"), "skillName").GetValue<string>(), "SkillName is repeat" },
        { "a repeated number", table => first(table, "playerMonsterBasics")["mID"] = part(table, "playerMonsterBasics")[1]?["mID"]?.GetValue<int>(), " mID=" },
        { "an unknown wood monster", table => first(table, "woodMonsterInfos")["monsterName"] = "7_nobody", "MonsterName=7_nobody" },
        { "a text for a number", table => first(table, "kingBasics")["hp"] = "many", "kingBasics[0].hp" },
    };

    /// <summary>
    /// The rows hold delegates, which cannot be serialized when tests are discovered, so they are
    /// enumerated only when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(BrokenTables), DisableDiscoveryEnumeration = true)]
    public void A_broken_table_is_refused_with_its_file_and_entry(string what, Action<JsonNode> breakIt, string expected)
    {
        var refusal = Assert.Throws<InvalidDataException>(() => load(breakIt));
        // Drops what was reported along the way; the exception alone is judged here.
        Faults.Take();

        Assert.True(refusal.Message.StartsWith(ScriptDataManager.dataFileName, StringComparison.Ordinal) && refusal.Message.Contains(expected), what + ": " + refusal.Message);
    }

    [Fact]
    public void A_value_out_of_its_range_is_told_and_kept()
    {
        var name = "";
        // The change runs before the manager is built, so name is filled by the time load returns.
        var data = load(table =>
        {
            name = part(first(table, "playerMonsterBasics"), "name").GetValue<string>();
            first(table, "playerMonsterBasics")["moveSpeed"] = 50;
        });

        Assert.Contains($"ScriptDataManager: ScriptData.txt: name={name} moveSpeed=50", Faults.Take());
        // The value is not pulled into its range: 50 is reported and still used.
        Assert.Equal(50, (int)data.needMonsterBasic(name).moveSpeed);
    }

    [Fact]
    public void Rounds_are_copies_and_never_run_out()
    {
        Faults.Expect("Not found:level=-11");
        var data = load();
        // Writes to the returned object only. The next call must give a fresh one, or 77 would
        // show up in later rounds.
        data.needLevelInfo(1).number = 77;

        Assert.NotEqual(77, (int)data.needLevelInfo(1).number);
        // needLevelInfo falls back to a level that exists, -5 to -10 and 55 to 40, while
        // getLevelInfo reports -11 and returns null.
        Assert.Equal(-10, (int)data.needLevelInfo(-5).level);
        Assert.Equal(40, (int)data.needLevelInfo(55).level);
        Assert.Null(data.getLevelInfo(-11));
    }

    /// <summary>Nobody has upgraded anything since these tables were read: so it is for who comes back to his battle.</summary>
    [Fact]
    public void Every_fighter_leads_back_to_one_that_players_build()
    {
        foreach (var kind in load().scriptData.playerMonsterBasics)
        {
            var built = kind;
            // Climbs to the kind without a parent. A ring of parents would keep this loop from
            // ending.
            while (built.parentBasic != null)
            {
                built = built.parentBasic;
            }

            Assert.True(built.level > 0, kind.name);
        }
    }

    [Fact]
    public void On_the_large_map_players_have_longer_to_build_from_some_round_on()
    {
        var data = load();

        Assert.Equal(data.needLevelInfo(2).buildSecOn(largeMap: false), data.needLevelInfo(2).buildSecOn(largeMap: true));
        // The lower bound is one more than the time on the small map, so equal times fail here,
        // though round 2 demands them.
        Assert.InRange(data.needLevelInfo(12).buildSecOn(largeMap: true), data.needLevelInfo(12).buildSecOn(largeMap: false) + 1, 30);
    }

    [Fact]
    public void More_goods_add_to_the_table_and_change_nothing_in_it()
    {
        Faults.Expect("Not found:skillName=crown");
        var data = load();
        // Keeps the old array. An array cannot grow, so the longer list must be a new one, and the
        // old length stays good for comparing.
        var (seeds, upgrades) = (data.goodsData.seeds, data.goodsData.equipmentUpgrades.Length);
        var known = seeds[0];

        // The first seed repeats the type and level of a known one under another name, so it has
        // the same ID and must not replace it. The second is new and goes to the end. With no
        // equipmentUpgrades section given, that list stays as it is.
        data.upgradeGoodsData($$"""
            {
              "seeds": [ { "type": {{known.type}}, "level": {{known.level}}, "name": "other" }, { "type": 5, "level": 99, "name": "new" } ],
              "equipments": [ { "type": 1, "position": 1, "level": 9, "name": "crown" } ]
            }
            """);

        Assert.Same(known, data.getSeed(known.getID()));
        Assert.Equal("new", data.goodsData.seeds[^1].name);
        Assert.Equal(seeds.Length + 1, data.goodsData.seeds.Length);
        Assert.Equal(upgrades, data.goodsData.equipmentUpgrades.Length);
        // The ID packs type and position into the two high bytes and the level into the low part:
        // 16777216 + 65536 + 9 = 16842761.
        Assert.Equal("crown", data.getEquipment(1 << 24 | 1 << 16 | 9).Found().name);
        Assert.Null(data.getSkillComputer("crown"));
    }
}
