/*
 * Holds one membership row; Read takes its values in the order of Columns, and a smaller rank
 * number means a higher rank.
 */
using Microsoft.Data.Sqlite;
using Rank = Ostrel.OstrelRank;

namespace Ostrel.Server;

/// <summary>Somebody's place in his guild.</summary>
internal sealed record GuildMember(long Player, long Guild, Rank Rank, long Contribution, long Joined)
{
    public const string Columns = "player, guild, rank, contribution, joined";

    /// <summary>
    /// This is the rank that Guild.Columns looks for when it finds the head.
    /// </summary>
    public bool IsHead => Rank == Rank.ArmyCommander;

    /// <summary>The head and his generals.</summary>
    public bool IsOfficer => Rank <= Rank.General;

    public static GuildMember Read(SqliteDataReader row) => new(row.GetInt64(0), row.GetInt64(1), (Rank)row.GetInt32(2), row.GetInt64(3), row.GetInt64(4));
}
