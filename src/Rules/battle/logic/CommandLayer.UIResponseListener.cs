/*
 * Carries the lobby's results to the user interface: login, farm, equipment, Ostrel groups, shop,
 * chat and friends. It extends no other interface and has no default bodies, so an implementing
 * class must write each operation, and a new one added here breaks that class until it is written
 * there too. CommandLayer.getUIResponseListener hands out the installed listener, or null when
 * there is none. Many operations take runs of plain numbers, so the compiler won't catch arguments
 * in the wrong order.
 */
namespace Ostrel;

public sealed partial class CommandLayer
{
    /// <summary>The lobby's answers and broadcasts, delivered on the main thread.</summary>
    public interface UIResponseListener
    {
        /// <summary>
        /// The packs and lists may all be null; only the error code and the race team's number are
        /// sure to be there. A handler should look at the code before it reads a pack, and still
        /// check each one.
        /// </summary>
        void loginOK(PlayerLPack? myPlayer, LinkedList<HeroEquipmentPack>? equipments, OstrelPack? ostrel, OstrelMemberPack? ostrelMember, int errorCode,
            ComPack? comPack, PlayerInfoPack? infoPack, long myRaceTeamID);
        void configUpdate(string jasonScript);

        void InviteToRaceTeamResult(long srcPlayerID, string nickName, long teamID, string teamName, byte[] inviteKey);
        /// <summary>
        /// The team may be null although the member list is declared as present.
        /// </summary>
        void RaceInviteAgreeResult(LinkedList<RaceMemberPack> memberList, RaceTeamPack? team);
        void DropRaceTeamBroadcast(bool gotTeamData);

        /// <summary>
        /// Five int values follow the list: fruit and its quantity, stone and its quantity, then
        /// the idle quantity. A swapped pair compiles and would show up only as wrong numbers.
        /// </summary>
        void fruitSmelt(LinkedList<FruitSmeltResultPack> fsrPacks, int fruitID, int quantity, int stoneID, int stoneQuantity, int idleQuantity);
        void clearFarm(FarmPack farmPack);
        void digUp(FarmPack farmPack, long diamond);
        void unlock(FarmPack farmPack, long diamondQuantity);
        void stealFruit(LinkedList<HarvestResultPack> hrPacks, int idleQuantity);
        /// <summary>
        /// Unlike stealFruit, this also brings a farm record, so the two need separate handling
        /// even though both carry harvest results.
        /// </summary>
        void harvest(LinkedList<HarvestResultPack> hrPacks, FarmPack farmPack, int idleQuantity);
        void farmList(LinkedList<FarmPack> farms);
        void plant(int seedID, int quantity, int idleQuantity);
        void speedUpFarm(FarmPack farmPack, int fertilizerQuantity, int propID);
        void slotList(LinkedList<SlotPack> slots);
        void backpack(BackpackPack backpack, LinkedList<GoodsPack> goods);
        void upgradeEquipment(int equipmentID, int newQuantity, int oldEquipmentID, int oldQuantity, int stoneID, int stoneQuantity, int idleQuantity);
        /// <summary>
        /// Has exactly the signature of upgradeEquipment, seven int values in the same order, so
        /// only the name tells the two results apart.
        /// </summary>
        void transformEquipment(int equipmentID, int newQuantity, int oldEquipmentID, int oldQuantity, int stoneID, int stoneQuantity, int idleQuantity);
        void putonEquipment(HeroEquipmentPack heroEquipment, int equipmentID, int newQuantity, int oldEquipmentID, int oldQuantity, int idleQuantity);
        /// <summary>
        /// Has no old equipment or old quantity, which putonEquipment does carry for the piece that
        /// was replaced.
        /// </summary>
        void takeoffEquipment(HeroEquipmentPack heroEquipment, int equipmentID, int newQuantity, int idleQuantity);
        void strengthenSlot(SlotPack slot, int stoneID, int stoneQuantity, int idleQuantity);
        void heroEquipmentList(LinkedList<HeroEquipmentPack> heroEquipments);
        /// <summary>
        /// The diamonds come before the spirit souls here, while collectMonsterRes, buyHeroRes,
        /// cashDailyTaskRewardRes and contributeRes put the spirit souls first. Both are long, so a
        /// mix-up compiles.
        /// </summary>
        void buyProp(Goods.GoodsType goodsType, int id, int quantity, int idleQuantity, long diamond, byte[] crypt, long spiritSoul, byte[] playerCrypt);
        void getNovicePacks(LinkedList<GoodsPack> goodsPacks, LinkedList<FreeTryMonsterPack> freetrymonsters);

