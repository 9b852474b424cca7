using EM_Net_Cmd = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

namespace Ostrel.Game;

/// <summary>A short notice, or the news that an answer is missing: closing that one asks again.</summary>
public class ErrorValidManager : Component
{
    public Label LabelError;

    /// <summary>After so many seconds it closes by itself; 0 for one that waits for the player.</summary>
    public float Stays;

    private float shownFor_;

    public void Show(string text)
    {
        LabelError.Text = text;
        shownFor_ = 0;
    }

    /// <summary>Closes the window as its template shows it.</summary>
    public void OnCloseBtnClicked() => Get<EffectBkgInAndOut>()?.ShowEffectOut();

    /// <summary>Goes at once, and nothing is sent.</summary>
    public void ClickEmptyClose() => Object.ReleaseNow();

    /// <summary>The closing has been seen: the request goes out once more. Only windows about a missing answer end like that.</summary>
    public void DestroyGOAfterTweenAlpha()
    {
        var hub = UI_TolvManager._instance;
        Object.ReleaseNow();
        if (Lobby.AskAgain() && !hub.isCommandLate)
        {
            return;
        }

        hub.BeginRotate();
        Logger.Log($"client send cmd:{hub.CurNetCmd}");
        sendAgain(hub);
    }

    protected override void OnUpdate()
    {
        if (Stays > 0 && shownFor_ <= Stays)
        {
            shownFor_ += Frame.RealDelta;
            if (shownFor_ > Stays)
            {
                OnCloseBtnClicked();
            }
        }
    }

    private static void sendAgain(UI_TolvManager hub)
    {
        var login = UI_PrefabMgr.getShownComponent<UI_LoginController>(WND.USERLOGIN);
        switch (hub.CurNetCmd)
        {
            case EM_Net_Cmd.BackpackCmdID:
                hub.isBpGetGoods = false;
                GoodsAction.Instance.getGoods();
                break;
            case EM_Net_Cmd.ActivitySpListCmdId:
                ActivitySendCmdHelper.getActivitySpListHelper();
                break;
            case EM_Net_Cmd.ActivityPondCmdId:
                ActivitySendCmdHelper.getActivityPondHelper(ActivitySendCmdHelper.activityPond);
                break;

            // What costs or brings something is sent once: the network repeats it, and the server knows it again. Another turn would be paid as well.
            case EM_Net_Cmd.SellGoodsCmdID or EM_Net_Cmd.ActivityBonuCmdId or EM_Net_Cmd.ActivityGodCmdId or EM_Net_Cmd.UIGrabBonusCmdId:
                break;
            case EM_Net_Cmd.ULoginPwdLogin:
                login?.forCdToolResendLoginOnly();
                break;
            case EM_Net_Cmd.ULoginGuest:
                login?.OnGuestBtnClicked();
                break;
            case EM_Net_Cmd.ULoginRemember:
                login?.OnRememberDlgOkClicked();
                break;
        }
    }
}
