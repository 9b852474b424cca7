namespace Ostrel.Game;

/// <summary>What one looks up.</summary>
public class UI_Lobby_Right : UI_LobbyBar
{
    public SceneObject TaskRedDotGo, ActivityRedDotGo, RePlayRedDotGo;

    /// <summary>Hides everything but the way back, or shows it again.</summary>
    public void SwitchClick() => UI_Controler_Lobby._instance?.LookAround();
}
