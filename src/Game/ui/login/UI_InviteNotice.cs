namespace Ostrel.Game;

/// <summary>Somebody invites the player.</summary>
public class UI_InviteNotice : UI_Window
{
    private const int OkAndCancel = 1;

    public Label lbl;

    private string strTxt;

    public void Setup(string srcNick, int ruleId, byte modId)
    {
        var rule = Texts.Get(ruleId switch
        {
            UI_Controler_Enter.RL_1V1 => "EnterType1v1",
            UI_Controler_Enter.RL_2V2 => "EnterType2v2",
            UI_Controler_Enter.RL_4V4 => "EnterType4v4",
            _ => "EnterTypePvc",
        });

        // Rooms are what one is invited to. Without one it is the battle that he has lost, and that goes on.
        lbl.Text = strTxt = modId == (byte)ModelType.Personal ? string.Format(Texts.Get("invite.back"), rule)
            : string.Format(Texts.Get("InviteInfoA"), Markup.Literal(srcNick), rule);
    }

    /// <summary>Asks whether he comes. Whoever already enters a battle doesn't.</summary>
    public void OnClickedBtn()
    {
        if (!UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING))
        {
            UIManager.CreatMessageBox(true, strTxt, UIManager.InviteMessageBoxResult, OkAndCancel);
        }

        UI_PrefabMgr.destroyWnd(WND.INVITE_NOTICE);
    }
}
