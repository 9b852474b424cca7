/*
 * Runs one seat of a battle from the placing of its player to the end. initWithData stores the
 * parts, opens the first round, subscribes to the network events and raises isSeated, without
 * which fixedUpdate does nothing. Each tick then handles UI messages, lets attackers out while
 * building is closed, and sends the fighters to the portal once no unleaked creep remains. Seats
 * are found through the current battle's static array, indexed by position. logicDestroy takes the
 * seat out of that array, unsubscribes it and drops its parts; cleanup does this for all seats.
 */
using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>
/// The logic half of a player's seat: owns his fighters, the creeps on his lane and everything that stands along it.
/// It runs as a behaviour of the player.
/// </summary>
public sealed partial class PlayerControllerLogic : UIPendingMonsters, LogicBehaviour, CreepGenerator
{
    /// <summary>Everything is in place: the logic thread may meet the seat while the main thread still prepares it.</summary>
    private volatile bool isSeated;
    /// <summary>
    /// Doubles as the mark of a taken seat: initWithData keeps the existing parts while it is set,
    /// and releaseContext sets it to null.
    /// </summary>
    private Player player_ = null!;
    private Table table_room_ = null!;
    private AgentManager<FighterLogic> fighter_manager_ = null!;
    private AgentManager<CreepLogic> creeps_manager_ = null!;
    private LeakMonitorLogic leakMonitorLogic_ = null!;
    private PortalMonitorLogic portalMonitorLogic_ = null!;
    private SummonerSpawnerLogic summonerSpawnerLogic_ = null!;
    private CreepSpawnerLogic creepSpawnerLogic_ = null!;
    private FellerSpawnerLogic fellerSpawnerLogic_ = null!;

    /// <summary>The first one is the lane's own.</summary>
    private BarrackLogic[] barrackLogics_ = null!;
    /// <summary>
    /// None where the seat has no such area; getFighterDirection then gives the lane's facing
    /// everywhere.
    /// </summary>
    private BarrackLogic? aisleBarrackLogic_;
    private LevelInfo? current_level_information_;

    /// <summary>Lets the round's attackers onto the lane one by one.</summary>
    private AssailantGenerator? assailant_generator_;

    /// <summary>Tells whether the walk over the creeps met one that has not leaked; kept to walk without allocating.</summary>
    private readonly Action<CreepLogic> findCreepOnLane;
    private bool creepOnLane;

    /// <summary>The same for the player's fighters, and whether one still fights.</summary>
    private readonly Action<FighterLogic> findDefender;
    private bool isDefended;

    public PlayerControllerLogic()
    {
        // Each call overwrites the flag, so a leaked creep visited after an unleaked one would
        // turn true back to false: the walk has to end at the first true. allCreepsLeak hands it
        // the flag by ref.
        findCreepOnLane = creep => creepOnLane = creep.CurrentStateID != AgentStateID.Leak;
        findDefender = fighter => isDefended = !fighter.getMonsterData().isDead && !fighter.hasLeftFight;
    }

    public BehaviourID logicBehaviourID() => BehaviourID.PlayerCtr;

    [NoCaller("the seat's parts, for views")]
    public Player Data => player_;
    /// <summary>
    /// 0 before a player is set and after release.
    /// </summary>
    public long ID => player_?.playerID ?? 0;
    public LeakMonitorLogic leakMonitorLogic => leakMonitorLogic_;
    [NoCaller("the seat's parts, for views")]
    public PortalMonitorLogic portalMonitorLogic => portalMonitorLogic_;
    public SummonerSpawnerLogic summonerSpawnerLogic => summonerSpawnerLogic_;
    public FellerSpawnerLogic fellerSpawnerLogic => fellerSpawnerLogic_;

    /// <summary>The living lumberjacks.</summary>
    public int currentLiveSpriteNum => fellerSpawnerLogic_?.totalFellingMachine ?? 0;

    /// <summary>By seat; written when a seat is taken or given up.</summary>
    private static PlayerControllerLogic?[] seats => Battle.Current.seats;

    /// <summary>The local player's own.</summary>
    private static PlayerControllerLogic? mySeat { get => Battle.Current.mySeat; set => Battle.Current.mySeat = value; }

    /// <summary>
    /// Turns false as soon as logicDestroy clears mySeat, so work for the local player has to come
    /// before that.
    /// </summary>
    private bool isMine => ReferenceEquals(this, mySeat);

    private byte seat => player_?.position ?? 0;

    private static bool isReplaying => ComputeContext.battleManager._replay;

    [NoCaller("answers as the seat's view does")]
    public KingPos getTeam() => player_?.eastOrWest ?? KingPos.West;

