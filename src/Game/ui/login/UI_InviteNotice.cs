namespace Ostrel.Game;

/// <summary>Somebody invites the player.</summary>
public class UI_InviteNotice : UI_Window
{
    /// <summary>The server calls back into a battle every other second while it goes on. A room calls once, and tells nobody that it has closed.</summary>
    internal const float BattleSeconds = 6, RoomSeconds = 60;

    /// <summary>From the upper edge of a battle, where its king and guide speak and a record has its bar.</summary>
    private const int BelowWords = -180;

    public Label lbl, answer;

    /// <summary>All that shows.</summary>
    public SceneObject box;

    /// <summary>What he is asked once he looks.</summary>
    private string question;

    /// <summary>It is the battle that he has lost, and that goes on.</summary>
    private bool isWayBack;

    /// <summary>Since the last call.</summary>
    private float silence;

    public void Setup(string srcNick, int ruleId, byte modId)
    {
        var rule = nameOf(ruleId);

        // Rooms are what one is invited to.
        (isWayBack, silence) = (modId == (byte)ModelType.Personal, 0);
        lbl.Text = isWayBack ? TellOfBattle(ruleId) : string.Format(Texts.Get("invite.from"), rule, Markup.Literal(srcNick));
        question = string.Format(Texts.Get("InviteInfoA"), Markup.Literal(srcNick), rule);
        answer.Key = isWayBack ? "invite.return" : "ready.notice";
        if (UI_PrefabMgr.isBattle() != null || UI_PrefabMgr.getWndVisable(WND.BTL_REPLAY))
        {
            Need<Anchor>().Top.Y = BelowWords;
        }
    }

    public void Refuse()
    {
        UI_PrefabMgr.destroyWnd(WND.INVITE_NOTICE);
        if (isWayBack)
        {
            UIManager.StayAway();
        }
    }

    /// <summary>Asks whether he comes; each second counts for his own battle. Whoever already enters one doesn't.</summary>
    public void OnClickedBtn()
    {
        var isEntering = UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING);
        UI_PrefabMgr.destroyWnd(WND.INVITE_NOTICE);
        if (isEntering)
        {
            return;
        }

        if (isWayBack)
        {
            UIManager.InviteMessageBoxResult(true);
        }
        else
        {
            UIManager.AskAboutInvitation(question);
        }
    }

    protected override void OnUpdate()
    {
        // Whatever a battle tells or opens there goes first.
        box.Active = UI_PrefabMgr.isBattle() == null
            || !(UI_PrefabMgr.getWndVisable(WND.ROUND_ALERT) || UI_PrefabMgr.getWndVisable(WND.DETIAL_INFO) || UI_Chat_Manager.isOpen);

        // The battle is over, and there is no way back. Or the room has hardly waited so long.
        if ((silence += Frame.RealDelta) > (isWayBack ? BattleSeconds : RoomSeconds))
        {
            UI_PrefabMgr.destroyWnd(WND.INVITE_NOTICE);
        }
    }

    /// <summary>The one that goes on without him.</summary>
    internal static string TellOfBattle(int ruleId) => string.Format(Texts.Get("invite.back"), nameOf(ruleId));

    private static string nameOf(int ruleId) => Texts.Get(ruleId switch
    {
        UI_Controler_Enter.RL_1V1 => "EnterType1v1",
        UI_Controler_Enter.RL_2V2 => "EnterType2v2",
        UI_Controler_Enter.RL_4V4 => "EnterType4v4",
        _ => "EnterTypePvc",
    });
}
