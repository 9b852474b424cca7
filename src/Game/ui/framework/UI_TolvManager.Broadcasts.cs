namespace Ostrel.Game;

// The strip of news that runs over the lobby.
public partial class UI_TolvManager
{
    /// <summary>Of the server's own news, and of everybody else's.</summary>
    private const int SystemPriority = 1;
    private const int NewsPriority = 9;

    /// <summary>News may wait for long: it is put into words when it is shown, in the language of that moment.</summary>
    public class GameBroadCast(Func<string> messageContent, Func<string> title, int prior, bool isLoop, int times)
    {
        public string messageContent => messageContent();

        /// <summary>Stands before the text.</summary>
        public string title => title();
        public int prior = prior;

        /// <summary>Comes again and again.</summary>
        public bool isLoop = isLoop;

        /// <summary>How often it still comes, if it doesn't loop.</summary>
        public int times = times;
    }

    private static NewsQueue waitingNews => Session.Current.Part<NewsQueue>();

    private static RedPackets redPackets => Session.Current.Part<RedPackets>();

    public List<GameBroadCast> mGameBroadCastList => waitingNews.List;
    public Queue<RedPacketInfo> RedPacketQueue => redPackets.Queue;
    public SceneObject? goRedPacketUI => redPackets.Window;

    public void EnqueInFirst(GameBroadCast entry) => waitingNews.AddFirst(entry);

    public void EnqueInLastBeforeLoop(GameBroadCast entry) => waitingNews.AddBeforeLoops(entry);

    public void ProQueueExLength() => waitingNews.Shorten();

    public void LabelSetScrollRecycle(Label label, SceneObject left, SceneObject right, SceneObject background) => waitingNews.Run(label, left, right, background);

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
                if (!IsRepeated(text))
                {
                    EnqueInFirst(new GameBroadCast(() => text ?? "", static () => Texts.Get("LobbyChatSys"), SystemPriority, true, 0));
                }

                break;
            case Notice when text != null:
                waitingNews.Notices.Enqueue(GetUtf8String(text));
                if (UI_PrefabMgr.getCurState() == UISTATE.BATTLE)
                {
                    UIManager.ShowAlertMsg(Texts.Get("SystemMsgTitle") + GetUtf8String(text));
                }

                break;
            case RedPacket when !string.IsNullOrEmpty(chat.name_):
                redPackets.Receive(new RedPacketInfo(chat.sendtime_, chat.name_, chat.objectid_));
                break;
            default:
                if (newsOf(message.messagetype_, text, chat) is { } news)
                {
                    tellNews(news);
                }

                break;
        }
    }

    /// <summary>What the server says again and again comes with the login, too, and stands in the queue once.</summary>
    public bool IsRepeated(string? text) => mGameBroadCastList.Exists(news => news.isLoop && news.messageContent == text);

    /// <summary>Nothing stands between a player and his field, or what he has won there: he has read the notice as a line.</summary>
    private static void openNotices()
    {
        while (waitingNews.Notices.Count > 0 && UI_PrefabMgr.getCurState() is not (UISTATE.BATTLE or UISTATE.FINAL) && !UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING))
        {
            UI_SystemNotice.SetData(waitingNews.Notices.Dequeue(), null);
        }
    }

    private void tellNews(Func<string> text) => EnqueInFirst(new GameBroadCast(text, static () => "", NewsPriority, false, 1));

    /// <summary>What another player has won, bought or made; none for anything else.</summary>
    private static Func<string>? newsOf(short kind, string? text, ChartPack chat) => kind switch
    {
        70 => () => news("LobbyScrollMonsterCollected", Markup.Literal(chat.name_), kindName(chat.objectid_)),
        71 => () => news("LobbyScrollHeroCollected", Markup.Literal(chat.name_), kindName(chat.objectid_)),
        72 => () => news("LobbyScrollMonthCard", Markup.Literal(chat.name_), chat.objectid_ switch { 2 => Texts.Get("TaskAu"), 1 => Texts.Get("TaskAg"), _ => "" }),
        73 => () => news("LobbyScrollEquipSyis", Markup.Literal(chat.name_), Texts.Get(ComputeContext.scriptDataManager?.getEquipment(chat.objectid_)?.name + "selfName")),
        74 => () => news("LobbyScrollVipOnline", chat.objectid_.ToString(), Markup.Literal(chat.name_)),
        77 when text != null => () => GetUtf8String(text),
        _ => null,
    };

    private static string news(string key, string first, string second) => string.Format(Texts.Get(key), first, second);

    private static string kindName(int id) => Texts.Get(ComputeContext.scriptDataManager?.getMonsterBasic((short)id)?.name ?? "");

    internal static void systemToast(string text)
    {
        UI_PrefabMgr.showWnd(WND.WND_SYSTEM_TOAST);
        UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.WND_SYSTEM_TOAST).Show(text);
    }
}
