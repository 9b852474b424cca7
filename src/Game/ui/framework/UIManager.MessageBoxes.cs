using MessageBoxEvent = Ostrel.Game.UI_MessageBoxBtnHandler.MessageBoxEvent;
using UpdateMsg = Ostrel.Game.UI_MessageBoxBtnHandler.UpdateMsg;

namespace Ostrel.Game;

// Questions to the player. Each box is a window of its own, so several can be open.
public partial class UIManager
{
    private const int OkAndCancel = 1;

    /// <param name="evtCallback">Hears true for the left button, or false for the other one and when the screen changes meanwhile.</param>
    /// <param name="btnTextType">0 for yes and no, 1 for OK and cancel, 3 for going on or starting anew.</param>
    /// <returns>The box. Whoever releases it hears no answer.</returns>
    public static UI_MessageBoxBtnHandler CreatMessageBox(bool needCancle, string strMsg, MessageBoxEvent? evtCallback, int btnTextType) =>
        open(WND.MSG_BOX, needCancle, strMsg, evtCallback, btnTextType, null, 0);

    /// <summary>Asks before something that can't be taken back, or that leads elsewhere.</summary>
    /// <param name="question">Can be answered with yes or no.</param>
    /// <param name="whenAgreed">Does it.</param>
    /// <param name="deed">The key of what it does, in a word, for the button.</param>
    public static UI_MessageBoxBtnHandler Ask(string question, Action whenAgreed, string deed = "DialogBtn_OK") => Ask(question, agreed =>
    {
        if (agreed)
        {
            whenAgreed();
        }
    }, deed);

    /// <summary>The same for who has to hear a no, too.</summary>
    public static UI_MessageBoxBtnHandler Ask(string question, MessageBoxEvent answered, string deed)
    {
        var box = open(WND.MSG_BOX, true, question, answered, OkAndCancel, null, 0);
        box.lbl_okBtn.Key = deed;
        return box;
    }

    /// <param name="titleUpdator">Asked for the text in each frame.</param>
    /// <param name="deltaTime">Above 0 the box has no buttons and goes after so many seconds.</param>
    public static void CreatMessageBoxAndUpdateTitle(bool needCancle, bool needModal, string strMsg, MessageBoxEvent? evtCallback,
        bool selfDestroy, UpdateMsg titleUpdator, float deltaTime) =>
        open(WND.MSG_BOX, needCancle, strMsg, evtCallback, OkAndCancel, titleUpdator, deltaTime);

    /// <summary>Offers a download, and says how large it is.</summary>
    public static void CreatMessageBoxForAppUpdate(string strMsg, string strSize, MessageBoxEvent evtCallback, bool forceUpdate)
    {
        if (open(WND.MSG_BOX_UPDATE, !forceUpdate, strMsg, evtCallback, OkAndCancel, null, 0) is { textMsgSub: { } second })
        {
            second.Text = strSize == "" ? "" : string.Format(Texts.Get("AppUpdate_MsgBoxSub"), "WIFI", strSize);
        }
    }

    private static UI_MessageBoxBtnHandler open(WND template, bool needCancle, string text, MessageBoxEvent? answered, int captions,
        UpdateMsg? updator, float seconds)
    {
        var box = UI_PrefabMgr.getPrefab(template).Copy(parent: UI_Root.Instance.go).Need<UI_MessageBoxBtnHandler>();
        box.SetBtnTextType(captions);
        box.ShowMsgBox(needCancle, text, answered, updator, seconds);
        return box;
    }
}
