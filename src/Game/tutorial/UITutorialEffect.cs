namespace Ostrel.Game;

/// <summary>What the guided battle shows on the battle screen.</summary>
public sealed partial class UITutorialEffect(UI_Controler_BattleField btlUICtl)
{
    public UI_Controler_BattleField btlCtl => btlUICtl;
}
