/*
 * Plays both the server and the player against the chat, then compares the lines shown, the unread
 * counts or the messages sent. The constructor opens the lobby and steps frames until the chat
 * exists. Tests then tell answers through hear, know or Lobby.Tell, and tap through the window by
 * path. Lines reach the talks of the hub UI_TolvManager, while those of friends go through
 * FriendChartLog, which stores them before they are acknowledged to the server. Much of this is
 * reached statically, so guild, balance and place are set before the chat opens.
 */
namespace Ostrel.Game.Tests;

public sealed class ChatTests : LobbyScreenTest
{
    /// <summary>
    /// Me is the id the constructor gives to the player. Hazel and Grimm become friends only once
    /// know names them, and speaker 2 in hear is a stranger.
    /// </summary>
    private const long Me = 1, Hazel = 11, Grimm = 12;

    private readonly TemporaryFolder folder = new();

    public ChatTests()
    {
        (PlayerManager.player.playerID, PlayerManager.player.playerName) = (Me, "Rowan");
        open(UISTATE.LOBBY);

        // The window is read beside the game.
        Patience.Until(static () =>
        {
            // The wait itself has to move the game on, as the window appears in one of its frames.
            Frame.Step(0.02f);
            return UI_Chat_Manager.instance != null;
        });
    }

    private static SceneObject window => UI_PrefabMgr.getWnd(WND.MICROPHONE);

    /// <summary>
    /// The texts of the open talk from top to bottom, without markup. The query is lazy and reads
    /// the labels when it is enumerated, so a state to compare with later needs ToArray.
    /// </summary>
    private IEnumerable<string> lines => part("Talk/Lines").GetAllInTree<ItemChatSide>().Select(static side => Markup.Strip(side.LabelContext.Text));

