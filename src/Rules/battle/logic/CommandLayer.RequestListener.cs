namespace Ostrel;

public sealed partial class CommandLayer
{
    /// <summary>Every request that the client can make, lobby and battle alike.</summary>
    public interface RequestListener : OpListener
    {
        void guestLogin(LoginPack.LoginType loginType, LoginPack.DistributeType distributeType);
        void userLogin(LoginPack lp);
        void logout();
        void getAccountKey(string phoneNumOrEmail, bool forRegister, byte language, LoginPack.DistributeType distributeType);
        void verifyAccountKey(string phoneNumOrEmail, string accountKey);

        void QueryRaceRule(long playerID, int logicVersion);
        void RankRaceTeamList(long playerID, int areaCode);
        void CreatRaceTeam(long playerID, string teamName, string badgePath, int areaCode);
        void QueryRaceMemberList(long playerID, long teamID);
        void InviteToRaceTeam(long playerID, string srcNick, long targetPlayerID, long teamID, string teamName);
        void RaceInviteAgree(long playerID, long teamID, byte agreeCode, byte[] inviteKey, long inviterPlayerID, string inviterNick);
        void DropRaceTeam(long playerID, long teamID);
        void RaceLogList(long playerID, long teamID, int page);
        void SuggestLeaveRaceTeam(long playerID, string nick, long teamID, string teamName, long targetPlayerID);
        void LeaveRaceTeam(long playerID, long teamID, byte op);
        void RaceReadyInfo(long playerID, long teamID);
        void RaceTeamUpdate(long playerID, RaceTeamPack teamPack);

        void ready(byte isReady);
        void exitTable();
        void woodMonsterCreated(long playerID, WoodMonsterPack monster, RoundInfoPack round, int lumber, int totalIncome);
        void battleInfo(long playerID, KingBattle.KingPos kingPos, int monsterCount, int enemyMonsterCount, RoundInfoPack round,
            LinkedList<NetIPack> killCount);
        void chart(long playerID, int roomID, int table, byte contextType, byte toWhomType, byte[] context);
        void prophesyFromClient(int currentProphesyIndex, int lumber, byte[] crypt, short selectMID);
        void prophesyCardCheck(long playerID, byte[] checkNumbers);
        void syncMonsters(long playerID, RoundInfoPack round, LinkedList<int> monsterIDs, LinkedList<PlayerMonsterPack> myPlayerMonsters,
            LinkedList<PlayerMonsterPosPack> otherPlayerMonsters, LinkedList<WoodMonsterPack> myWoodMonsters, SyncPack syncPack);
        void buildFinish(long playerID, RoundInfoPack round, LinkedList<int> playerExistedMonsterID, LinkedList<PlayerMonsterPack> myPlayerMonsters,
            LinkedList<PlayerMonsterPosPack> otherPlayerMonsters, LinkedList<WoodMonsterPack> myWoodMonsters, SyncPack syncPack);

        void fruitSmelt(long playerID, int fruitID, int quantity);
        void clearFarm(long playerID, short clNO);
        void harvest(long playerID, short clNO);
        void stealFruit(long playerID, long farmPlayerID, short clNO);
        void farmList(long playerID);
        void plant(long playerID, int seedID, short clNO);
        void slotList(long playerID);
        void backpack(long playerID);
        void upgradeEquipment(long playerID, int equipmentID);
        void transformEquipment(long playerID, int equipmentID);
        void putonEquipment(long playerID, int equipmentID, int oldEquipmentID, string heroName);
        void takeoffEquipment(long playerID, int equipmentID, string heroName);
        void strengthenSlot(long playerID, byte position);
        void heroEquipmentList(long playerID);
        void buyProp(long playerID, short goodsType, int id, int quantity, byte buyType);
        void digUp(long playerID, short clNO);
        void unlock(long playerID, short clNO);
        void speedUpFarm(long playerID, short clNO, int propID);
        void getNovicePack(long playerID);
        void sellGoods(long playerID, GoodsPack goodsPack);

        void ostrelList(long playerID, int pageNumber, string ostrelName);
        void createOstrel(long playerID, string ostrelName, string badgePath);
        void cancelOstrel(long playerID, long ostrelID);
        void transferOstrel(long playerID, long ostrelID, long transferPlayerID);
        void ostrelMemberList(long playerID, long ostrelID, int pageNumber);
        void applicationList(long playerID, long ostrelID, int pageNumber);
        void applyJoinOstrel(long playerID, long ostrelID, byte isCancel);
        void permitJoinOstrel(long playerID, long ostrelID, long applyPlayerID);
        void clearApplications(long playerID, long ostrelID);
        void kickOutOstrel(long playerID, long ostrelID, long kickOutPlayerID);
        void appoint(long playerID, long ostrelID, long appointPlayerID, byte position);
        void modifyBadge(long playerID, long ostrelID, string badgePath, string ostrelName, short joinLevel);
        void modifySlogan(long playerID, long ostrelID, string slogan);
        void leaveOstrel(long playerID, long ostrelID);
        void agreeJoinOstrel(long playerID, long ostrelID, byte isAgreed, long inviterPlayerID);

