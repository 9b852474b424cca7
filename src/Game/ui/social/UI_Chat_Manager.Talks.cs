namespace Ostrel.Game;

// What two friends write to each other. The log keeps it; the server only what hasn't arrived yet.
public partial class UI_Chat_Manager
{
    private const float OfflineSeconds = 60;

    private float TimeOffline = OfflineSeconds;

    /// <summary>How many friends have written what isn't read yet.</summary>
    private int unreadFriends;

    /// <summary>Lines from the server by their times. It forgets them as soon as they are kept here, and then shows what else waits.</summary>
    private readonly Dictionary<long, FriendChartPack> arrived = [];
    private bool moreWait;

    /// <summary>A voice that is to be heard when it arrives.</summary>
    private long wantedVoice;

    /// <summary>They write, and the server was asked whether they are friends by now.</summary>
    private readonly HashSet<long> strangers = [];

    private void listenToTalks()
    {
        Listen(() => ref FriendDelegate.Instance.friendChatResponse, friendChatRes);

        // He may have ended the friendship while the link was away.
        WhenRefused(askWhoIsLeft, SendFriendChat.ID);
    }

    private void openTalk(FriendInfoPack with)
    {
        FriendChartLog.markAllAsRead(with.playerid_);
        friendsChanged();
        showPage(ChatUISecondRoot, shown(with.name_));
        friend = with;
        (hub.chatState, hub.tabType) = (UI_TolvManager.ChatState.FRIEND, UI_TolvManager.TABTYPESELECT.FRIEND);
        showWriting();
        showLines();
        table.Need<ScrollView>().Reset();
        fadeIn(table);
    }

    private static IReadOnlyList<ChatInfo> linesWith(FriendInfoPack friend) =>
        [.. FriendChartLog.queryFriendChart(friend.playerid_).Select(line => ChatInfo.of(line, friend))];

    /// <summary>Talks with news first, then those of late.</summary>
    private IEnumerable<ChatCardInfo> talkCards() => cardsOfFriends(deleteTalk).Where(static card => card.time != null)
        .OrderByDescending(static card => card.count > 0).ThenByDescending(static card => card.time);

    private IEnumerable<ChatCardInfo> cardsOfFriends(Action<FriendInfoPack> delete)
    {
        var (last, unread) = (FriendChartLog.queryAllLastChart(), FriendChartLog.queryUnreadMsgCount());
        return hub.MyAllFriendList.Select(who =>
        {
            var line = last.TryGetValue(who.playerid_, out var newest) ? ChatInfo.of(newest, who) : null;
            return new ChatCardInfo(who.playerid_, shown(who.name_), () => openTalk(who))
            {
                image = who.image_,
                vip = who.viplv_,
                isPlayer = true,
                isAway = !isHere(who),
                last = noteOf(line),
                time = line?.LocalDateTime,
                count = unread.GetValueOrDefault(who.playerid_),
                delete = () => delete(who),
            };
        });
    }

    private void friendsChanged()
    {
        unreadFriends = FriendChartLog.queryUnreadMsgCount().Keys.Count(isMyFriend);
        showCards();
        showFound();
    }

    /// <summary>The friend stays one.</summary>
    private void deleteTalk(FriendInfoPack with)
    {
        FriendChartLog.deleteFriend(with.playerid_);
        friendsChanged();
    }

    private void sendToFriend(long to, string text, byte[]? voice)
    {
        // A voice takes a moment to be packed.
        if (!isMyFriend(to))
        {
            hub.ToastInfo(Texts.Get("UIFriend_NotYourFriend"));
            return;
        }

        var line = new FriendChartPack
        {
            playerid_ = to,
            contexttype_ = voice == null ? ChatContent.kText : ChatContent.kAudio,
            context_ = text,
            audio_ = voice!,
            sendtime_ = NetNtp.servertTimeMillis(),
        };
        this.Ask(new SendFriendChat(Lobby.Me, to, line), answer =>
        {
            takeBack = null;
            takeWaiting(answer.page, answer.chats!);
        }, quietly: true);
        keep([line]);
        remember(text, () => FriendChartLog.deleteOwn(line));
    }

