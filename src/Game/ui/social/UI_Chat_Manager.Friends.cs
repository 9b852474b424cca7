/*
 * Keeps the friend list, the player search and the friend applications in step with the server,
 * and draws the rows for them. The friends themselves live in hub.MyAllFriendList, which the
 * static check isMyFriend and the talks read as well. Requests go out through Ask, and their
 * answers and the server's broadcasts change that list, listApply or TotalApplyCount. A changed
 * friend list then goes through friendsChanged, which recounts unread talks and redraws cards and
 * search results. askFriends must have been answered before lines from friends are taken in, since
 * friendsAreKnown holds them back until then.
 */
namespace Ostrel.Game;

// Friends: who they are, who wants to be one, and the search for more.
public partial class UI_Chat_Manager
{
    /// <summary>
    /// Agree and Refuse are sent as the operation, Accepted and Failed are compared with the result
    /// that comes back. The two 1s belong to different scales.
    /// </summary>
    private const byte Agree = 1, Refuse = 2, Accepted = 1, Failed = 3;

    public RecordList applications, gridFriendAdd;
    public SceneObject GoNobodyFound, GoNoApplications;
    public InputField inputFriendSearch;

    /// <summary>So many players want to be a friend, and so many friends one can have.</summary>
    private int TotalApplyCount, MaxFriendCount = int.MaxValue;

    /// <summary>
    /// Applications gathered over several pages, at most one per player id. It can be shorter than
    /// TotalApplyCount while pages are still coming or the list hasn't been opened.
    /// </summary>
    private readonly List<FriendApplicationPack> listApply = [];
    /// <summary>
    /// The last search result is held so that showFound can draw it again when friendships change,
    /// without asking the server.
    /// </summary>
    private PlayerInfoPack[] found = [];

    /// <summary>Until the server has told them, everybody looks like a stranger.</summary>
    private bool friendsAreKnown;

    /// <summary>
    /// Without a manager the comparison is null == true, so the answer is false and nobody counts
    /// as a friend.
    /// </summary>
    public static bool isMyFriend(long friendId) => UI_TolvManager.IfAny?.MyAllFriendList.Exists(friend => friend.playerid_ == friendId) == true;

    /// <summary>The button is for people whom the player doesn't know yet.</summary>
    public static void ShowGoAddFriend(SceneObject button, long playerId) =>
        button.Active = playerId != PlayerManager.myPlayer?.playerID && !isMyFriend(playerId) && !ServerHelper.isComputer(playerId);

    /// <summary>Opens the box in which one asks a player to be a friend.</summary>
    public static void ShowAddFriendUi(long playerId)
    {
        ToastTipMsgHelper.CloseToastWhenCloseWnd();
        UI_PrefabMgr.showWnd(WND.WND_FRIENDADDTOASTPANEL);
        UI_PrefabMgr.getWndComponent<FriendApplyWriteCtl>(WND.WND_FRIENDADDTOASTPANEL).ShowUI(playerId);
    }

    public void OnSearchPage()
    {
        showPage(RootFriendSearchGo, Texts.Get("friends.add"));
        inputFriendSearch.Text = "";
        // An empty key goes straight to the server here, although FriendSearchByNameOrId turns
        // blank input down.
        search("");
    }

    public void FriendSearchByNameOrId()
    {
        if (string.IsNullOrWhiteSpace(inputFriendSearch.Text))
        {
            hub.ToastInfo(Texts.Get("ChatNullToast"));
        }
        else
        {
            search(inputFriendSearch.Text);
        }
    }

    /// <summary>Opens a player's card, as soon as the server has told what stands on it.</summary>
    public void ShowPlayer(long player) => this.Ask(new SearchPlayers(Lobby.Me, $"{player}"), answer =>
    {
        // The id is searched for as text, so the exact id is picked from the answer. If nobody has
        // it, no card opens.
        if (answer.players?.FirstOrDefault(other => other.playerid_ == player) is { } held)
        {
            UIManager.ShowPlayerHintInfo(held.goodatmst_, 1, held.level_, held.name_, held.playerid_, (int)held.power_, held.winrate_, held.mvplv_,
                held.troopslv_, held.killlv_, held.woodlv_, held.spiritlv_, held.image_, held.viplv_, false, 0, null);
        }
    });

    private void listenToFriends()
    {
        var news = FriendDelegate.Instance;
        Listen(() => ref news.agreeFriendBroadcast, AgreeFriendBroadcast);
        Listen(() => ref news.applyFirendBroadcast, applyFirendBroad);
        Listen(() => ref news.deleteFriendBroadcast, loseFriend);
        Listen(() => ref news.updateFriendImageOrNameBroadcast, updateFriendImageOrNameBroad);
        Listen(() => ref MessageManager.Instance.friendOnline, updateFriendOnLine);
    }