    public override void Dispose()
    {
        // The log is left first and the folder is removed last, so the folder outlives whatever
        // the base still winds up.
        FriendChartLog.exit();
        base.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void Words_of_players_show_as_they_were_written()
    {
        // Holds a colour code, an icon, a placeholder, a tag and a backslash before an n. lines
        // strips markup, so the codes come through only if the label had them escaped.
        const string Words = "[ff0000]red[-] [=icon_gold] 100% {0} <b> \\n";
        hear(2, Words, 1);
        openTalk();
        Assert.Equal([Words], lines);
        // Speaker and time are those of the first line, so it counts as the same one although its
        // words differ.
        hear(2, "twice", 1);
        Assert.Single(lines);
    }

    [Fact]
    public void A_list_fades_in_when_it_opens_but_not_with_each_new_line()
    {
        var chat = UI_Chat_Manager.instance.Found();
        openTalk();
        // Read straight after opening, while the fade is at most half done. Half a second later it
        // must be over.
        Assert.InRange(alphaOf(chat.table), 0, 0.5f);
        TestInterface.Wait(0.5f);
        hear(2, "Hello", 1);
        // A fade that began again with the new line would show here as less than 1.
        Assert.Equal(1, alphaOf(chat.table));
        chat.ReturnFirstUI();
        // Going back opens the list of cards, which fades in by itself.
        Assert.InRange(alphaOf(chat.cards), 0, 0.5f);

        static float alphaOf(RecordList list) => list.Need<Panel>().Alpha;
    }

    /// <summary>Below a face that fades in it would shine through.</summary>
    [Fact]
    public void The_way_to_delete_a_card_is_only_there_while_the_card_is_drawn_aside()
    {
        var card = UI_PrefabMgr.getPrefabWithName("ItemFriendList").Found().Copy(parent: UI_Root.Instance.go).Need<DragCardLeftToDelete>();
        Assert.False(card.button.Active);
        card.OnDrag(new Vector2(-60, 0));
        card.OnDragEnd();
        Assert.True(card.button.Active);
        // Taking back 30 of the 60 is enough to hide the button again; the card need not be pushed
        // the whole way.
        card.OnDragStart();
        card.OnDrag(new Vector2(30, 0));
        card.OnDragEnd();
        Assert.False(card.button.Active);
    }

    [Fact]
    public void Whoever_opens_a_talk_writes_at_once_also_from_the_list()
    {
        openTalk();
        var chat = UI_Chat_Manager.instance.Found();
        Assert.True(field().HasFocus);
        chat.ReturnFirstUI();
        Assert.False(field().HasFocus);
        // Goes past the icon: a tap on a card must give the focus just as opening the chat does.
        chat.cards.Object.GetAllInTree<ChatCardController>().First().OnTapped();
        Assert.True(field().HasFocus);

        // Looks for the active talk at each call, since going back and opening a card can change
        // which one that is.
        InputField field() => chat.whichChat.First(static one => one.Object.Active).input;
    }

    [Fact]
    public void The_back_key_closes_the_emoticons_and_then_the_chat()
    {
        openTalk();
        var chat = UI_Chat_Manager.instance.Found();
        chat.GoRootEmotion.Active = true;
        Assert.True(UI_Chat_Manager.GoBack());
        // One press closes one layer: the emoticons are gone, and the chat is still unfolded.
        Assert.Equal((false, true), (chat.GoRootEmotion.Active, chat.ChatUnFoldRoot.Active));
        Assert.True(UI_Chat_Manager.GoBack());
        // The chat needs a moment to close. After that GoBack returns false, as there is nothing
        // left for it to close.
        TestInterface.Wait(1);
        Assert.False(UI_Chat_Manager.GoBack());
    }

    /// <summary>What was written waits behind it.</summary>
    [Fact]
    public void The_back_key_closes_the_purchase_of_trumpets_and_leaves_the_chat_open()
    {
        PlayerManager.player.diamonds = 100;
        openTalk();
        part("Talk/World/Field").Need<InputField>().Text = "Hello";
        tap(part("Talk/World/Trumpet"));
        TestInterface.Wait(1);
        UI_QuickBuy_Manager._instance.Found().OnDlgOkClicked();
        // The purchase is answered before the back key is pressed, and the answer brings the count
        // of 3 that the strip shows at the end.
        tell(new BuyGoods.Answer((short)Goods.GoodsType.Prop, (int)PropInfo.PropID.Trumpet, 3, 0, 95, [], 0, []));
        // This press must go to the purchase on top. The text in the field shows that the chat
        // below was not closed.
        Assert.True(UI_Chat_Manager.GoBack());
        TestInterface.Wait(1);
        Assert.Null(UI_QuickBuy_Manager._instance);
        Assert.Equal("Hello", part("Talk/World/Field").Need<InputField>().Text);
        Assert.EndsWith("3", part("Talk/World/Strip/Trumpets").Need<Label>().Text);
    }

    [Fact]
    public void What_was_read_among_everything_no_longer_calls()
    {
        var hub = UI_TolvManager._instance;
        PlayerManager.Instance.group = new OstrelPack { id_ = 5 };
        // The hub notices a guild in a later frame, and a change of guild empties its talk.
        // Without the wait the line below could be lost.
        TestInterface.Wait(0.1f);
        hear(2, "to the guild", 1, talk: 3);
        hear(2, "to the world", 2);
        // Goes into the talk of the guild alone and not into the one of everything, so reading
        // there cannot count it as read.
        hub.GuildChat.Add(ChatInfo.of(new ChartPack { playerid_ = 2, name_ = "Mira" }), false);
        openTalk();
        tap(part("Return"));
        // With a guild set, the third card is the talk of everything.
        tap(part("First/Cards/3/Face"));
        Assert.Equal(["to the guild", "to the world"], lines);

        // One line of the guild stands there no longer.
        Assert.Equal((0, 1), (hub.WorldChat.unread, hub.GuildChat.unread));
    }

    [Fact]
    public void What_flashed_up_before_the_chat_was_closed_is_gone_when_it_opens_again()
    {
        PlayerManager.Instance.group = new OstrelPack { id_ = 5 };
        openTalk();
        // The world's talk is open, so a line of the guild is announced in Elsewhere instead of
        // among the lines.
        hear(2, "to the guild", 1, talk: 3);
        Assert.Equal(1, part("Talk/Elsewhere").Need<Panel>().Alpha);
        // Closed while the notice is at full strength, so that it has had no time to fade by
        // itself.
        UI_Chat_Manager.instance.Found().OnClose();
        openTalk();
        Assert.Equal(0, part("Talk/Elsewhere").Need<Panel>().Alpha);
    }

    [Fact]
    public void The_own_line_is_there_at_once_and_only_once()
    {
        openTalk();
        write("World", "Hello");
        // The second argument of the call is the line itself.
        Assert.Equal("Hello", ((ChartPack)sent.the("worldChart")[1].Found()).context_);
        // The server sends the line back to its speaker. It must be recognised as the one already
        // shown.
        hear(Me, "Hello", 1);
        // Comes too soon after the first line, so it is neither shown nor sent. The next test
        // waits 16 seconds before it sends again.
        write("World", "Me again");
        Assert.Equal(["Hello"], lines);
        Assert.Single(sent.names, "worldChart");
    }

    /// <summary>It would stand there as if the others had read it.</summary>
    [Theory]
    [InlineData("World", SendChannelChat.ID)]
    [InlineData("Friend", SendFriendChat.ID)]
    public void A_refused_line_goes_back_to_where_it_was_written(string where, int command)
    {
        know(Hazel);
        answers.friendChatRes(line(Hazel, 5, "Hi"));

        // The cards open, as only a friend has news.
        openTalk();
        // Card 1 is the world and card 2 is Hazel, who has written.
        tap(part($"First/Cards/{(where == "Friend" ? 2 : 1)}/Face"));
        // Copied at once, because lines would otherwise be read again after the refusal. It is
        // "Hi" for the friend and empty for the world.
        var before = lines.ToArray();
        write(where, "Hello");
        Assert.Equal([.. before, "Hello"], lines);
        // The refusal names only the command, not the line, so the chat itself has to know which
        // line still waits for its answer.
        UIDelegate.Instance.errorResponse.Found().Invoke(command, 458, "");
        Assert.Equal(before, lines);
        Assert.Equal("Hello", part($"Talk/{where}/Field").Need<InputField>().Text);

        // What the server has taken stays, whatever it refuses next.
        TestInterface.Wait(16);
        // The words are back in the field, so a tap is enough to send them again.
        tap(part($"Talk/{where}/Send"));
        // The two ways confirm differently: a friend's line by its own answer, the world's by
        // trumpetUsedRes.
        if (where == "Friend")
        {
            Lobby.Tell(new SendFriendChat.Answer(new PagePack(), null));
        }
        else
        {
            PlayerDelegate.Instance.trumpetUsedRes(0);
        }

        // The same refusal again, but no line waits any more, so nothing may be taken back.
        UIDelegate.Instance.errorResponse.Found().Invoke(command, 458, "");
        Assert.Equal([.. before, "Hello"], lines);
    }

    [Fact]
    public void Friends_that_nobody_has_told_are_asked_for_again()
    {
        const float Minute = 61;
        // Opening the lobby in the constructor has asked once, and this test gives no answer.
        Assert.Single(asked<GetFriends>());
        // A single frame of 61 seconds, one more than a minute, carries the game past the time to
        // ask again.
        Frame.Step(Minute);
        Assert.Equal(2, asked<GetFriends>().Length);
    }

    [Fact]
    public void A_friends_line_stays_at_the_server_until_the_friends_are_known_and_it_is_kept_here()
    {
        // Comes before any answer about friends, so nobody can tell yet whether Hazel is one.
        answers.friendChatRes(line(Hazel, 5, "early"));
        TestInterface.Wait(0.1f);
        know(Hazel);
        var folder = PathManager.getPersistentPathName("friendchart");
        // A file where the folder should be makes the writing fail.
        File.WriteAllText(folder, "no room for a folder");
        // Announces the failure, so that it counts as expected.
        Faults.Expect("writeAllMsg error");
        // Names the line with the time 5 once more. Single below shows that it is not kept twice.
        Lobby.Tell(new GetOfflineChats.Answer(new PagePack { totalcount_ = 2 }, new([line(Hazel, 5, "early")])));
        Patience.Until(static () => Faults.Any);
        TestInterface.Wait(0.5f);
        Assert.Equal("early", FriendChartLog.queryFriendChart(Hazel).Single().context_);
        // The line can be read in the game but is not on the disk, so the server must not be told
        // to forget it.
        Assert.Empty(asked<AcknowledgeFriendChats>());

        // With the file gone the next writing succeeds, and it takes the line that failed along: 5
        // is acknowledged together with 6.
        File.Delete(folder);
        sent.calls.Clear();
        answers.friendChatRes(line(Hazel, 6, "late"));
        Assert.Equal([5, 6], acknowledged());

        // Only then does the server show what else waits there.
        Assert.IsType<GetOfflineChats>(asked<Message>()[^1]);
    }

    /// <summary>By the server's word only friends write.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_writes_without_being_known_may_have_become_a_friend_meanwhile(bool isFriend)
    {
        know(Hazel);
        // know and the constructor have left their messages here. Without them Single counts just
        // the question that Grimm causes.
        sent.calls.Clear();
        answers.friendChatRes(line(Grimm, 5, "one"));
        answers.friendChatRes(line(Grimm, 6, "two"));
        TestInterface.Wait(0.5f);
        Assert.Empty(asked<AcknowledgeFriendChats>());
        // Two lines of a stranger lead to one question, not to one each.
        Assert.Single(asked<GetFriends>());

        know(isFriend ? [Hazel, Grimm] : [Hazel]);
        Lobby.Tell(new GetOfflineChats.Answer(new PagePack { totalcount_ = 2 }, new([line(Grimm, 5, "one"), line(Grimm, 6, "two")])));
        // Both cases acknowledge the lines, as the server would otherwise keep offering them. Only
        // a friend's lines are stored.
        Assert.Equal([5, 6], acknowledged());
        Assert.Equal(isFriend ? ["one", "two"] : [], FriendChartLog.queryFriendChart(Grimm).Select(static line => line.context_));
        // Grimm may still be a stranger after the answer, and that must not start another
        // question.
        Assert.Single(asked<GetFriends>());
    }

    /// <summary>The server tells that it waits, and gives it only when it is asked for it.</summary>
    [Fact]
    public void A_voice_stays_at_the_server_until_its_sound_is_here()
    {
        byte[] sound = [1, 2, 3];
        know(Hazel);
        // The voice comes without its sound, so only the line with the time 6 may be acknowledged.
        // The sound is then asked for by the time 5.
        Lobby.Tell(new GetOfflineChats.Answer(new PagePack { totalcount_ = 2 }, new([voice(5, []), line(Hazel, 6, "heard it?")])));
        Assert.Equal([6], acknowledged());
        Assert.Equal(5, asked<GetOfflineAudio>().Single().chat.Found().sendtime_);

        sent.calls.Clear();
        Lobby.Tell(new GetOfflineAudio.Answer(voice(5, sound)));
        Assert.Equal([5], acknowledged());
        Assert.Equal(sound, FriendChartLog.queryVoiceContent(voice(5, sound)));

        // A list that was on its way meanwhile still names it.
        sent.calls.Clear();
        // The sound is stored by now, so the voice is acknowledged again instead of being asked
        // for a second time.
        Lobby.Tell(new GetOfflineChats.Answer(new PagePack { totalcount_ = 1 }, new([voice(5, [])])));
        Assert.Equal([5], acknowledged());
        Assert.Empty(asked<GetOfflineAudio>());

        // The type 2 marks a voice, where line uses 1 for words.
        static FriendChartPack voice(long time, byte[] sound) =>
            new() { playerid_ = Hazel, sendtime_ = time, contexttype_ = 2, audio_ = sound, receiver_ = 1 };
    }

    [Fact]
    public void The_line_that_pulses_is_the_one_that_is_heard()
    {
        _ = AudioConfigurator.Instance;
        using var device = AudioMessageDevice.Instance;
        AudioMessageDevice.initDevice();
        // Both voices are alike in content, so the window can tell them apart only by the object
        // it is given.
        var (window, tapped, news) = (UI_Chat_Manager.instance.Found(), voice(), voice());
        window.PlayVoice(tapped);
        Assert.Equal((true, false), heard());

        // The next one speaks without being asked.
        Frame.Step(1);
        // Played at the device and not through the window, which has to follow what is really
        // heard.
        AudioMessageDevice.play(news.voice.Found());
        Assert.Equal((false, true), heard());
        AudioConfigurator.forget();

        (bool, bool) heard()
        {
            // Sound starts some time after the call. The steps are tiny, so that half a second of
            // it is not skipped while waiting.
            Patience.Until(static () =>
            {
                Frame.Step(0.001f);
                return AudioMessageDevice.isPlaying;
            });
            return (window.IsPlaying(tapped), window.IsPlaying(news));
        }

        // Half of CommonRate in samples is half a second of silence, encoded as a player's voice
        // would be.
        static ChatInfo voice() =>
            ChatInfo.of(new ChartPack { playerid_ = Hazel }, ChatContent.kAudio, OpusCodecWapper.encode(new float[SoundClip.CommonRate / 2]), 2, false);
    }

    [Fact]
    public void Lines_of_others_stay_out_of_the_talk_with_a_friend()
    {
        know(Hazel, Grimm);
        answers.friendChatRes(line(Hazel, 5, "from Hazel"));
        openTalk();
        // Only Hazel has written so far, so her talk is the second card.
        tap(part("First/Cards/2/Face"));
        answers.friendChatRes(line(Grimm, 6, "from Grimm"));
        hear(2, "from the world", 7);
        write("Friend", "to Hazel");
        Assert.Equal(["from Hazel", "to Hazel"], lines);
        Assert.Equal(Hazel, asked<SendFriendChat>().Single().toPlayerID);
        // What Hazel wrote counts as read, because her talk is open. Grimm's line is stored but
        // still unread.
        Assert.Equal([Grimm], FriendChartLog.queryUnreadMsgCount().Keys);

        // Whoever ends the friendship takes only his own talk along.
        answers.deleteFriendBroadcast(Grimm);
        Assert.Equal(["from Hazel", "to Hazel"], lines);
        Assert.Equal([Hazel], FriendChartLog.queryAllLastChart().Keys);
    }

    [Fact]
    public void Who_presses_twice_asks_once_to_be_a_friend()
    {
        UI_Chat_Manager.ShowAddFriendUi(Hazel);
        var ask = UI_PrefabMgr.getWndComponent<FriendApplyWriteCtl>(WND.WND_FRIENDADDTOASTPANEL);
        ask.SendApply();
        // No answer comes between the two presses, so the window itself has to hold back the
        // second.
        ask.SendApply();
        Assert.Single(asked<ApplyForFriend>());
    }

    [Fact]
    public void A_players_card_that_never_came_takes_no_search_along()
    {
        openTalk();
        var chat = UI_Chat_Manager.instance.Found();
        chat.ShowPlayer(Hazel);
        // The refusal must end the wait for Hazel's card. Otherwise the result of the search could
        // be taken for that card and be missing from the list.
        refuse();
        chat.OnSearchPage();
        Lobby.Tell(new SearchPlayers.Answer(new([new PlayerInfoPack { playerid_ = Grimm }])));
        TestInterface.Wait(0.1f);
        Assert.Single(part("Search/List").GetAllInTree<ItemFriendCard>());
    }

    /// <summary>The title stands out of the window, and a tap on it closed what he was writing.</summary>
    [Fact]
    public void A_window_s_title_belongs_to_it()
    {
        UI_PrefabMgr.showWnd(WND.WND_FRIENDADDTOASTPANEL);
        TestInterface.Wait(1);
        var title = UI_PrefabMgr.getWnd(WND.WND_FRIENDADDTOASTPANEL).Below("Title").Found().Child("Wood").Found();
        var area = title.Need<Image>().Area;
        // Touches the title 4 units below its upper edge, in the middle, where it stands out of
        // the window. The point goes from the title to the world and then to pixels.
        var touched = Touches.At(InterfaceRoot.ToPixel(title.ToWorld(new Vector3(area.Middle.X, area.Top - 4, 0)))).Found();
        // Something must catch the touch there, but without reacting to it.
        Assert.False(touched.Tapped.Any);
    }

    [Fact]
    public void A_name_that_was_looked_for_leaves_the_field_to_the_next_one()
    {
        openTalk();
        var chat = UI_Chat_Manager.instance.Found();
        var field = chat.inputFriendSearch;
        chat.OnSearchPage();
        field.Insert("Hazel");
        // An answer that arrives before the search was pressed must leave the typed name alone.
        Lobby.Tell(new SearchPlayers.Answer([]));
        Assert.Equal("Hazel", field.Text);
        chat.FriendSearchByNameOrId();
        // The name was searched for, so typing replaces it: the field holds "Grimm" and not
        // "HazelGrimm".
        field.Insert("Grimm");
        // The answer comes after the next name was typed, and must not clear it.
        Lobby.Tell(new SearchPlayers.Answer([]));
        Assert.Equal("Grimm", field.Text);
    }

    /// <summary>Operations: 1 accepts, 2 refuses.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void A_request_that_was_answered_no_longer_calls(byte operation, bool isFriend)
    {
        answers.applyFirendBroadcast(new PlayerInfoPack { playerid_ = Hazel }, "Hello", 1);
        openTalk();
        // The answer about friends also tells that one request waits, which agrees with the
        // broadcast above.
        reply<GetFriends>(static _ => true, new GetFriends.Answer(new PagePack(), [], 1));
        tap(part("First/Cards/1/Face"));
        reply<GetFriendApplications>(
            static _ => true,
            new GetFriendApplications.Answer(new PagePack { curpage_ = 1, totalcount_ = 1 }, new([new FriendApplicationPack { playerid_ = Hazel, name_ = "Hazel", image_ = "", message_ = "Hello" }]), 9));
        // Opening the list is not enough to silence the dot; the request has to be answered.
        Assert.True(part("Return/Dot").Active);
        var card = part("Requests/List").GetInTree<ItemFriendCard>();
        tap((isFriend ? card.Found().agree : card.Found().refuse).Object);
        // The condition checks that the tapped button sent its own operation before the answer is
        // given.
        reply<AnswerFriendApplication>(
            asked => asked.operation == operation,
            new AnswerFriendApplication.Answer(operation, operation, new PagePack(), isFriend ? new FriendInfoPack { playerid_ = Hazel, name_ = "Hazel", image_ = "" } : null));
        // The dot goes out either way, but only an accepted request makes a friend.
        Assert.Equal((false, isFriend), (part("Return/Dot").Active, UI_Chat_Manager.isMyFriend(Hazel)));
    }

    /// <summary>He turns to it to speak with his side, and may leave a request for later.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void In_a_battle_the_icon_leads_to_a_friends_words_but_not_to_a_request(bool hasWritten)
    {
        open(UISTATE.BATTLE);
        know(Hazel);
        if (hasWritten)
        {
            answers.friendChatRes(line(Hazel, 5, "Hi"));
        }

        answers.applyFirendBroadcast(new PlayerInfoPack { playerid_ = Grimm }, "Hello", 1);
        // A request waits in both cases, so only the friend's line can make the difference.
        UI_Chat_Manager.instance.Found().ShowChatUIByCurUIState();
        Assert.Equal(hasWritten, part("First").Active);
    }

    [Fact]
    public void Who_asks_to_be_a_friend_while_requests_are_read_joins_them()
    {
        openTalk();
        tap(part("Return"));
        showFriends();
        tap(part("First/Cards/1/Face"));
        reply<GetFriendApplications>(
            static _ => true,
            new GetFriendApplications.Answer(new PagePack { curpage_ = 1, totalcount_ = 1 }, new([new FriendApplicationPack { playerid_ = Hazel, message_ = "Hello" }]), 9));
        answers.applyFirendBroadcast(new PlayerInfoPack { playerid_ = Grimm }, "Me too", 2);
        TestInterface.Wait(0.1f);
        // Sorted by text, so the test doesn't depend on where the new card is placed.
        Assert.Equal(["Hello", "Me too"], part("Requests/List").GetAllInTree<ItemFriendCard>().Select(static card => card.labelTipText.Text).Order());
        // Grimm's card comes from the broadcast itself, without asking for the list again.
        Assert.Single(asked<GetFriendApplications>());
    }

    [Fact]
    public void Who_moves_to_the_next_page_of_requests_stands_there_once()
    {
        openTalk();
        tap(part("Return"));
        showFriends();
        tap(part("First/Cards/1/Face"));
        bring(1, Hazel);
        // Hazel has moved to the second page and arrives twice. Two cards must stand there, not
        // three.
        bring(2, Hazel, Grimm);
        Assert.Equal(2, part("Requests/List").GetAllInTree<ItemFriendCard>().Count);

        // Answers only the question for this page, so the list must have asked for it by itself.
        void bring(int page, params long[] players) => reply<GetFriendApplications>(
            asked => asked.page == page,
            new GetFriendApplications.Answer(
                new PagePack { curpage_ = page, totalcount_ = 3 }, new(players.Select(static id => new FriendApplicationPack { playerid_ = id, message_ = "" })), 9));
    }

    [Fact]
    public void Who_has_left_his_guild_meanwhile_reads_that_nothing_is_sent()
    {
        PlayerManager.Instance.group = new OstrelPack { id_ = 5 };
        openTalk();
        tap(part("Return"));
        // With a guild and no friend's line, the second card is the guild.
        tap(part("First/Cards/2/Face"));
        write("Common", "to the guild");
        PlayerManager.Instance.group = null;
        // The talk is still open on the screen, so the guild must be checked when sending and not
        // only when opening.
        write("Common", "to nobody");
        Assert.Equal(["to the guild"], lines);
        Assert.Single(sent.names, "worldChart");
        // What could not be sent stays in the field.
        Assert.Equal("to nobody", part("Talk/Common/Field").Need<InputField>().Text);
    }

    [Fact]
    public void A_guild_doesnt_read_what_was_said_in_the_one_before()
    {
        var talk = UI_TolvManager._instance.GuildChat;
        join(5);
        talk.Add(ChatInfo.ofMine("among Wolves"), false);
        // The same id in a new object is no change of guild, so the line stays.
        join(5);
        Assert.Equal(1, talk.unread);
        // A different id empties the talk and its count.
        join(6);
        Assert.Equal((0, 0), (talk.lines.Count, talk.unread));

        static void join(long guild)
        {
            // Makes a new pack at each call, so guilds can be compared only by id.
            PlayerManager.Instance.group = new OstrelPack { id_ = guild };
            TestInterface.Wait(0.1f);
        }
    }

    [Fact]
    public void Who_ended_the_friendship_while_the_link_was_away_takes_their_talk_along()
    {
        know(Hazel, Grimm);
        answers.friendChatRes(line(Hazel, 5, "from Hazel"));
        answers.friendChatRes(line(Grimm, 6, "from Grimm"));
        showFriends();
        // The ids are the whole list of friends. Hazel is missing from it, so her stored talk goes
        // with her.
        Lobby.Tell(new GetFriendIDs.Answer(new([Grimm])));
        Assert.Equal([Grimm], FriendChartLog.queryAllLastChart().Keys);
        Assert.False(UI_Chat_Manager.isMyFriend(Hazel));
    }

    [Fact]
    public void Who_writes_to_a_friend_of_yesterday_learns_that_he_is_none_any_more()
    {
        know(Hazel);
        UIDelegate.Instance.errorResponse.Found().Invoke(SendFriendChat.ID, 403, "");
        // The list of ids after the refusal is empty, and by then Hazel must no longer count as a
        // friend.
        Lobby.Tell(new GetFriendIDs.Answer([]));
        Assert.False(UI_Chat_Manager.isMyFriend(Hazel));
    }

    [Fact]
    public void What_was_said_in_several_talks_stands_together_in_its_order()
    {
        // Talk 4 is the world and 3 the guild, so the lines change places between two talks.
        short[] talks = [4, 3, 4];
        foreach (var (place, talk) in talks.Index())
        {
            // Times run from 1 to 3 in the order of arrival, and the words are the place in that
            // order.
            answers.worldChartRes(new([new MessagePack { messagetype_ = talk }]), new ChartPack { playerid_ = 2, name_ = "Mira", context_ = $"{place}", sendtime_ = place + 1 });
        }

        var together = UI_TolvManager._instance.AllChat;
        Assert.Equal(["0", "1", "2"], together.lines.Select(static line => line.message));
        // Each line keeps the title of the talk it came from, so a reader can tell them apart.
        Assert.Equal(["ChatWorldTitle", "ChatOstrelTitle", "ChatWorldTitle"], together.lines.Select(static line => line.talk));
        // Only the single talks count what is unread. Counting here too would report each line
        // twice.
        Assert.Equal(0, together.unread);
    }

    [Theory]
    [InlineData(false, "Room")]
    [InlineData(true, "Guild")]
    public void Of_two_talks_with_news_the_last_one_opens_then_that_of_the_room(bool guildWasLast, string opened)
    {
        var hub = UI_TolvManager._instance;
        PlayerManager.Instance.group = new OstrelPack { id_ = 5 };
        hub.ui_chatState = UI_TolvManager.UI_ChatState.GROUP;
        // In the first case the last talk is the world, which has no news, so the choice falls to
        // the room. In the second it is the guild, which has some.
        hub.chatLastState = (guildWasLast ? hub.GuildChat : hub.WorldChat).last;
        var news = ChatInfo.of(new ChartPack { playerid_ = 2, name_ = "Mira", context_ = "Hello" });
        // The same line goes into both talks, so neither wins by time or by number.
        hub.RoomChat.Add(news, false);
        hub.GuildChat.Add(news, false);
        openTalk();
        Assert.Equal(Texts.Get(opened == "Room" ? "ChatDuiWuTitle" : "ChatOstrelTitle"), part("Title").Need<Label>().Text);
    }

    /// <summary>Rivals would read in the world's talk when it begins.</summary>
    [Fact]
    public void Who_opens_the_chat_in_the_room_of_his_race_team_speaks_to_the_team()
    {
        // The team must be known before the room opens and the chat is asked for.
        UIManager.getLobbyData().raceTeamID = 5;
        open(UISTATE.READY);
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_4V4, ModelType.Race, null);
        openTalk();
        Assert.Equal(Texts.Get(UI_TolvManager._instance.RaceTeamChat.title), part("Title").Need<Label>().Text);
    }

