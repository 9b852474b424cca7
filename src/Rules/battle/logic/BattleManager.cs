using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>
/// The root of one battle: owns the table and the battle-wide behaviours, raises the events of the fighting
/// steps and answers what the view asks of the logic.
/// </summary>
public sealed partial class BattleManager : LogicObject
{
    public delegate void ChangeStepToBattleEvent();
    public delegate void BattleEndEvent();

    private static readonly MsgTable<BattleManager, MsgID> messages = new MsgTable<BattleManager, MsgID>()
        .on<Monster>(MsgID.SkillNames, (battle, monster) => battle.tellSkillNames(monster))
        .on<Monster, string>(MsgID.SkillStatusValues, (battle, monster, skillName) => battle.tellSkillValues(monster, skillName))
        .on<PlayerLPack?, LinkedList<HeroEquipmentPack>?, OstrelPack?, OstrelMemberPack?, int, ComPack?, PlayerInfoPack?, long>(MsgID.LoginOK,
            (_, login, equipments, ostrel, member, errorCode, settings, info, raceTeamID) =>
                doLogin(login, equipments, ostrel, member, errorCode, settings, info, raceTeamID))
        .on<int>(MsgID.StartNow, (battle, seconds) => battle.table?.computeLumberAndKingHP(seconds));

    /// <summary>The table of the current battle, none between battles.</summary>
    public Table? table;

    /// <summary>The same for whoever takes part in that battle.</summary>
    public Table runningTable => table ?? throw new InvalidOperationException("No battle is running.");

    public SkillManager skillManager = null!;
    public PendingManager pendingManager = null!;

    /// <summary>The main thread's pump of this object's notices; the view makes it.</summary>
    internal object? pump;

    public ServerAgent serverAgent = null!;

    /// <summary>Written by the main thread, read by the logic.</summary>
    public volatile bool networkDisconnected_;

    /// <summary>This battle plays a record back.</summary>
    public volatile bool _replay;

    private ChangeStepToBattleEvent? stepToBatte_;
    private BattleEndEvent? battleEnd_;

    /// <summary>
    /// Attaches the battle-wide behaviours. They subscribe through <see cref="ComputeContext.battleManager"/>,
    /// which must already name this object.
    /// </summary>
    public void initCom()
    {
        addLogicBehaviour<AstarPathBehaviour>();
        skillManager = needLogicBehaviour<SkillManager>();
        pendingManager = needLogicBehaviour<PendingManager>();
        serverAgent = needLogicBehaviour<ServerAgent>();
        skillManager.init(this);
        pendingManager.init(this);
        serverAgent.init(this);
    }

    public void destory()
    {
        table?.destory();
        table = null;
        logicDestroy(" ");
    }

    /// <summary>The battle's logic frame.</summary>
    public override void fixedUpdate()
    {
        base.fixedUpdate();
        table?.fixedUpdate();
        readMsgs(MsgDir.UI2Logic, messages, this);
    }

    public void registerStepToBattleHandler(ChangeStepToBattleEvent bse) => stepToBatte_ += bse;

    public void unregToBattleHandler(ChangeStepToBattleEvent bse) => stepToBatte_ -= bse;

    public void notifyStepToBattle() => stepToBatte_?.Invoke();

    public void registerBattleEndHandler(BattleEndEvent bee) => battleEnd_ += bee;

    public void unregBattleEndHandler(BattleEndEvent bee) => battleEnd_ -= bee;

    public void notifyBattleEnd()
    {
        battleEnd_?.Invoke();
        KingBattle.Instance.endBattle();
    }

    /// <summary>Seats don't change during a battle.</summary>
    [NoCaller("seats don't change during a battle")]
    public void changePlayerPosition(long playerID, byte position, byte oldPosition) { }

    [NoCaller("for whoever knows the battle and not its table")]
    public Player? getPlayerByMonsterID(int monsterID) => table?.getPlayerByMonsterID(monsterID);

    [NoCaller("for whoever knows the battle and not its table")]
    public Player? getPlayer(long playerID)
    {
        if (table == null)
        {
            Logger.Log("Table is null");
            return null;
        }

        return table.getPlayer(playerID);
    }

    /// <summary>Credits a kill, except in a PK and to kings, and checks whether the side is cleared.</summary>
    public void killSystemMonster(Monster monster, Monster? srcMonster)
    {
        if (table == null)
        {
            return;
        }

        if (table.roundInfo.step_ != (byte)CommandLayer.RoundStep.PK)
        {
            var killer = srcMonster ?? monster.lastMonster;
            if (killer is { isKing: false })
            {
                table.getPlayerByPos(killer.builderPos)?.killMonster(monster);
            }
        }

        table.countMonster(monster);
    }

    /// <summary>Ends a battle against the computer in which the king of side <paramref name="pos"/> has fallen; a battle has one end.</summary>
    public static void pvcShowDown(KingPos pos)
    {
        var table = ComputeContext.battleManager.table;
        if (table == null)
        {
            Logger.Assert(false, "Table is null");
            return;
        }

        if (table.roundInfo.step_ == (byte)CommandLayer.RoundStep.Showdown)
        {
            return;
        }

        var round = table.roundInfo.curround_;
        table.computePlayerExploit(ComputeContext.scriptDataManager.needLevelInfo(round), round, true, pos);
        if (table.isReplay)
        {
            // The record brings the report, and the server has heard of this battle.
            Showdown.fall(table, pos);
            table.roundInfo.step_ = (byte)CommandLayer.RoundStep.Showdown;
            return;
        }

        long op = LogicTime.frameCount;
        var won = pos == table.enemyKingPos ? (byte)1 : (byte)0;
        CommandLayer.Instance.getNetRequestListener()?.pvcShowDown(op, PlayerManager.player.playerID, round, won, 0);

        var showdownInfos = new LinkedList<ShowDownPack>();
        foreach (var player in table.players)
        {
            if (player == null)
            {
                continue;
            }

            var pack = player.createShowDownPack();
            pack.win_ = player.eastOrWest != pos ? (byte)1 : (byte)0;
            pack.lumber_ = player.totalCutLumbers;
            showdownInfos.AddLast(pack);
        }

        Showdown.doShowDown(showdownInfos, table.roundInfo.step_, 0, null, op, null);
    }

    private void tellSkillNames(Monster monster)
    {
        if (monster != null)
        {
            postMsg(MsgDir.Logic2UI, MsgID.SkillNames, MsgLevel.UIMessage, true, monster.monsterID, monster.getStatusNames());
        }
    }

    private void tellSkillValues(Monster monster, string skillName)
    {
        if (monster != null)
        {
            postMsg(MsgDir.Logic2UI, MsgID.SkillStatusValues, MsgLevel.UIMessage, true, monster.monsterID, skillName, monster.getSkillStatusValues(skillName));
        }
    }
}
