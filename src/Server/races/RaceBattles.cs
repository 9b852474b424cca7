namespace Ostrel.Server;

/// <summary>Which teams may race now, and what a race brings them.</summary>
internal sealed class RaceBattles(Store store, RaceTeams teams, RaceService races, RaceRules rules)
{
    public const int Racers = 4;

    public const int Closed = 653;
    private const int EnoughToday = 654;

    public bool AreOpen => rules.SecondsToRace() == 0;

    /// <summary>What a team's room shows of the calendar.</summary>
    public RaceReadyInfoPack Calendar => races.Ready();

    /// <summary>The team for which the player may open a room. Training is always open.</summary>
    public RaceTeam Enter(long player, bool isTraining)
    {
        var team = teams.Find(teams.TeamOf(player));
        var refusal = isTraining ? 0 : !AreOpen ? Closed : team.RacesToday >= rules.RacesADay ? EnoughToday : 0;
        return refusal == 0 ? team : throw new Refusal(refusal);
    }

    /// <summary>A race that is over counts for both teams, and its players see for what.</summary>
    public void Count(BattleTable table)
    {
        foreach (var (side, id) in table.RaceTeams)
        {
            var won = table.Winner == side;
            var score = won ? rules.WinScore : rules.LossScore;
            teams.Renew(id);
            var counts = store.Change(
                """
                UPDATE race_team SET score = score + $2, wins = wins + $3, losses = losses + 1 - $3, streak = (streak + 1) * $3,
                    races = CASE race_day WHEN $4 THEN races + 1 ELSE 1 END, race_day = $4,
                    best_time = CASE WHEN score + $2 > best_score THEN $5 ELSE best_time END, best_score = max(best_score, score + $2)
                WHERE id = $1 AND (race_day <> $4 OR races < $6)
                """,
                id, score, won ? 1 : 0, Clock.Day, Clock.Seconds, rules.RacesADay) > 0;
            if (!counts)
            {
                // The team was dropped meanwhile, or had opened more rooms than it has races left.
                continue;
            }

            var team = teams.Find(id);
            var result = new ShowDownTeamPack
            {
                teamid_ = id,
                name_ = team.Name,
                score_ = team.Score,
                addscore_ = score,
                todayracecount_ = team.RacesToday,
                winstreak_ = team.Streak,
            };
            foreach (var seat in table.Seats.Where(seat => seat.Side == side))
            {
                seat.Result = seat.Result == null ? null : seat.Result with { raceTeam = result };
            }
        }
    }
}
