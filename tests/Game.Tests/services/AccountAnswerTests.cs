/*
 * Feeds server answers into a ComputeResponseListener and checks what becomes of the player and
 * his account, which events the screens get, and which requests go out in return. Handlers note
 * what they hear in seen, and the purchase test also notes the account's state at that moment,
 * which shows whether it was changed before the event. The player, the delegates and
 * CommandLayer's listeners are shared by the process, so handlers are taken off again after use
 * and Dispose clears the listeners. The last test stands apart and checks the rules for log
 * addresses.
 */
namespace Ostrel.Game.Tests;

/// <summary>What the lobby's answers do to the account, and when the screens hear of it.</summary>
public sealed class AccountAnswerTests : IDisposable
{
    private readonly TestBattle battle = new();
    private readonly ComputeResponseListener answers = new();
    private readonly List<string> seen = [];

    private static Player me => PlayerManager.player;

    private static PlayerManager account => PlayerManager.Instance;

    /// <summary>
    /// The added quantity is fixed at 1 while the total varies, so a test can tell which of the two
    /// was used.
    /// </summary>
    private static GoodsPack goods(Goods.GoodsType type, int id, long quantity) => new() { type_ = (byte)type, id_ = id, quantity_ = quantity, addedquantity_ = 1 };

    public void Dispose()
    {
        CommandLayer.Instance.setRequestListener(null);
        CommandLayer.Instance.setResponseListener(null, null);
        battle.Dispose();
    }

    /// <summary>Screens wait for their event, also when there is nothing to show.</summary>
    [Fact]
    public void An_empty_list_raises_its_event_too()
    {
        GoodsDelegate.BackpackGoods backpack = _ => seen.Add("backpack");
        GoodsDelegate.Instance.backpack += backpack;
        try
        {
            answers.backpack(new(), []);
        }
        finally
        {
            GoodsDelegate.Instance.backpack -= backpack;
        }

        Assert.Equal(["backpack"], seen);
    }

    /// <summary>
    /// A negative quantity or a negative idle is a refusal: the 7 diamonds stay, nothing is held
    /// and no event comes. Otherwise the fifth argument of buyProp, 500, replaces the diamonds.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 500, 3)]
    [InlineData(-1, 0, 7, 0)]
    [InlineData(3, -1, 7, 0)]
    public void A_purchase_sets_totals_before_the_screen_hears_of_it(int quantity, int idle, long diamonds, int held)
    {
        me.diamonds = 7;
        // Reads the account inside the event. Were the event raised before the totals were set,
        // the note would not be 9:500:3.
        GoodsDelegate.BuyPropResult bought = (_, id, _) => seen.Add($"{id}:{me.diamonds}:{account.getGoods(Goods.GoodsType.Prop, id).Found().quantity}");
        GoodsDelegate.Instance.buyPropResult_ += bought;
        try
        {
            answers.buyProp(Goods.GoodsType.Prop, 9, quantity, idle, 500, [1], 60, [2]);
        }
        finally
        {
            GoodsDelegate.Instance.buyPropResult_ -= bought;
        }

        Assert.Equal((diamonds, held), (me.diamonds, account.getGoods(Goods.GoodsType.Prop, 9)?.quantity ?? 0));
        Assert.Equal(held == 0 ? [] : ["9:500:3"], seen);
    }

    /// <summary>Both hold what the account has afterwards.</summary>
    [Fact]
    public void Rewards_and_draws_are_totals()
    {
        me.diamonds = 7;
        answers.signInRes(1, goods(Goods.GoodsType.Coin, 1, 500));
        answers.signInRes(1, goods(Goods.GoodsType.Fruit, 65537, 4));
        // The diamonds are 500 again and not 1000, and of the fruits 4, 6 and 8 the last one
        // stands, not their sum of 18.
        answers.collectMonsterRes(1, 500, "", new([goods(Goods.GoodsType.Fruit, 65537, 6), goods(Goods.GoodsType.Fruit, 65537, 8)]), 0, 60, 0, 1, 1, []);
        Assert.Equal((500, 8), (me.diamonds, account.getGoods(Goods.GoodsType.Fruit, 65537).Found().quantity));
        // The answer said 60 seconds; the range leaves two for the time the test itself takes.
        Assert.InRange(PlayerAction.Instance.getNextJinPoCollectSec(), 58, 60);

        // A total of zero takes the entry out of the account, so getGoods gives null and not an
        // entry with quantity 0.
        answers.signInRes(1, goods(Goods.GoodsType.Fruit, 65537, 0));
        Assert.Null(account.getGoods(Goods.GoodsType.Fruit, 65537));
    }

