namespace Ostrel.Game;

/// <summary>
/// Requests of the player's profile and collection. Answers come as events of <see cref="PlayerDelegate"/>. While a record
/// plays, nothing is asked.
/// </summary>
public partial class PlayerAction
{
    private static PlayerAction? ins_;

    public static PlayerAction Instance => ins_ ??= new PlayerAction();

    private static RequestListener? listener => CommandLayer.Instance.getRequestListener();

    private static RequestListener? netListener => CommandLayer.Instance.getNetRequestListener();

    private static long playerID => PlayerManager.myPlayer?.playerID ?? 0;

    public void collectMonster(byte collectType, byte collectCount) => listener?.collectMonster(LogicTime.frameCount, playerID, collectType, collectCount);

    public void buyHero(byte collectType, string heroName) => listener?.buyHero(LogicTime.frameCount, playerID, collectType, heroName);

    public void getActivatedMonsters() => listener?.getActivatedMonsters(playerID);

    public void setPlayerName(string playerName) => listener?.setPlayerAvatar(playerID, playerName, null!);

    public void setPlayerAvatar(string imagePath) => listener?.setPlayerAvatar(playerID, null!, imagePath);

    public void getAppShareStatus() => listener?.getShareStatus(playerID);

    public void varifyRealName(string idCard, string realName) => listener?.varifyRealName(playerID, idCard, realName);

    /// <summary>Seconds until the next free draw; not above 0 when it is due.</summary>
    public int getNextJinPoCollectSec() => secondsUntil(PlayerManager.myPlayer.nextJinPoCollectTime);

    public int getNextDiamondsCollectSec() => secondsUntil(PlayerManager.myPlayer.nextDiamondsCollectTime);

    private static int secondsUntil(DateTime time) => (int)(time - DateTime.Now).TotalSeconds;
}
