/*
 * Declares the operations of the king coordinator: control, target choice, upgrades, treatment,
 * deaths and synchronisation. Each body throws NotImplementedException, and the properties do so
 * on a mere read, so a caller gets no value and no field changes. Instance, the king fields and
 * the skillRes_ event of the same class run none of these bodies and can be used without meeting
 * the exception. Sides are passed as KingPos, whose default value is Unk.
 */
namespace Ostrel.Game;

public sealed partial class KingBattle
{
    /// <summary>
    /// BattleStatics.Reset calls this after the clock is set to frame 1 and before
    /// KingMananger.clear. Reset catches nothing, so an exception from here ends it at this point.
    /// </summary>
    public static void clear() => throw new NotImplementedException();
    public void setRequestHandler(RequestHandler handler) => throw new NotImplementedException();
    public void setPvcRequestHandler(RequestHandler handler) => throw new NotImplementedException();
    /// <summary>
    /// Named like a field but a property without a setter: it cannot be assigned, and its body runs
    /// again at each read, even for a null test.
    /// </summary>
    public RequestHandler requestHandler_ => throw new NotImplementedException();
    public void addResponseHandler(ResponseHandler handler) => throw new NotImplementedException();
    public bool isNeedRecord => throw new NotImplementedException();
    public int curround => throw new NotImplementedException();
    public byte step => throw new NotImplementedException();
    public KingPos myKingPos => throw new NotImplementedException();
    public long myPlayerID => throw new NotImplementedException();
    public string getPlayerName(long id) => throw new NotImplementedException();
    /// <summary>
    /// Static, so a caller needs no Instance, whose first read would create the battle object.
    /// </summary>
    public static KingPos getPosByName(string name) => throw new NotImplementedException();
    public King getKingMonster(KingPos pos) => throw new NotImplementedException();
    public void saveKingMonster(King m) => throw new NotImplementedException();
    public SceneObject getKingTransform(KingPos pos) => throw new NotImplementedException();
    public void setKingTransform(KingPos pos, SceneObject transform) => throw new NotImplementedException();
    /// <summary>
    /// Side and round together name one entry, as in hasKingControl and saveKingControl.
    /// KingCtrl.lastControllerID uses 0 for a king without a controller.
    /// </summary>
    public long getKingController(KingPos p, int round) => throw new NotImplementedException();
    public bool hasKingControl(KingPos p, int round) => throw new NotImplementedException();
    public void saveKingControl(KingPos p, int round, long controllerId) => throw new NotImplementedException();
    public void requestKingControl(KingPos p) => throw new NotImplementedException();
    public void kingControlConfirmed(KingPos p, bool refused) => throw new NotImplementedException();
    public void notifyUIPromptConfirmDialog(KingPos p, int round, long controlgraber) => throw new NotImplementedException();
    public void handleUIPromptConfirmDialogNotify(KingPos p, int round, long controlgraber) => throw new NotImplementedException();
    public void requestKingPurchase(KingPos p, KingMananger.UPKingType type, long playerOpSeq) => throw new NotImplementedException();
    /// <summary>
    /// The upgrade kind is a plain byte, as in ResponseHandler.kingLvUp, which has the same
    /// parameters in the same order. requestKingPurchase takes the UPKingType enum instead.
    /// </summary>
    public void doKingLvUp(long playerID, KingPos p, byte kingLvUpType, byte curLv, long playerOpSeq) => throw new NotImplementedException();
    public void saveSelectMonster(KingPos p, int round, int monsterID, string name) => throw new NotImplementedException();
    public int getSelectMonsterID(KingPos p, int round) => throw new NotImplementedException();
    public string getSelectMonsterName(KingPos p) => throw new NotImplementedException();
    public void addEKingAttacker(MonsterAttackPack attack) => throw new NotImplementedException();
    public void addWKingAttacker(MonsterAttackPack attack) => throw new NotImplementedException();
    public void clearOldSyncInfo(KingPos pos) => throw new NotImplementedException();
    public void setKingAttackerCount(KingPos kingPos, int attacking, int going) => throw new NotImplementedException();
    /// <summary>
    /// Takes an int where setKingAttackerCount takes a KingPos, so a side needs a cast:
    /// (int)KingPos.West passes 2.
    /// </summary>
    public int getAttackingKingCount(int kingPos) => throw new NotImplementedException();
    public int getGoingToKingCountByKingPos(int kingPos) => throw new NotImplementedException();
    public int getGoingToKingCountByPlayerPos(byte playerPos) => throw new NotImplementedException();
    public void attackKingRound(KingPos kingPos, int round) => throw new NotImplementedException();
    public int getAttackKingRound() => throw new NotImplementedException();
    public bool buildFiniRes(int roundID) => throw new NotImplementedException();
    /// <summary>
    /// The parameters match OnSkillResponseEvent one for one, so this method can be subscribed to
    /// skillRes_; a change to either signature breaks that fit.
    /// </summary>
    public void doPerformMagic(KingPos p, int roundID, string skillname, int xPoint, int zPoint, LinkedList<int> monsters) => throw new NotImplementedException();

    public bool canTreat(KingPos p) => throw new NotImplementedException();
    public void requestTreatment(KingPos p, Monster kingData) => throw new NotImplementedException();
    public void doTreatment(long playerID, KingPos p, byte success) => throw new NotImplementedException();
    public void doPvcTreatment(King king, byte success) => throw new NotImplementedException();
    public bool waitingTutorialHeal => throw new NotImplementedException();
    public bool checkWaitingTutorialHeal => throw new NotImplementedException();
    public void addDeadMonster(DeadInfoPack deadInfo) => throw new NotImplementedException();
    public void doMonsterDead(LinkedList<DeadInfoPack> deadMonsters, RoundInfoPack round) => throw new NotImplementedException();
    public void sendSyncKingCmd(int round) => throw new NotImplementedException();
    /// <summary>
    /// East comes before west, as in RequestHandler.sendSyncKingCmd. Both lists have the same type,
    /// so the compiler does not notice when they are swapped.
    /// </summary>
    public void rcvSyncKingCmd(RoundInfoPack roundInfo, LinkedList<long> eRemediedPlayers, LinkedList<long> wRemediedPlayers, KingSyncPack kingSyncPack) => throw new NotImplementedException();
    public void doKingSyncPack(KingSyncPack kingSyncPack, RoundInfoPack roundInfo) => throw new NotImplementedException();
    public void updateSyncRound(int round) => throw new NotImplementedException();
    public bool syncingKingHPFromServer => throw new NotImplementedException();
}
