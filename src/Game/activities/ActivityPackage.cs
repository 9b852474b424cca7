using System.IO.Compression;

namespace Ostrel.Game;

/// <summary>
/// What a server may send for an activity: windows, made of the engine's widgets and of the classes named here. So a package can't do
/// more than its own windows do, and the game reads no other file for it.
/// </summary>
public static class ActivityPackage
{
    public const long MostBytes = 4 << 20;

    private const string Template = ".template";

    private static readonly HashSet<Type> parts =
    [
        typeof(LobbyIconActivity), typeof(UI_Activity_idx), typeof(EffectBkgInAndOut), typeof(ItemMailRewardGoodCtl),
    ];

    /// <summary>Throws an <see cref="InvalidDataException"/> that says what is wrong with it.</summary>
    public static Bundle Read(string name, byte[] content)
    {
        using (var zip = new ZipArchive(new MemoryStream(content)))
        {
            if (zip.Entries.FirstOrDefault(static entry => entry.Name != entry.FullName || !entry.Name.EndsWith(Template, StringComparison.Ordinal)) is { } other)
            {
                throw new InvalidDataException($"{name} holds more than windows: {other.FullName}");
            }

            // Unpacking stops at the lengths that the entries name.
            if (zip.Entries.Sum(static entry => entry.Length) > MostBytes)
            {
                throw new InvalidDataException($"{name} is too large");
            }
        }

        var bundle = Bundle.From(name, content);
        foreach (var window in bundle.AssetNames)
        {
            check(window, read(bundle, window));
        }

        return bundle;
    }

    private static SceneObject read(Bundle bundle, string window)
    {
        try
        {
            return bundle.Get<SceneObject>(window);
        }
        catch (SceneFileException failure)
        {
            throw new InvalidDataException(failure.Message, failure);
        }
    }

    private static void check(string window, SceneObject template)
    {
        foreach (var component in template.GetAllInTree<Component>(hiddenToo: true))
        {
            var type = component.GetType();
            if (type.Assembly != typeof(Component).Assembly && !parts.Contains(type))
            {
                throw new InvalidDataException($"{window} may not use {type.Name}");
            }
        }
    }
}