    /// <summary>Seats 1 to 4 are one side, and the speaker hears himself.</summary>
    [Theory]
    [InlineData(UI_Chat_Manager.kTeam, 0, "1 12 13")]
    [InlineData(UI_Chat_Manager.kTeam, 4, "1 16 18")]
    [InlineData(UI_Chat_Manager.kAll, 0, "1 12 13 15 16 18")]
    public void After_the_battle_a_side_or_all_hear_it(byte toWhom, int seat, string audience)
    {
        // A 0 is an empty seat and is left out. With Me at index 4 the own side is 1, 16, 0, 18,
        // which gives "1 16 18".
        long[] seats = [11, 12, 13, 0, 15, 16, 0, 18];
        seats[seat] = Me;
        for (var index = 0; index < seats.Length; index++)
        {
            // The seats are static, so all eight are written, the empty ones too.
            UI_Controler_BattleField.seats[index] = new(seats[index], "", "", 0);
        }

        Assert.Equal(audience, string.Join(' ', UI_Chat_Manager.audienceOf(toWhom)));
    }

    /// <summary>
    /// The half size is 600 by 300. A point outside is drawn in on each axis, so (900, 350) ends in
    /// the corner. From the middle an upper or lower edge is 300 away and a side 600, and the tie
    /// goes to the upper one.
    /// </summary>
    [Theory]
    [InlineData(-700, 0, -600, 0)]
    [InlineData(100, 380, 100, 300)]
    [InlineData(900, 350, 600, 300)]
    [InlineData(0, 0, 0, 300)]
    public void The_icon_goes_to_the_nearest_edge(float x, float y, float atX, float atY) =>
        Assert.Equal(new Vector2(atX, atY), ChatIconDragToBounds.NearestEdge(new Vector2(x, y), new Vector2(600, 300)));