    private void askFriends() => this.getFriends(answer =>
    {
        // The list is emptied and refilled in place with new objects. An open talk may still hold
        // the old object of its friend, which is why friends are compared by playerid_.
        hub.MyAllFriendList.Clear();
        hub.MyAllFriendList.AddRange(answer.friends ?? []);
        (friendsAreKnown, TotalApplyCount) = (true, answer.applications);
        friendsChanged();
        askOfflineChats();
    });

    /// <summary>Who has ended the friendship while the link was away takes their talk along.</summary>
    private void askWhoIsLeft() => this.Ask(
        new GetFriendIDs(Lobby.Me),
        answer => Array.ForEach(hub.MyAllFriendList.Select(static friend => friend.playerid_).Except(answer.friends).ToArray(), loseFriend),
        quietly: true);

    /// <summary>What was looked for goes out of the field. What was written since stays.</summary>
    private void search(string key) => this.Ask(new SearchPlayers(Lobby.Me, key), answer =>
    {
        // With key "Ann" and "Anna B" in the field by now, "a B" stays. If the beginning was
        // changed meanwhile, or the key was empty, the field is left alone.
        if (key.Length > 0 && inputFriendSearch.Text.StartsWith(key, StringComparison.Ordinal))
        {
            inputFriendSearch.Text = inputFriendSearch.Text[key.Length..];
        }

        takeFound(answer.players);
    });

    private void askApplications(int page) => this.Ask(new GetFriendApplications(Lobby.Me, page), GetFriendApplicationsResponse);

    /// <summary>Who asks to be one, then those who are online.</summary>
    private ChatCardInfo[] friendCards() =>
    [
        new("requests", Texts.Get("friends.new"), () => askApplications(1))
        {
            image = "icon_invite",
            last = Texts.Get(TotalApplyCount > 0 ? "friends.new.note" : "UIFriend_ApplyNot"),
            count = TotalApplyCount,
        },
        .. cardsOfFriends(askToDelete).OrderBy(static card => card.isAway),
    ];

    /// <summary>
    /// Both 1 and 2 count as present, while updateFriendOnLine writes just 1 or 0.
    /// </summary>
    private static bool isHere(FriendInfoPack who) => who.online_ is 1 or 2;

    /// <summary>
    /// Nothing is removed until the server answers, and then by the id it names. The name passes
    /// through Markup.Literal before it goes into the question.
    /// </summary>
    private void askToDelete(FriendInfoPack who) => UIManager.Ask(
        Texts.Get("UIFriend_DeleteToast").Replace("{0}", Markup.Literal(who.name_)),
        () => this.Ask(new DeleteFriend(Lobby.Me, who.playerid_), answer => forgetFriend(answer.friendID)), "friends.remove");

    private void takeFound(LinkedList<PlayerInfoPack>? players)
    {
        // A missing list becomes an empty one, so GoNobodyFound shows in both cases.
        found = [.. players ?? []];
        GoNobodyFound.Active = found.Length == 0;
        showFound();
        fadeIn(gridFriendAdd);
    }

    private void showFound() =>
        gridFriendAdd.Fill(
            found,
            static (ItemFriendCard row, PlayerInfoPack player) =>
            {
                row.ShowUI(player.image_, player.name_, player.viplv_, Texts.Get("gameLevelLv").Replace("{0}", $"{player.level_}"));
                // Decided anew at each drawing: friendsChanged calls showFound, so the button goes
                // from a row once that player has become a friend.
                ShowGoAddFriend(row.agree.Object, player.playerid_);
                row.agree.Tapped.Set(() => ShowAddFriendUi(player.playerid_));
            },
            static player => player.playerid_);

    private void GetFriendApplicationsResponse(GetFriendApplications.Answer answer)
    {
        // This found is the page's applications and hides the field of the same name, which holds
        // search results.
        var (page, found) = (answer.page, answer.applications);
        // Page 1 starts the list afresh and opens it. Later pages are added below without another
        // fade.
        if (page.curpage_ == 1)
        {
            listApply.Clear();
            showPage(RootFriendApplyListGo, Texts.Get("friends.new"));
            fadeIn(applications);
        }

        // Who asks meanwhile moves the others on, and one of them to the next page once more.
        foreach (var player in found ?? [])
        {
            if (!listApply.Exists(other => other.playerid_ == player.playerid_))
            {
                listApply.Add(player);
            }
        }

        (MaxFriendCount, TotalApplyCount) = (answer.mostFriends, page.totalcount_);
        showApplications();
        // With a total of 25 and 10 to a page, pages 2 and 3 follow and the asking ends at 25. An
        // empty page ends it too, otherwise a total that is never reached would keep it asking
        // forever.
        if (found is { Count: > 0 } && listApply.Count < page.totalcount_)
        {
            askApplications(page.curpage_ + 1);
        }
    }

    private void showApplications()
    {
        GoNoApplications.Active = listApply.Count == 0;
        applications.Fill(
            listApply,
            (ItemFriendCard row, FriendApplicationPack player) =>
            {
                row.ShowUI(player.image_, player.name_, player.viplv_, shown(player.message_));
                row.agree.Tapped.Set(() => answer(player, Agree));
                row.refuse.Tapped.Set(() => answer(player, Refuse));
            },
            static player => player.playerid_);
    }

