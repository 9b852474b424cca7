namespace Ostrel.Game;

// Lumberjacks, axes and food.
public partial class UI_Controler_BattleField
{
    public UI_BattlefieldBtn btnFarmer, btnWood, btnPopulation;

    /// <summary>Whether another lumberjack can be hired.</summary>
    public static bool checkFarmerValid() => false;

    public static bool checkWoodValid() => false;

    public static bool checkClickPopulationValid() => false;

    public void OnClickFarmer()
    {
    }

    public void OnClickWood()
    {
    }

    public void OnClickPopulation()
    {
    }

    public void OnClickFarmerBtnFinish()
    {
    }

    public void OnClickWoodBtnFinish()
    {
    }

    public void OnClickPopulationBtnFinish()
    {
    }

    /// <summary>Food is short: shows where to get more.</summary>
    public void OnAlertPopuLack()
    {
    }
}
