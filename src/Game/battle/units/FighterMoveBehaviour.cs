using System.Diagnostics;

namespace Ostrel.Game;

/// <summary>
/// Lets the player drag his fighters to other blocks, turns a drop into a walk and an order, and
/// tells the battle screen when the handling of a move is over.
/// </summary>
public sealed class FighterMoveBehaviour : IDisposable
{
    /// <summary>The object that follows the finger, and the fighter it stands for.</summary>
    private sealed record Drag(int objectId, Fighter? fighter)
    {
        public static readonly Drag None = new(-1, null);
    }

#pragma warning disable RS0030 // A walk in the build area is paced by real time; only its end counts for the battle.
    private readonly Stopwatch time_counter_ = Stopwatch.StartNew();
#pragma warning restore RS0030

    // Read and written by both threads, so each is one reference.
    private volatile Monster? last_selected_monster_;
    private volatile Drag move_fighter_ = Drag.None;
    private Action<Monster?>? move_done_handler_;

    public event Action<Monster?> onMoveDone
    {
        add => move_done_handler_ += value;
        remove => move_done_handler_ -= value;
    }

    public Monster? lastMonster() => last_selected_monster_;

    /// <summary>Begins a drag of the fighter over the given build areas.</summary>
    /// <param name="showSelfEffect">The player has just taken him: he is seen in hand, and a mark where he stood.</param>
    public void move(Fighter fighter, Barrack[] barracks, bool filterFirst, bool showSelfEffect)
    {
        var dragObject = (showSelfEffect ? ModelPrefabs.spawn(fighter.monster_data.basicName, fighter.transform.Position) : null) ?? new SceneObject();
        (dragObject.Name, dragObject.Yaw) = (fighter.Name, fighter.transform.Yaw);
        var controller = dragObject.Add<AgentMoveController>();
        if (!controller.Alive())
        {
            dragObject.ReleaseNow();
            return;
        }

        if (showSelfEffect)
        {
            PlayersHelper.showMoveSelfEffectAt(fighter.transform.Position);
        }

        var monster = fighter.monster_data;
        if (App.Instance.logicVersion > 10)
        {
            barracks = MoverHelper.sameGround(Table.placeOfReplacement(monster), barracks);
        }

        controller.initMoveController(ComputeContext.battleManager.table!, monster.name, barracks, onMonsterMovedEvent);
        controller.chassis.filterFirst = filterFirst;
        controller.chassis.monsterID = 0;
        controller.chassis.movingID = monster.monsterID;
        move_fighter_ = new Drag(dragObject.Id, fighter);
    }

    /// <summary>The player let go of the dragged fighter.</summary>
    public void onMonsterMovedEvent(MoveDoneHandler drop)
    {
        var drag = move_fighter_;
        var fighter = drag.fighter;
        var dropPoint = AstarDef.v3ToV2(drop.position);
        var barracks = drop.moveController.barracks;
        var isCarried = drop.chassis.isCarried;
        var isDragged = drop.gameObject.Id == drag.objectId && PlayerControllerLogic.timeCountDown > 0;

        drop.chassis.monsterID = -1;
        drop.gameObject.ReleaseNow();
        move_fighter_ = Drag.None;
        if (!isDragged)
        {
            clearMonster(fighter is null ? last_selected_monster_ : fighter.monster_data, true, fighter);
            return;
        }

        var monster = fighter?.monster_data;
        if (fighter is not null && MoverHelper.checkInside(dropPoint, barracks))
        {
            fighter.syncPositionFromLogic();
            var oldPoint = fighter.monster_data.uiPosV2;

            // Who wasn't carried but sent stays in hand for a further move.
            if (!isCarried)
            {
                move(fighter, barracks, false, false);
            }

            if (!drop.valid && dropPoint != oldPoint && BattleOrders.move(PlayerManager.player, fighter.monster_data, dropPoint).isDone)
            {
                if (isCarried)
                {
                    notifyMoveEnd(monster, fighter);
                }

                return;
            }
        }

        clearMonster(monster, true, fighter);
        if (isCarried && drop.valid && !drop.chassis.isTakenBack)
        {
            PlayerController.sayWhyNot(dropPoint, barracks);
        }
    }

    /// <summary>Starts the walk of a move that was ordered or that the server announced, or puts the fighter there at once.</summary>
    public void moveLogic(PlayerController? controller, Monster monster, AstarDef.V2 posV2, bool isReplay)
    {
        if (isReplay)
        {
            return;
        }

        if (monster.agent is not Fighter fighter)
        {
            BattleOrders.stand(monster, posV2);
        }
        else if (controller is not null && FighterMoverManager.isMovable() && moveToTarget(controller, fighter, posV2, controller.getMyBarracks()) is { } mover)
        {
            mover.showTargetEffect = monster.builderPos == PlayerManager.player?.position;
        }
    }

    /// <summary>Starts a walk to the point, or turns a walking fighter towards it. Null when it may not move.</summary>
    public MovingBehaviour? moveToTarget(PlayerController controller, Fighter fighter, AstarDef.V2 target, Barrack[] barracks)
    {
        if (PlayerControllerLogic.timeCountDown == 0)
        {
            clearMonster(last_selected_monster_, true, fighter);
            return null;
        }

        var monster = fighter.monster_data;
        if (!FighterMoverManager.isMovable())
        {
            clearMonster(monster, true, fighter);
            return null;
        }

        fighter.modifyChassis(target);
        var mover = MovingBehaviour.moveTo(controller, fighter, time_counter_, target);
        if (mover is null)
        {
            Logger.Assert(false, "no mover:" + monster.name);
            return null;
        }

        if (View.PlayerManager.Instance.CurrentPlayer is { } current && current.isMyMonster(monster))
        {
            last_selected_monster_ = monster;
        }

        mover.Barracks = barracks;
        return mover;
    }

    public void clearMonster(Monster? monster, bool notify, Fighter? fighter)
    {
        if (monster is not null && last_selected_monster_?.monsterID == monster.monsterID)
        {
            last_selected_monster_ = null;
        }

        if (notify)
        {
            notifyMoveEnd(monster, fighter);
        }
    }

    public void notifyMoveEnd(Monster? monster, Fighter? fighter)
    {
        if (move_done_handler_ is not { } handler)
        {
            return;
        }

        handler(monster ?? (fighter ?? move_fighter_.fighter)?.monster_data);
    }

    public void Dispose()
    {
        move_fighter_ = Drag.None;
        last_selected_monster_ = null;
    }
}
