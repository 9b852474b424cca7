namespace Ostrel.Game;

/// <summary>
/// A question with one or two answers, or a notice that goes by itself. Open boxes lie on top of each other; a change of the screen
/// answers all of them with no, and so does a battle that begins to load.
/// </summary>
public class UI_MessageBoxBtnHandler : Component
{
    public delegate void MessageBoxEvent(bool ok);

    /// <summary>Gives the text of each frame.</summary>
    public delegate string UpdateMsg();

    private enum Answer { None, Ok, Cancel }

    /// <summary>All other windows lie below.</summary>
    private const int LowestDepth = 660;
    private const int DepthsOfBox = 5;

    /// <summary>The open boxes by their place on the pile.</summary>
    private static readonly SortedList<int, UI_MessageBoxBtnHandler> pile = [];

    /// <summary>The lower half of the box is for the buttons.</summary>
    public SceneObject textContent;
    public SceneObject goOkBtn, goCancleBtn;
    public Label lbl_okBtn, lbl_cancleBtn;
    public Label textMsg;
    public Label? textMsgSub;

    /// <summary>A box waits for an answer.</summary>
    public static bool isAsking => front != null;

    /// <summary>By the player himself, not by a change of the screen.</summary>
    public bool IsAnswered => btnClickResult != Answer.None;

    private MessageBoxEvent? evt;
    private UpdateMsg? msgUpdator;
    private int myDepthIdx = -1;
    private Answer btnClickResult;
    private float destroyTime;

    private static UI_MessageBoxBtnHandler? front => pile.Values.LastOrDefault(static box => box.goOkBtn.Active);

    /// <summary>The back key says no to the box in front, and closes one that only tells something. What can't be refused stays.</summary>
    /// <returns>False when nothing is asked.</returns>
    public static bool GoBack()
    {
        if (front is not { } asking)
        {
            return false;
        }

        if (asking.goCancleBtn.Active || asking.evt == null)
        {
            asking.answer(Answer.Cancel);
        }

        return true;
    }

    public static void RefuseAll()
    {
        foreach (var box in pile.Values.ToArray())
        {
            box.end(false);
        }
    }

    public void SetBtnTextType(int typeID) => (lbl_okBtn.Key, lbl_cancleBtn.Key) = typeID switch
    {
        0 => ("DialogBtn_YES", "DialogBtn_NO"),
        3 => ("DialogBtn_Continue", "ReadyQuickStart"),
        _ => ("DialogBtn_OK", "DialogBtn_Cancle"),
    };

    /// <summary>False when the box is open already: text and answer stay as they were.</summary>
    public bool ShowMsgBox(bool needCancle, string strMsg, MessageBoxEvent? evtCallback, UpdateMsg? titleUpdator, float deltaTime)
    {
        (destroyTime, msgUpdator) = (deltaTime, titleUpdator);
        layOut(needCancle, timed: deltaTime > 0);
        if (myDepthIdx >= 0)
        {
            return false;
        }

        myDepthIdx = 0;
        while (!pile.TryAdd(myDepthIdx, this))
        {
            myDepthIdx++;
        }

        Need<Panel>().Depth = LowestDepth + DepthsOfBox * myDepthIdx;
        evt = evtCallback;
        textMsg.Text = titleUpdator?.Invoke() ?? strMsg;
        return true;
    }

    /// <summary>What isn't answered by then is no longer asked.</summary>
    public void EndAfter(float seconds) => destroyTime = seconds;

    public void OnMessageBoxWndOkBtnClicked() => answer(Answer.Ok);

    public void OnMessageBoxWndCancleBtnClicked() => answer(Answer.Cancel);

    /// <summary>The closing has been seen.</summary>
    public void OnCloseAniFinish() => end(btnClickResult == Answer.Ok);

    protected override void OnCreated()
    {
        UI_PrefabMgr.onStateChangeEvent += OnUIStateChanged;
        AtEnd(() => UI_PrefabMgr.onStateChangeEvent -= OnUIStateChanged);
    }

    protected override void OnUpdate()
    {
        if (destroyTime > 0 && (destroyTime -= Frame.RealDelta) <= 0)
        {
            Object.ReleaseNow();
            return;
        }

        if (msgUpdator != null)
        {
            textMsg.Text = msgUpdator();
        }
    }

    protected override void OnDestroyed() => pile.Remove(myDepthIdx);

    private void OnUIStateChanged() => end(false);

    private void layOut(bool needCancle, bool timed)
    {
        goOkBtn.Active = !timed;
        goCancleBtn.Active = !timed && needCancle;
        if (timed)
        {
            textContent.LocalPosition = textContent.LocalPosition with { Y = 0 };
        }
        else if (!needCancle)
        {
            goOkBtn.LocalPosition = goOkBtn.LocalPosition with { X = 0 };
        }
    }

    private void answer(Answer chosen)
    {
        if (btnClickResult == Answer.None)
        {
            (btnClickResult, destroyTime) = (chosen, 0);
            Need<EffectBkgInAndOut>().ShowEffectOut();
        }
    }

    /// <summary>The box is gone before the answer is heard: whoever hears it may change the screen, which asks all boxes again.</summary>
    private void end(bool ok)
    {
        var answered = evt;
        evt = null;
        Object.ReleaseNow();
        answered?.Invoke(ok);
    }
}
