namespace Ostrel.Game;

/// <summary>What one looks up.</summary>
public class UI_Lobby_Right : UI_LobbyBar
{
    private const float SwitchSeconds = 0.8f;

    public SceneObject TaskRedDotGo, ActivityRedDotGo, RePlayRedDotGo;

    /// <summary>Clears the view of the camp.</summary>
    public TouchArea ColliderSwitch;

    /// <summary>On the same button, while nothing else is in sight.</summary>
    public UI_WayOut WayBack;

    /// <summary>Moves everything but the way back out of sight, or back again. That takes a moment.</summary>
    public void SwitchClick()
    {
        if (UI_Controler_Lobby._instance is { } lobby)
        {
            lobby.LookAround();
            ColliderSwitch.Enabled = false;
            StartRoutine(allowAgain());
        }
    }

    protected override void OnEnabled() => ColliderSwitch.Enabled = true;

    private IEnumerator allowAgain()
    {
        yield return Wait.Seconds(SwitchSeconds);
        ColliderSwitch.Enabled = true;
    }
}
