using System.IO.Compression;
using System.Text;

namespace Ostrel;

/// <summary>Goods that only an activity knows, as its package holds them: records for the game's table, and what players read of them.</summary>
public sealed class ActivityGoods
{
    /// <summary>In the package: the records as every table of the game is packed, and the texts.</summary>
    public const string Table = "hotfix.bytes", Words = "hotfix.json";

    private Said[] said = [];

    /// <summary>How the goods are called and shown.</summary>
    [FromData]
    public sealed class Said
    {
        public int id;

        /// <summary>The picture, and the atlas that holds it.</summary>
        public string spriteName, atlas;
        public Text en, zh;
    }

    [FromData]
    public sealed class Text
    {
        public string name, purpose, description;
    }

    /// <summary>For <see cref="ScriptDataManager.upgradeGoodsData"/>.</summary>
    public required string Records { get; init; }

    /// <returns>None for a package without goods, or for none at all.</returns>
    public static ActivityGoods? Of(Stream package)
    {
        try
        {
            using var zip = new ZipArchive(package, ZipArchiveMode.Read, leaveOpen: true);
            var loader = new JsonLoader();
            return read(zip, Table) is { } table && loader.LoadContent(table) && loader.readScriptData() is { } records && read(zip, Words) is { } words
                ? new ActivityGoods { Records = records, said = JsonMapper.ToObject<Said[]>(Encoding.UTF8.GetString(words)) }
                : null;
        }
        catch (Exception failure) when (failure is InvalidDataException or FormatException)
        {
            return null;
        }
    }

    /// <summary>By the keys that clients look for.</summary>
    public LinkedList<StringPairPack> TextsOf(int goodsID, bool inChinese)
    {
        var said = Array.Find(this.said, said => said.id == goodsID);
        if (said == null)
        {
            return [];
        }

        var text = inChinese ? said.zh : said.en;
        return new(
        [
            pair("atlas", said.atlas), pair("name", text.name), pair("spriteName", said.spriteName),
            pair("purpose", text.purpose), pair("description", text.description),
        ]);

        static StringPairPack pair(string key, string value) => new() { key_ = key, value_ = value };
    }

    private static byte[]? read(ZipArchive zip, string name)
    {
        if (zip.GetEntry(name) is not { } entry)
        {
            return null;
        }

        using var content = entry.Open();
        var bytes = new MemoryStream();
        content.CopyTo(bytes);
        return bytes.ToArray();
    }
}