    /// <summary>What waits is told where the screen goes on.</summary>
    [Theory]
    [InlineData(-700, 0, 1, 1)]
    [InlineData(700, 0, -1, 1)]
    [InlineData(0, 400, 1, -1)]
    [InlineData(0, -400, 1, 1)]
    public void The_icons_dot_looks_into_the_screen(float x, float y, int right, int up)
    {
        var icon = window.Child("Icon");
        var drag = icon.Found().Get<ChatIconDragToBounds>();
        drag.Found().OnDragStart();
        // Set directly between start and end, in place of a drag; the end then moves the icon to
        // its edge.
        icon.LocalPosition = new Vector3(x, y, 0);
        drag.OnDragEnd();
        var dot = icon.Child("Dot").Found().LocalPosition;
        // Only the direction counts. At the left edge the dot is to the right, and at the upper
        // edge it is below; on the axis where the icon is central it is right or up.
        Assert.Equal((right, up), (Math.Sign(dot.X), Math.Sign(dot.Y)));
    }

    /// <summary>
    /// Paths start below Window. The icon stands beside it and is reached through window.
    /// </summary>
    private static SceneObject part(string path) => window.ChildByPath($"Window/{path}").Found();

    /// <summary>
    /// Where the tap leads depends on the news: to a talk, or to the cards when only a friend has
    /// written.
    /// </summary>
    private static void openTalk() => tap(window.Child("Icon"));

