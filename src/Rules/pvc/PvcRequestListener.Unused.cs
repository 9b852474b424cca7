/*
 * Gives the listener for battles against the computer its empty answers. A call returns at once,
 * posts no message, changes no state and triggers no reply, so a caller must not wait for one. The
 * requests that do matter to such a battle, such as joining, finishing a build or sending a wood
 * monster, have bodies elsewhere in the class and reach the local server through post. A request
 * that starts to matter needs a body that posts a PvcID, and a local server that handles that
 * PvcID.
 */
namespace Ostrel;

/// <summary>What a battle against the computer asks nobody.</summary>
public partial class PvcRequestListener
{
    /// <summary>
    /// The round, gold, food and troops are dropped here, whereas monsterDestroyed takes the same
    /// kind of figures and posts them as DestoryMonster. The local server thus hears of a lost
    /// monster by message but not of a new one.
    /// </summary>
    public void monsterCreated(long playerID, PlayerMonsterPack monster, RoundInfoPack round, int gold, int food, int troops) { }
    public void spriteCreated(long playerID, int totalSpriteCount, int gold, int food) { }
    /// <summary>
    /// Takes the balance as gold and lumber, where spriteCreated takes gold and food; the two int
    /// parameters are easy to swap, and the compiler would not notice.
    /// </summary>
    public void foodAdded(long playerID, int maxFoodCount, int gold, int lumber) { }
    public void techUpgraded(long playerID, int currentLevel, int gold, int lumber) { }
    /// <summary>
    /// Both the replaced monster's ID and the new monster's pack arrive here, and neither is passed
    /// on.
    /// </summary>
    public void monsterUpgraded(long playerID, int fromMonsterID, PlayerMonsterPack toMonster, RoundInfoPack round, int gold, int food, int troops) { }
    public void movePlayerMonster(long playerID, int monsterID, PlayerMonsterPack monster, RoundInfoPack round, int gold, int food, int troops) { }
    /// <summary>
    /// Logging in does not pass through here: LocalProfile.logIn posts LoginOK to the battle
    /// manager by itself, with the account read from the profile table.
    /// </summary>
    public void guestLogin(LoginPack.LoginType loginType, LoginPack.DistributeType distributeType) { }
    public void userLogin(LoginPack lp) { }
    public void logout() { }
    public void getAccountKey(string phoneNumOrEmail, bool forRegister, byte language, LoginPack.DistributeType distributeType) { }
    public void verifyAccountKey(string phoneNumOrEmail, string accountKey) { }
    public void QueryRaceRule(long playerID, int logicVersion) { }
    public void RankRaceTeamList(long playerID, int areaCode) { }
    /// <summary>
    /// No team is created and no ID is handed back, so the race team requests below that take a
    /// teamID get none from this call.
    /// </summary>
    public void CreatRaceTeam(long playerID, string teamName, string badgePath, int areaCode) { }
    public void QueryRaceMemberList(long playerID, long teamID) { }
    public void InviteToRaceTeam(long playerID, string srcNick, long targetPlayerID, long teamID, string teamName) { }
    public void RaceInviteAgree(long playerID, long teamID, byte agreeCode, byte[] inviteKey, long inviterPlayerID, string inviterNick) { }
    public void DropRaceTeam(long playerID, long teamID) { }
    public void RaceLogList(long playerID, long teamID, int page) { }
    public void SuggestLeaveRaceTeam(long playerID, string nick, long teamID, string teamName, long targetPlayerID) { }
    public void LeaveRaceTeam(long playerID, long teamID, byte op) { }
    public void RaceReadyInfo(long playerID, long teamID) { }
    public void RaceTeamUpdate(long playerID, RaceTeamPack teamPack) { }
    /// <summary>
    /// A battle is joined through joinTeam, which posts Join; being ready adds no message to that.
    /// </summary>
    public void ready(byte isReady) { }
    public void exitTable() { }
    public void chart(long playerID, int roomID, int table, byte contextType, byte toWhomType, byte[] context) { }
    /// <summary>
    /// The numbers to check go nowhere. The choice of a prophecy travels separately, through
    /// prophesyFromClient, which posts the index and the monster ID.
    /// </summary>
    public void prophesyCardCheck(long playerID, byte[] checkNumbers) { }
    /// <summary>
    /// Takes the same round, lists and resources as buildFinish. That method posts its message
    /// without them, so the local server receives these lists from neither call.
    /// </summary>
    public void syncMonsters(long playerID, RoundInfoPack round, LinkedList<int> monsterIDs, LinkedList<PlayerMonsterPack> myPlayerMonsters, LinkedList<PlayerMonsterPosPack> otherPlayerMonsters, LinkedList<WoodMonsterPack> myWoodMonsters, SyncPack syncPack) { }
    public void fruitSmelt(long playerID, int fruitID, int quantity) { }
    public void clearFarm(long playerID, short clNO) { }
    /// <summary>
    /// Yields no fruit and frees no field, since the farm requests have no local server message
    /// behind them.
    /// </summary>
    public void harvest(long playerID, short clNO) { }
    public void stealFruit(long playerID, long farmPlayerID, short clNO) { }
    public void farmList(long playerID) { }
    public void plant(long playerID, int seedID, short clNO) { }
    public void slotList(long playerID) { }
    public void backpack(long playerID) { }
    public void upgradeEquipment(long playerID, int equipmentID) { }
    public void transformEquipment(long playerID, int equipmentID) { }
    /// <summary>
    /// Swapping equipment here changes nothing for the hero: the only equipment entry that
    /// LocalProfile.logIn supplies names the player and the hero.
    /// </summary>
    public void putonEquipment(long playerID, int equipmentID, int oldEquipmentID, string heroName) { }
    public void takeoffEquipment(long playerID, int equipmentID, string heroName) { }
    public void strengthenSlot(long playerID, byte position) { }
    public void heroEquipmentList(long playerID) { }
    /// <summary>
    /// Neither takes payment nor adds goods; a caller that shows the purchase as done before an
    /// answer would show something that did not happen.
    /// </summary>
    public void buyProp(long playerID, short goodsType, int id, int quantity, byte buyType) { }
    public void digUp(long playerID, short clNO) { }
    public void unlock(long playerID, short clNO) { }
    public void speedUpFarm(long playerID, short clNO, int propID) { }
    public void getNovicePack(long playerID) { }
    public void sellGoods(long playerID, GoodsPack goodsPack) { }
    public void ostrelList(long playerID, int pageNumber, string ostrelName) { }
    public void createOstrel(long playerID, string ostrelName, string badgePath) { }
    public void cancelOstrel(long playerID, long ostrelID) { }
    public void transferOstrel(long playerID, long ostrelID, long transferPlayerID) { }
    /// <summary>
    /// The list requests with a page number return no page, not even an empty one, so a list that
    /// waits for its first page stays as it was.
    /// </summary>
    public void ostrelMemberList(long playerID, long ostrelID, int pageNumber) { }
    public void applicationList(long playerID, long ostrelID, int pageNumber) { }
    public void applyJoinOstrel(long playerID, long ostrelID, byte isCancel) { }
    public void permitJoinOstrel(long playerID, long ostrelID, long applyPlayerID) { }
    public void clearApplications(long playerID, long ostrelID) { }
    public void kickOutOstrel(long playerID, long ostrelID, long kickOutPlayerID) { }
    public void appoint(long playerID, long ostrelID, long appointPlayerID, byte position) { }
    public void modifyBadge(long playerID, long ostrelID, string badgePath, string ostrelName, short joinLevel) { }
    public void modifySlogan(long playerID, long ostrelID, string slogan) { }
    public void leaveOstrel(long playerID, long ostrelID) { }
    public void agreeJoinOstrel(long playerID, long ostrelID, byte isAgreed, long inviterPlayerID) { }
    /// <summary>
    /// Builds no TeamGroupPack. A battle against the computer can do without one, because joinTeam
    /// accepts a null team and posts Join without passing it on.
    /// </summary>
    public void createTeam(long playerID, int ruleID, byte modeID, long ostrelID, long opID, byte isTrain) { }
    public void leaveTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID) { }
    public void inviteJoinTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, LinkedList<long> playerIDs, byte position) { }
    public void syncTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID) { }
    public void matchTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID) { }
    public void joinTable(NodeInfoPack computerNode, TeamGroupPack team, int roomID) { }
    public void getPlayersRank(byte rankType, int pageNumber, long playerID) { }
    public void getOstrelsRank(int pageNumber, long ostrelID, long playerID) { }
    public void setPlayerAvatar(long playerID, string playerName, string imagePath) { }
    /// <summary>
    /// The collected monsters come from the profile at login; this call adds none to them, and
    /// opseq is not echoed to the caller.
    /// </summary>
    public void collectMonster(long opseq, long playerID, byte collectType, byte collectCount) { }
    public void buyHero(long opseq, long playerID, byte collectType, string heroName) { }
    public void getActivatedMonsters(long playerID) { }
    public void getAchievements(long playerID) { }
    public void QueryLobbyShowTag(long playerID) { }
    /// <summary>
    /// Pays out no reward, as is true of the other cash requests below; the player's balance must
    /// not be raised in expectation of an answer.
    /// </summary>
    public void cashAchievement(long playerID, short achievementType, byte achievementLevel) { }
    public void getSignInCalendar(long playerID) { }
    public void signIn(long playerID, byte curMonth, byte curDay) { }
    public void getDailyTasks(long playerID, byte isCardsTask, string clientVer, byte clientLanguage) { }
    public void cashDailyTaskReward(long playerID, byte type, string clientVer, byte clientLanguage) { }
    public void cashDailyOstrelSalary(long playerID, long ostrelID) { }
    public void getOstrelContribution(long playerID, long ostrelID) { }
    public void contribute(long playerID, long ostrelID, byte type) { }
    public void cashOstrelReward(long playerID, long ostrelID, byte level) { }
    public void getOstrelTechs(long playerID, long ostrelID) { }
    public void upgradeOstrelTech(long playerID, long ostrelID, byte type) { }
    public void getOstrelMonsters(long playerID, long ostrelID) { }
    public void freshOstrelMonsters(long playerID, long ostrelID) { }
    public void buyOstrelMonsters(long playerID, long ostrelID, string monsterName) { }
    public void getInvitePlayers(long playerID, int page) { }
    public void invitePlayerToOstrel(long playerID, long invitedPlayerID) { }
    public void getOstrelLogs(long playerID, long ostrelID, int page) { }
    /// <summary>
    /// Does not answer with a VipInfoPack, although LocalProfile.vipGifts can build one from the
    /// profile; code that needs those gifts without a server has to read that property.
    /// </summary>
    public void getVipInfo(long playerID) { }
    public void getActivities(long playerID, byte language) { }
    public void cashActivity(long playerID, int activityID, byte detailID) { }
    public void getMails(long playerID) { }
    public void handleMail(long playerID, long mailID, byte handleType) { }
    public void cashMailGoods(long playerID, long mailID) { }
    /// <summary>
    /// Chat texts are dropped without a receipt, so the sender sees no sign from here that a
    /// message was not delivered.
    /// </summary>
    public void worldChart(byte type, ChartPack chart) { }
    public void teamChart(long playerID, TeamGroupPack teamGroup, byte type, byte[] context) { }
    public void showDownChart(LinkedList<long> toWhoms, ChartPack chart) { }
    public void searchUnFriend(long playerID, string key) { }
    public void applyFirend(long playerID, long toPlayerID, string message) { }
    public void getFriends(long playerID, int page) { }
    public void getFriendApplications(long playerID, int page) { }
    public void agreeFriend(long playerID, byte opType, long toPlayerID) { }
    public void deleteFriend(long playerID, long friendID) { }
    public void friendChat(long playerID, long toPlayerID, FriendChartPack chat) { }
    public void ackFriendChats(long playerID, LinkedList<FriendChartPack> chats) { }
    public void offlineChats(long playerID, int page) { }
    public void offlineAudio(long playerID, FriendChartPack chat) { }
    public void friendPlayerIDList(long playerID) { }
    /// <summary>
    /// Only the request to save is ignored. The recorder of the table is written to directly, as
    /// PvcResponseListener.roundEnd does, and does not depend on this call.
    /// </summary>
    public void saveRecord(long playerID, RecordPack recordPack, byte[] context) { }
    public void getRecords(long playerID, int ruleID, string name, int page) { }
    public void downloadRecord(long playerID, long recordID) { }
    /// <summary>
    /// Does not end the battle: roundEnd does that through BattleManager.pvcShowDown, a different
    /// method with the same name and other arguments.
    /// </summary>
    public void pvcShowDown(long op, long playerID, int round, byte winOrLose, byte isForced) { }
    /// <summary>
    /// joinTeam and roundEnd call pvcReport on the listener from getNetRequestListener rather than
    /// on this object, so their reports depend on that listener and not on this empty body.
    /// </summary>
    public void pvcReport(long playerID, int ruleID, byte modelID, int roundID) { }
    public void cancelCmdResend(string gameID, int commandID) { }
    /// <summary>
    /// There is nothing to cancel on this path, as post hands its message straight to the battle
    /// manager and returns no command ID.
    /// </summary>
    public void cancelAllCmdResend() { }
    public void clientVersionCheck(LoginPack.DistributeType disType) { }
    public void reportMasterMonster(long playerID, LinkedList<short> masterMIDs, LinkedList<int> statistics) { }
    /// <summary>
    /// Creates no order, so there is no order ID to cancel or to ask a purchase result for, and op
    /// comes back in no answer.
    /// </summary>
    public void getSllOrder(long playerID, byte platformType, ProductPack product, long op, int frame, string currencyType, string uid, byte multiple, int payChannel) { }
    public void cancelOrder(long playerID, long orderID, byte platformType) { }
    public void getSllPurchaseResult(long playerID, long orderID, byte platformType, int retryTimes) { }
    public void getProducts(long playerID, byte platformType) { }
    public void getTencentPay(long playerID, ProductPack product, string openid, string openkey, string appid, string ts, string pf, string pfkey, string zoneid, byte multiple, long op, int frame, long saveAmt, byte tencentLoginType, byte callType) { }
    /// <summary>
    /// The robots' packs are not read, so this call credits no gold to them.
    /// </summary>
    public void send_ROBOT_KILL_MONSTER_GOLD(RoundInfoPack round, LinkedList<SyncPack> robotInfo) { }
    public void getGift(long op, long playerID, string cdKey) { }
    public void refreshPlayer(long playerID) { }
    public void getPond(long playerID, int activityID) { }
    /// <summary>
    /// The price is not charged and no bonus is drawn.
    /// </summary>
    public void spinBonus(long opseq, long playerID, int activityID, byte spinType, byte spinCount, int price) { }
    public void grabBonus(long playerID, int activityID, long bonusIDFrom) { }
    public void getBonus(long playerID, int activityID, long bonusID) { }
    public void getClientResList(long playerID, byte language, byte deviceType) { }
    public void getClientResourceList(long playerID, byte language, byte goodsType, int goodsID, int activityID) { }
    public void getActivitySpList(long playerID, byte language) { }
    public void applePay(long playerID, long orderID, string transactionID, string productCode, byte[] content) { }
    public void getShareStatus(long playerID) { }
    /// <summary>
    /// The identity number and the name are left unread: this method neither stores, logs nor sends
    /// them.
    /// </summary>
    public void varifyRealName(long playerID, string idCard, string realName) { }
}
