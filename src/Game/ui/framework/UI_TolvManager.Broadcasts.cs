namespace Ostrel.Game;

// The strip of news that runs over the lobby.
public partial class UI_TolvManager
{
    private const int MostBroadcasts = 2048;
    private const int KeptBroadcasts = 1024;

    /// <summary>Units a second: a quarter of the screen's height.</summary>
    private const float ScrollSpeed = InterfaceRoot.DesignHeight / 4;

    /// <summary>Of the server's own news, and of everybody else's.</summary>
    private const int SystemPriority = 1;
    private const int NewsPriority = 9;

    private const int MostRedPackets = 10;

    public class GameBroadCast(string messageContent, string title, int prior, bool isLoop, int times)
    {
        public string messageContent = messageContent;

        /// <summary>Stands before the text.</summary>
        public string title = title;
        public int prior = prior;

        /// <summary>Comes again and again.</summary>
        public bool isLoop = isLoop;

        /// <summary>How often it still comes, if it doesn't loop.</summary>
        public int times = times;
    }

    public readonly List<GameBroadCast> mGameBroadCastList = [];

    /// <summary>Gifts that others have left, the oldest first.</summary>
    public readonly Queue<RedPacketInfo> RedPacketQueue = [];
    public SceneObject goRedPacketUI;

    /// <summary>The label waits at the right for its next text.</summary>
    private bool isLabelBBDSetValue = true;
    private bool isLabelBBDScrolling;

    public void EnqueInFirst(GameBroadCast entry)
    {
        ProQueueExLength();
        mGameBroadCastList.Insert(0, entry);
    }

    public void EnqueInLastBeforeLoop(GameBroadCast entry)
    {
        ProQueueExLength();
        var firstLoop = mGameBroadCastList.FindIndex(static other => other.isLoop);
        mGameBroadCastList.Insert(firstLoop < 0 ? mGameBroadCastList.Count : firstLoop, entry);
    }

    /// <summary>Drops the oldest news when there are too many. What loops only moves to the end.</summary>
    public void ProQueueExLength()
    {
        if (mGameBroadCastList.Count <= MostBroadcasts)
        {
            return;
        }

        var looping = new List<GameBroadCast>();
        var passed = 0;
        while (passed < mGameBroadCastList.Count && mGameBroadCastList.Count - passed + looping.Count > KeptBroadcasts)
        {
            if (mGameBroadCastList[passed].isLoop)
            {
                looping.Add(mGameBroadCastList[passed]);
            }

            passed++;
        }

        mGameBroadCastList.RemoveRange(0, passed);
        mGameBroadCastList.AddRange(looping);
    }

    /// <summary>One step of the strip, once a frame. A text runs from the right mark until it has left at the left one.</summary>
    public void LabelSetScrollRecycle(Label label, SceneObject left, SceneObject right, SceneObject background)
    {
        var place = label.Object;
        var gone = place.LocalPosition.X + label.Width <= left.LocalPosition.X;
        if (mGameBroadCastList.Count == 0)
        {
            if (isLabelBBDScrolling)
            {
                scroll(place);
            }

            if (gone)
            {
                place.Active = background.Active = isLabelBBDScrolling = false;
                isLabelBBDSetValue = true;
            }

            return;
        }

        place.Active = background.Active = true;
        if (gone)
        {
            place.LocalPosition = right.LocalPosition;
            isLabelBBDSetValue = true;
            return;
        }

        if (isLabelBBDSetValue)
        {
            isLabelBBDSetValue = false;
            label.Text = takeBroadcast();
        }

        scroll(place);
        isLabelBBDScrolling = true;
    }

