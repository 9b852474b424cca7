namespace Ostrel.Pack;

/// <summary>The levers by which the whole game is balanced: assets/data/balance.json.</summary>
public sealed class Balance(Workshop shop)
{
    public const string File = "data/balance.json";

    public JsonObject Root { get; } = shop.Read(File);

    public JsonObject this[string section] => Root[section]!.AsObject();
}
