namespace Ostrel.Game;

/// <summary>What the server tells at the login: its prices and limits, and which windows it has a use for.</summary>
internal sealed class ServerOffer
{
    /// <summary>All prices.</summary>
    public ComPack settings = new();

    public bool appShareEnabled, officialSiteEnable, realNameEnable;

    /// <summary>The account for its platform.</summary>
    public string platformUserID = "";

    /// <summary>A gift code that came with the program.</summary>
    public string? giftCode = "";
}
