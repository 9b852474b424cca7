/*
 * Sends the server each request type but login and logout, filled with odd values, and checks that
 * no reply reports an internal error. StrangeValues finds the types and fills them; the test
 * supplies real IDs for player, guild and team, so that many requests get past the first checks.
 * Each request's text is kept under its tag, which leads from a failed reply back to what caused
 * it.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>A player whose client sends every command with values that no honest one sends.</summary>
public sealed class StrangeRequestTests : IDisposable
{
    private const int Rounds = 12;
    private static readonly Type[] leftOut = [typeof(Login), typeof(Logout)];

    /// <summary>After them the others would have nothing to work on.</summary>
    private static readonly Type[] ends = [typeof(DisbandGuild), typeof(LeaveGuild), typeof(TransferGuild), typeof(DropRaceTeam)];

    private readonly TestServer server = new();
    private readonly StrangeValues strange = new(7);

    public void Dispose() => server.Dispose();

    [Fact]
    public void Every_command_is_answered_or_refused_and_none_fails()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        // With level and money enough, fewer commands are refused before they reach their real
        // work.
        server.Change(store => store.Change("UPDATE player SET level = 30, diamonds = 100000, spirit_souls = 100000, guild_points = 100000"));
        // False sorts before true, so the ending commands come last. The order by name keeps the
        // seeded random values with the same requests in each run.
        var types = StrangeValues.requests.Where(type => !leftOut.Contains(type)).OrderBy(type => ends.Contains(type)).ThenBy(type => type.Name, StringComparer.Ordinal).ToArray();
        var sent = new Dictionary<long, string>();
        for (var round = 0; round < Rounds; round++)
        {
            // The last round may have ended them.
            ann.Ask(new CreateGuild(ann.PlayerID, "Wolves" + round, ""));
            ann.Ask(new CreateRaceTeam(ann.PlayerID, "Foxes" + round, "", 1));
            var again = ann.LogIn("ann");
            var (guild, team) = (again.guild.Found().id_, again.raceTeamID);
            foreach (var type in types)
            {
                // About half of the other long values become Bob's ID, so that some commands meet
                // another real player. Null leaves the value to StrangeValues.
                var request = strange.request(type, (name, kind) => name switch
                {
                    "playerID" => ann.PlayerID,
                    "guildID" => guild,
                    "teamID" => team,
                    _ when kind == typeof(long) && strange.pick(true, false) => bob.PlayerID,
                    _ => null,
                });
                var tag = ann.NextTag();
                sent.Add(tag, request.ToString().Found());
                ann.Send(request.frameID, request.toMap(), "A00000", tag);
            }

            ann.Ask(new GetBackpack(ann.PlayerID));
        }

        // Refusals with other error codes are fine. Packets that are themselves requests from the
        // server are left out.
        var failed = ann.Heard.Where(packet => !packet.isRequest()).Select(packet => NetBeanKVMap.unpack(NetBuf.wrap(packet.getCommandData())))
            .Where(answer => answer.Found().getErrorCode() == ClientRequest.InternalError).Select(answer => sent[answer.Found().getEtag()]);
        Assert.Empty(failed);
    }
}
