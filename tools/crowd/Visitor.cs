/*
 * Plays one user of a load test: Enter opens a Line to the given port and logs in as a guest, then
 * Live sends randomly chosen requests until it is cancelled. Enter must come first, because the
 * requests carry the PlayerID it sets and travel over the Lobby it opens.
 */
using System.Threading.Tasks;

namespace Ostrel.Crowd;

/// <summary>A player in the lobby: he looks around, buys now and then, and is quiet in between.</summary>
internal class Visitor(Options options, Tally tally, int number) : IDisposable
{
    protected const string ServiceNode = "A00000";
    private const byte Language = 10;

    /// <summary>His turn to tell the world something comes so often in all that he does.</summary>
    private static readonly Func<Visitor, Message>[] habits =
    [
        static me => new GetBackpack(me.PlayerID), static me => new GetMails(me.PlayerID, Language), static me => new GetDailyTasks(me.PlayerID, 0, "", Language),
        static me => new GetFriends(me.PlayerID, 1), static me => new GetPlayerRanking((byte)Random.Shared.Next(3), Random.Shared.Next(1, 20), me.PlayerID, Language),
        static me => new SearchPlayers(me.PlayerID, Random.Shared.Next(1000).ToString()), static me => new GetGuilds(me.PlayerID, 1, ""), static me => new GetLobbyTags(me.PlayerID, 11, 0),
        static me => new GetHeroEquipments(me.PlayerID), static me => new BuyGoods(1, me.PlayerID, (short)Goods.GoodsType.Prop, (int)PropInfo.PropID.Fertilizer, 1, 0),
        static me => new RefreshPlayer(me.PlayerID), static me => new GetAchievements(me.PlayerID),
    ];

    protected Line? Lobby { get; private set; }

    protected long PlayerID { get; private set; }

    protected string ClientID { get; } = $"crowd{Guid.NewGuid():N}";

    protected Tally Tally => tally;

    public void Dispose() => Lobby?.Dispose();

    public async Task<bool> Enter(bool isDatagram)
    {
        // Entering again closes the earlier line, so a visitor holds one at most.
        Lobby?.Dispose();
        Lobby = await Line.Open(options.Port, ClientID, tally, isDatagram);
        // Follows from the number alone, so the same visitor logs in with the same serial number
        // in each run, while ClientID is new for each instance.
        var device = $"crowd{number}";
        var answer = await Ask(new Login(new LoginPack { logintype_ = (byte)LoginPack.LoginType.GUEST, playername_ = device, serialnumber_ = device }));
        // No answer, or one without a player, leaves 0, which counts as not having got in.
        PlayerID = answer == null ? 0 : Login.Answer.read(answer).player?.playerid_ ?? 0;
        return PlayerID != 0;
    }

    public virtual async Task Live(CancellationToken end)
    {
        // Waits average Pause seconds: with a pause of 10, a draw of 0.5 waits about 6.9 s. Only
        // an exception ends the loop, such as the delay's on cancellation.
        while (true)
        {
            // Like calls at an exchange: no two players keep step.
            await Task.Delay(TimeSpan.FromSeconds(-Math.Log(1 - Random.Shared.NextDouble()) * options.Pause), end);
            await Ask(habits[Random.Shared.Next(habits.Length)](this));
        }
    }

    public virtual void Greet() => Lobby?.Greet();

    public Task Say(string line) => Ask(new SendChannelChat(4, new ChartPack { contexttype_ = 1, context_ = line }));

    protected Task<NetBeanKVMap?> Ask(Message request) => Lobby!.Ask(request.frameID, request.toMap(), ServiceNode);
}
