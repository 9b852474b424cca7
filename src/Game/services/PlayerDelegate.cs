namespace Ostrel.Game;

/// <summary>Events of the player's profile and collection. A screen adds its method when it opens and removes it when it closes.</summary>
public partial class PlayerDelegate
{
    public delegate void BuyHeroResponse(MonsterBasic? basic);
    public delegate void ReportLogBroadcast(string reportUrl, long timeFrom, long timeTo, string preFix, byte reportOnBattle);

    private static PlayerDelegate? ins_;

    public BuyHeroResponse? buyHeroResponse;
    public ReportLogBroadcast? reportLogBroadcast;

    public static PlayerDelegate Instance => ins_ ??= new PlayerDelegate();

    public void showBuyHero(MonsterBasic? basic) => buyHeroResponse?.Invoke(basic);

    public void reportLogBroad(string reportUrl, long timeFrom, long timeTo, string preFix, byte reportOnBattle) =>
        reportLogBroadcast?.Invoke(reportUrl, timeFrom, timeTo, preFix, reportOnBattle);
}
