namespace Ostrel.Game;

/// <summary>Who sat down at the last battle's table. Its result, and who talks beside it, need that when the battle is gone.</summary>
internal sealed class SeatedPlayers
{
    /// <summary>The table counts its seats from 1 on.</summary>
    public const int Count = Table.SeatCount - 1;

    public sealed record Seat(long player, string name, string avatar, int vipLevel);

    private static readonly Seat nobody = new(0, "", "", 0);

    private readonly Seat[] seats = [.. Enumerable.Repeat(nobody, Count)];

    /// <summary>By seat, 0 for nobody.</summary>
    public long[] players => Array.ConvertAll(seats, static seat => seat.player);

    /// <summary>Behind a line of a list: blue is the player's own side, wherever it stands.</summary>
    public static Vector4 GroundOf(int seat, int mySeat) => Styles.Colour(seat > Count / 2 == mySeat > Count / 2 ? "our_row" : "their_row");

    /// <param name="index">From 0 on.</param>
    public Seat this[int index] { get => seats[index]; set => seats[index] = value; }

    /// <param name="table">None leaves all seats free.</param>
    public void Take(Table? table)
    {
        for (var index = 0; index < Count; index++)
        {
            seats[index] = table?.getPlayerByPos((byte)(index + 1)) is { } player ? new(player.playerID, player.playerName, player.avatarName, player.vipLv) : nobody;
        }
    }

    public Seat? Find(long player) => player > 0 ? Array.Find(seats, seat => seat.player == player) : null;
}
