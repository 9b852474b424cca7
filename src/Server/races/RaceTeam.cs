/*
 * Holds one row of race_team: queries select Columns, and Read turns each row into a record.
 */
using Microsoft.Data.Sqlite;

namespace Ostrel.Server;

/// <summary>A race team as the store knows it. Its figures count for the running month.</summary>
internal sealed record RaceTeam(
    long ID, string Name, string Badge, int Area, long Creator, long Created, int Score, int BestScore, long BestTime, int Wins, int Losses, int Streak, int Races, long RaceDay)
{
    /// <summary>
    /// Read takes these by position, so a change of order or number must be made in both.
    /// </summary>
    public const string Columns = "id, name, badge, area, creator, created, score, best_score, best_time, wins, losses, streak, races, race_day";

    /// <summary>
    /// Races belongs to RaceDay: 3 races run yesterday count as 0 today.
    /// </summary>
    public int RacesToday => RaceDay == Clock.Day ? Races : 0;

    public static RaceTeam Read(SqliteDataReader row) => new(
        row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetInt32(3), row.GetInt64(4), row.GetInt64(5), row.GetInt32(6), row.GetInt32(7), row.GetInt64(8),
        row.GetInt32(9), row.GetInt32(10), row.GetInt32(11), row.GetInt32(12), row.GetInt64(13));
}
