namespace Ostrel.Game;

/// <summary>The lobby: the hero's camp with everything that can be done from there.</summary>
public partial class UI_Controler_Lobby : UI_Window
{
    private const string WelcomeSound = "get_wellcom_gift_105";

    public static UI_Controler_Lobby _instance;
    public static bool needGetFarmInfoFromServer;

    /// <summary>Everything that shows; away until a new player has a name.</summary>
    public SceneObject RootGo;
    public UI_Lobby_Left left;
    public UI_Lobby_Top top;
    public UI_Lobby_Right right;
    public UI_Lobby_Bottom bottom;

    /// <summary>What goes while the player looks around.</summary>
    public SceneObject[] awayParts = [];

    /// <summary>Over the hero: a drag turns him, a tap lets him strike.</summary>
    public TouchArea AttackBoxCollider;

    private Vector2? dragged_;

    public void GoEnter() => UI_PrefabMgr.setState(UISTATE.ENTER, false);

    /// <summary>Clears the view of the camp, or brings the buttons back.</summary>
    public void LookAround()
    {
        foreach (var part in awayParts)
        {
            part.Active = !part.Active;
        }
    }

    /// <summary>A new player has chosen his name.</summary>
    public void OnNamed()
    {
        RootGo.Active = true;
        UpdatePlayerInfo();
    }

    public void UpdatePlayerInfo() => left.setLobbyNoUILeft();

    public void OnHeroStartDrag() => dragged_ = Touches.Position;

    public void SelfEndDrag() => dragged_ = null;

    public void ClickToPlayHeroAttack() => HeroLobbyController.instance?.PlayHeroAttack();

    /// <summary>Of the hero.</summary>
    public void AllowTouch(bool allowed) => AttackBoxCollider.Enabled = allowed;

    protected override void OnCreated()
    {
        _instance = this;
        listenForNews();
        tellMessages();
        RootGo.Active = UI_FirstLoginSetNick._instance == null;
    }

    protected override void OnEnabled()
    {
        UI_TolvManager._instance.OstrelMessageAtWhoUI = 0;
        if (!UIManager.noviceGainedTag && UIManager.enteredBattle)
        {
            GoodsAction.Instance.getNovicePacks();
        }

        // An answer that a screen before waited for won't come any more.
        UI_TolvManager._instance.EndRotate();
        UI_TolvManager._instance.CloseWndErrorValidTimeOut();
        UpdatePlayerInfo();
        askForNews();
    }

    protected override void OnUpdate()
    {
        if (dragged_ is { } from)
        {
            HeroLobbyController.instance?.OnHeroDrag(from, Touches.Position);
            dragged_ = Touches.Position;
        }

        right.RePlayRedDotGo.Active = UI_TolvManager._instance.isReplayRedDot;
        left.giftDot.Active = UI_TolvManager._instance.IsRedDotSign;
        UIManager.remindOfUpdate();
        if (!UIManager.noviceGainedTag && UI_GuidePkgShow.goodsList != null)
        {
            UIManager.noviceGainedTag = true;
            UI_PrefabMgr.showWnd(WND.GUIDE_PACKAGE_SHOW);
            UIManager.PlayAudioByName(WelcomeSound);
        }
    }

    protected override void OnDestroyed() => _instance = null;
}
