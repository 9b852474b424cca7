namespace Ostrel.Game;

// The first page with its cards, and the lines of the open talk.
public partial class UI_Chat_Manager
{
    public RecordList cards, table;

    public SceneObject GoBtnFriendAdd;

    /// <summary>In place of the lines, as long as there are none: who will read them.</summary>
    public SceneObject GoSilent;
    public Label LabelListeners;

    private static void leaveRoomBelow(RecordList list, float height)
    {
        var ends = list.Need<Anchor>();
        ends.Bottom = new Vector2(0, height + 10);
        ends.LayOut();
    }

    /// <summary>Another list. What comes into one that is read is just there.</summary>
    private static void fadeIn(RecordList list) => list.Need<TweenAlpha>().Restart();

    private void showCards()
    {
        if (hub.chatState == UI_TolvManager.ChatState.SHOWCARD)
        {
            GoBtnFriendAdd.Active = hub.tabChatOrFriend == UI_TolvManager.TabChatOrFriend.FRIEND;
            leaveRoomBelow(cards, GoBtnFriendAdd.Active ? GoBtnFriendAdd.Need<Widget>().Height + 20 : 0);
            cards.Fill(
                GoBtnFriendAdd.Active ? friendCards() : [.. channels().Select(cardOf), .. talkCards()],
                static (ChatCardController row, ChatCardInfo card) => row.ShowUI(card), static card => card.key);
        }
    }

    private ChatCardInfo cardOf(ChatChannel chat)
    {
        var last = chat.lines.LastOrDefault();
        return new ChatCardInfo(chat, Texts.Get(chat.title), () => open(chat))
        {
            image = chat == hub.WorldChat ? "ChatCardWorld" : chat == hub.GuildChat ? PlayerManager.Instance.group?.badgepath_ : "ChatCardGroup",
            last = noteOf(last),
            time = last?.LocalDateTime,
            count = chat.unread,
        };
    }

    private static string noteOf(ChatInfo? line) =>
        line == null ? "" : string.Format(Texts.Get("chat.last"), shown(line.name), line.isVoice ? Texts.Get("ChatVoice") : shown(line.message));

    private void showLines()
    {
        var lines = friend == null ? channel?.lines : linesWith(friend);
        if (lines == null)
        {
            return;
        }

        GoSilent.Active = lines.Count == 0;
        LabelListeners.Key = friend == null ? channel?.listeners : "friends.listeners";

        // A minute is told once.
        var before = DateTime.MinValue;
        var repeats = lines.Select(line =>
        {
            var repeat = (line.LocalDateTime.Hour, line.LocalDateTime.Minute) == (before.Hour, before.Minute);
            before = line.LocalDateTime;
            return repeat;
        }).ToArray();
        table.Fill(
            lines.Zip(repeats, static (line, repeats) => (line, repeats)),
            (ItemChatControll row, (ChatInfo line, bool repeats) entry) => row.ShowUI(entry.line, !entry.repeats, this), static entry => entry.line.key);

        // A few lines begin at the top. Of many the newest are seen first.
        var view = table.Need<ScrollView>();
        view.Start = view.Content.Height > view.Panel.Size.Y ? Pivot.BottomLeft : Pivot.TopLeft;
    }
}