        void createOstrel(OstrelPack groupPack, OstrelMemberPack ostrelMemberPack, long diamond);
        void cancelOstrel();
        void modifyOstrelBadge(OstrelPack groupPack, long diamonds);
        void modifyOstrel(OstrelPack groupPack);
        /// <summary>
        /// Both records may be null here and in agreeJoinOstrelRes, whereas createOstrel declares
        /// both as present.
        /// </summary>
        void transferOstrelRes(OstrelPack? groupPack, OstrelMemberPack? memberPack);
        void agreeJoinOstrelRes(OstrelPack? groupPack, OstrelMemberPack? memberPack);
        void leaveOstrel();

        void setPlayerAvatarRes(long diamonds, string playerName, string imagePath);
        void collectMonsterRes(long leftSpiritsouls, long leftDiamonds, string monsterName, LinkedList<GoodsPack> goods, int idlequantity,
            int nextJinPoCollectTime, int nextDiamondsCollectTime, byte leftCount, byte tenLeftCount, byte[] playerCrypt);
        void buyHeroRes(long leftSpiritsouls, long leftDiamonds, HeroEquipmentPack heroEquipmentPack);
        void getActivatedMonstersRes(LinkedList<string> monsterNames, LinkedList<short> ethnicIds);
        void cashAchievementRes(long diamands, AchievementPack achievement);
        void signInRes(int signedFlag, GoodsPack goodsPack);
        void cashDailyTaskRewardRes(LinkedList<DailyQuestPack> dailyTasks, int score, long spiritSoul, long diamond);

        void cashDailyOstrelSalaryRes(long spiritsoul);
        void contributeRes(long spiritsoul, long diamond, OstrelPack ostrel);
        void lookAtOstrel(OstrelPack ostrel, byte isNotMyOstrel);
        void cashOstrelRewardRes(GoodsPack goodsPack, OstrelPack ostrel);
        void freshOstrelMonstersRes(LinkedList<string> monsterNames, long diamond, int purchaseFlag, byte leftCount);
        void buyOstrelMonstersRes(string monsterName);

        void cashMailGoodsRes(LinkedList<GoodsPack> mailsGoods, LinkedList<GoodsPack> goodBaoXiang);
        /// <summary>
        /// The single chat record may be null, while the message list is declared as present.
        /// </summary>
        void worldChartRes(LinkedList<MessagePack> messages, ChartPack? chartPack);
        void teamChartRes(long playerID, long teamGroupID, byte type, byte[] context);
        void showDownChartRes(ChartPack chartPack);
        void changeChoods(GoodsPack goodsPack);
        void sellGoodsRes(GoodsPack goodsPack, GoodsPack spritPack);

        void applyFirendBroadcast(PlayerInfoPack pInfo, string message, int friendApplicationTotalcount);
        void reportLogBroadcast(string reportUrl, long timeFrom, long timeTo, string preFix, byte reportOnBattle);
        void agreeFriendBroadcast(long playerID, PlayerInfoPack pInfo, int applyCount);
        void deleteFriendBroadcast(long friendID);
        void updateFriendImageOrNameBroadcast(long friendID, string friendPlayerName, string friendImagePath);
        void friendChatRes(FriendChartPack chat);

        void cashActivityRes(LinkedList<GoodsPack> goods, LinkedList<GoodsPack> baoXiangGoods);
        /// <summary>
        /// The arguments are untyped, so their number, order and types are a matter of agreement
        /// between sender and handler for each message type. A wrong cast or index fails only when
        /// the message arrives.
        /// </summary>
        void messge(int messageType, object[] args);
        /// <summary>
        /// The context stands before toWhomType here but after it in RequestListener.chart.
        /// </summary>
        void chartRes(long playerID, byte contextType, byte[] context, byte toWhomType);
        void clientVersionCheckRes(string upgradeInfo);
        void joinedPlayers(LinkedList<long> player);
        void pvcShowDownRes(int addExp, int exp, int expThr, short level, long op);
        void getGiftRes(LinkedList<GoodsPack> goods, int idlequantity, string giftName);

        /// <summary>
        /// A null result is allowed, so a handler must check it before reading.
        /// </summary>
        void getSllPurchaseResultRes(PurchaseResultPack? result);
        void refreshPlayerRes(PlayerInfoPack playerInfo, byte[] playerCrypt);
        void spinBonusRes(LinkedList<GoodsPack> normalGoods, LinkedList<GoodsPack> bigGoods, GoodsPack? goods, long diamond);
        /// <summary>
        /// Either prize may be null independently of the other, so check each by itself.
        /// </summary>
        void grabBonusRes(GoodsPack? activityGood, GoodsPack? chestGoods);
        void appShareRes(long myDiamond);
        void varifyRealNameRes(byte result, string idCard, string realName);
    }
}
