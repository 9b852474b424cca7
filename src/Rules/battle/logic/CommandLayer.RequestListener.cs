/*
 * Gives default bodies to the client's requests, so that a listener writes only those that matter
 * to it. Some bodies are empty; the others pack their arguments into a command and pass it to
 * send, so a listener that replaces send alone receives these commands too. The send given here
 * drops the command and returns 0. Callers get their listener from
 * CommandLayer.getRequestListener, which picks the network's or the computer battle's and can
 * return null, so they must be ready for none.
 */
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

        /// <returns>The tag that the answer will have; 0 when nothing was sent.</returns>
        long userLogin(LoginPack lp) => 0;
        /// <summary>
        /// Unlike userLogin, this hands back no tag, so the caller has nothing by which to match a
        /// later answer.
        /// </summary>
        void guestLogin(LoginPack.LoginType loginType, LoginPack.DistributeType distributeType) { }
        void logout() { }

        /// <summary>
        /// These explicit bodies cover the operations inherited from OpListener except
        /// monsterDestroyed, so a class that implements RequestListener compiles only with its own
        /// monsterDestroyed. For the others, a class whose method differs in one parameter type
        /// still compiles, and the empty body here runs in its place.
        /// </summary>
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
        /// <summary>
        /// Stands apart from OpListener because the two directions differ in shape: one monster
        /// goes out here, while ResponseListener.woodMonsterCreated takes a list.
        /// </summary>
        void woodMonsterCreated(long playerID, WoodMonsterPack monster, RoundInfoPack round, int lumber, int totalIncome) { }
        void battleInfo(long playerID, KingBattle.KingPos kingPos, int monsterCount, int enemyMonsterCount, RoundInfoPack round,
            LinkedList<NetIPack> killCount)
        {
        }

        void chart(long playerID, int roomID, int table, byte contextType, byte toWhomType, byte[] context) { }
        /// <summary>
        /// The crypt may be null, so a listener must check it before reading.
        /// </summary>
        void prophesyFromClient(int currentProphesyIndex, int lumber, byte[]? crypt, short selectMID) { }
        /// <summary>
        /// The tag that send returns is dropped, as in the other commands written in this way, so
        /// the caller can't learn whether anything went out. The tag argument stays 0, which marks
        /// a new command; a repeated try has to call send itself.
        /// </summary>
        void prophesyCardCheck(long playerID, byte[] checkNumbers) => send(new CheckProphecyCard(playerID, checkNumbers));
        void syncMonsters(long playerID, RoundInfoPack round, LinkedList<int> monsterIDs, LinkedList<PlayerMonsterPack> myPlayerMonsters,
            LinkedList<PlayerMonsterPosPack> otherPlayerMonsters, LinkedList<WoodMonsterPack> myWoodMonsters, SyncPack syncPack)
        {
        }

        /// <summary>
        /// Takes the same types in the same order as syncMonsters, so a call of the wrong one of
        /// the two compiles without a warning.
        /// </summary>
        void buildFinish(long playerID, RoundInfoPack round, LinkedList<int> playerExistedMonsterID, LinkedList<PlayerMonsterPack> myPlayerMonsters,
            LinkedList<PlayerMonsterPosPack> otherPlayerMonsters, LinkedList<WoodMonsterPack> myWoodMonsters, SyncPack syncPack)
        {
        }

        void createTeam(long playerID, int ruleID, byte modeID, long ostrelID, long opID, byte isTrain) { }
        void joinTeam(long playerID, int ruleID, byte modeID, TeamGroupPack? team, byte pos, long opID) { }
        /// <summary>
        /// Among the team requests from createTeam to matchTeam, this alone reaches send by
        /// default; a listener that needs the others must write them. A null team goes into the
        /// command as it is.
        /// </summary>
        void leaveTeam(long playerID, int ruleID, byte modelID, TeamGroupPack? team, long opID) =>
            send(new LeaveTeam(playerID, ruleID, modelID, team, opID));
        void inviteJoinTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, LinkedList<long> playerIDs, byte position) { }
        void syncTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID) { }
        void matchTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID) { }
        void joinTable(NodeInfoPack computerNode, TeamGroupPack team, int roomID) { }

        /// <summary>
        /// The three chat requests from here on go through send, while chart has an empty body and
        /// does nothing until a listener writes it.
        /// </summary>
        void worldChart(byte type, ChartPack chart) => send(new SendChannelChat(type, chart));
        void teamChart(long playerID, TeamGroupPack teamGroup, byte type, byte[] context) =>
            send(new SendTeamChat(playerID, teamGroup, type, context));
        void showDownChart(LinkedList<long> toWhoms, ChartPack chart) => send(new SendShowDownChat(toWhoms, chart));

        void saveRecord(long playerID, RecordPack recordPack, byte[] context) { }

        /// <summary>
        /// Here op comes first, but UIResponseListener.pvcShowDownRes has it last. Both op and
        /// playerID are long, so swapping them compiles.
        /// </summary>
        void pvcShowDown(long op, long playerID, int round, byte winOrLose, byte isForced) =>
            send(new EndComputerBattle(op, playerID, round, winOrLose, isForced));
        void pvcReport(long playerID, int ruleID, byte modelID, int roundID) => send(new ReportComputerBattle(playerID, ruleID, modelID, roundID));
        void cancelCmdResend(string gameID, int commandID) { }
        void cancelAllCmdResend() { }
        void clientVersionCheck(LoginPack.DistributeType disType) { }
        void reportMasterMonster(long playerID, LinkedList<short> masterMIDs, LinkedList<int> statistics) =>
            send(new ReportMasterFighters(playerID, masterMIDs, statistics));

        void send_ROBOT_KILL_MONSTER_GOLD(RoundInfoPack round, LinkedList<SyncPack> robotInfo) { }
        void refreshPlayer(long playerID) => send(new RefreshPlayer(playerID));
    }
}
