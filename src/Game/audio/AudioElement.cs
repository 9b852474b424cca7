namespace Ostrel.Game;

/// <summary>One sound of the description: the number by which the game asks for it, its clip and how it is heard.</summary>
public sealed class AudioElement
{
    public int ID { get; set; }

    /// <summary>The clip's, without folder and ending.</summary>
    public string Name { get; set; } = "";
    public string Type { get; set; } = "";
    [NoCaller("a description of sounds carries it for tools")]
    public string Location { get; set; } = "";
    [NoCaller("a description of sounds carries it for tools")]
    public string FullName { get; set; } = "";
    public AudioPlayMode PlayMode { get; set; }

    public AudioElement()
    {
    }

    public AudioElement(string path)
    {
        FullName = path;
        Name = Path.GetFileNameWithoutExtension(path);
        Location = Path.GetDirectoryName(path) ?? "";
        Type = Path.GetExtension(path).TrimStart('.');
        ID = idOf(Name);
    }

    /// <summary>The number of a name. Descriptions and scenes keep such numbers, so it must never come out differently.</summary>
    public static int idOf(string name)
    {
        var hash = 0;
        foreach (var letter in name)
        {
            hash = unchecked(hash * 31 + letter);
        }

        return hash;
    }
}