    private static void write(string where, string words)
    {
        // Sets the text without typing, then sends it by the button of the same talk.
        part($"Talk/{where}/Field").Need<InputField>().Text = words;
        tap(part($"Talk/{where}/Send"));
    }

    private static void showFriends() => UI_Chat_Manager.instance.Found().Out_OnTabClick(1);

    /// <summary>
    /// A line with the same speaker and time counts as a repetition, so separate lines need
    /// different times. The wait lets the window take it up.
    /// </summary>
    private void hear(long speaker, string words, long time, short talk = 4)
    {
        answers.worldChartRes(
            new([new MessagePack { messagetype_ = talk }]),
            new ChartPack { playerid_ = speaker, name_ = "Mira", contexttype_ = 1, context_ = words, sendtime_ = time });
        TestInterface.Wait(0.1f);
    }

    private void know(params long[] friends)
    {
        // Tells the friends as one complete answer, with no requests waiting.
        Lobby.Tell(new GetFriends.Answer(new PagePack(), new(friends.Select(static id => new FriendInfoPack { playerid_ = id, name_ = $"{id}", image_ = "" })), 0));
        TestInterface.Wait(0.1f);
    }

    /// <summary>The times of the lines that the server may forget. They are kept here first.</summary>
    private IEnumerable<long> acknowledged()
    {
        // Storing runs beside the game, so frames are stepped until the message is there.
        Patience.Until(() =>
        {
            Frame.Step(0.001f);
            return asked<AcknowledgeFriendChats>().Length > 0;
        });
        // Single demands one message for all the lines, so a test that calls this twice clears
        // sent.calls in between.
        return asked<AcknowledgeFriendChats>().Single().chats.Select(static line => line.sendtime_);
    }

    /// <summary>
    /// A line of words from the friend to the player, whose id is 1. The time is what it is
    /// acknowledged by.
    /// </summary>
    private static FriendChartPack line(long friend, long time, string words) =>
        new() { playerid_ = friend, sendtime_ = time, contexttype_ = 1, context_ = words, receiver_ = 1 };
}