    private void keep(IEnumerable<FriendChartPack> lines)
    {
        var (isNews, isShown) = (false, false);
        foreach (var line in lines)
        {
            var isOfTalk = friend?.playerid_ == line.playerid_;
            if (FriendChartLog.addNewChart(line, line.receiver_ == 0 || isOfTalk))
            {
                (isNews, isShown) = (true, isShown || isOfTalk);
            }
        }

        if (isNews)
        {
            friendsChanged();
        }

        if (isShown)
        {
            showLines();
        }
    }

    /// <summary>A line that comes before the friends are known stays at the server, and comes again with the others.</summary>
    private void friendChatRes(FriendChartPack line)
    {
        if (line.playerid_ != PlayerManager.myPlayer?.playerID && knowsAll([line]))
        {
            takeLines([line]);
        }
    }

    /// <summary>Only friends can write. Whoever isn't known as one may have become it while the link was away: his lines wait until the server has told.</summary>
    private bool knowsAll(IEnumerable<FriendChartPack> lines)
    {
        if (!friendsAreKnown)
        {
            return false;
        }

        var unknown = lines.Select(static line => line.playerid_).Where(static sender => !isMyFriend(sender)).ToArray();
        if (unknown.All(strangers.Contains))
        {
            return true;
        }

        strangers.UnionWith(unknown);
        friendsAreKnown = false;
        askFriends();
        return false;
    }

    private void askOfflineChats() => this.Ask(new GetOfflineChats(Lobby.Me, 1), answer => takeWaiting(answer.page, answer.chats), quietly: true);

    private void takeWaiting(PagePack page, LinkedList<FriendChartPack> lines)
    {
        if (lines is not { Count: > 0 } || !knowsAll(lines))
        {
            return;
        }

        takeLines(lines);

        // Voices come one by one.
        if (lines.FirstOrDefault(static line => !isWhole(line)) is { } voice)
        {
            askVoice(voice);
        }
        else
        {
            moreWait = page.totalcount_ > lines.Count;
        }
    }

    /// <summary>Of a voice that waits the server first tells only that it is there. It must keep it until the sound has come, too.</summary>
    private static bool isWhole(FriendChartPack line) =>
        line.contexttype_ != ChatContent.kAudio || line.audio_ is { Length: > 0 } || FriendChartLog.queryVoiceContent(line) != null;

    private void takeLines(IReadOnlyCollection<FriendChartPack> lines)
    {
        keep(lines.Where(static line => isMyFriend(line.playerid_)));
        foreach (var line in lines.Where(isWhole))
        {
            strangers.Remove(line.playerid_);
            arrived[line.sendtime_] = new FriendChartPack { playerid_ = line.playerid_, contexttype_ = line.contexttype_, sendtime_ = line.sendtime_ };
        }
    }

    private void acknowledge()
    {
        if (arrived.Count == 0 || !FriendChartLog.isKept)
        {
            return;
        }

        this.Ask(new AcknowledgeFriendChats(Lobby.Me, new LinkedList<FriendChartPack>(arrived.Values)), static () => { }, quietly: true);
        arrived.Clear();
        if (moreWait)
        {
            moreWait = false;
            askOfflineChats();
        }
    }

    private void askVoice(FriendChartPack line) => this.Ask(new GetOfflineAudio(Lobby.Me, line), answer => takeVoice(answer.chat), quietly: true);

    private void takeVoice(FriendChartPack? line)
    {
        if (line?.audio_ is not { Length: > 0 })
        {
            return;
        }

        takeLines([line]);
        moreWait = true;
        if (wantedVoice == line.sendtime_)
        {
            wantedVoice = 0;
            play(line.sendtime_, line.audio_);
        }
    }

    /// <summary>A link may have been away when a friend wrote, or when the friends were asked for.</summary>
    private void lookForLines(float seconds)
    {
        TimeOffline -= seconds;
        if (TimeOffline > 0)
        {
            return;
        }

        TimeOffline = OfflineSeconds;
        if (friendsAreKnown)
        {
            askOfflineChats();
        }
        else
        {
            askFriends();
        }
    }
}
