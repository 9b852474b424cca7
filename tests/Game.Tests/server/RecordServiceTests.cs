/*
 * Plays short battles on a test server through connected peers and checks what is left of them:
 * the record that the winner may hand in, and the places in the rankings. The helper win brings
 * two players to one table, lets the second leave and waits until the winner hears of the end, so
 * that a test can hand in a record right after it. The helper record builds that request, with
 * fixed values that the tests look for again in the server's list.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>What remains of a battle: a record for everybody, and places in the rankings.</summary>
public sealed class RecordServiceTests : IDisposable
{
    private const int Rule = OstrelTable.OneAgainstOne, Version = 14;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Only_the_winner_hands_in_a_record_and_everybody_can_watch_it()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        var battle = new byte[] { 1, 2, 3 };
        Assert.Equal(400, ann.Ask(record(ann, battle)).getErrorCode());

        win(ann, bob);
        Assert.Equal(400, bob.Ask(record(bob, battle)).getErrorCode());
        Assert.Equal(0, ann.Ask(record(ann, battle)).getErrorCode());
        // A battle takes one record: the same request that was just accepted is refused the second
        // time.
        Assert.Equal(400, ann.Ask(record(ann, battle)).getErrorCode());

        // The pack names rule 73, but the list must show the rule that was played; playermst_ and
        // the version come back as handed in.
        var found = Assert.Single(list(Version));
        Assert.Equal((Rule, ann.PlayerID), (found.ruleid_, found.firstperspective_));
        Assert.Equal([7, 9], found.playermst_.ToArray());
        Assert.Empty(list(Version + 1));
        Assert.Equal([Rule, 0], new[] { Version, Version + 1 }.Select(version =>
            GetLobbyTags.Answer.read(bob.Ask(new GetLobbyTags(bob.PlayerID, 11, version))).tags.recordruleid_));
        Assert.Equal(battle, DownloadRecord.Answer.read(bob.Ask(new DownloadRecord(bob.PlayerID, found.id_))).battle);
        Assert.Equal(1, Assert.Single(list(Version)).downloadcount_);

        LinkedList<RecordPack> list(int version) => GetRecords.Answer.read(bob.Ask(new GetRecords(bob.PlayerID, Rule, "", 1, 11, version))).records ?? [];
    }

    [Fact]
    public void A_record_finds_its_battle_also_after_the_server_was_started_anew()
    {
        win(server.Connect("ann"), server.Connect("bob"));
        // The winner's right to hand in a record has to outlive the running server, so it can't be
        // held in memory alone.
        server.Restart();
        var ann = server.Connect("ann");
        Assert.Equal(0, ann.Ask(record(ann, [1, 2, 3, 4, 5])).getErrorCode());
    }

    [Fact]
    public void Rankings_follow_a_result_at_once()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        server.Change(store => store.Change("UPDATE player SET power = 50 WHERE id = $1", bob.PlayerID));
        foreach (var power in new[] { 50, 38 })
        {
            var ranking = GetPlayerRanking.Answer.read(bob.Ask(new GetPlayerRanking(0, 1, bob.PlayerID, 10)));
            // Bob begins with 50 and loses 12 by the defeat, which makes 38 in the second pass. He
            // has to stay first, so ann's gain must not carry her past him.
            Assert.Equal((bob.PlayerID, power, 1), (ranking.rows.First.Found().Value.playerid_, ranking.rows.First.Value.power_, ranking.mine.rank_));
            if (power == 50)
            {
                win(ann, bob);
            }
        }
    }

    private static SaveRecord record(Peer peer, byte[] battle) => new(
        peer.PlayerID, new RecordPack { ruleid_ = 73, playermst_ = new LinkedList<short>([7, 9]), woodmst_ = [], logicversion_ = 11, recversion_ = Version }, battle);

    /// <summary>A battle that the second player leaves.</summary>
    private static void win(Peer winner, Peer loser)
    {
        Peer[] both = [winner, loser];
        foreach (var player in both)
        {
            player.Ask(new JoinTeam(player.PlayerID, Rule, (byte)ModelType.Personal, "", null, 0, 0, "", 11, 0, 1));
        }

        // Single fails if the two were called to different rooms.
        var room = both.Select(player => FinishMatch.Notice.read(player.Hear(values => values.getInt(NetBeanKVMap.KEY1) == FinishMatch.ID)).roomID).Distinct().Single();
        foreach (var player in both)
        {
            atTable(player, new JoinTable(1, "", 0, "", 0, 0, 0, null));
        }

        atTable(loser, new ExitTable());
        winner.Hear(values => values.getInt(NetBeanKVMap.KEY1) == EndBattle.ID);

        void atTable(Peer player, Message order)
        {
            var values = order.toMap();
            // The header adds player and room to the order's own values, so it is written before
            // they are sent.
            new TableHeader(player.PlayerID, room, 1).write(values);
            Assert.Equal(0, player.Ask(order.frameID, values, "C00001").getErrorCode());
        }
    }
}
