namespace Ostrel;

public sealed partial class CommandLayer
{
    /// <summary>
    /// Every request that the client can make, lobby and battle alike, with the command that carries it. What stands empty is nothing to a
    /// battle against the computer; the network says itself what it makes of it.
    /// </summary>
    public interface RequestListener : OpListener
    {
        /// <summary>Puts a command for the lobby's server on its way.</summary>
        /// <param name="request">The command.</param>
        /// <param name="tag">That of the first try, by which the server knows what it has done already; 0 for a new command.</param>
        /// <returns>The tag that its answer will have; 0 when nothing was sent.</returns>
        long send<T>(T request, long tag = 0) where T : Request<T> => 0;

        void guestLogin(LoginPack.LoginType loginType, LoginPack.DistributeType distributeType) { }
        void userLogin(LoginPack lp) { }
        void logout() { }
        void getAccountKey(string phoneNumOrEmail, bool forRegister, byte language, LoginPack.DistributeType distributeType) { }
        void verifyAccountKey(string phoneNumOrEmail, string accountKey) => send(new VerifyAccountKey(phoneNumOrEmail, accountKey));

        void QueryRaceRule(long playerID, int logicVersion) { }
        void RankRaceTeamList(long playerID, int areaCode) => send(new GetRaceRanking(playerID, areaCode));
        void CreatRaceTeam(long playerID, string teamName, string badgePath, int areaCode) =>
            send(new CreateRaceTeam(playerID, teamName, badgePath, areaCode));
        void QueryRaceMemberList(long playerID, long teamID) => send(new GetRaceMembers(playerID, teamID));
        void InviteToRaceTeam(long playerID, string srcNick, long targetPlayerID, long teamID, string teamName) =>
            send(new InviteToRaceTeam(playerID, srcNick, targetPlayerID, teamID, teamName));
        void RaceInviteAgree(long playerID, long teamID, byte agreeCode, byte[] inviteKey, long inviterPlayerID, string inviterNick) =>
            send(new AnswerRaceInvitation(playerID, teamID, agreeCode, inviteKey, inviterPlayerID, inviterNick));
        void DropRaceTeam(long playerID, long teamID) => send(new DropRaceTeam(playerID, teamID));
        void RaceLogList(long playerID, long teamID, int page) => send(new GetRaceLog(playerID, teamID, page));
        void SuggestLeaveRaceTeam(long playerID, string nick, long teamID, string teamName, long targetPlayerID) =>
            send(new SuggestLeavingRaceTeam(playerID, nick, teamID, teamName, targetPlayerID));
        void LeaveRaceTeam(long playerID, long teamID, byte op) => send(new LeaveRaceTeam(playerID, teamID, op));
        void RaceReadyInfo(long playerID, long teamID) => send(new GetRaceReadyInfo(playerID, teamID));
        void RaceTeamUpdate(long playerID, RaceTeamPack teamPack) => send(new UpdateRaceTeam(playerID, teamPack));

        void OpListener.monsterCreated(long playerID, PlayerMonsterPack monster, RoundInfoPack round, int gold, int food, int troops) { }
        void OpListener.spriteCreated(long playerID, int totalSpriteCount, int gold, int food) { }
        void OpListener.foodAdded(long playerID, int maxFoodCount, int gold, int lumber) { }
        void OpListener.techUpgraded(long playerID, int currentLevel, int gold, int lumber) { }
        void OpListener.monsterUpgraded(
            long playerID, int fromMonsterID, PlayerMonsterPack toMonster, RoundInfoPack round, int gold, int food, int troops)
        {
        }

        void OpListener.movePlayerMonster(long playerID, int monsterID, PlayerMonsterPack monster, RoundInfoPack round, int gold, int food, int troops) { }

        void ready(byte isReady) { }
        void exitTable() { }
        void woodMonsterCreated(long playerID, WoodMonsterPack monster, RoundInfoPack round, int lumber, int totalIncome) { }
        void battleInfo(long playerID, KingBattle.KingPos kingPos, int monsterCount, int enemyMonsterCount, RoundInfoPack round,
            LinkedList<NetIPack> killCount)
        {
        }