    /// <summary>
    /// With either player unknown the seat counts as the other side's, and buildPlayer then spawns
    /// no lumberjacks for it.
    /// </summary>
    public bool isPeerTeam() => player_ == null || PlayerManager.player == null || player_.eastOrWest != PlayerManager.player.eastOrWest;

    /// <summary>The player may build now.</summary>
    public bool checkBuildAvailable()
    {
        if (player_ != null && table_room_ != null)
        {
            return table_room_.isBuilding();
        }

        Logger.Log($"player_==null:{player_ == null} || table_room_==null");
        return false;
    }

    /// <summary>Main thread, while the battle scene seats its players.</summary>
    public void initWithData(Player player, Table table, AgentManager<FighterLogic> fighterManager, AgentManager<CreepLogic> creepsManager,
        LeakMonitorLogic leakMonitorLogic, PortalMonitorLogic portalMonitorLogic, SummonerSpawnerLogic summonerSpawnerLogic,
        CreepSpawnerLogic creepSpawnerLogic, FellerSpawnerLogic fellerSpawnerLogic, BarrackLogic[] barrackLogics, BarrackLogic? aisleBarrackLogic)
    {
        current_level_information_ = null;
        viewFollowRound_ = 0;
        myFighters_ = int.MaxValue;
        fogType_ = 0;
        fogOpen_ = false;
        // A repeated call resets only the values above. Going on would subscribe the handlers a
        // second time, and each event would then be handled twice.
        if (player_ != null)
        {
            return;
        }

        player_ = player;
        table_room_ = table;
        fighter_manager_ = fighterManager;
        creeps_manager_ = creepsManager;
        leakMonitorLogic_ = leakMonitorLogic;
        portalMonitorLogic_ = portalMonitorLogic;
        summonerSpawnerLogic_ = summonerSpawnerLogic;
        creepSpawnerLogic_ = creepSpawnerLogic;
        fellerSpawnerLogic_ = fellerSpawnerLogic;
        barrackLogics_ = barrackLogics;
        aisleBarrackLogic_ = aisleBarrackLogic;
        // Comes before buildPlayer, which already begins a round: isMine has to give the right
        // answer by then.
        if (player.isMyPlayer)
        {
            mySeat = this;
        }

        buildPlayer();
        initEventHook();
        // The write is volatile, so a thread that reads true also sees the fields assigned above.
        // Raised earlier, it would let fixedUpdate run on a half-built seat.
        isSeated = true;
        seats[player.position] = this;
        Logger.Log($"initWithData, player:{player.playerID}");
    }

    public void fixedUpdate(LogicObject owner)
    {
        if (!isSeated)
        {
            return;
        }

        if (isMine || table_room_.isPVC1V1 || table_room_.isPVC4V4 || table_room_.isTutorial)
        {
            handleMsgFromUI();
        }

        if (isMine)
        {
            FinalCountDown();
            initMiniMapDot();
            checkCameraFollow();
            sendRobotKillGolds();
        }

        if (!checkBuildAvailable())
        {
            assailant_generator_?.generatePerioldly();
        }

        // Catches what _removeDestroyedAgent can't: that one acts only when the last creep is
        // removed. If two of three creeps die and the third leaks but still exists, the count
        // stays at 1 and this check sends the fighters off.
        if (fightersMayLeave && allCreepsLeak())
        {
            transitionFightersToKing();
        }
    }

    public void logicDestroy()
    {
        clearUIPendings("PCtrlLLogicDestroy");
        if (isMine)
        {
            mySeat = null;
        }

        // Compares references instead of using the player's position, so an entry that holds
        // another controller stays.
        for (var i = 0; i < seats.Length; i++)
        {
            if (ReferenceEquals(seats[i], this))
            {
                seats[i] = null;
            }
        }

        // Goes before releaseContext: the handlers use fields that it sets to null.
        releaseEventHook();
        releaseContext();
        assailant_generator_?.Dispose();
        assailant_generator_ = null;
    }

    /// <summary>The battle is over.</summary>
    public static void cleanup()
    {
        foreach (var controller in seats)
        {
            // My player lives on; the next battle gives him a new controller.
            controller?.player_?.removeLogicBehaviour(controller);
            // Sets player_ to null, so the removal from the player has to come first. It also
            // empties this seat's entry during the loop, which an array allows.
            controller?.logicDestroy();
        }

        Array.Clear(seats);
        mySeat = null;
        Logger.Log("cleanup");
    }

