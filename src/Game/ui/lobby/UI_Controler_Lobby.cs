namespace Ostrel.Game;

/// <summary>The lobby: the hero's camp with everything that can be done from there.</summary>
public partial class UI_Controler_Lobby : UI_Window
{
    private const string WelcomeSound = "get_wellcom_gift_105";

    /// <summary>In the preferences: 1 while the buttons are in sight.</summary>
    private const string ShownKey = "IsSwith";

    /// <summary>So long a hero has enough to do with one blow.</summary>
    private const float StrikeSeconds = 2;

    /// <summary>The buttons are out of sight by then.</summary>
    private const float LeavingSeconds = 0.3f;

    public static UI_Controler_Lobby? _instance;

    /// <summary>Everything that shows; away until a new player has a name.</summary>
    public SceneObject RootGo;
    public UI_Lobby_Left left;
    public UI_Lobby_Top top;
    public UI_Lobby_Right right;
    public UI_Lobby_Bottom bottom;

    /// <summary>Over the hero: a drag turns him, a tap lets him strike.</summary>
    public TouchArea AttackBoxCollider;

    /// <summary>Glows around the way into battle until it is taken.</summary>
    public SceneObject ParticleGo;

    private Vector2? dragged;
    private bool canStrike = true;

    /// <summary>He has pressed "Battle".</summary>
    public bool isLeaving { get; private set; }

    /// <summary>The buttons make room for the choice of battles.</summary>
    public void GoEnter()
    {
        if (!isLeaving)
        {
            (isLeaving, ParticleGo.Active) = (true, false);
            Need<EffectSwith>().ShowEffectOut();
            StartRoutine(chooseBattle());
        }
    }

    /// <summary>Clears the view of the camp, or brings the buttons back.</summary>
    public void LookAround() => showButtons(Preferences.GetNumber(ShownKey, 1) == 0);

    /// <summary>Opens a window over the lobby. A red packet brings a sound of its own.</summary>
    public void ShowWndUpLobby(WND wnd)
    {
        UI_PrefabMgr.showWnd(wnd);
        if (wnd != WND.ACTIVITY_REDPACKET)
        {
            SoundHelper.PlaySoundClick();
        }
    }

    /// <summary>To the gifts that others have left, if their window has closed before the last one was opened.</summary>
    public void GoNewYearRedPacket()
    {
        UI_TolvManager._instance.IsToastSign = false;
        if (!UI_PrefabMgr.getWndVisable(WND.ACTIVITY_REDPACKET))
        {
            ShowWndUpLobby(WND.ACTIVITY_REDPACKET);
        }
    }

    /// <summary>A new player has chosen his name.</summary>
    public void OnNamed()
    {
        RootGo.Active = true;
        UpdatePlayerInfo();
    }

    public void UpdatePlayerInfo() => left.setLobbyNoUILeft();

    public void OnHeroStartDrag() => dragged = Touches.Position;

    public void SelfEndDrag() => dragged = null;

    public void ClickToPlayHeroAttack()
    {
        if (!canStrike || HeroLobbyController.instance is not { } heroes)
        {
            return;
        }

        heroes.PlayHeroAttack();
        heroes.PlayHeroAttackUI();
        canStrike = false;
        StartRoutine(EnableAttackBoxCollider());
    }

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
        (canStrike, isLeaving, ParticleGo.Active) = (true, false, true);
        RootGo.Need<TweenAlpha>().Restart();
        showButtons(true);
        UI_TolvManager._instance.OstrelMessageAtWhoUI = 0;
        if (!UIManager.noviceGainedTag && UIManager.enteredBattle && UI_GuidePkgShow.goodsList == null)
        {
            this.Ask(new GetNovicePack(Lobby.Me, App.version), quietly: true);
        }

        UpdatePlayerInfo();
        askForNews();
    }

    protected override void OnUpdate()
    {
        if (dragged is { } from)
        {
            HeroLobbyController.instance?.OnHeroDrag(from, Touches.Position);
            dragged = Touches.Position;
        }

        right.RePlayRedDotGo.Active = UI_TolvManager._instance.isReplayRedDot;
        bottom.SmeltRedDotGo.Active |= Frame.Time >= ripeAt;
        UI_TolvManager._instance.AskAboutNewDay();
        left.giftDot.Active = UI_TolvManager._instance.IsRedDotSign;
        right.ActivityRedDotGo.Active |= left.giftDot.Active;
        left.packets.Active = UI_TolvManager.IfAny is { RedPacketQueue.Count: > 0, goRedPacketUI: null };
        UIManager.remindOfUpdate();

        // It closes with the lobby: whoever is on his way out finds it when he is back.
        if (!isLeaving && !UIManager.noviceGainedTag && UI_GuidePkgShow.goodsList != null)
        {
            UIManager.noviceGainedTag = true;
            UI_PrefabMgr.showWnd(WND.GUIDE_PACKAGE_SHOW);
            UIManager.PlayAudioByName(WelcomeSound);
        }
    }

    protected override void OnDestroyed() => _instance = null;

    private static IEnumerator chooseBattle()
    {
        yield return Wait.Seconds(LeavingSeconds);

        // Whoever is asked something meanwhile answers first: the change of the screen would say no.
        yield return Wait.Until(static () => !UI_MessageBoxBtnHandler.isAsking);
        UI_PrefabMgr.setState(UISTATE.ENTER, false);
    }

    private IEnumerator EnableAttackBoxCollider()
    {
        yield return Wait.Seconds(StrikeSeconds);
        canStrike = true;
    }

    private void showButtons(bool shown)
    {
        Preferences.SetNumber(ShownKey, shown ? 1 : 0);
        right.WayBack.Enabled = !shown;
        if (shown)
        {
            Need<EffectSwith>().ShowEffectIn();
        }
        else
        {
            Need<EffectSwith>().ShowEffectOut();
        }
    }
}
