/*
 * Checks the lobby's hub: toasts, notices, timeouts, lent monsters, the strip of scrolling news
 * and a few static helpers. Each test gets a fresh `TestInterface` and reaches the hub through its
 * static instance, then lets time pass by `TestInterface.Wait` or single frames. News enters
 * `mGameBroadCastList` directly or through `WorldChartResponse`, and `LabelSetScrollRecycle`,
 * called once a frame, draws it from there. Windows are looked up by their key, so a test sees
 * what the player would.
 */
using GameBroadCast = Ostrel.Game.UI_TolvManager.GameBroadCast;

namespace Ostrel.Game.Tests;

public sealed class LobbyHubTests : IDisposable
{
    private readonly TestInterface screen = new();

    private static UI_TolvManager hub => UI_TolvManager._instance;

    public void Dispose() => screen.Dispose();

    /// <summary>
    /// Title and content are passed as functions, so an entry's text is made when it is read, not
    /// when it is queued.
    /// </summary>
    private static GameBroadCast news(string text, bool loops = false, int times = 1) => new(() => text, static () => "", 9, loops, times);

    private static string order => string.Join(' ', hub.mGameBroadCastList.Select(entry => entry.messageContent));

    [Fact]
    public void A_second_toast_has_its_own_two_seconds()
    {
        hub.ToastInfo("one");
        TestInterface.Wait(1.5f);
        hub.ToastInfo("two");
        TestInterface.Wait(1.5f);
        // Three seconds have passed since "one" and 1.5 since "two". The first toast's timer ran
        // out at two seconds and must not have closed the second.
        Assert.Equal("two", UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).LabelError.Text);
        TestInterface.Wait(0.6f);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));
    }

    /// <summary>It lay over a window's title until the player found out that he had to touch the notice itself.</summary>
    [Fact]
    public void A_notice_that_waits_goes_with_the_next_touch_wherever_it_is_but_not_what_that_touch_has_brought()
    {
        var button = new SceneObject("Button").Add<TouchArea>();
        button.Tapped.Add(() => ToastTipMsgHelper.ToastTipMsg("Copied."));
        button.Tap();
        // Longer than a toast lasts, which shows that this notice has no timer.
        TestInterface.Wait(5);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));
        button.Tap();
        // The same tap dismisses the old notice and brings a new one, so the dismissal must not
        // catch the notice that the tap has just opened.
        Assert.True(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));

        TestInterface.Wait(1);
        new SceneObject("Elsewhere").Add<TouchArea>().Tap();
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));
    }

    /// <summary>The time counts from the first question of an unbroken wait.</summary>
    [Fact]
    public void An_answer_that_stays_away_can_be_asked_for_again()
    {
        hub.Ask(new GetBackpack(1));
        TestInterface.Wait(6);
        hub.Ask(new GetFarms(1));
        TestInterface.Wait(4.1f);
        // The first question is 10.1 seconds old and the second only 4.1; a limit that began anew
        // with each question would still show the wait.
        Assert.False(UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));
        Assert.True(UI_PrefabMgr.getWndVisable(WND.WND_ERRORVALIDTIMEOUT));

        TestInterface.Tap(UI_PrefabMgr.getWnd(WND.WND_ERRORVALIDTIMEOUT).Below("Yes"));
        TestInterface.Wait(1);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.WND_ERRORVALIDTIMEOUT));
        Assert.True(UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));
    }

    [Fact]
    public void Who_was_lent_goes_home_when_his_time_is_over()
    {
        PlayerManager.CreatePlayerManager();
        // The same two monsters stand in the player's list and in the hub's, and the one whose
        // second runs out has to leave both.
        PlayerManager.Instance.treeTryMonstersList = [new() { mid_ = 1, secondleft_ = 1 }, new() { mid_ = 2, secondleft_ = 50 }];
        hub.allTryMonsterList = [new(1, 1, 1), new(2, 50, 1)];
        TestInterface.Wait(3);
        Assert.Equal(2, Assert.Single(hub.allTryMonsterList).mid_);
        Assert.Equal(2, Assert.Single(PlayerManager.Instance.treeTryMonstersList).mid_);
    }

    /// <summary>The server doesn't sleep.</summary>
    [Fact]
    public void Who_was_lent_goes_home_while_the_machine_sleeps()
    {
        PlayerManager.CreatePlayerManager();
        var (trials, evening) = (new Trials { List = [new(1, 3600, 1), new(2, 36000, 1)] }, DateTime.UnixEpoch);
        trials.Count(0.02f, evening);
        // The frames add up to 0.04 seconds, but the clock has moved by 28800. That ends the trial
        // of 3600 seconds and leaves 36000 - 28800 = 7200 of the other.
        trials.Count(0.02f, evening.AddHours(8));
        Assert.Equal((2, 7200), trials.List.Select(static trial => (trial.mid_, trial.secondleft_)).Single());
    }

    [Fact]
    public void A_trial_runs_by_the_clock_however_long_the_frames_are()
    {
        hub.allTryMonsterList = [new(1, 100, 1)];
        for (var frame = 0; frame < 100; frame++)
        {
            Frame.Step(0.6f);
        }

        // A hundred frames of 0.6 seconds make 60, which leaves 40, give or take one for rounding.
        // Counting whole seconds in each frame and dropping the rest would miss this.
        Assert.InRange(Assert.Single(hub.allTryMonsterList).secondleft_, 39, 41);
    }

    [Fact]
    public void A_toast_that_is_closed_asks_for_nothing()
    {
        hub.ToastInfo("Sold.");
        // The timeout window uses the same component, and there closing can send the question
        // again. On a toast it must not start a wait.
        UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).OnCloseBtnClicked();
        TestInterface.Wait(1);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));
    }

    [Fact]
    public void News_comes_before_what_loops()
    {
        hub.mGameBroadCastList.AddRange([news("A"), news("L1", loops: true), news("L2", loops: true)]);
        hub.EnqueInLastBeforeLoop(news("B"));
        hub.EnqueInFirst(news("D"));
        // B goes in before the first looping entry, which gives A B L1 L2, and D then goes ahead
        // of them all.
        Assert.Equal("D A B L1 L2", order);
    }

    [Fact]
    public void Too_much_news_is_dropped_but_nothing_that_loops()
    {
        hub.mGameBroadCastList.AddRange(Enumerable.Range(0, 2049).Select(i => news($"{i}")));
        hub.ProQueueExLength();
        Assert.Equal(1024, hub.mGameBroadCastList.Count);
        // The cut takes from the front, so the newest entry is still there.
        Assert.Equal("2048", hub.mGameBroadCastList[^1].messageContent);

        hub.mGameBroadCastList.Clear();
        hub.mGameBroadCastList.AddRange(Enumerable.Range(0, 3000).Select(i => news($"{i}", loops: true)));
        hub.ProQueueExLength();
        // Looping entries stay even when they alone are more than the list otherwise keeps.
        Assert.Equal(3000, hub.mGameBroadCastList.Count);
    }

    [Fact]
    public void The_strip_shows_each_text_as_often_as_it_should()
    {
        SceneObject left = new("left", screen.Root) { LocalPosition = new(-100, 0, 0) }, right = new("right", screen.Root) { LocalPosition = new(100, 0, 0) };
        var label = new SceneObject("news", screen.Root) { LocalPosition = new(100, 0, 0) }.Add<Label>();
        (label.Fits, label.Pivot) = (TextFit.Grow, Pivot.Left);
        var background = new SceneObject("band", screen.Root);
        hub.mGameBroadCastList.AddRange([news("twice", times: 2), news("again", loops: true)]);

        // A text counts when its run from the right mark begins.
        var shown = new List<string>();
        // No position is greater than the maximum, so the first frame isn't taken for a jump by
        // its place; `starts` is true from the outset to count the first run.
        var (before, starts) = (float.MaxValue, true);
        while (shown.Count < 4)
        {
            Frame.Step(0.02f);
            hub.LabelSetScrollRecycle(label, left, right, background);
            if (starts)
            {
                shown.Add(label.Text);
            }

            // The label moves left, so a greater X means that it has jumped back to the right
            // mark. The text is read one frame later, when the new run has its own.
            starts = label.Object.LocalPosition.X > before;
            before = label.Object.LocalPosition.X;
        }

        // "twice" is used up after two runs, while "again" loops and would go on for as long as
        // the strip is drawn.
        Assert.Equal(["twice", "twice", "again", "again"], shown);

        hub.mGameBroadCastList.Clear();
        // With the list empty, four seconds let the run under way reach its end, and then the band
        // hides.
        for (var time = 0f; time < 4; time += 0.02f)
        {
            Frame.Step(0.02f);
            hub.LabelSetScrollRecycle(label, left, right, background);
        }

        Assert.False(background.Active);
    }

    [Fact]
    public void A_system_message_that_comes_twice_counts_once()
    {
        var message = new MessagePack { messagetype_ = 5, message_ = new(["The servers rest at noon."]) };
        var chat = new ChartPack { sendtime_ = 77 };
        hub.WorldChartResponse(message, chat);
        hub.WorldChartResponse(message, chat);

        // Whoever has just come has it from his login.
        hub.WorldChartResponse(message, new ChartPack { sendtime_ = 79 });
        // Three arrivals make one entry. The last has another time but the same words, so the time
        // alone can't decide what is a repetition.
        Assert.Single(hub.mGameBroadCastList);
    }

    /// <summary>Whoever logs in gets all that hold today at once, and never again.</summary>
    [Fact]
    public void Two_notices_of_the_server_are_read_one_after_the_other()
    {
        string[] words = ["The servers rest at noon.", "The races begin at six."];
        for (var i = 0; i < words.Length; i++)
        {
            // Each notice has a time of its own, so the second isn't taken for a repetition of the
            // first.
            hub.WorldChartResponse(new MessagePack { messagetype_ = 6, message_ = new([words[i]]) }, new ChartPack { sendtime_ = 81 + i });
        }

        TestInterface.Wait(0.1f);
        foreach (var word in words)
        {
            var notice = UI_PrefabMgr.getShownComponent<UI_SystemNotice>(WND.WND_SYSTEM_NOTICE).Found();
            Assert.Equal(word, notice.contentLbl.Text);
            notice.OnOkClicked();
            // Time for the closed notice to go and the next one to open; after the last, nothing
            // may follow.
            TestInterface.Wait(1.5f);
        }

        Assert.False(UI_PrefabMgr.getWndVisable(WND.WND_SYSTEM_NOTICE));
    }

    [Fact]
    public void A_word_of_the_server_does_not_lie_over_the_rooms_for_ever()
    {
        UI_TolvManager.systemToast("The servers rest at noon.");
        TestInterface.Wait(6);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.WND_SYSTEM_TOAST));
        // Ten seconds in all: the toast outlasts the six checked above but not these.
        TestInterface.Wait(4);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.WND_SYSTEM_TOAST));
    }

    [Fact]
    public void A_name_in_the_news_is_only_a_name()
    {
        hub.WorldChartResponse(new MessagePack { messagetype_ = 72, message_ = [] }, new ChartPack { sendtime_ = 78, name_ = "[ff0000]{1}", objectid_ = 2 });
        // The name holds a colour tag and a placeholder. The tag is made literal, and since
        // `string.Format` doesn't search its arguments for placeholders, "{1}" stays as typed
        // instead of turning into the second value.
        Assert.Equal(string.Format(Texts.Get("LobbyScrollMonthCard"), Markup.Literal("[ff0000]{1}"), Texts.Get("TaskAu")), Assert.Single(hub.mGameBroadCastList).messageContent);
    }

    [Fact]
    public void News_that_waits_is_told_in_the_language_of_its_reader()
    {
        hub.WorldChartResponse(new MessagePack { messagetype_ = 72, message_ = [] }, new ChartPack { sendtime_ = 83, name_ = "Rowan", objectid_ = 2 });
        hub.WorldChartResponse(new MessagePack { messagetype_ = 5, message_ = new(["The servers rest at noon."]) }, new ChartPack { sendtime_ = 84 });
        var before = Texts.Language;
        // `words` makes an array at once, so these texts are fixed before the language changes.
        var told = words();
        try
        {
            Texts.Language = before == "en" ? "zh" : "en";
            Assert.All(words().Zip(told), static pair => Assert.NotEqual(pair.First, pair.Second));
        }
        finally
        {
            // The language is static, so other tests would run in the wrong one if it weren't put
            // back even after a failed check.
            Texts.Language = before;
        }

        // Title and content are joined, so an entry counts as translated when either of them
        // changes.
        static string[] words() => [.. hub.mGameBroadCastList.Select(static news => news.title + news.messageContent)];
    }

    /// <summary>
    /// A slash becomes "%002F" while the dots stay, so "../../etc/x" turns into one plain file name
    /// and can't lead out of the folder.
    /// </summary>
    [Theory]
    [InlineData("rowan@camp.example", "Replayrowan@camp.example")]
    [InlineData("../../etc/x", "Replay..%002F..%002Fetc%002Fx")]
    public void An_account_names_a_file_in_its_folder(string account, string file) =>
        Assert.Equal(Path.Combine(PathManager.getPersistentPathName("Account"), file), UI_TolvManager.fileOf("Replay", account));

    /// <summary>
    /// The limits belong to the lower medal: 2000 still gives the first and 2001 the second. A
    /// negative power leaves the picture as it was.
    /// </summary>
    [Theory]
    [InlineData(2000, "XunZhang1")]
    [InlineData(2001, "XunZhang2")]
    [InlineData(10000, "XunZhang3")]
    [InlineData(10001, "XunZhang4")]
    [InlineData(-5, "none")]
    public void Power_gives_a_medal(int power, string medal)
    {
        var icon = new SceneObject("icon", screen.Root).Add<Image>();
        icon.Picture = "none";
        UI_TolvManager.XunZhang(icon, power);
        Assert.Equal(medal, icon.Picture);
    }

    /// <summary>
    /// Day n is bit n - 1: 4 is binary 100, so day 3 is signed and day 2 is not. In -1 every bit is
    /// set, yet 0 and 33 are refused, because a C# shift of an int uses only the low five bits of
    /// its count and day 33 would otherwise read the bit of day 1.
    /// </summary>
    [Theory]
    [InlineData(4, 3, true)]
    [InlineData(4, 2, false)]
    [InlineData(-1, 32, true)]
    [InlineData(-1, 0, false)]
    [InlineData(-1, 33, false)]
    public void The_day_of_the_month_is_a_bit_of_the_calendar(int signed, byte day, bool isSigned) =>
        Assert.Equal(isSigned, UI_TolvManager.SignTodayIsSigned(signed, day));
}
