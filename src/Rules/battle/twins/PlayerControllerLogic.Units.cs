using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>The seat's fighters and the creeps that are sent against it.</summary>
public sealed partial class PlayerControllerLogic
{
    /// <summary>In this step the fighters were already sent to the king, or never will be.</summary>
    private bool all_creep_death_committed_;

    private bool fightersMayLeave =>
        !all_creep_death_committed_ && table_room_ != null && table_room_.isFighting() && assailant_generator_ is { } generator && generator.isCompleted();

    /// <summary>The facing of fighters of the lane's own area.</summary>
    public int normalFighterDir
    {
        get
        {
            if (barrackLogics_ is { Length: > 0 })
            {
                return barrackLogics_[0].direction.eulerAngleY;
            }

            Logger.Assert(false, "a seat without build areas");
            return 0;
        }
    }

    /// <summary>None while nobody sits there.</summary>
    internal static PlayerControllerLogic? ofPlayer(long playerID) => Array.Find(seats, seat => seat != null && seat.ID == playerID);

    /// <summary>The facing of a fighter that is built at the point.</summary>
    public int getFighterDirection(int x, int z) =>
        aisleBarrackLogic_?.isInside(x, z) == true ? aisleBarrackLogic_.direction.eulerAngleY : normalFighterDir;

    /// <summary>The facing, in degrees, of the build area that holds the point.</summary>
    public static int facingAt(V2 place, Monster monster) => monster == null ? 0 : ofSeat(monster.builderPos)?.getFighterDirection(place.x, place.z) ?? 0;

    /// <summary>The place lies in one of the seat's build areas.</summary>
    public bool isBuildGround(V2 place) => Array.Exists(barrackLogics_, area => area.isInside(place.x, place.z));

    /// <summary>A fighter can go there. Lane and aisle are different ground: it stays on its own.</summary>
    public bool isSameGround(V2 from, V2 place) => barrackLogics_ is not [var lane, _, _] ? isBuildGround(place)
        : lane.isInside(from.x, from.z) ? lane.isInside(place.x, place.z) : barrackLogics_[1].isInside(place.x, place.z) || barrackLogics_[2].isInside(place.x, place.z);

    public bool isAisleBarrackDir(int angleY) => aisleBarrackLogic_?.direction.eulerAngleY == angleY;

    /// <summary>The point lies on a block of the local player's build areas.</summary>
    public static bool inBuildingArea(V2 position) => mySeat is { barrackLogics_: not null } mine && mine.isOnMyBlocks(position);

    /// <summary>The logic of a fighter that came into being within the battle, like a bodyguard.</summary>
    public static FighterLogic? _doGeneratePlayerMonster(Monster monsterData)
    {
        Logger.Assert(!monsterData.isComputerMonster, "Invalid type:" + monsterData.name);
        return ofSeat(monsterData.builderPos)?.doGeneratePlayerMonster(monsterData);
    }

    /// <summary>A monster's logic is being destroyed.</summary>
    public static void _removeDestroyedAgent(Monster monsterData)
    {
        var position = monsterData.sendToPlayerPos;
        if (ofSeat(position) is not { player_: not null } controller)
        {
            return;
        }

        var step = KingBattle.Instance.step;
        controller.player_.postMsg(MsgDir.Logic2UI, MsgID.UIDestroyMonster, MsgLevel.CannotDiscard, false, monsterData, step);
        if (monsterData.isCountMonster)
        {
            controller.fighter_manager_.removeAgent(monsterData.monsterID, position);
        }
        else
        {
            controller.creeps_manager_.removeAgent(monsterData.monsterID, position);
            if (controller.creeps_manager_.agentCount == 0)
            {
                controller.transitionFightersToKing();
            }
        }

        Logger.Log($"_removeDestroyedAgent monster:{monsterData.name} step:{step}");
    }

    /// <summary>Adds every unit of every seat.</summary>
    public static void _getAllAgents(ref SortedDictionary<int, IAgent> agents)
    {
        foreach (var controller in seats)
        {
            controller?.fighter_manager_?.getAgents(agents);
            controller?.creeps_manager_?.getAgents(agents);
        }
    }

