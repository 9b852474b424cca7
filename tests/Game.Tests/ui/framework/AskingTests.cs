/*
 * Checks how a component's question to the server is matched with its answer, and what happens
 * when that answer is late, refused or missing. A test asks through `asker`, passes answers to
 * `Lobby.Hear`, then looks at `heard` and at the wait and timeout windows. `answerTo` takes its
 * tag from the calls recorded in `sent`, so a question must have been sent before it can be
 * answered. `waitInVain` runs the clock past the limit and hands back the timeout window, where a
 * test can retry or give up.
 */
namespace Ostrel.Game.Tests;

/// <summary>Screens that ask the lobby's server.</summary>
public sealed class AskingTests : LobbyScreenTest
{
    private sealed class Asker : Component;

    private readonly List<string> heard = [];
    private readonly Component asker = new SceneObject("asker").Add<Asker>();

    private static bool isWaiting => UI_PrefabMgr.getWndVisable(WND.CACHEROTATE);

    [Fact]
    public void Each_wait_ends_with_its_own_answer()
    {
        // The three questions are numbered 1 to 3 in order of sending and answered as 2, 3, 1, so
        // answers matched by order would reach the wrong callbacks.
        askForFriends(1);
        askForFriends(2);
        asker.Ask(new HandleMail(Lobby.Me, 7, 1), () => heard.Add("mail"));

        Lobby.Hear(answerTo(2));
        Assert.Equal(["friends 2"], heard);
        Lobby.Hear(answerTo(3));
        Assert.Equal(["friends 2", "mail"], heard);
        Assert.True(isWaiting);

        // A refusal ends the wait, too; the player is told elsewhere.
        Lobby.Hear(answerTo(1, ErrorCodes.Ec_Already_Handled));
        // The count stays at two because a refused question's callback isn't run.
        Assert.Equal(2, heard.Count);
        Assert.False(isWaiting);
    }

    /// <summary>To ask again would be in vain: links drop an answer that has come before.</summary>
    [Fact]
    public void Nobody_waits_on_when_another_screen_fails_at_his_answer()
    {
        PlayerDelegate.SignInResponse fail = static _ => throw new InvalidOperationException();
        PlayerDelegate.Instance.signInResponse += fail;
        asker.Ask(new SignIn(Lobby.Me, 1, 1), _ => heard.Add("gift"));
        Assert.Throws<InvalidOperationException>(() => new UINetCom().receive(answerTo(1)));
        // The delegate's instance is shared, so a handler left on it would throw in later tests as
        // well.
        PlayerDelegate.Instance.signInResponse -= fail;
        Assert.Equal(["gift"], heard);
        Assert.False(isWaiting);
    }

    [Fact]
    public void Who_has_gone_hears_nothing_and_nobody_waits_for_him()
    {
        askForFriends(1);
        asker.Object.ReleaseNow();
        TestInterface.Wait(0.1f);
        Assert.False(isWaiting);
        Lobby.Hear(answerTo(1));
        Assert.Empty(heard);
    }

    [Fact]
    public void A_missing_answer_is_asked_for_once_more()
    {
        askForFriends(1);
        TestInterface.Wait(UI_TolvManager._instance.timeOfOut + 0.2f);
        Assert.False(isWaiting);
        UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.WND_ERRORVALIDTIMEOUT).DestroyGOAfterTweenAlpha();
        Assert.True(isWaiting);

        // By its tag the server knows that it has done this already, and nobody pays twice.
        Assert.Equal(sent.calls.FindIndex(static call => call.name == "send") + 1L, sent.last("send")[1]);
        // The answer bears the number of the second sending and still reaches the callback given
        // with the first.
        Lobby.Hear(answerTo(2));
        Assert.Equal(["friends 1"], heard);
    }

    /// <summary>It may have been a purchase.</summary>
    [Fact]
    public void What_was_given_up_does_not_go_off_with_the_next_try()
    {
        askForFriends(1);
        waitInVain().GiveUp();
        askForFriends(2);
        waitInVain().DestroyGOAfterTweenAlpha();
        // Page 1 was given up, so the retry repeats page 2 alone; had it been kept, it would turn
        // up a second time.
        Assert.Equal([1, 2, 2], asked<GetFriends>().Select(static question => question.page));
    }

    [Fact]
    public void Nobody_is_asked_in_a_battle_whether_he_tries_again()
    {
        askForFriends(1);
        waitInVain();
        Assert.True(UI_PrefabMgr.getWndVisable(WND.WND_ERRORVALIDTIMEOUT));
        UI_TolvManager._instance.EndWaits();
        Assert.False(UI_PrefabMgr.getWndVisable(WND.WND_ERRORVALIDTIMEOUT));
    }

    [Fact]
    public void One_late_answer_leaves_the_question_about_another()
    {
        askForFriends(1);
        askForFriends(2);
        waitInVain();
        Lobby.Hear(answerTo(1));
        Assert.True(UI_PrefabMgr.getWndVisable(WND.WND_ERRORVALIDTIMEOUT));
        Lobby.Hear(answerTo(2));
        Assert.False(UI_PrefabMgr.getWndVisable(WND.WND_ERRORVALIDTIMEOUT));
    }

    [Fact]
    public void Whoever_waits_no_longer_for_the_calendar_comes_into_the_lobby_without_it()
    {
        UI_TolvManager._instance.EnterLobby();
        waitInVain().GiveUp();
        Assert.Equal(UISTATE.LOBBY, UI_PrefabMgr.getCurState());
    }

    [Fact]
    public void No_request_gets_lost_between_screen_and_network()
    {
        var map = typeof(NetComponent).GetInterfaceMap(typeof(RequestListener));
        // An empty void method is one byte of IL, a return, or two with the nop that unoptimized
        // builds put before it. A default interface method no longer than that does nothing, so a
        // request that lands there would vanish silently.
        const int Nothing = 2;
        Assert.Empty(map.TargetMethods.Where(static method => method is { IsPublic: true, DeclaringType.IsInterface: true } && method.GetMethodBody().Found().GetILAsByteArray().Found().Length <= Nothing)
            .Select(static method => method.Name));
    }

    private static ErrorValidManager waitInVain()
    {
        TestInterface.Wait(UI_TolvManager._instance.timeOfOut + 0.2f);
        return UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.WND_ERRORVALIDTIMEOUT);
    }

    private void askForFriends(int page) => asker.Ask(new GetFriends(Lobby.Me, page), _ => heard.Add($"friends {page}"));

    /// <param name="request">The number of the request, which the recorder gives as its tag.</param>
    private RcvCmdAndData answerTo(int request, int error = 0)
    {
        // `request` counts from 1 among the sends, but the tag is the place among all recorded
        // calls plus one: after one other call and two sends, request 2 has tag 3.
        var asked = sent.calls.Select((call, place) => (call, tag: place + 1)).Where(static entry => entry.call.name == "send").ElementAt(request - 1);
        var values = new NetBeanKVMap();
        values.setEtag(asked.tag);
        values.setErrorCode(error);
        return new RcvCmdAndData("", "", ((Message)asked.call.args[0].Found()).frameID, values, 0);
    }
}
