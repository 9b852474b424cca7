namespace Ostrel.Pack;

/// <summary>One skill prototype of the sources.</summary>
public sealed record Skill(string File, string Key, JsonObject Source)
{
    /// <summary>Fields that only the tool reads: its share of a unit's worth in percent, how often it is cast, when it takes effect.</summary>
    public static readonly string[] OwnFields = ["worth", "everySec", "delayMS"];

    public string Name => Source.Text("skillName");

    public JsonObject Pack()
    {
        var packed = new JsonObject();
        Source.CopyTo(packed, OwnFields);
        packed["displayName"] = Name;
        packed["description"] = Name + "_dis";
        return packed;
    }
}
