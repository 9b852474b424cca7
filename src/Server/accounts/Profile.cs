using Microsoft.Data.Sqlite;

namespace Ostrel.Server;

/// <summary>A player as the store knows him.</summary>
public sealed record Profile(
    long ID, string Name, bool IsNamed, string Image, short Level, int Experience, long Diamonds, long SpiritSouls, long PurchasedDiamonds, int Power,
    int Wins, int Losses, int Escapes, bool HasNoviceGoods, long Registered, Profile.MedalCounts Medals, string GoodAt, byte[]? FighterStatistics, long SpentDiamonds,
    long DoubledProducts)
{
    public const string Columns =
        """
        id, name, is_named, image, level, experience, diamonds, spirit_souls, purchased_diamonds, power, wins, losses, escapes, has_novice_goods, registered,
        mvps, spirit_medals, lumber_medals, kill_medals, army_medals, good_at, fighter_statistics, spent_diamonds, doubled_products
        """;

    /// <summary>How often the player was the best of a battle, in all or in one thing.</summary>
    public readonly record struct MedalCounts(int Mvp, int Spirit, int Lumber, int Kills, int Army);

    /// <summary>The kinds of fighters that he is good at.</summary>
    public LinkedList<short> Masteries => Numbers.Read(GoodAt);

    public static Profile Read(SqliteDataReader row) => new(
        row.GetInt64(0), row.GetString(1), row.GetBoolean(2), row.GetString(3), row.GetInt16(4), row.GetInt32(5), row.GetInt64(6), row.GetInt64(7),
        row.GetInt64(8), row.GetInt32(9), row.GetInt32(10), row.GetInt32(11), row.GetInt32(12), row.GetBoolean(13), row.GetInt64(14),
        new MedalCounts(row.GetInt32(15), row.GetInt32(16), row.GetInt32(17), row.GetInt32(18), row.GetInt32(19)), row.GetString(20),
        row.IsDBNull(21) ? null : row.GetFieldValue<byte[]>(21), row.GetInt64(22), row.GetInt64(23));
}
