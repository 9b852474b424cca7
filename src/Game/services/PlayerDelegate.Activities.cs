/*
 * Passes answers about activities, lotteries, red packets and client resources on to subscribed
 * screens. Each method raises one delegate field, synchronously and with unchanged arguments;
 * nothing is kept for a screen that subscribes later. Most methods end in Res, but three bear the
 * same names as the requests in PlayerAction: there they ask, here they deliver the answer.
 */
namespace Ostrel.Game;

/// <summary>Events of activities, lotteries and red packets.</summary>
public partial class PlayerDelegate
{
    public delegate void GetActivitiesResponse(LinkedList<ActivityPack> activities, LinkedList<int> dailyActivityID);
    /// <summary>
    /// Both lists have the same type, so only their order tells goodsPacks from baoXiangGoods.
    /// </summary>
    public delegate void CashActivitiesResponse(int activityID, byte detailID, byte cashStatus, LinkedList<GoodsPack> goodsPacks,
        LinkedList<GoodsPack> baoXiangGoods);
    public delegate void GetPondResponse(PondPack pondPack);
    /// <summary>
    /// Normal comes before big in both pairs, the indexes and the goods. With (7, 2, 0, ...) the
    /// activity is 7, normalIndex 2 and bigIndex 0; a handler that swaps them still compiles.
    /// </summary>
    public delegate void SpinBonusResponse(int activityID, int normalIndex, int bigIndex, LinkedList<GoodsPack> normalGoods, LinkedList<GoodsPack> bigGoods,
        PondPack pond, GoodsPack goods, long diamond);
    /// <summary>
    /// Activity and bonusIDFrom lead, as in the request, so a screen can tell which red packet the
    /// answer belongs to.
    /// </summary>
    public delegate void GrabBonusResponse(int activityID, long bonusIDFrom, GoodsPack activityGood, GoodsPack chestGoods, RedPackagePack packRewardPerson);
    /// <summary>
    /// Unlike GrabBonusResponse it carries no goods, only the red packet's pack.
    /// </summary>
    public delegate void GetBonusResponse(int activityID, long bonusIDFrom, RedPackagePack packRewardPerson);
    public delegate void GetClientResListResponse(LinkedList<ClientResourcePack> clientResList);
    /// <summary>
    /// Here goodsID comes before activityID, while the other events that carry an activityID begin
    /// with it.
    /// </summary>
    public delegate void GetClientI18nGoodListResponse(LinkedList<StringPairPack> clientResList, int goodsID, int activityID);
    public delegate void ActivitySpListResponse(LinkedList<ActivityPack> activitySpList);

    public GetActivitiesResponse? getActivitiesResponse;
    public CashActivitiesResponse? cashActivitiesResponse;
    public GetPondResponse? getPondResponse;
    public SpinBonusResponse? spinBonusResponse;
    public GrabBonusResponse? grabBonusResponse;
    public GetBonusResponse? getBonusResponse;
    public GetClientResListResponse? getClientResListResponse;
    public GetClientI18nGoodListResponse? getClientI18nGoodListResponse;
    /// <summary>
    /// Its delegate type lacks the "get" that the field has; the two names must not be taken for
    /// each other.
    /// </summary>
    public ActivitySpListResponse? getActivitySpListResponse;

    public void getActivitiesRes(LinkedList<ActivityPack> activities, LinkedList<int> dailyActivityID) =>
        getActivitiesResponse?.Invoke(activities, dailyActivityID);

    public void cashActivitiesRes(int activityID, byte detailID, byte cashStatus, LinkedList<GoodsPack> goodsPacks, LinkedList<GoodsPack> baoXiangGoods) =>
        cashActivitiesResponse?.Invoke(activityID, detailID, cashStatus, goodsPacks, baoXiangGoods);

    public void getPondRes(PondPack pondPack) => getPondResponse?.Invoke(pondPack);

    public void spinBonusRes(int activityID, int normalIndex, int bigIndex, LinkedList<GoodsPack> normalGoods, LinkedList<GoodsPack> bigGoods, PondPack pond,
        GoodsPack goods, long diamond) =>
        spinBonusResponse?.Invoke(activityID, normalIndex, bigIndex, normalGoods, bigGoods, pond, goods, diamond);

    public void grabBonusRes(int activityID, long bonusIDFrom, GoodsPack activityGood, GoodsPack chestGoods, RedPackagePack packRewardPerson) =>
        grabBonusResponse?.Invoke(activityID, bonusIDFrom, activityGood, chestGoods, packRewardPerson);

    public void getBonusRes(int activityID, long bonusIDFrom, RedPackagePack packRewardPerson) =>
        getBonusResponse?.Invoke(activityID, bonusIDFrom, packRewardPerson);

    /// <summary>
    /// An answer, not a request: PlayerAction.getClientResList asks, and this raises the event with
    /// the list.
    /// </summary>
    public void getClientResList(LinkedList<ClientResourcePack> clientResList) => getClientResListResponse?.Invoke(clientResList);

    /// <summary>
    /// The field raised here has a different name from the method: whoever waits for this answer
    /// must subscribe to getClientI18nGoodListResponse.
    /// </summary>
    public void getClientResourceList(LinkedList<StringPairPack> clientResList, int goodsID, int activityID) =>
        getClientI18nGoodListResponse?.Invoke(clientResList, goodsID, activityID);

    public void getActivitySpList(LinkedList<ActivityPack> activitySpList) => getActivitySpListResponse?.Invoke(activitySpList);
}
