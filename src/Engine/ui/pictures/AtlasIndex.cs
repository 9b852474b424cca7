using System.Text;

namespace Ostrel.Engine;

/// <summary>Which atlas holds which picture. No two have pictures of one name, so a name is enough to find its atlas.</summary>
public static class AtlasIndex
{
    public const string FileName = "ui/pictures.index";

    private static Dictionary<string, string>? atlases;

    /// <summary>None for an unknown name.</summary>
    public static Atlas? Holding(string picture) => (atlases ??= Read()).TryGetValue(picture, out var atlas) ? Atlas.Find(atlas) : null;

    internal static void Add(Atlas atlas)
    {
        atlases ??= Read();
        foreach (var picture in atlas.Names)
        {
            atlases.TryAdd(picture, atlas.Name);
        }
    }

    internal static void Forget() => atlases = null;

    /// <summary>A line for each atlas: its name, then those of its pictures, with tabs between them.</summary>
    private static Dictionary<string, string> Read()
    {
        var read = new Dictionary<string, string>();
        foreach (var line in Encoding.UTF8.GetString(Files.ReadAsset(FileName) ?? []).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var names = line.Split('\t');
            foreach (var picture in names.Skip(1))
            {
                read[picture] = names[0];
            }
        }

        return read;
    }
}
