namespace Ostrel.Pack;

/// <summary>
/// The pictures of all atlases: images find them by name alone, so each name stands for one. Only figures may share theirs with
/// portraits, and are found in their own atlas.
/// </summary>
public sealed class PictureNames(Workshop shop)
{
    private readonly Dictionary<string, string> atlases = [];
    private readonly SortedDictionary<string, string> lines = new(StringComparer.Ordinal);

    public void Add(string atlas, IReadOnlyCollection<string> pictures)
    {
        foreach (var picture in pictures.Where(picture => !atlases.TryAdd(picture, atlas) && atlas != IconDrawer.AtlasName))
        {
            shop.Fault($"ui/pictures/{atlas}", picture, "", $"the atlas {atlases[picture]} has a picture of this name, too");
        }

        lines[atlas] = string.Join('\t', pictures.Where(picture => atlases[picture] == atlas).Prepend(atlas));
        shop.Write(AtlasIndex.FileName, string.Concat(lines.Values.Select(static line => line + "\n")));
    }
}