    /// <summary>The server's word to everybody in the lobby.</summary>
    public void WorldChartResponse(MessagePack message, ChartPack chat)
    {
        const short Guild = 3, World = 4, Team = 11, System = 5, Notice = 6, RedPacket = 76;

        // The chat window looks after its own channels.
        if (message.messagetype_ is not (Guild or World or Team) && !ChatSendtimeAdd(chat.sendtime_))
        {
            return;
        }

        var text = message.message_?.First?.Value;
        switch (message.messagetype_)
        {
            case System:
                systemToast(GetUtf8String(text));
                EnqueInFirst(new GameBroadCast(text, Texts.Get("LobbyChatSys"), SystemPriority, true, 0));
                break;
            case Notice when text != null:
                UI_SystemNotice.SetData(GetUtf8String(text), null);
                break;
            case RedPacket when !string.IsNullOrEmpty(chat.name_):
                receiveRedPacket(new RedPacketInfo(chat.sendtime_, chat.name_, chat.objectid_));
                break;
            default:
                if (newsOf(message.messagetype_, text, chat) is { } news)
                {
                    tellNews(news);
                }

                break;
        }
    }

    private void tellNews(string text) => EnqueInFirst(new GameBroadCast(text, "", NewsPriority, false, 1));

    /// <summary>What another player has won, bought or made; none for anything else.</summary>
    private static string newsOf(short kind, string text, ChartPack chat) => kind switch
    {
        70 => news("LobbyScrollMonsterCollected", chat.name_, kindName(chat.objectid_)),
        71 => news("LobbyScrollHeroCollected", chat.name_, kindName(chat.objectid_)),
        72 => news("LobbyScrollMonthCard", chat.name_, chat.objectid_ switch { 2 => Texts.Get("TaskAu"), 1 => Texts.Get("TaskAg"), _ => "" }),
        73 => news("LobbyScrollEquipSyis", chat.name_, Texts.Get(ComputeContext.scriptDataManager?.getEquipment(chat.objectid_)?.name + "selfName")),
        74 => news("LobbyScrollVipOnline", chat.objectid_.ToString(), chat.name_),
        77 when text != null => GetUtf8String(text),
        _ => null,
    };

    private static string news(string key, string first, string second) => Texts.Get(key).Replace("{0}", first).Replace("{1}", second);

    private static string kindName(int id) => Texts.Get(ComputeContext.scriptDataManager?.getMonsterBasic((short)id)?.name ?? "");

    internal static void systemToast(string text)
    {
        UI_PrefabMgr.showWnd(WND.WND_SYSTEM_TOAST);
        if (UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.WND_SYSTEM_TOAST) is { } toast)
        {
            toast.LabelError.Text = text;
        }
    }

    private string takeBroadcast()
    {
        var next = mGameBroadCastList[0];
        mGameBroadCastList.RemoveAt(0);
        if (next.isLoop)
        {
            ProQueueExLength();
            mGameBroadCastList.Add(next);
        }
        else if (--next.times > 0)
        {
            EnqueInLastBeforeLoop(next);
        }

        return GetUtf8String(next.title + next.messageContent);
    }

    private static void scroll(SceneObject label) => label.LocalPosition -= new Vector3(ScrollSpeed * Frame.Delta, 0, 0);

    private void receiveRedPacket(RedPacketInfo packet)
    {
        if (UI_PrefabMgr.getCurState() == UISTATE.LOGIN)
        {
            goRedPacketUI?.ReleaseNow();
            return;
        }

        if (!SpecialAtlases.Exists(static atlas => atlas.Name.Contains("Special_Activity")))
        {
            return;
        }

        RedPacketQueue.Enqueue(packet);
        if (goRedPacketUI.Alive() || ActivitySystem.getActivityById(packet.acitiviyId) is not { } found)
        {
            return;
        }

        found.getPrefabAsync<Activity, SceneObject>(found.Meta.name_ + "_Activity_RedPacket", found, (activity, wnd) =>
        {
            if (activity != null && wnd != null)
            {
                goRedPacketUI?.ReleaseNow();
                goRedPacketUI = wnd;
                wnd.SetParent(UI_Root.Instance.go, keepWorldPlacement: false);
                wnd.Active = true;
            }
        });
    }
}
