namespace Ostrel.Game;

/// <summary>The hero's camp with nothing but a way into battle. Whoever has never fought goes there at once.</summary>
public class NoUILobby : UI_Window
{
    private const float ClickSeen = 0.3f;

    public static NoUILobby? instance;

    public SceneObject StartGo, LeftGo;

    /// <summary>Glitters around the button until it is pressed.</summary>
    public SceneObject ParticleGo;

    /// <summary>A second press would begin a second battle.</summary>
    public void GoEnter()
    {
        if (ParticleGo.Active)
        {
            ParticleGo.Active = false;
            CorutinueState(UISTATE.ENTER);
        }
    }

    public void CorutinueState(UISTATE state)
    {
        SoundHelper.PlaySoundClick();
        StartRoutine(goTo(state));
    }

    /// <summary>The new player has his name, or had one.</summary>
    public void Welcome()
    {
        StartGo.Active = LeftGo.Active = true;
        LeftGo.Need<UI_Lobby_Left>().setLobbyNoUILeft();
    }

    protected override void OnCreated()
    {
        instance = this;
        if (UI_FirstLoginSetNick._instance == null)
        {
            Welcome();
        }
        else
        {
            StartGo.Active = LeftGo.Active = false;
        }
    }

    protected override void OnEnabled()
    {
        ParticleGo.Active = true;
        UI_PrefabMgr.OpenHeroAndPlayIdle();
    }

    protected override void OnDestroyed() => instance = null;

    private static IEnumerator goTo(UISTATE state)
    {
        yield return Wait.Seconds(ClickSeen);
        if (state == UISTATE.ENTER && !UIManager.novicePacksStateInLogin)
        {
            UI_Controler_Enter.PvC();
        }
        else
        {
            UI_PrefabMgr.setState(state, false);
        }
    }
}
