/*
 * Turns a row of the guild table into an immutable record. A query selects Columns and passes Read
 * for its rows; the two agree by position alone, so they must change together.
 */
using Microsoft.Data.Sqlite;

namespace Ostrel.Server;

/// <summary>A guild as the store knows it.</summary>
internal sealed record Guild(
    long ID, string Name, string Badge, string Slogan, short JoinLevel, short Level, int Experience, short LastScore, long ScoreDay, int Power, int Members, long Head)
{
    /// <summary>
    /// The subquery names guild.id, so queries must select from guild without an alias. Head is 0
    /// when no member has rank 1.
    /// </summary>
    public const string Columns =
        """
        id, name, badge, slogan, join_level, level, experience, score, score_day, power, members,
        ifnull((SELECT player FROM guild_member WHERE guild_member.guild = guild.id AND rank = 1), 0)
        """;

    /// <summary>What the members have done together today.</summary>
    public short Score => ScoreDay == Clock.Day ? LastScore : (short)0;

    public static Guild Read(SqliteDataReader row) => new(
        row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetString(3), row.GetInt16(4), row.GetInt16(5), row.GetInt32(6), row.GetInt16(7),
        row.GetInt64(8), row.GetInt32(9), row.GetInt32(10), row.GetInt64(11));
}