    /// <summary>For a battle that nobody watches.</summary>
    public static void dropPendingViews()
    {
        foreach (var controller in seats)
        {
            controller?.clearUIPendings("no view");
            // The spawner keeps pending monsters of its own, which clearing the controller's does
            // not touch.
            controller?.summonerSpawnerLogic_?.clearUIPendings("no view");
        }
    }

    /// <summary>
    /// A position past the end gives null like an empty seat, so callers need just one check.
    /// </summary>
    internal static PlayerControllerLogic? ofSeat(byte position) => position < seats.Length ? seats[position] : null;

    private void buildPlayer()
    {
        assailant_generator_ = new AssailantGenerator(this);
        if (!isPeerTeam())
        {
            foreach (var lumberjack in player_.sprits)
            {
                fellerSpawnerLogic_?.spawn(player_.playerID, lumberjack);
            }
        }

        var round = ComputeContext.scriptDataManager.getLevelInfo(table_room_.roundInfo.curround_);
        if (round != null && round.level == 1)
        {
            // Whoever comes late has only what the others have left.
            if (table_room_.roundInfo.roundtimeleft_ > 0)
            {
                // With 40 seconds planned and 25 left it becomes 25; with 60 left it stays 40. A
                // remaining time of 0 is skipped above, as it would cut the building time to
                // nothing.
                round.bulidSec = Math.Min(round.bulidSec, table_room_.roundInfo.roundtimeleft_);
            }

            // Called directly, because initEventHook subscribes this handler only after
            // buildPlayer.
            onNetworkRoundBeginEvent(round, (byte)RoundStep.Loading);
            Logger.Log($"build {player_.playerID} {player_.playerName} pos:{player_.position} player done.");
        }
        else
        {
            Logger.LogError("failed to load player. the round information not match.");
        }
    }

    /// <summary>An empty lane counts, too.</summary>
    private bool allCreepsLeak()
    {
        // With no creeps the delegate never runs, and a true left from an earlier tick would hold
        // the fighters back.
        creepOnLane = false;
        creeps_manager_.executeAction(findCreepOnLane, ref creepOnLane);
        return !creepOnLane;
    }

    private void initEventHook()
    {
        // These events reach every subscribed seat, so the build, upgrade, move and troop handlers
        // each compare the seat or player first. A handler added here needs its counterpart in
        // releaseEventHook, or the shared delegate keeps calling a released seat.
        var events = BattleLogicDelegate.Instance;
        events.createMonster_ += onNetworkBuildMonsterEvent;
        events.computerMonster_ += onNetworkMakeAITroopsEvent;
        events.upgradeMonster_ += onNetworkUpgradeMonsterEvent;
        events.createSprite_ += onNetworkCreateSpriteEvent;
        events.start_ += onNetworkRoundBeginEvent;
        events.moveMonster_ += onNetworkMoveMonsterEvent;
    }

    private void releaseEventHook()
    {
        var events = BattleLogicDelegate.Instance;
        events.createMonster_ -= onNetworkBuildMonsterEvent;
        events.computerMonster_ -= onNetworkMakeAITroopsEvent;
        events.upgradeMonster_ -= onNetworkUpgradeMonsterEvent;
        events.createSprite_ -= onNetworkCreateSpriteEvent;
        events.start_ -= onNetworkRoundBeginEvent;
        events.moveMonster_ -= onNetworkMoveMonsterEvent;
    }

    private void releaseContext()
    {
        Logger.Log($"releaseContext playerPosition:{seat}");
        // Lowered before the parts go, so that a later fixedUpdate returns before it touches them.
        isSeated = false;
        if (leakMonitorLogic_ != null)
        {
            leakMonitorLogic_.logicDestroy();
            // This monitor is also a behaviour of the player, who outlives the battle, so it has
            // to be detached from him while player_ is still set.
            player_?.removeLogicBehaviour(leakMonitorLogic_);
        }

        portalMonitorLogic_?.logicDestroy();
        summonerSpawnerLogic_?.logicDestroy();
        creepSpawnerLogic_?.logicDestroy();
        fellerSpawnerLogic_?.logicDestroy();
        // Has to run while player_ is set: without it seat reads 0 and the wrong position would be
        // cleaned.
        fighter_manager_?.cleanAll(seat);
        creeps_manager_?.cleanAll(seat);
        leakMonitorLogic_ = null!;
        portalMonitorLogic_ = null!;
        summonerSpawnerLogic_ = null!;
        creepSpawnerLogic_ = null!;
        fellerSpawnerLogic_ = null!;
        barrackLogics_ = null!;
        aisleBarrackLogic_ = null;
        fighter_manager_ = null!;
        creeps_manager_ = null!;
        player_ = null!;
        table_room_ = null!;
    }
}