        void chart(long playerID, int roomID, int table, byte contextType, byte toWhomType, byte[] context) { }
        void prophesyFromClient(int currentProphesyIndex, int lumber, byte[]? crypt, short selectMID) { }
        void prophesyCardCheck(long playerID, byte[] checkNumbers) => send(new CheckProphecyCard(playerID, checkNumbers));
        void syncMonsters(long playerID, RoundInfoPack round, LinkedList<int> monsterIDs, LinkedList<PlayerMonsterPack> myPlayerMonsters,
            LinkedList<PlayerMonsterPosPack> otherPlayerMonsters, LinkedList<WoodMonsterPack> myWoodMonsters, SyncPack syncPack)
        {
        }

        void buildFinish(long playerID, RoundInfoPack round, LinkedList<int> playerExistedMonsterID, LinkedList<PlayerMonsterPack> myPlayerMonsters,
            LinkedList<PlayerMonsterPosPack> otherPlayerMonsters, LinkedList<WoodMonsterPack> myWoodMonsters, SyncPack syncPack)
        {
        }

        void fruitSmelt(long playerID, int fruitID, int quantity) => send(new SmeltFruit(LogicTime.frameCount, playerID, fruitID, quantity));
        void clearFarm(long playerID, short clNO) => send(new ClearField(playerID, clNO));
        void harvest(long playerID, short clNO) => send(new HarvestField(playerID, clNO));
        void stealFruit(long playerID, long farmPlayerID, short clNO) => send(new StealFruit(playerID, farmPlayerID, clNO));
        void farmList(long playerID) => send(new GetFarms(playerID));
        void plant(long playerID, int seedID, short clNO) => send(new PlantSeed(playerID, seedID, clNO));
        void slotList(long playerID) => send(new GetSlots(playerID));
        void backpack(long playerID) => send(new GetBackpack(playerID));
        void upgradeEquipment(long playerID, int equipmentID) => send(new UpgradeEquipment(LogicTime.frameCount, playerID, equipmentID));
        void transformEquipment(long playerID, int equipmentID) => send(new TransformEquipment(LogicTime.frameCount, playerID, equipmentID));
        void putonEquipment(long playerID, int equipmentID, int oldEquipmentID, string heroName) =>
            send(new PutOnEquipment(playerID, equipmentID, oldEquipmentID, heroName));
        void takeoffEquipment(long playerID, int equipmentID, string heroName) => send(new TakeOffEquipment(playerID, equipmentID, heroName));
        void strengthenSlot(long playerID, byte position) => send(new StrengthenSlot(LogicTime.frameCount, playerID, position));
        void heroEquipmentList(long playerID) => send(new GetHeroEquipments(playerID));
        void buyProp(long playerID, short goodsType, int id, int quantity, byte buyType) =>
            send(new BuyGoods(LogicTime.frameCount, playerID, goodsType, id, quantity, buyType));
        void digUp(long playerID, short clNO) => send(new DigUpField(playerID, clNO));
        void unlock(long playerID, short clNO) => send(new UnlockField(playerID, clNO));
        void speedUpFarm(long playerID, short clNO, int propID) => send(new SpeedUpField(playerID, clNO, propID));
        void getNovicePack(long playerID) { }
        void sellGoods(long playerID, GoodsPack goodsPack) => send(new SellGoods(LogicTime.frameCount, playerID, goodsPack));

