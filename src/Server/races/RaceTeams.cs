namespace Ostrel.Server;

/// <summary>All race teams, who belongs to them, and what they have won this month.</summary>
internal sealed class RaceTeams(Store store, Sessions sessions, Players players, Presence presence, GoodsBook book, MailService mails, PrizesSent sent, RaceRules rules)
{
    public const int TeamGone = 652;

    private const byte Founder = 1, Mate = 2;
    private const int RenewedAtOnce = 10;

    private static int Season => (Clock.Now.Year * 100) + Clock.Now.Month;

    private static long SeasonBegan => new DateTimeOffset(Clock.Now.Year, Clock.Now.Month, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();

    public RaceTeam Find(long id) =>
        store.List($"SELECT {RaceTeam.Columns} FROM race_team WHERE id = $1", RaceTeam.Read, id).SingleOrDefault() ?? throw new Refusal(TeamGone, "That team is gone.");

    /// <summary>0 without a team.</summary>
    public long TeamOf(long player) => store.Number("SELECT team FROM race_member WHERE player = $1", player);

    /// <summary>The team that the player names, if he belongs to it.</summary>
    public RaceTeam Need(long player, long team) => TeamOf(player) == team ? Find(team) : throw new Refusal(TeamGone, "You aren't in that team.");

    public List<long> Members(long team) => store.List("SELECT player FROM race_member WHERE team = $1 ORDER BY joined, player", row => row.GetInt64(0), team);

    /// <summary>False when the name is taken.</summary>
    public bool Create(string name, string badge, int area, long creator) => store.Change(
        "INSERT OR IGNORE INTO race_team (name, badge, area, creator, created, season) VALUES ($1, $2, $3, $4, $5, $6)",
        name, badge, area, creator, Clock.Seconds, Season) > 0 && Join(creator, store.Number("SELECT last_insert_rowid()"));

    /// <summary>False for who is in a team.</summary>
    public bool Join(long player, long team)
    {
        store.Change("DELETE FROM race_invitation WHERE player = $1", player);
        return store.Change("INSERT OR IGNORE INTO race_member (player, team, joined) VALUES ($1, $2, $3)", player, team, Clock.Seconds) > 0;
    }

    public void Tell(long team, Message message, long except) => sessions.Tell(Members(team).Where(member => member != except), message);

    /// <summary>All behind the last place share the next one.</summary>
    private int RankOf(RaceTeam team) => 1 + store.Count(
        "SELECT 1 FROM race_team WHERE area = $3 AND score > $1 UNION ALL SELECT 1 FROM race_team WHERE area = $3 AND score = $1 AND id < $2", team.Score, team.ID, team.Area);

    /// <summary>The best of an area, in front the first.</summary>
    public List<RaceTeam> Best(int area, int count) => store.List(
        $"SELECT {RaceTeam.Columns} FROM race_team WHERE area = $1 ORDER BY score DESC, id LIMIT $2", RaceTeam.Read, area, count);

    /// <summary>When a month is over the best get their prizes, one team at a time, and then everybody starts anew.</summary>
    public void EndSeason()
    {
        // A clock that was ahead has begun a month for them that may be years away.
        store.Change("UPDATE race_team SET season = $1 WHERE id IN (SELECT id FROM race_team WHERE season > $1 LIMIT $2)", Season, RenewedAtOnce);
        var season = store.Number("SELECT min(season) FROM race_team");
        if (season == 0 || season >= Season || SendNextPrize())
        {
            return;
        }

        store.Change($"UPDATE race_team SET {AnewIn("$1")} WHERE id IN (SELECT id FROM race_team WHERE season < $1 ORDER BY season, score DESC LIMIT $2)", Season, RenewedAtOnce);
    }

    /// <summary>A race counts for the running month, also when the team's turn to start anew hasn't come.</summary>
    public void Renew(long team)
    {
        if (store.Number("SELECT season FROM race_team WHERE id = $1", team) is var season and not 0 && season < Season)
        {
            // Its place in the last month would be gone before the prizes are.
            while (SendNextPrize())
            {
            }

            store.Change($"UPDATE race_team SET {AnewIn("$1")} WHERE id = $2", Season, team);
        }
    }

    private static string AnewIn(string season) => $"season = {season}, score = 0, best_score = 0, best_time = 0, wins = 0, losses = 0, streak = 0";

    /// <returns>False when all have theirs.</returns>
    private bool SendNextPrize()
    {
        foreach (var area in rules.Areas)
        {
            var ranking = $"{MailTexts.Race} {area.Code}";
            var place = sent.UpTo(ranking, Season) + 1;
            if (rules.Prizes.FirstOrDefault(prize => place <= prize.To) is { } prize && store.List(
                $"SELECT {RaceTeam.Columns} FROM race_team WHERE area = $1 AND score > 0 AND season < $2 ORDER BY score DESC, id LIMIT 1 OFFSET $3",
                RaceTeam.Read, area.Code, Season, place - 1) is [var team])
            {
                var goods = book.Read(prize.Goods);

                // Whoever has come since had no part in it, and may have his prize from another team.
                foreach (var member in store.List("SELECT player FROM race_member WHERE team = $1 AND joined < $2", static row => row.GetInt64(0), team.ID, SeasonBegan))
                {
                    mails.Send(member, MailTexts.Store(MailTexts.Race, place, team.Name), goods);
                }

                sent.Count(ranking, Season, place);
                return true;
            }
        }

        return false;
    }

    public RaceTeamPack ToPack(RaceTeam team) => ToPack(team, RankOf(team));

    public RaceTeamPack ToPack(RaceTeam team, int rank) => new()
    {
        teamid_ = team.ID,
        creator_ = team.Creator,
        creatorname_ = players.Find(team.Creator).Name,
        creattime_ = team.Created * Clock.MillisecondsPerSecond,
        name_ = team.Name,
        badgepath_ = team.Badge,
        areacode_ = team.Area,
        rank_ = rank,
        score_ = team.Score,
        maxscore_ = team.BestScore,
        maxscoretime_ = team.BestTime * Clock.MillisecondsPerSecond,
        wins_ = team.Wins,
        losts_ = team.Losses,
        winstreak_ = team.Streak,
        todayracecount_ = team.RacesToday,
    };

    public LinkedList<RaceMemberPack> ToMembers(RaceTeam team) => new(store.List(
        "SELECT player, joined FROM race_member WHERE team = $1 ORDER BY joined, player",
        row =>
        {
            var profile = players.Find(row.GetInt64(0));
            var member = players.Describe<RaceMemberPack>(profile);
            member.playername_ = profile.Name;
            member.combatpower_ = profile.Power;
            member.position_ = profile.ID == team.Creator ? Founder : Mate;
            member.online_ = presence.Of(profile.ID);
            member.logicversion_ = AccountService.LogicVersion;
            member.jointime_ = row.GetInt64(1) * Clock.MillisecondsPerSecond;
            return member;
        }, team.ID));
}
