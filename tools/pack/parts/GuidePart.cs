namespace Ostrel.Pack;

/// <summary>What the guided battle gives the player, as the game reads it. The prices that it counts on are checked elsewhere.</summary>
public sealed class GuidePart : AssetPart
{
    internal const string Source = "data/guide.json";

    public override void Run(Workshop shop) => shop.WriteTable($"Guide_{BattleTablePart.LogicVersion}.txt", shop.Read(Source)["battle"]!.DeepClone());
}