        void createTeam(long playerID, int ruleID, byte modeID, long ostrelID, long opID, byte isTrain) { }
        void joinTeam(long playerID, int ruleID, byte modeID, TeamGroupPack? team, byte pos, long opID) { }
        void leaveTeam(long playerID, int ruleID, byte modelID, TeamGroupPack? team, long opID) =>
            send(new LeaveTeam(playerID, ruleID, modelID, team, opID));
        void inviteJoinTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, LinkedList<long> playerIDs, byte position) { }
        void syncTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID) { }
        void matchTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID) { }
        void joinTable(NodeInfoPack computerNode, TeamGroupPack team, int roomID) { }

        void setPlayerAvatar(long playerID, string playerName, string imagePath) => send(new ChangeNameOrImage(playerID, playerName, imagePath));
        void collectMonster(long opseq, long playerID, byte collectType, byte collectCount) =>
            send(new DrawFighters(opseq, playerID, collectType, collectCount));
        void buyHero(long opseq, long playerID, byte collectType, string heroName) => send(new BuyHero(opseq, playerID, collectType, heroName));
        void getActivatedMonsters(long playerID) => send(new GetActivatedFighters(playerID));
        void QueryLobbyShowTag(long playerID) { }

        void getActivities(long playerID, byte language) => send(new GetActivities(playerID, language));
        void cashActivity(long playerID, int activityID, byte detailID) => send(new CashActivity(playerID, activityID, detailID));

        void worldChart(byte type, ChartPack chart) => send(new SendChannelChat(type, chart));
        void teamChart(long playerID, TeamGroupPack teamGroup, byte type, byte[] context) =>
            send(new SendTeamChat(playerID, teamGroup, type, context));
        void showDownChart(LinkedList<long> toWhoms, ChartPack chart) => send(new SendShowDownChat(toWhoms, chart));

        void saveRecord(long playerID, RecordPack recordPack, byte[] context) { }

        void pvcShowDown(long op, long playerID, int round, byte winOrLose, byte isForced) =>
            send(new EndComputerBattle(op, playerID, round, winOrLose, isForced));
        void pvcReport(long playerID, int ruleID, byte modelID, int roundID) => send(new ReportComputerBattle(playerID, ruleID, modelID, roundID));
        void cancelCmdResend(string gameID, int commandID) { }
        void cancelAllCmdResend() { }
        void clientVersionCheck(LoginPack.DistributeType disType) { }
        void reportMasterMonster(long playerID, LinkedList<short> masterMIDs, LinkedList<int> statistics) =>
            send(new ReportMasterFighters(playerID, masterMIDs, statistics));

        void getSllOrder(long playerID, byte platformType, ProductPack product, long op, int frame, string currencyType, string uid, byte multiple,
            int payChannel)
        {
        }

        void cancelOrder(long playerID, long orderID, byte platformType) => send(new CancelOrder(playerID, orderID, platformType));
        void getSllPurchaseResult(long playerID, long orderID, byte platformType, int retryTimes) { }
        void getProducts(long playerID, byte platformType) { }
        void getTencentPay(long playerID, ProductPack product, string openid, string openkey, string appid, string ts, string pf, string pfkey,
            string zoneid, byte multiple, long op, int frame, long saveAmt, byte tencentLoginType, byte callType)
        {
        }

        void send_ROBOT_KILL_MONSTER_GOLD(RoundInfoPack round, LinkedList<SyncPack> robotInfo) { }
        void getGift(long op, long playerID, string cdKey) => send(new CashGiftCode(op, playerID, cdKey));
        void refreshPlayer(long playerID) => send(new RefreshPlayer(playerID));
        void getPond(long playerID, int activityID) => send(new GetPond(playerID, activityID));
        void spinBonus(long opseq, long playerID, int activityID, byte spinType, byte spinCount, int price) =>
            send(new SpinPond(opseq, playerID, activityID, spinType, spinCount, price));
        void grabBonus(long playerID, int activityID, long bonusIDFrom) => send(new GrabRedPacket(playerID, activityID, bonusIDFrom));
        void getBonus(long playerID, int activityID, long bonusID) => send(new GetRedPacket(playerID, activityID, bonusID));
        void getClientResList(long playerID, byte language, byte deviceType) => send(new GetClientPackages(playerID, language, deviceType));
        void getClientResourceList(long playerID, byte language, byte goodsType, int goodsID, int activityID) =>
            send(new GetGoodsTexts(playerID, language, goodsType, goodsID, activityID));
        void getActivitySpList(long playerID, byte language) { }
        void applePay(long playerID, long orderID, string transactionID, string productCode, byte[] content) { }
        void getShareStatus(long playerID) { }
        void varifyRealName(long playerID, string idCard, string realName) { }
    }
}
