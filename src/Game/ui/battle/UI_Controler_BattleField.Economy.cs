/*
 * Passes the buttons, values, checks and clicks of the economy on to the UI_BtlEconomy in the
 * economy field, which has to be set before any of the instance members is used.
 */
namespace Ostrel.Game;

// The names by which others know lumberjacks, axes and food.
public partial class UI_Controler_BattleField
{
    public UI_BtlEconomy economy;

    public UI_BattlefieldBtn btnFarmer => economy.farmer;
    public UI_BattlefieldBtn btnWood => economy.wood;
    public UI_BattlefieldBtn btnPopulation => economy.population;
    public int[] FarmerBtnValue => economy.farmerValues;
    public int[] WoodBtnValue => economy.woodValues;
    public int[] PopulationBtnValue => economy.populationValues;

    public static bool checkFarmerValid() => UI_BtlEconomy.CanHire();

    public static bool checkWoodValid() => UI_BtlEconomy.CanSharpen();

    public static bool checkClickPopulationValid() => UI_BtlEconomy.CanFeed();

    public void OnClickFarmer() => economy.Hire();

    public void OnClickWood() => economy.Sharpen();

    public void OnClickPopulation() => economy.Feed();

    public void OnClickFarmerBtnFinish() => economy.OnHired();

    public void OnClickWoodBtnFinish() => economy.OnSharpened();

    public void OnClickPopulationBtnFinish() => economy.OnFed();

    /// <summary>
    /// canBuild calls this when a fighter needs more food than is left, so the player sees where to
    /// get room.
    /// </summary>
    public void OnAlertPopuLack() => economy.PointToFood();
}
