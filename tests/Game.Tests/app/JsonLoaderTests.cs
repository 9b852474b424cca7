/*
 * Tests how JsonLoader picks a table for a version and unpacks it, and how AttackDelayMetaManager
 * keeps its timings. A table is packed with gzip and then enciphered with RC4, and LoadContent
 * undoes both before readScriptData gives the text.
 */
using System.Text;

namespace Ostrel.Game.Tests;

public class JsonLoaderTests
{
    [Theory]
    [InlineData("ScriptData.txt", 11, "ScriptData_10.txt")]
    [InlineData("ScriptData.txt", 12, "ScriptData_12.txt")]
    [InlineData("ScriptData.txt", 8, "ScriptData.txt")]
    [InlineData("equipment.txt", 10, "equipment_10.txt")]
    [InlineData("goods.txt", 5, "oldgoods_5.txt")]
    [InlineData("", 11, "")]
    public void Chooses_the_table_of_the_version_or_the_nearest_lower_one(string name, int version, string expected)
    {
        // Version 11 takes ScriptData_10, as 12 is too high, and version 8 falls back to the plain
        // name. A .bin file counts for a .txt name, and the answer keeps the ending that was asked
        // for. For goods, oldgoods_5 stands before goods_5 in the list and is taken.
        string[] files = ["", "ScriptData.txt", "ScriptData_9.txt", "ScriptData_10.txt", "ScriptData_12.txt", "equipment_10.bin", "oldgoods_5.txt", "goods_5.txt"];

        Assert.Equal(expected, new JsonLoader().getVersionFileName(name, version, files));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(511)]
    [InlineData(512)]
    public void Reads_back_what_was_packed_and_enciphered(int length)
    {
        // The letter é takes two bytes in UTF-8, so the text has exactly the given length in
        // bytes: 511 is 255 times é and one x.
        var text = new string('é', length / 2) + new string('x', length % 2);
        var file = ZipHelper.gzipBytes(Encoding.UTF8.GetBytes(text), 1);
        RC4Engine.RC4(ref file, Encoding.UTF8.GetBytes(RC4Engine.kJosnKey.Found()));
        var loader = new JsonLoader();

        Assert.True(loader.LoadContent(file));
        Assert.Equal(text, loader.readScriptData());
    }

    [Fact]
    public void Refuses_missing_and_damaged_files_at_once()
    {
        Faults.Expect("missing configuration file");
        var loader = new JsonLoader();

        Assert.False(loader.LoadContent(null));
        Assert.False(loader.LoadContent([1, 2, 3]));
        Assert.False(loader.LoadContent(new byte[600]));
        Assert.False(loader.LoadSync("nowhere.txt"));
        // After failed loads there must be no text, not even a part of one.
        Assert.Null(loader.readScriptData());
    }

    [Fact]
    public void Timing_of_the_first_record_counts_and_unknown_names_have_none()
    {
        AttackDelayMetaManager.addMeta("test unit", new WeaponMetaData { startTime = 300, speed = 40 });
        // The second record under the same name must not replace the first, so 300 stays and 900
        // is ignored.
        AttackDelayMetaManager.addMeta("test unit", new WeaponMetaData { startTime = 900 });

        Assert.True(AttackDelayMetaManager.getAgentMeta("test unit", out var delay, out var speed));
        Assert.Equal((300, 40), (delay, speed));
        AttackDelayMetaManager.removeMeta("test unit");
        Assert.False(AttackDelayMetaManager.getSkillMeta("test unit", out delay, out speed));
        // A failed lookup sets both values to 0 and doesn't leave the earlier 300 and 40 in them.
        Assert.Equal((0, 0), (delay, speed));
    }
}
