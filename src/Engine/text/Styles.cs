using System.Text;

namespace Ostrel.Engine;

/// <summary>
/// The look of all windows in one file: colours by name, and for each class of components groups of fields that belong together.
/// Templates and code name them in place of values.
/// </summary>
public static class Styles
{
    public const string FileName = "ui/look.styles";

    private const string ColoursWord = "colours";

    private static Lazy<SceneLine> file = new(Read);
    private static Lazy<Dictionary<string, Vector4>> colours = new(ReadColours);

    /// <summary>Reads the changed file again.</summary>
    public static void Forget() => (file, colours) = (new(Read), new(ReadColours));

    /// <summary>Fails with a <see cref="FormatException"/> when there is none.</summary>
    public static Vector4 Colour(string name) => colours.Value.TryGetValue(name, out var colour)
        ? colour
        : throw new FormatException($"there is no colour '{name}' in {FileName}");

    /// <summary>Words in a colour, for a label whose other words have its own.</summary>
    public static string Mark(string name, string words)
    {
        var colour = Colour(name) * byte.MaxValue;
        return $"[{(int)MathF.Round(colour.X):x2}{(int)MathF.Round(colour.Y):x2}{(int)MathF.Round(colour.Z):x2}]{words}[-]";
    }

    /// <summary>The fields of a style for a class or for what it derives from; none when it has no such style.</summary>
    internal static SceneLine? Of(Type type, string name)
    {
        for (var named = type; named != typeof(Component) && named != null; named = named.BaseType)
        {
            if (All.FirstOrDefault(style => style.Word == named.Name && style.Rest == name) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    internal static void CheckColours() => _ = colours.Value;

    internal static IEnumerable<SceneLine> All => file.Value.Below.Where(static line => line.Word != ColoursWord);

    private static SceneLine Read() => SceneLine.Parse(Files.ReadAsset(FileName) is { } content ? Encoding.UTF8.GetString(content) : "", FileName);

    private static Dictionary<string, Vector4> ReadColours()
    {
        var named = new Dictionary<string, Vector4>();
        foreach (var line in file.Value.Below.Where(static line => line.Word == ColoursWord).SelectMany(static line => line.Below))
        {
            try
            {
                named.Add(line.Word, TextValue.Colour(line.Rest));
            }
            catch (Exception failure) when (failure is FormatException or ArgumentException)
            {
                throw new SceneFileException([$"{FileName}:{line.Number}: {failure.Message}"]);
            }
        }

        return named;
    }
}
