/*
 * Receives what the server reports about teams and the running battle. Changes to what players
 * have built come either singly, through the operations inherited from OpListener, or as lists of
 * differences in syncResult and buildEnd. Nothing here has a default body, so an implementing
 * class must write the inherited operations as well. CommandLayer.setResponseListener installs it
 * together with the lobby's UIResponseListener.
 */
namespace Ostrel;

public sealed partial class CommandLayer
{
    /// <summary>The battle and team answers, delivered on the logic thread.</summary>
    public interface ResponseListener : OpListener
    {
        /// <summary>
        /// The race record may be null here and in the other team answers that carry it, so a
        /// handler must also work without one.
        /// </summary>
        void createTeam(TeamGroupPack team, RaceReadyInfoPack? raceInfo);
        void leaveTeam(long playerID, TeamGroupPack team, RaceReadyInfoPack? raceInfo);
        void matchTeam(TeamGroupPack team, RaceReadyInfoPack? raceInfo);
        void inviteTeamInfo(long playerID, string playerName, int ruleID, byte modelID, string gameVersion, TeamGroupPack team, byte position);
        void joinTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, RaceReadyInfoPack? raceInfo);
        void syncTeam(TeamGroupPack team, RaceReadyInfoPack? raceInfo);
        /// <summary>
        /// The first three arguments have the types and order of RequestListener.joinTable, so they
        /// can be passed on to it unchanged.
        /// </summary>
        bool finishTeam(NodeInfoPack computerNode, TeamGroupPack team, int roomID, RaceReadyInfoPack? raceInfo);

        /// <summary>Creates the table and starts a round's build step.</summary>
        void buildStart(RoundInfoPack? round, LinkedList<string> eSkillNames, LinkedList<string> wSkillNames, LinkedList<int> startRounds,
            QVRNTablePack tablePack, LinkedList<short> v, LinkedList<string> canBuildMonstersNames);
        void prophesyResult(long prophesyPlayerID, int currentProphesyIndex, LinkedList<string> canBuildMonstersNames, int prophesyCardCount);
        void woodMonsterCreated(long playerID, LinkedList<WoodMonsterPack> monsters, RoundInfoPack round, int lumber, int totalIncome);
        /// <summary>
        /// Wood monsters come before moved monsters here, the reverse of the order in
        /// RequestListener.syncMonsters.
        /// </summary>
        void syncResult(RoundInfoPack round, LinkedList<int> removedMonsters, LinkedList<PlayerMonsterPack> newPlayerMonsters,
            LinkedList<WoodMonsterPack> newWoodMonsters, LinkedList<PlayerMonsterPosPack> movedMonsters, LinkedList<long> leavePlayers,
            LinkedList<SyncPack> syncInfo);

        /// <returns>Whether my player has missed a part, and has his purse from the server now.</returns>
        bool roundEnd(RoundInfoPack round, LinkedList<PlayerRoundEndPack> RoundEndPack, int addGoldByKing, LinkedList<long> leavePlayers,
            LinkedList<SyncPack> syncPackList, byte pkResult);

        /// <summary>
        /// The first seven arguments match those of syncResult in type and order, so one routine
        /// can apply both; only the king's record is extra, and it may be null.
        /// </summary>
        void buildEnd(RoundInfoPack round, LinkedList<int> removedMonsters, LinkedList<PlayerMonsterPack> newPlayerMonsters,
            LinkedList<WoodMonsterPack> newWoodMonsters, LinkedList<PlayerMonsterPosPack> movedmonsters_, LinkedList<long> leavePlayers,
            LinkedList<SyncPack> syncInfo, KingSyncPack? kingSyncPack);
        /// <summary>
        /// Two bytes stand side by side, so swapping the step and the escape flag compiles. The
        /// team record may be null.
        /// </summary>
        void showdown(LinkedList<ShowDownPack> showdownInfo, byte stepBeforeHandleShowdown, byte allEscaped, QVRNStatPack statPack,
            ShowDownTeamPack? showdownTeamPack);
        void needSync();
        void playerLeave(long playerID, int roomID, int tableID);
        void kickOutPlayer();
        void networkDisconnected();
        void networkConnected();
    }
}
