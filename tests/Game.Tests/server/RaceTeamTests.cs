/*
 * Follows race teams through requests that Peers send to a TestServer, and checks error codes,
 * answers and what other players are told. Where play would take too long, server.Change writes
 * levels, results or past seasons straight into the store, or Clock.Ahead moves the time. What the
 * server does on its own, such as closing a season, is awaited by looking into the store again and
 * again.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>A race team from its founding to its end.</summary>
public sealed class RaceTeamTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Only_who_was_invited_joins_and_the_founder_ends_the_team()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        var eve = server.Connect("eve");
        // The players must have connected before, since this changes only rows that exist.
        server.Change(store => store.Change("UPDATE player SET level = 10"));

        var (rule, areas) = GetRaceRule.Answer.read(ann.Ask(new GetRaceRule(ann.PlayerID, 11, 10)));
        Assert.Contains("12:00–14:00 / 19:00–21:00", rule.clientinfo_);
        var team = CreateRaceTeam.Answer.read(ann.Ask(new CreateRaceTeam(ann.PlayerID, "Foxes", "0", areas.First.Found().Value.areacode_))).team.teamid_;
        Assert.Equal(1, GetRaceRule.Answer.read(ann.Ask(new GetRaceRule(ann.PlayerID, 11, 10))).areas.First.Found().Value.teamcount_);

        // Everybody who looks at the best teams gets their badges, too.
        Assert.Equal(400, bob.Ask(new CreateRaceTeam(bob.PlayerID, "Wolves", new string('0', 30_000), areas.First.Value.areacode_)).getErrorCode());
        // Names of teams are compared without regard to case, so "foxes" is taken.
        Assert.Equal(650, bob.Ask(new CreateRaceTeam(bob.PlayerID, "foxes", "0", areas.First.Value.areacode_)).getErrorCode());

        // The answer to the inviter doesn't tell the token.
        Assert.Empty(InviteToRaceTeam.Answer.read(ann.Ask(new InviteToRaceTeam(ann.PlayerID, "Bob", bob.PlayerID, team, ""))).token ?? []);
        // The token reaches only the one who is invited, so the test has to take it from what Bob
        // hears.
        var invitation = InviteToRaceTeam.Broadcast.read(bob.Hear(values => values.getInt(NetBeanKVMap.KEY1) == InviteToRaceTeam.ID));
        Assert.Equal((ann.PlayerID, "Foxes"), (invitation.inviterID, invitation.teamName));

        // He is still reading the first invitation.
        ann.Ask(new InviteToRaceTeam(ann.PlayerID, "", bob.PlayerID, team, ""));
        // Eve has the right token but wasn't invited, and Bob's empty token is wrong. Bob then
        // gets in with the token of the first invitation, which the second one must not have made
        // useless.
        Assert.Equal(400, eve.Ask(accept(eve, invitation.token)).getErrorCode());
        Assert.Equal(400, bob.Ask(accept(bob, [])).getErrorCode());
        Assert.Equal([1, 2], AnswerRaceInvitation.Answer.read(bob.Ask(accept(bob, invitation.token))).members.Select(member => (int)member.position_));
        ann.Hear(values => values.getInt(NetBeanKVMap.KEY1) == AnswerRaceInvitation.ID);
        // Bob is a member by now and can't be invited again. Nor can he invite others, as he isn't
        // the founder.
        Assert.Equal(657, ann.Ask(new InviteToRaceTeam(ann.PlayerID, "", bob.PlayerID, team, "")).getErrorCode());
        Assert.Equal(400, bob.Ask(new InviteToRaceTeam(bob.PlayerID, "", eve.PlayerID, team, "")).getErrorCode());

        // Bob may not move the team and gets result 1. The founder gets the same further down,
        // once the team has lost a race.
        Assert.Equal(1, UpdateRaceTeam.Answer.read(bob.Ask(move(bob))).result);
        Assert.Equal(areas.Last.Found().Value.areacode_, UpdateRaceTeam.Answer.read(ann.Ask(move(ann))).team.areacode_);

        // A team that has fought stays where its score counts.
        server.Change(static store => store.Change("UPDATE race_team SET losses = 1"));
        var stays = UpdateRaceTeam.Answer.read(ann.Ask(move(ann) with { team = new RaceTeamPack { teamid_ = team, areacode_ = areas.First.Value.areacode_ } }));
        // The area in the answer is the one where the team still is, not the one asked for.
        Assert.Equal((1, areas.Last.Value.areacode_), (stays.result, stays.team.areacode_));
        Assert.Equal(400, bob.Ask(new DropRaceTeam(bob.PlayerID, team)).getErrorCode());
        Assert.Equal(0, ann.Ask(new DropRaceTeam(ann.PlayerID, team)).getErrorCode());
        bob.Hear(values => values.getInt(NetBeanKVMap.KEY1) == DropRaceTeam.ID);
        // The team is gone for its members, too, not only for the founder.
        Assert.Equal(652, bob.Ask(new GetRaceMembers(bob.PlayerID, team)).getErrorCode());

        AnswerRaceInvitation accept(Peer player, byte[] token) => new(player.PlayerID, team, 1, token, ann.PlayerID, "");
        UpdateRaceTeam move(Peer player) => new(player.PlayerID, new RaceTeamPack { teamid_ = team, areacode_ = areas.Last.Found().Value.areacode_ });
    }

    /// <summary>As the rules tell players, who sit in a room by then.</summary>
    [Theory]
    [InlineData(23, 0)]
    [InlineData(24, 0)]
    [InlineData(25, 11 * 3600)]
    public void Races_that_begin_late_in_the_evening_go_on_after_midnight(int hour, int seconds)
    {
        Clock.Ahead = TimeSpan.FromHours(24 + hour) - DateTime.UtcNow.AddHours(8).TimeOfDay;
        // A race that begins at 23:00 and lasts 120 minutes is open until 01:00. At 23:00 and at
        // midnight there is nothing to wait for. At 01:00 the next race is the one at noon, 11
        // hours or 39,600 seconds away.
        Assert.Equal(seconds, (RuleFile.Read<RaceRules>("races") with { Hours = [23, 12], Minutes = 120 }).SecondsToRace());
    }

    [Fact]
    public void A_clock_that_was_years_ahead_keeps_no_team_from_the_next_months()
    {
        var ann = server.Connect("ann");
        server.Change(store => store.Change("INSERT INTO race_team (name, badge, area, creator, created, season, score) VALUES ('Foxes', '', 1, $1, 0, 209901, 30)", ann.PlayerID));
        // The server corrects the season by itself after a while, so the store is asked until it
        // has. The score of 30 must survive.
        Patience.Until(() =>
        {
            var now = 0L;
            server.Change(store => now = store.Number("SELECT count(*) FROM race_team WHERE season < 209901 AND score = 30"));
            return now == 1;
        });
    }

    /// <summary>A race that ends before a team's turn has come counts for the new month.</summary>
    [Fact]
    public void When_a_month_ends_the_best_get_their_prizes_once_and_all_begin_anew()
    {
        Peer[] founders = [.. new[] { "ann", "bob", "cid" }.Select(server.Connect)];
        var late = server.Connect("dan");
        server.Change(store =>
        {
            foreach (var (place, founder) in founders.Index())
            {
                // The places 0, 1 and 2 get scores of 90, 45 and 0. All have 4 wins, so the third
                // team lacks nothing but points.
                store.Change("INSERT INTO race_team (name, badge, area, creator, created, season, score, wins) VALUES ($1, '', 1, $2, 0, 200001, $3, 4)", $"team {place}", founder.PlayerID, 90 - (place * 45));
                // last_insert_rowid() is the team just added, so no other insert may come between
                // the two.
                store.Change("INSERT INTO race_member (player, team, joined) VALUES ($1, last_insert_rowid(), 0)", founder.PlayerID);
            }

            // Dan joins the best team now, long after the season that is being closed.
            store.Change("INSERT INTO race_member (player, team, joined) SELECT $1, id, $2 FROM race_team WHERE name = 'team 0'", late.PlayerID, Clock.Seconds);
        });

        // The second team is given up before its turn has come.
        Assert.Equal(0, founders[1].Ask(new DropRaceTeam(founders[1].PlayerID, teamOf(founders[1]))).getErrorCode());
        // The prizes are due once no team is left with the old season or its results.
        Patience.Until(() => old() == 0);
        // The restart and the pause give the server the chance to hand out prizes a second time.
        server.Restart();
        System.Threading.Thread.Sleep(2000);
        // Bob gets his letter although his team was given up. Cid gets none for a score of 0, and
        // Dan none because he joined too late.
        Assert.Equal(["1\nteam 0", "2\nteam 1", "", ""], founders.Append(late).Select(founder =>
        {
            var letters = new List<string>();
            server.Change(store => letters = store.List("SELECT text FROM mail WHERE player = $1", static row => row.GetString(0), founder.PlayerID));
            // Single throws if anybody has two letters, so a prize paid twice fails the test.
            return letters.Count == 0 ? "" : letters.Single();
        }));

        long teamOf(Peer player)
        {
            var team = 0L;
            server.Change(store => team = store.Number("SELECT team FROM race_member WHERE player = $1", player.PlayerID));
            return team;
        }

        long old()
        {
            var count = 0L;
            // The second condition finds teams that have moved to the new season but kept their
            // old score or wins.
            server.Change(store => count = store.Number("SELECT count(*) FROM race_team WHERE season = 200001 OR score + wins > 0"));
            return count;
        }
    }
}
