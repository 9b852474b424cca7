namespace Ostrel.Game;

/// <summary>What the menu of a unit may offer.</summary>
/// <param name="upgrade">"All", "No", or the one kind that the unit may become.</param>
public sealed class ItemsOnOpMenu(string upgrade, bool delete, bool move, bool info)
{
    public const string AllUpgrade = "All";
    public const string NoUpgrade = "No";

    public bool showDelete => delete;
    public bool showMove => move;
    public bool showInfo => info;
    public bool noUpgrade => upgrade == NoUpgrade;

    public bool showUpgrade(string upgradeTo) => upgrade == AllUpgrade || upgrade == upgradeTo;
}
