/*
 * Runs the client's own login and lobby requests against a server started for each test, and
 * checks what the client reports back. Answers end up in one recorder, told: the client's listener
 * calls land there by name, and callbacks given to Ask add entries of their own. A test therefore
 * sends something, waits with hear until the expected name is recorded, and then reads the
 * arguments of that call.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>A new guest's way from the login to the lobby, with the client's own classes.</summary>
public sealed class LobbyEntryTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestClient client;
    private readonly CallRecorder told;

    /// <summary>
    /// The out argument fills told while the client is being built, so the recorder is in place
    /// before the first answer can arrive. The server already exists by then, because field
    /// initializers run before the constructor's body.
    /// </summary>
    public LobbyEntryTests() => client = new TestClient(
        server, CallRecorder.Of<CommandLayer.ResponseListener>(out _), CallRecorder.Of<CommandLayer.UIResponseListener>(out told));

    public void Dispose()
    {
        client.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_new_guest_reaches_the_lobby_and_what_it_shows()
    {
        RequestListener net = client.Net;
        net.guestLogin(LoginPack.LoginType.GUEST, LoginPack.DistributeType.UNKNOWN);
        hear("loginOK");
        var login = (PlayerLPack)told.the("loginOK")[0].Found();
        Assert.True(login.playerid_ > 200000);
        Assert.NotEmpty((LinkedList<HeroEquipmentPack>)told.the("loginOK")[1].Found());

        var player = login.playerid_;
        var screen = new SceneObject("screen").Add<Panel>();
        (string answer, Action ask)[] way =
        [
            ("calendar", () => screen.Ask(new GetSignInCalendar(player), calendar => told.calls.Add(("calendar", [calendar.rewards])))),
            ("backpack", () => screen.Ask(new GetBackpack(player))),
            ("tags", () => screen.Ask(new GetLobbyTags(player, 1, 1), _ => told.calls.Add(("tags", [])))),
            ("packages", () => screen.Ask(new GetClientPackages(player, 10, 0), _ => told.calls.Add(("packages", [])))),
            ("friends", () => screen.Ask(new GetFriends(player, 101), _ => told.calls.Add(("friends", [])))),
            ("chats", () => screen.Ask(new GetOfflineChats(player, 1), _ => told.calls.Add(("chats", [])))),
            ("letters", () => screen.Ask(new GetMails(player, 10), _ => told.calls.Add(("letters", [])))),
            ("refreshPlayerRes", () => net.refreshPlayer(player)),
        ];
        foreach (var (answer, ask) in way)
        {
            // The next request goes out only when this answer has been recorded, so a request
            // without an answer stops the test at its own name.
            ask();
            hear(answer);
        }

        Assert.Equal(31, ((LinkedList<GoodsPack>)told.the("calendar")[0].Found()).Count);
        Assert.NotEmpty((LinkedList<GoodsPack>)told.the("backpack")[1].Found());
    }

    [Fact]
    public void What_an_earlier_session_still_asks_for_doesnt_disturb_a_login()
    {
        ((RequestListener)client.Net).refreshPlayer(200_500);
        client.Net.send(new GetMails(200_500, 10));
        client.Net.guestLogin(LoginPack.LoginType.GUEST, LoginPack.DistributeType.UNKNOWN);
        hear("loginOK");
        // The joined names equal this one word only if a single call was recorded by now. An
        // answer to either of the two early requests, or a second loginOK, would make the text
        // longer.
        Assert.Equal("loginOK", string.Join(" ", told.names));
    }

    [Fact]
    public void A_guest_who_takes_a_name_is_found_by_it()
    {
        const string Address = "ann@example.org", Password = "rowan tree";
        client.Net.guestLogin(LoginPack.LoginType.GUEST, LoginPack.DistributeType.UNKNOWN);
        var guest = logIn();
        Assert.Equal((byte)1, bind(Address));
        Assert.Equal((byte)0, bind("another@example.org"));

        client.Net.userLogin(new LoginPack
        {
            logintype_ = (byte)LoginPack.LoginType.USERNAME,
            playername_ = Address,
            password_ = UI_LoginController.GetMd5(Password),
        });
        Assert.Equal(guest, logIn());

        long logIn()
        {
            // Without this the loginOK of the guest login would still be in the list, and the
            // second logIn would return its number without waiting.
            told.calls.Clear();
            hear("loginOK");
            return ((PlayerLPack)told.the("loginOK")[0].Found()).playerid_;
        }

        byte bind(string address)
        {
            told.calls.Clear();
            new SceneObject("screen").Add<Panel>().Ask(new VerifyAccountKey(address, Password), answer => told.calls.Add(("bound", [answer.result])));
            hear("bound");
            return (byte)told.the("bound")[0].Found();
        }
    }

    private void hear(string answer) => client.WaitFor(() => told.names.Contains(answer), answer);
}
