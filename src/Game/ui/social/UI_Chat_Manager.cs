using ChatState = Ostrel.Game.UI_TolvManager.ChatState;
using TabChatOrFriend = Ostrel.Game.UI_TolvManager.TabChatOrFriend;
using UI_ChatState = Ostrel.Game.UI_TolvManager.UI_ChatState;

namespace Ostrel.Game;

/// <summary>
/// Talk with everybody, with the guild, the room, the battle and the race team, and with friends. The window is there from the login
/// to the logout, mostly as an icon at the screen's edge.
/// </summary>
public partial class UI_Chat_Manager : Tool_MainTab_Btn
{
    /// <summary>Who hears what is said in a battle.</summary>
    public const byte kTeam = 1, kAll = 2;

    private const int TalksTab = 0, FriendsTab = 1;

    public static UI_Chat_Manager? instance;

    /// <summary>False where no server brings anybody to talk with.</summary>
    public static bool isOffered = true;

    /// <summary>The open window, what darkens the rooms behind it, and the icon.</summary>
    public SceneObject ChatUnFoldRoot, Behind;
    public ChatIconDragToBounds GoFoldUI;
    public SceneObject reddotChat;

    /// <summary>What waits is on the other pages.</summary>
    public SceneObject reddotReturn;

    /// <summary>Pages: talks or friends, the lines of a talk, players who ask to be friends, and the search for players.</summary>
    public SceneObject ChatUIFristRoot, ChatUISecondRoot, RootFriendApplyListGo, RootFriendSearchGo;

    /// <summary>The way back from the other pages to the first one, and their name.</summary>
    public SceneObject GoReturn;
    public Label CommonSecondTitle;

    /// <summary>The talk that is open: one among many or one with a friend.</summary>
    private ChatChannel? channel;
    private FriendInfoPack? friend;

    /// <summary>Filled anew for each question, which comes every frame.</summary>
    private static readonly List<ChatChannel> openChannels = [];

    public static bool isOpen => instance is { ChatUnFoldRoot.ActiveInTree: true };

    private static UI_TolvManager hub => UI_TolvManager._instance;

    private static bool inBattle => UI_PrefabMgr.getCurState() == UISTATE.BATTLE;

    /// <summary>The back key closes the emoticons, or else what lies in front: a player's card, the purchase of trumpets, or this window.</summary>
    /// <returns>False when it isn't open.</returns>
    public static bool GoBack()
    {
        if (!isOpen)
        {
            return false;
        }

        if (instance!.GoRootEmotion.Active)
        {
            instance.ClickSpaceCloseEmotionRoot();
        }
        else
        {
            UI_WayOut.GoBack();
        }

        return true;
    }

    /// <summary>Folds the window to its icon, which then lies in front of the screen that has just opened.</summary>
    /// <param name="isResetPos">A battle begins or has ended: the icon goes where it belongs, and words to the own side.</param>
    public void isShowWhoFold(bool isBattle, bool isResetPos)
    {
        Fold();
        Object.Order = int.MaxValue;
        if (isResetPos)
        {
            GoFoldUI.ResetPosition(isBattle);
            publicChat = kTeam;
        }
    }

    /// <summary>Opens the talk that suits the place. If it has no news but a friend has written or somebody wants to be one, the cards say who.</summary>
    public void ShowChatUIByCurUIState()
    {
        OnPressed();
        Object.Order = int.MaxValue;
        (ChatUnFoldRoot.Active, GoFoldUI.Object.Active, Behind.Active) = (true, false, !inBattle);
        var talk = wanted();

        // Requests can wait until the battle is over.
        if (talk.unread > 0 || (unreadFriends == 0 && (TotalApplyCount == 0 || inBattle)))
        {
            open(talk);
            return;
        }

        showPage(ChatUIFristRoot, "");
        Out_OnTabClick(unreadFriends > 0 ? TalksTab : FriendsTab);
    }

    /// <summary>Whoever turns to the chat with a fighter in hand puts him back.</summary>
    public void OnPressed() => AgentMoveController.cancel();

    public void OnClose()
    {
        Fold();
        ToastTipMsgHelper.CloseToastWhenCloseWnd();
    }

    public void Fold()
    {
        showPage(null, "");
        (ChatUnFoldRoot.Active, GoFoldUI.Object.Active, Behind.Active) = (false, true, false);
        StopVoice();
    }

    public void ReturnFirstUI()
    {
        showPage(ChatUIFristRoot, "");
        showCards();
        fadeIn(cards);
        ToastTipMsgHelper.CloseToastWhenCloseWnd();
    }

    public override void Out_OnTabClick(int idx)
    {
        // The cards are those of the tab that is selected, and it is so only after this call.
        InitTabs(idx);
        hub.tabChatOrFriend = (TabChatOrFriend)idx;
        showCards();
        cards.Need<ScrollView>().Reset();
        fadeIn(cards);
        if (idx == FriendsTab)
        {
            askWhoIsLeft();
            askFriends();
        }
    }

