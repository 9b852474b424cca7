namespace Ostrel.Pack;

/// <summary>Settings that ship with the program, among them the key of the packed tables.</summary>
public sealed class SettingsPart : AssetPart
{
    public override void Run(Workshop shop) => shop.Write("settings.json", shop.Read("settings.json").ToJsonString());
}
