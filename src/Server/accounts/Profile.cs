using Microsoft.Data.Sqlite;

namespace Ostrel.Server;

/// <summary>A player as the store knows him.</summary>
public sealed record Profile(
    long ID, string Name, bool IsNamed, string Image, short Level, int Experience, long Diamonds, long SpiritSouls, long PurchasedDiamonds, int Power,
    int Wins, int Losses, int Escapes, bool HasNoviceGoods, long Registered)
{
    public const string Columns =
        "id, name, is_named, image, level, experience, diamonds, spirit_souls, purchased_diamonds, power, wins, losses, escapes, has_novice_goods, registered";

    public static Profile Read(SqliteDataReader row) => new(
        row.GetInt64(0), row.GetString(1), row.GetBoolean(2), row.GetString(3), row.GetInt16(4), row.GetInt32(5), row.GetInt64(6), row.GetInt64(7),
        row.GetInt64(8), row.GetInt32(9), row.GetInt32(10), row.GetInt32(11), row.GetInt32(12), row.GetBoolean(13), row.GetInt64(14));
}
