namespace Ostrel.Game;

/// <summary>The player's heroes in their camp behind the lobby.</summary>
public partial class HeroLobbyController : Component
{
    public static HeroLobbyController instance;

    public void enableHeros()
    {
    }

    public void disableHeros()
    {
    }

    public void PlayHeroIdle()
    {
    }

    public void HeroRotateReset()
    {
    }

    public void CloseHeroAuraGo()
    {
    }
}