    private void answer(FriendApplicationPack player, byte operation)
    {
        // The limit is int.MaxValue until a page of applications has told the real one. At 50
        // friends of 50 an agreement isn't sent, but a refusal still is.
        if (operation == Agree && hub.MyAllFriendList.Count >= MaxFriendCount)
        {
            hub.ToastInfo(Texts.Get("UIFriend_CountLimit"));
            return;
        }

        this.Ask(new AnswerFriendApplication(Lobby.Me, operation, player.playerid_), answer =>
        {
            // add settles the applicant itself when he is new. The settle below then finds nobody
            // to remove, so the count falls by one, not two; it does the work for refusals and for
            // those already in the list.
            if (answer is { result: Accepted, friend: { } friend })
            {
                add(friend);
            }

            hub.ToastInfo(Texts.Get(answer.result == Failed ? "UIFriend_ApplyFail" : "UIFriend_ApplySuc"));
            if (answer.result != Failed)
            {
                settle(player.playerid_);
            }
        });
    }

    /// <summary>Somebody has accepted.</summary>
    private void AgreeFriendBroadcast(long playerID, PlayerInfoPack? player, int applyCount)
    {
        // Without a player just the count is taken over. Otherwise a friend is built from his data
        // and entered as online.
        if (player != null)
        {
            add(new FriendInfoPack
            {
                playerid_ = player.playerid_,
                name_ = player.name_,
                image_ = player.image_,
                level_ = player.level_,
                viplv_ = player.viplv_,
                online_ = 1,
            });
        }

        // Set after add, which may have lowered the count through settle: the server's number has
        // the last word. The cards are drawn again because add drew them with the old one.
        TotalApplyCount = applyCount;
        showCards();
    }

    private void applyFirendBroad(PlayerInfoPack player, string message, int count)
    {
        TotalApplyCount = count;
        showCards();

        // He stands below those who are being read.
        if (RootFriendApplyListGo.Active && !listApply.Exists(other => other.playerid_ == player.playerid_))
        {
            // Done just while the list is open, as opening it loads page 1 anew. The entry is
            // built here since the broadcast brings player and message separately.
            listApply.Add(new FriendApplicationPack
            {
                playerid_ = player.playerid_,
                name_ = player.name_,
                image_ = player.image_,
                level_ = player.level_,
                viplv_ = player.viplv_,
                message_ = message,
            });
            showApplications();
        }
    }

    /// <summary>The other one has ended it. Whoever is writing to him learns why their talk closes.</summary>
    private void loseFriend(long friendId)
    {
        // Taken before forgetFriend, which leaves the open talk, so that the name is still at hand
        // for the toast.
        var partner = friend;
        forgetFriend(friendId);
        if (partner?.playerid_ == friendId)
        {
            hub.ToastInfo(string.Format(Texts.Get("chat.friend_left"), Markup.Literal(partner.name_)));
        }
    }

    /// <summary>The own wish or the other one's: what they wrote to each other goes, too.</summary>
    private void forgetFriend(long friendId)
    {
        // List and log are cleared before friendsChanged, which counts unread talks from the log
        // and draws cards from both.
        hub.MyAllFriendList.RemoveAll(friend => friend.playerid_ == friendId);
        FriendChartLog.deleteFriend(friendId);
        friendsChanged();
        if (friend?.playerid_ == friendId)
        {
            ReturnFirstUI();
        }
    }

    private void updateFriendImageOrNameBroad(long friendId, string name, string image) => change(friendId, friend => (friend.name_, friend.image_) = (name, image));

    private void updateFriendOnLine(long friendId, bool isOnline) => change(friendId, friend => friend.online_ = (byte)(isOnline ? 1 : 0));

    private void change(long friendId, Action<FriendInfoPack> how)
    {
        // The friend's object is altered in place. An id that isn't in the list changes nothing
        // and draws nothing.
        if (hub.MyAllFriendList.Find(friend => friend.playerid_ == friendId) is { } known)
        {
            how(known);
            friendsChanged();
        }
    }

    private void add(FriendInfoPack newOne)
    {
        // Somebody who is already a friend isn't entered twice, and his application isn't settled
        // here either.
        if (!isMyFriend(newOne.playerid_))
        {
            hub.MyAllFriendList.Add(newOne);
            // Comes after the Add, because the unread count leaves out senders for whom isMyFriend
            // is false.
            friendsChanged();
            settle(newOne.playerid_);
        }
    }

    /// <summary>He no longer waits for an answer.</summary>
    private void settle(long applicant)
    {
        // The count falls just when the applicant was in the loaded list, so a second call for him
        // does nothing. Math.Max keeps it from going below 0 if the server's number was already 0.
        if (listApply.RemoveAll(player => player.playerid_ == applicant) > 0)
        {
            TotalApplyCount = Math.Max(0, TotalApplyCount - 1);
            showApplications();
        }
    }
}
