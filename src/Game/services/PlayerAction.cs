namespace Ostrel.Game;

/// <summary>What the player can do wherever he is.</summary>
public partial class PlayerAction
{
    private static PlayerAction? ins_;

    public static PlayerAction Instance => ins_ ??= new PlayerAction();

    /// <summary>Seconds until the next free draw; not above 0 when it is due.</summary>
    public int getNextJinPoCollectSec() => secondsUntil(PlayerManager.myPlayer.nextJinPoCollectTime);

    public int getNextDiamondsCollectSec() => secondsUntil(PlayerManager.myPlayer.nextDiamondsCollectTime);

    private static int secondsUntil(DateTime time) => (int)(time - DateTime.UtcNow).TotalSeconds;
}
