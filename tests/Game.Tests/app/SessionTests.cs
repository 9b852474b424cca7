/*
 * Checks that what belongs to one login stays with it, what a logout clears, and where a partner's
 * answer about the session leads. Session.Switch makes another session the current one and returns
 * the one before. The state behind the managers follows the switch, so the same expressions read
 * other values afterwards.
 */
namespace Ostrel.Game.Tests;

/// <summary>Two players at one program.</summary>
public sealed class SessionTests : LobbyScreenTest
{
    [Fact]
    public void Two_logins_know_nothing_of_each_other()
    {
        // This reference is kept through both switches: the object stays the same, and only what
        // it reads changes with the session.
        var hub = UI_TolvManager._instance;
        var ann = PlayerManager.player;
        hub.MyAllFriendList.Add(new FriendInfoPack());
        (hub.jingpoPerGood, UIManager.noviceGainedTag) = (15, true);
        TeamAction.Instance.setTeam(new TeamGroupPack());
        // Left open on purpose: the question belongs to Ann's session, and an answer given in the
        // other one must not reach it.
        hub.Ask(new GetVipInfo(Lobby.Me), static _ => Assert.Fail("this was Ann's question"));

        var first = Session.Switch(new Session());
        PlayerManager.player = new Player { playerID = 2 };
        Assert.Empty(hub.MyAllFriendList);
        Assert.Equal((0, false), (hub.jingpoPerGood, UIManager.noviceGainedTag));
        Assert.Null(TeamAction.Instance.team);
        // Nobody has asked in the new session, so an answer there finds no question and throws.
        Assert.Throws<InvalidOperationException>(static () => Lobby.Tell(new GetVipInfo.Answer(new())));

        Session.Switch(first);
        Assert.Same(ann, PlayerManager.player);
        Assert.NotNull(TeamAction.Instance.team);
        Assert.Single(hub.MyAllFriendList);
        Assert.Equal((15, true), (hub.jingpoPerGood, UIManager.noviceGainedTag));
    }

    [Fact]
    public void What_one_has_seen_ends_with_his_login()
    {
        var hub = UI_TolvManager._instance;
        hub.EnqueInFirst(new(static () => "Ann's guild", static () => "", 9, false, 1));
        UI_Controler_Enter.punishSec = 90;
        UIManager.Logout(false, true);
        Assert.Empty(hub.mGameBroadCastList);
        Assert.Equal(0, UI_Controler_Enter.punishSec);
    }

    [Theory]
    [InlineData(SessionCodes.kSessionInvalid, UISTATE.LOGIN)]
    [InlineData(SessionCodes.kSessionSwitchCancel, UISTATE.LOBBY)]
    public void Whom_the_partner_has_forgotten_signs_in_anew(SessionCodes code, UISTATE where)
    {
        open(UISTATE.LOBBY);
        UIManager.OnSessionEventResult((int)code, (int)OEMType.kXiaomigame, "");
        TestInterface.Wait(0.05f);
        Assert.Equal(where, UI_PrefabMgr.getCurState());
    }
}
