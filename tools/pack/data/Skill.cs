namespace Ostrel.Pack;

/// <summary>One skill prototype of the sources.</summary>
public sealed record Skill(string File, string Key, JsonObject Source)
{
    /// <summary>
    /// Fields that only the tool reads: its share of a unit's worth in percent, how often it is cast, when it takes effect, and why no unit
    /// carries it.
    /// </summary>
    public static readonly string[] OwnFields = ["worth", "everySec", "delayMS", Unused];

    private const string Unused = "unused";

    public string Name => Source.Text("skillName");

    /// <summary>The game's tables want one of each sort, also of one that no unit has. Players never read of it.</summary>
    public bool IsUnused => Source.ContainsKey(Unused);

    public JsonObject Pack()
    {
        var packed = new JsonObject();
        Source.CopyTo(packed, OwnFields);
        packed["displayName"] = Name;
        packed["description"] = Name + "_dis";
        return packed;
    }
}