    protected override void OnCreated()
    {
        instance = this;
        FriendChartLog.open(Lobby.Me, PlayerManager.myPlayer?.registeTime ?? 0);
        AudioMessageDevice.initDevice();
        listenToChannels();
        listenToFriends();
        listenToTalks();
        prepareWriting();
        InitTabs(TalksTab);
        hub.tabChatOrFriend = TabChatOrFriend.CHAT;
        Fold();
        askFriends();
    }

    protected override void OnUpdate()
    {
        // Nobody talks before he has a name.
        GoFoldUI.Object.Active = !ChatUnFoldRoot.Active && !UI_Dim.hidesRoom && !UI_PrefabMgr.getWndVisable(WND.FIRST_LOGIN_SET_NICK);
        hub.GuildChat.BelongTo(PlayerManager.Instance.group?.id_ ?? 0);
        hub.RaceTeamChat.BelongTo(UIManager.getLobbyData().raceTeamID);
        countWorldWait(Frame.Delta);
        countVoice();
        acknowledge();
        lookForLines(Frame.Delta);
        showDots();
        coverRankings();
    }

    protected override void OnDestroyed()
    {
        AudioMessageDevice.cleanupDevice();
        UI_TolvManager.IfAny?.chatState = ChatState.UNSHOW;
        instance = null;
    }

    /// <summary>What shines there would shine through whatever lies over it.</summary>
    private void coverRankings()
    {
        if (UI_RankManager._instance is not { } rankings)
        {
            return;
        }

        var isCovered = ChatUnFoldRoot.Active || rankings.isRuleGoClickOpen;
        rankings.showCameraEffect(!isCovered && !rankings.isItemPressLong, !isCovered && rankings.isItemPressLong);
    }

    /// <summary>The talks among many that there are at this place.</summary>
    private static List<ChatChannel> channels()
    {
        var here = openChannels;
        here.Clear();
        here.Add(hub.WorldChat);
        if (PlayerManager.Instance.group != null)
        {
            here.Add(hub.GuildChat);
        }

        if (hub.ui_chatState == UI_ChatState.BATTLE)
        {
            here.Add(hub.BattleChat);
            return here;
        }

        if (hub.ui_chatState == UI_ChatState.GROUP)
        {
            here.Add(hub.RoomChat);
        }

        if (UIManager.getLobbyData().raceTeamID != 0)
        {
            here.Add(hub.RaceTeamChat);
        }

        // More than one to read together. This is asked in every frame.
        if (here.FindIndex(static chat => chat.type > 0) != here.FindLastIndex(static chat => chat.type > 0))
        {
            here.Add(hub.AllChat);
        }

        return here;
    }

    /// <summary>
    /// In a battle the talk that was open last. Elsewhere one with news, if there is any: the last one comes first, then that of the room.
    /// A race team's room has its team's.
    /// </summary>
    private static ChatChannel wanted()
    {
        var here = channels();
        var last = hub.LastChat is { } open && here.Contains(open) ? open
            : here.Contains(hub.RoomChat) ? hub.RoomChat
            : hub.ui_chatState == UI_ChatState.TEAM && here.Contains(hub.RaceTeamChat) ? hub.RaceTeamChat
            : hub.WorldChat;
        return last.unread > 0 || hub.ui_chatState == UI_ChatState.BATTLE ? last
            : here.Contains(hub.RoomChat) && hub.RoomChat.unread > 0 ? hub.RoomChat
            : here.Find(static chat => chat.unread > 0) ?? last;
    }

    private void showPage(SceneObject? page, string title)
    {
        foreach (var other in (ReadOnlySpan<SceneObject>)[ChatUIFristRoot, ChatUISecondRoot, RootFriendApplyListGo, RootFriendSearchGo])
        {
            other.Active = other == page;
        }

        (channel, friend) = (null, null);
        tweenOstrelWorldOne.Stop();
        tweenOstrelWorldOne.Need<Panel>().Alpha = 0;
        hub.chatState = page == ChatUIFristRoot ? ChatState.SHOWCARD
            : page == RootFriendApplyListGo ? ChatState.FRIENDAPPLYLIST
            : page == RootFriendSearchGo ? ChatState.FRIENDADD
            : ChatState.SHOWANDCLOSE;
        GoReturn.Active = page != ChatUIFristRoot;
        CommonSecondTitle.Text = title;
    }

    private void showDots()
    {
        var talks = unreadFriends > 0 || channels().Exists(static chat => chat.unread > 0);
        tabItems[TalksTab].ShowRedDot(talks);
        tabItems[FriendsTab].ShowRedDot(unreadFriends > 0 || TotalApplyCount > 0);
        reddotChat.Active = reddotReturn.Active = talks || TotalApplyCount > 0;
    }
}