    public static void _getAgent(Monster monster, out CreepLogic? creep, out FighterLogic? fighter)
    {
        creep = null;
        fighter = null;
        var controller = ofSeat(monster.sendToPlayerPos);
        if (controller?.creeps_manager_?.getAgent(monster.monsterID, out creep) == false)
        {
            controller.fighter_manager_.getAgent(monster.monsterID, out fighter);
        }
    }

    /// <returns>The facing with which the fighter was built, the smallest number for an unknown one.</returns>
    [NoCaller("for fighters that turn back after a fight")]
    public static int getFighterOriginalAngle(byte playerPos, int monsterID) =>
        ofSeat(playerPos)?.fighter_manager_ is { } fighters && fighters.getAgent(monsterID, out var fighter) ? fighter.OriginalEulerAngleY : int.MinValue;

    /// <summary>
    /// Whether a fighter on its way to the portal has to wait for a leaked creep. One that was built beside its
    /// player's own lane also answers for the mate's.
    /// </summary>
    public static bool leakedCreepAlive(byte playerPos, V2 originalPosV2)
    {
        if (ofSeat(playerPos) is not { } controller)
        {
            return false;
        }

        if (controller.leakMonitorLogic_?.leakedAlive == true)
        {
            return true;
        }

        var mate = (byte)(playerPos % 2 == 1 ? playerPos + 1 : playerPos - 1);
        return ofSeat(mate)?.leakMonitorLogic_ is { } leaks && !controller.barrackLogics_[0].isInside(originalPosV2) && leaks.leakedAlive;
    }

    public void buildCreep(Monster m)
    {
        Logger.Assert(m.sendToPlayerPos == seat, "player:" + seat + " monster:" + m.name);
        creepSpawnerLogic_.spawn(creeps_manager_, m, table_room_.roundInfo.step_ == (byte)RoundStep.PK, seat);
        addUIPending(m, "PCtrlLBuildCreep");
    }

    private FighterLogic? doGeneratePlayerMonster(Monster monsterData)
    {
        if (monsterData.isWoodMonster)
        {
            doGenerateWoodMonster(monsterData);
            return null;
        }

        if (monsterData.isDead)
        {
            // Built and replaced within one frame: it would stand in the way of the next one.
            return null;
        }

        // Where he stands now: in a pause he may have been sent on since he was built.
        var place = monsterData.logicPosV2;
        Logger.Assert(place != AstarDef.v2Zero, monsterData.name);
        monsterData.eulerAngleY = getFighterDirection(place.x, place.z);
        return addFighterComponent(monsterData);
    }

    private FighterLogic? addFighterComponent(Monster monsterData)
    {
        var fighter = monsterData.addLogicBehaviour<FighterLogic>();
        if (fighter == null)
        {
            Logger.Log($"addFighterComponent failed, playerID:{ID}, monster:{monsterData.name}");
            return null;
        }

        Logger.Log($"addFighterComponent OK, playerID:{ID}, monster:{monsterData.name}");
        fighter.initPortal(portalMonitorLogic_);
        if (!takeFighter(fighter, monsterData))
        {
            return null;
        }

        addUIPending(monsterData, "PCtrlLAddFighter");
        return fighter;
    }

    private bool takeFighter(FighterLogic fighter, Monster monster)
    {
        if (!fighter.loadMonsterData(monster))
        {
            Logger.Log($"loadMonsterData failed, playerID:{ID}, monster:{monster.name}");
            return false;
        }

        Logger.Log($"loadMonsterData OK, playerID:{ID}, monster:{monster.name}");
        fighter_manager_.addAgent(fighter, monster, seat);
        return true;
    }

    private void doGenerateWoodMonster(Monster monsterData)
    {
        if (summonerSpawnerLogic_ != null && table_room_.getPlayerByPos(monsterData.builderPos) is { } builder)
        {
            summonerSpawnerLogic_.summoning(builder.playerID, monsterData.basicName, monsterData, table_room_.roundInfo.step_);
        }
    }

