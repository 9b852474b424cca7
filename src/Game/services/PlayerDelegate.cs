namespace Ostrel.Game;

/// <summary>Events of the player's profile and collection. A screen adds its method when it opens and removes it when it closes.</summary>
public partial class PlayerDelegate
{
    public delegate void SetPlayerAvatarResponse(long diamonds);
    public delegate void CollectMonsterResponse(MonsterBasic? basic, List<Goods>? goodsList, byte leftCount, byte tenLeftCount);
    public delegate void BuyHeroResponse(MonsterBasic? basic);
    public delegate void GetActivatedMonstersResponse(LinkedList<string> activatedMonsterNames, List<string> freeMonsterNames, LinkedList<short> ethnicIds);
    public delegate void VarifyRealNameResponse(byte result);
    public delegate void ReportLogBroadcast(string reportUrl, long timeFrom, long timeTo, string preFix, byte reportOnBattle);

    private static PlayerDelegate? ins_;

    public SetPlayerAvatarResponse? setPlayerAvatarResponse;
    public CollectMonsterResponse? collectMonsterResponse;
    public BuyHeroResponse? buyHeroResponse;
    public GetActivatedMonstersResponse? getActivatedMonstersResponse;
    public VarifyRealNameResponse? varifyRealNameResponse;
    public ReportLogBroadcast? reportLogBroadcast;

    public static PlayerDelegate Instance => ins_ ??= new PlayerDelegate();

    public void showPlayerAvatar(long diamonds) => setPlayerAvatarResponse?.Invoke(diamonds);

    public void showCollectMonster(MonsterBasic? basic, List<Goods>? goodsList, byte leftCount, byte tenLeftCount) =>
        collectMonsterResponse?.Invoke(basic, goodsList, leftCount, tenLeftCount);

    public void showBuyHero(MonsterBasic? basic) => buyHeroResponse?.Invoke(basic);

    public void showGetActivatedMonsters(LinkedList<string> activatedMonsterNames, List<string> freeMonsterNames, LinkedList<short> ethnicIds) =>
        getActivatedMonstersResponse?.Invoke(activatedMonsterNames, freeMonsterNames, ethnicIds);

    public void varifyRealNameRes(byte result) => varifyRealNameResponse?.Invoke(result);

    public void reportLogBroad(string reportUrl, long timeFrom, long timeTo, string preFix, byte reportOnBattle) =>
        reportLogBroadcast?.Invoke(reportUrl, timeFrom, timeTo, preFix, reportOnBattle);
}
