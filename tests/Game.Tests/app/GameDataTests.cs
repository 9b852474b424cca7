/*
 * Checks the game's data from two sides: Workshop looks for faults in the sources, and the game's
 * loaders read the packed tables. The last test puts one fault into a copy of the sources and
 * expects Workshop to name it, so that the empty list of the first test means something. The rules
 * it shows reach across files, from kinds to skills, robots and texts.
 */
using Ostrel.Pack;

namespace Ostrel.Game.Tests;

/// <summary>The game data as it ships: packed by the build, read by the game's own loaders.</summary>
public class GameDataTests
{
    [Fact]
    public void The_sources_have_no_fault()
    {
        var shop = new Workshop(Workshop.SourcesOfThisRepository);

        shop.Run(check: true);

        Assert.Empty(shop.Faults);
    }

    [Fact]
    public void The_packed_tables_load_as_at_a_login()
    {
        // Ended and started again, so that nothing loaded by an earlier test is used.
        JsonManager.fini();
        JsonManager.init();
        AttackDelayMetaManager.initMetas(PathManager.getStreamingAssetsFile("agent_shoot_trail.bin"));
        string read(string table) => new JsonLoader(table, 11, true).readScriptData().Found();

        var data = new ScriptDataManager(read(ScriptDataManager.dataFileName), read(ScriptDataManager.equipmentFileName));

        // These counts are exact, so a kind or a piece of equipment that is added or taken away
        // has to change them here too.
        Assert.Equal(158, data.scriptData.playerMonsterBasics.Length);
        Assert.Equal(120, data.goodsData.equipments.Length);
        // Kinds that fight from afar need a speed above 0; the name is given so that a failure
        // tells which one lacks it.
        Assert.All(data.monsterBasicDic.Values.Where(kind => kind.farOrNear == MonsterBasic.FAR), kind => Assert.True(kind.speed > 0, kind.name));
        // A kind may have no skills at all, but each name it lists must lead to a skill.
        Assert.All(data.monsterBasicDic.Values.SelectMany(kind => kind.skillNames ?? []), name => Assert.NotNull(data.getSkillComputer(name)));
        Assert.Equal("1_siseng", data.getMonsterBasic(106).Found().name);
    }

    /// <summary>
    /// Each case is a file, a text in it, what replaces that text, and a part of the expected
    /// message. For example, mID 313 becomes 113, which 1_kulou already has, so the message names
    /// both kinds.
    /// </summary>
    [Theory]
    [InlineData("data/races/13-undead.json", "\"gold\": 15", "\"gold\": 16", "1_kulou: gold: the guided first battle")]
    [InlineData("data/races/13-undead.json", "m_heavyBlow_xp", "m_heavyBlo_xp", "1_kulouwang: skillNames: m_heavyBlo_xp is no skill")]
    [InlineData("data/races/13-undead.json", "[\"1_kuloushengong\"]", "[\"1_kulougongshou\"]", "1_kulougongshou: upgradeMonsterNames")]
    [InlineData("data/races/13-undead.json", "\"mID\": 313", "\"mID\": 113", "3_munaiyi: mID: 113 belongs to 1_kulou")]
    [InlineData("data/races/13-undead.json", "\"moveSpeed\": 500", "\"moveSpeed\": 50", "5_jiangshi: moveSpeed: 50 is not within")]
    [InlineData("data/skills/summoning.json", "\"s_jingxiang\"", "\"1_kulou\"", "m_mirrorImage_xp: monsterName: 1_kulou")]
    [InlineData("data/skills/attack.json", "\"probability\": 2 }", "\"probabilty\": 2 }", "m_behead_xp: probabilty: is no field")]
    [InlineData("data/robot.json", "\"exclusiveName1\": \"5_jiangshi\"", "\"exclusiveName1\": \"5_jiangsi\"", "1_xueshanfeihu: no kind is called 5_jiangsi")]
    [InlineData("text/zh.json", "\"1_kulou\"", "\"1_kolou\"", "text/zh.json: 1_kulou: has no text")]
    public void A_fault_is_told_with_file_entry_and_field(string file, string before, string after, string expected)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            foreach (var source in Directory.GetFiles(Workshop.SourcesOfThisRepository, "*.json", SearchOption.AllDirectories))
            {
                // The relative path is kept, since the cases and the messages name files by it.
                var copy = Path.Combine(folder, Path.GetRelativePath(Workshop.SourcesOfThisRepository, source));
                Directory.CreateDirectory(Path.GetDirectoryName(copy).Found());
                File.Copy(source, copy);
            }

            var path = Path.Combine(folder, file);
            var text = File.ReadAllText(path);
            // Replace does nothing when the text isn't found, so a case that no longer fits the
            // sources fails here and not with a puzzling list of faults. Where the text occurs
            // several times, each one is replaced.
            Assert.Contains(before, text);
            File.WriteAllText(path, text.Replace(before, after));
            var shop = new Workshop(folder);

            shop.Run(check: true);

            // The game's own checks object, too.
            Faults.Take();
            // One change may cause several faults, so it is enough that one of them contains the
            // expected words.
            Assert.Contains(shop.Faults, fault => fault.Contains(expected));
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }
}