    /// <summary>Only the builder's own seat takes a monster, whoever can see it: its portal and its lane belong to that seat.</summary>
    private void onNetworkBuildMonsterEvent(Monster monster)
    {
        if (monster == null || player_ == null || monster.builderPos != seat)
        {
            return;
        }

        doGeneratePlayerMonster(monster);
        if (!isMine)
        {
            player_.postMsg(MsgDir.Logic2UI, MsgID.PrewarmModel, MsgLevel.UIMessage, false, monster);
        }
    }

    private void onNetworkUpgradeMonsterEvent(Monster fromMonster, Monster toMonster)
    {
        if (fromMonster == null || toMonster == null || player_ == null)
        {
            Logger.Log("failed execute upgrade monster command form network. fromMonster or toMonster is null.");
            return;
        }

        if (fromMonster.builderPos != seat || !checkBuildAvailable() || doGeneratePlayerMonster(toMonster) == null)
        {
            return;
        }

        if (fromMonster.isHero)
        {
            Logger.Log($"Hero {fromMonster.basicName} upgraded. Level:{(int)fromMonster.level} -> {(int)toMonster.level},HP:{(int)fromMonster.hp} -> {(int)toMonster.hp}, posV2:{toMonster.logicPosV2} id:{fromMonster.monsterID} -> {toMonster.monsterID}");
        }
        else
        {
            Logger.Log($"Monster {fromMonster.basicName} upgrade to {toMonster.basicName} command from:{"Network"}");
        }
    }

    private void onNetworkMoveMonsterEvent(Monster monster, V2 posV2)
    {
        if (monster.builderPos != seat || !fighter_manager_.getAgent(monster.monsterID, out _))
        {
            return;
        }

        if (IBattleView.Current?.shows(monster) != true)
        {
            BattleOrders.stand(monster, posV2);
            return;
        }

        // He belongs there from now on, and whoever looks on sees him walk.
        if (monster.getLogicBehaviour<FighterLogic>() is { } logic)
        {
            logic.OriginalPositionV2 = posV2;
        }

        player_.postMsg(MsgDir.Logic2UI, MsgID.MoveFighter, MsgLevel.CannotDiscard, false, monster, posV2);
    }

    /// <summary>A fight begins: these monsters come down the player's lane, or fight in the PK.</summary>
    private void onNetworkMakeAITroopsEvent(long playerID, List<Monster>? computerMonsters, List<Monster>? woodMonsters)
    {
        if (player_ == null || player_.playerID != playerID)
        {
            return;
        }

        Logger.Log($"playerID({playerID}) create computer monster. computerMonsters={computerMonsters?.Count ?? 0}, woodMonsters={woodMonsters?.Count ?? 0}, curRound={table_room_.roundInfo.curround_}");
        handleMsgFromUI();
        fighter_manager_.executeAction(static fighter => fighter.changeStateToIdle());
        stopFinalCountDown();
        creepSpawnerLogic_.resetWaypointIndex();
        if (table_room_.roundInfo.step_ != (byte)RoundStep.PK)
        {
            assailant_generator_?.initGenerator(computerMonsters, woodMonsters);
            return;
        }

        foreach (var monster in computerMonsters ?? [])
        {
            Logger.Log($"PK buildCreep, computer monster:{monster.name}");
            buildCreep(monster);
        }

        foreach (var monster in woodMonsters ?? [])
        {
            Logger.Log($"PK buildCreep, wood monster:{monster.name}");
            buildCreep(monster);
        }
    }

    /// <summary>Nothing on the lane is left to fight: the fighters go through the portal to guard the king, once a step.</summary>
    private void transitionFightersToKing()
    {
        if (!fightersMayLeave)
        {
            return;
        }

        all_creep_death_committed_ = true;
        if (table_room_.roundInfo.step_ == (byte)RoundStep.PK)
        {
            return;
        }

        LinkedList<Monster> toFollow = new();
        fighter_manager_.executeAction(fighter =>
        {
            if (isMine && fighter.getMonsterData() is { isDead: false, destroyed: false } monster)
            {
                toFollow.AddLast(monster);
            }

            fighter.walkToPortal();
        });
        if (toFollow.Count > 0)
        {
            player_.postMsg(MsgDir.Logic2UI, MsgID.ViewFollows, MsgLevel.UIMessage, true, toFollow);
        }
    }
}