    [Fact]
    public void The_welcome_gift_shows_what_was_given_not_what_one_has()
    {
        // Notes the quantity of the items passed to the event. They come as 1 and 1, the added
        // quantities, while the account gets the totals 4 and 500.
        GoodsDelegate.NovicePacksResponse hear = gift => seen.AddRange(gift.Select(static item => $"{item.quantity}"));
        GoodsDelegate.Instance.novicePacksResponse += hear;
        answers.getNovicePacks(new([goods(Goods.GoodsType.Fruit, 65537, 4), goods(Goods.GoodsType.Coin, 1, 500)]), []);
        GoodsDelegate.Instance.novicePacksResponse -= hear;
        Assert.Equal(["1", "1"], seen);
        Assert.Equal((500, 4), (me.diamonds, account.getGoods(Goods.GoodsType.Fruit, 65537).Found().quantity));
    }

    [Fact]
    public void A_fighter_from_the_guild_s_shop_is_the_player_s_at_once()
    {
        CommandLayer.Instance.setResponseListener(null, answers);
        Message bought = new BuyGuildFighter.Answer("fighter", [], 0, 0);

        // Goes through UINetCom with the answer as a map, so the decoding and the hand-over to the
        // lobby listener set above are tested along with the effect on the account.
        new UINetCom().receive(new("A00000", "QVRN", BuyGuildFighter.ID, bought.toMap(), 0));

        Assert.Equal(["fighter"], account.collectedMonsters);
    }

    [Fact]
    public void An_expulsion_from_another_guild_concerns_nobody()
    {
        account.group = new OstrelPack { id_ = 4 };
        answers.messge((int)MessageType.KickOutOstrel, [new OstrelPack { id_ = 5 }]);
        Assert.NotNull(account.group);
        answers.messge((int)MessageType.KickOutOstrel, [new OstrelPack { id_ = 4 }]);
        Assert.Null(account.group);
    }

    [Fact]
    public void The_room_follows_its_team()
    {
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<CommandLayer.RequestListener>(out var sent));
        var room = TeamAction.Instance;
        var screens = new ComputerResponseUI(battle.manager);
        var team = new TeamGroupPack { opseq_ = 1, creator_ = 8 };
        TeamDelegate.TeamInfo open = (type, _, _) => seen.Add(type.ToString());
        room.clearTeam();

        // No room is open yet.
        answers.joinTeam(8, 71, 1, team, null);
        // Each answer is followed by an update, so that it has been dealt with before the next one
        // comes.
        screens.update();
        Assert.Null(room.team);

        TeamDelegate.Instance.teamInfo += open;
        try
        {
            answers.joinTeam(8, 71, 1, team, null);
            screens.update();
            answers.syncTeam(new TeamGroupPack { opseq_ = 1, creator_ = 8 }, null);
            screens.update();
            // One request has gone out so far, although the sync repeated the opseq_ of the join.
            // The second one in sent.names follows only after the sync with opseq_ 2 or the leave.
            Assert.Single(sent.calls);
            answers.syncTeam(new TeamGroupPack { opseq_ = 2, creator_ = 8 }, null);
            screens.update();
            answers.leaveTeam(8, team, null);
            screens.update();
        }
        finally
        {
            TeamDelegate.Instance.teamInfo -= open;
        }

        Assert.Null(room.team);
        Assert.Equal(["syncTeam", "syncTeam"], sent.names);
        Assert.Equal(["JoinTeam", "SyncTeam", "SyncTeam", "LeaveTeam"], seen);
    }

    /// <summary>The room closes itself when everybody is there; the way to the table goes on.</summary>
    [Fact]
    public void A_complete_team_goes_to_its_table()
    {
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<CommandLayer.RequestListener>(out var sent));
        TeamDelegate.TeamInfo? room = null;
        // The handler takes itself off while the event is being raised, so nobody listens
        // afterwards, and joinTable must still be sent. The variable is declared first because the
        // lambda refers to it.
        room = (_, _, _) => TeamDelegate.Instance.teamInfo -= room;
        TeamDelegate.Instance.teamInfo += room;
        answers.finishTeam(new NodeInfoPack(), new TeamGroupPack { creator_ = 8 }, 5, null);
        new ComputerResponseUI(battle.manager).update();
        Assert.Equal(["joinTable"], sent.names);
    }

    [Theory]
    [InlineData("https://logs.example.org/x", true)]
    [InlineData("https://example.org/x", false)]
    [InlineData("http://logs.example.org/x", false)]
    [InlineData("http://127.0.0.1:9/x", true)]
    [InlineData("file:///etc", false)]
    [InlineData("logs", false)]
    public void Log_files_go_to_known_hosts_only(string address, bool allowed)
    {
        LogReports.hosts = ["logs.example.org"];
        try
        {
            Assert.Equal(allowed, LogReports.isAllowed(address));
            // Dots and slashes are dropped, so a prefix cannot lead to another folder.
            Assert.Equal("ab1", LogReports.cleanPrefix("../a/b1"));
        }
        finally
        {
            LogReports.hosts = [];
        }
    }
}