        void createTeam(long playerID, int ruleID, byte modeID, long ostrelID, long opID, byte isTrain);
        void joinTeam(long playerID, int ruleID, byte modeID, TeamGroupPack team, byte pos, long opID);
        void leaveTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID);
        void inviteJoinTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, LinkedList<long> playerIDs, byte position);
        void syncTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID);
        void matchTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID);
        void joinTable(NodeInfoPack computerNode, TeamGroupPack team, int roomID);

        void getPlayersRank(byte rankType, int pageNumber, long playerID);
        void getOstrelsRank(int pageNumber, long ostrelID, long playerID);
        void setPlayerAvatar(long playerID, string playerName, string imagePath);
        void collectMonster(long opseq, long playerID, byte collectType, byte collectCount);
        void buyHero(long opseq, long playerID, byte collectType, string heroName);
        void getActivatedMonsters(long playerID);
        void getAchievements(long playerID);
        void QueryLobbyShowTag(long playerID);
        void cashAchievement(long playerID, short achievementType, byte achievementLevel);
        void getSignInCalendar(long playerID);
        void signIn(long playerID, byte curMonth, byte curDay);
        void getDailyTasks(long playerID, byte isCardsTask, string clientVer, byte clientLanguage);
        void cashDailyTaskReward(long playerID, byte type, string clientVer, byte clientLanguage);

        void cashDailyOstrelSalary(long playerID, long ostrelID);
        void getOstrelContribution(long playerID, long ostrelID);
        void contribute(long playerID, long ostrelID, byte type);
        void cashOstrelReward(long playerID, long ostrelID, byte level);
        void getOstrelTechs(long playerID, long ostrelID);
        void upgradeOstrelTech(long playerID, long ostrelID, byte type);
        void getOstrelMonsters(long playerID, long ostrelID);
        void freshOstrelMonsters(long playerID, long ostrelID);
        void buyOstrelMonsters(long playerID, long ostrelID, string monsterName);
        void getInvitePlayers(long playerID, int page);
        void invitePlayerToOstrel(long playerID, long invitedPlayerID);
        void getOstrelLogs(long playerID, long ostrelID, int page);

        void getVipInfo(long playerID);
        void getActivities(long playerID, byte language);
        void cashActivity(long playerID, int activityID, byte detailID);
        void getMails(long playerID);
        void handleMail(long playerID, long mailID, byte handleType);
        void cashMailGoods(long playerID, long mailID);

        void worldChart(byte type, ChartPack chart);
        void teamChart(long playerID, TeamGroupPack teamGroup, byte type, byte[] context);
        void showDownChart(LinkedList<long> toWhoms, ChartPack chart);

        void searchUnFriend(long playerID, string key);
        void applyFirend(long playerID, long toPlayerID, string message);
        void getFriends(long playerID, int page);
        void getFriendApplications(long playerID, int page);
        void agreeFriend(long playerID, byte opType, long toPlayerID);
        void deleteFriend(long playerID, long friendID);
        void friendChat(long playerID, long toPlayerID, FriendChartPack chat);
        void ackFriendChats(long playerID, LinkedList<FriendChartPack> chats);
        void offlineChats(long playerID, int page);
        void offlineAudio(long playerID, FriendChartPack chat);
        void friendPlayerIDList(long playerID);

        void saveRecord(long playerID, RecordPack recordPack, byte[] context);
        void getRecords(long playerID, int ruleID, string name, int page);
        void downloadRecord(long playerID, long recordID);

        void pvcShowDown(long op, long playerID, int round, byte winOrLose, byte isForced);
        void pvcReport(long playerID, int ruleID, byte modelID, int roundID);
        void cancelCmdResend(string gameID, int commandID);
        void cancelAllCmdResend();
        void clientVersionCheck(LoginPack.DistributeType disType);
        void reportMasterMonster(long playerID, LinkedList<short> masterMIDs, LinkedList<int> statistics);

        void getSllOrder(long playerID, byte platformType, ProductPack product, long op, int frame, string currencyType, string uid, byte multiple,
            int payChannel);
        void cancelOrder(long playerID, long orderID, byte platformType);
        void getSllPurchaseResult(long playerID, long orderID, byte platformType, int retryTimes);
        void getProducts(long playerID, byte platformType);
        void getTencentPay(long playerID, ProductPack product, string openid, string openkey, string appid, string ts, string pf, string pfkey,
            string zoneid, byte multiple, long op, int frame, long saveAmt, byte tencentLoginType, byte callType);

        void send_ROBOT_KILL_MONSTER_GOLD(RoundInfoPack round, LinkedList<SyncPack> robotInfo);
        void getGift(long op, long playerID, string cdKey);
        void refreshPlayer(long playerID);
        void getPond(long playerID, int activityID);
        void spinBonus(long opseq, long playerID, int activityID, byte spinType, byte spinCount, int price);
        void grabBonus(long playerID, int activityID, long bonusIDFrom);
        void getBonus(long playerID, int activityID, long bonusID);
        void getClientResList(long playerID, byte language, byte deviceType);
        void getClientResourceList(long playerID, byte language, byte goodsType, int goodsID, int activityID);
        void getActivitySpList(long playerID, byte language);
        void applePay(long playerID, long orderID, string transactionID, string productCode, byte[] content);
        void getShareStatus(long playerID);
        void varifyRealName(long playerID, string idCard, string realName);
    }
}
