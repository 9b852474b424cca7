/*
 * Walks one fighter along a planned route while its player may still build. onUpdate prepares the
 * animation, then fixedUpdate plans the route and moves the monster step by step while onUpdate
 * copies its position to the view. On arrival, or when time runs short, the logic half settles the
 * fighter on its target and the view half disposes of the mover. state_ says whose turn it is, and
 * a new target can send the walk back to planning until it is disposed of.
 */
using System.Diagnostics;

namespace Ostrel.Game;

#pragma warning disable RS0030 // This walk is paced by real time and drawn with floats; only its end, a block's centre, counts for the battle.

/// <summary>
/// The walk of one fighter to another block. Its logic half plans the route and moves the monster,
/// its view half shows the fighter walking; the two hand over to each other through one state.
/// </summary>
public sealed class MovingBehaviour : LogicBehaviour, IDisposable
{
    /// <summary>
    /// The view acts on kInitialize, kCancel and kUIDone, the logic on kAdjustTarget and
    /// kLogicDone, and both on kMoving. A state handled by one half makes the other wait.
    /// </summary>
    public enum State
    {
        kUnknown = -1,
        kInitialize = 0,
        kMoving = 1,
        kCancel = 2,
        kLogicDone = 3,
        kUIDone = 4,
        kAdjustTarget = 5,
    }

    private sealed record Walker(PlayerController controller, Fighter fighter, Monster monster, Stopwatch clock);

    private const string WalkClip = "walk";

    /// <summary>Below this many seconds the fighter runs.</summary>
    private const int kMinSecond = 3;
    private const float kNormalSpeed = 1.5f;
    private const float kFastSpeed = 3.0f;

    private readonly Lock state_locker_ = new();
    private State state_ = State.kUnknown;

    /// <summary>Who walks; none before the walk and after it. Each half takes it once a step, because the other one may end the walk meanwhile.</summary>
    private volatile Walker? walker;
    /// <summary>
    /// The waypoint being walked to now, whereas target_v2_ is the end of the whole route.
    /// </summary>
    private Vector3 target_v3_;
    private AstarDef.V2 target_v2_;

    /// <summary>When the last step was taken, in milliseconds.</summary>
    private long last_amount_;

    /// <summary>World units a second.</summary>
    private float move_speed_;
    private AgentAnimation? animation_;
    private ClipState? walk_state_;
    private float old_animation_speed_;
    private bool old_loop;
    private LinkedList<AstarDef.V2>? waypoints_;
    private LinkedListNode<AstarDef.V2>? current_waypoint_;
    private readonly Lock ui_invoker_locker_ = new();
    /// <summary>
    /// View work queued by the logic half; uiUpdateImpl runs it on its next frame.
    /// </summary>
    private Action? ui_invoker_;

    /// <summary>A destination to which no route is planned yet; the zero point for none.</summary>
    private AstarDef.V2 adjust_target_;

    [NoCaller("for a carried fighter that snaps to another area")]
    public Barrack[] Barracks { get; set; } = [];
    public bool showTargetEffect { get; set; } = true;

    public State Current
    {
        get
        {
            lock (state_locker_)
            {
                return state_;
            }
        }
        set
        {
            lock (state_locker_)
            {
                state_ = value;
            }
        }
    }

    public LogicInfo.BehaviourID logicBehaviourID() => LogicInfo.BehaviourID.Monster;

    /// <summary>Sends a fighter on its way, or turns it if it is walking already.</summary>
    public static MovingBehaviour? moveTo(PlayerController controller, Fighter fighter, Stopwatch clock, AstarDef.V2 target)
    {
        var monster = fighter.monster_data;
        // A monster has one mover at a time. A second order redirects it, so the animation isn't
        // prepared again and its remembered settings survive.
        if (monster.getLogicBehaviour<MovingBehaviour>() is { } walking)
        {
            walking.adjustTarget(target, true);
            return walking;
        }

        var mover = monster.addLogicBehaviour<MovingBehaviour>();
        mover?.initBehaviour(controller, fighter, clock, target);
        return mover;
    }

    /// <summary>The centre of the block that holds the point.</summary>
    [NoCaller("for a carried fighter that snaps to another area")]
    public static bool adjustMonsterPosV2(Barrack[] barracks, AstarDef.V2 posV2, out AstarDef.V2 outPos)
    {
        foreach (var barrack in barracks)
        {
            // The first area that holds the point wins. Outside all of them the result is false
            // and the zero point.
            if (barrack.logic.getBlockIndex(posV2.x, posV2.z, out var w, out var h))
            {
                outPos = barrack.logic.getBlockCenter(w, h);
                return true;
            }
        }

        outPos = AstarDef.v2Zero;
        return false;
    }

    public void initBehaviour(PlayerController controller, Fighter fighter, Stopwatch clock, AstarDef.V2 target)
    {
        walker = new Walker(controller, fighter, fighter.monster_data, clock);
        adjust_target_ = target;
        Current = State.kInitialize;
        // Registered last: onUpdate disposes of a mover without a walker, so the walker, target
        // and state must be in place by then.
        OrbitManager.addOrbitMover(onUpdate);
    }

    public void adjustTarget(AstarDef.V2 target, bool checkTarget)
    {
        lock (state_locker_)
        {
            // Only a target still waiting to be planned is ignored as a repeat. Planning resets
            // the field, so ordering the same place again later plans a fresh route.
            if (checkTarget && target == adjust_target_)
            {
                return;
            }

            adjust_target_ = target;

            // A mover that the view hasn't prepared yet starts with the new target.
            if (!checkTarget || state_ != State.kInitialize)
            {
                state_ = State.kAdjustTarget;
            }
        }
    }

    /// <summary>
    /// Ends the walk where the fighter is: the view disposes of the mover and logicDone doesn't
    /// run.
    /// </summary>
    public void cancel() => Current = State.kCancel;

    /// <summary>
    /// Ends the walk as an arrival, so logicDone still puts the fighter on his target if fighters
    /// may move.
    /// </summary>
    public void logicDestroy() => Current = State.kLogicDone;

    /// <summary>The logic half.</summary>
    public void fixedUpdate(LogicObject lo)
    {
        if (this.walker is not { } walker || lo != walker.monster)
        {
            return;
        }

        switch (Current)
        {
            case State.kAdjustTarget:
                adjustTargetImpl(walker);
                break;
            case State.kMoving:
                movingUpdate(walker);
                break;
            case State.kLogicDone:
                logicDone(walker);
                break;
        }
    }

    /// <summary>The view half, once a frame of the main thread.</summary>
    public void onUpdate()
    {
        if (this.walker is not { monster.destroyed: false } walker)
        {
            // The logic half no longer runs and would never end the walk.
            Dispose();
            return;
        }

        switch (Current)
        {
            case State.kInitialize:
                initialzie(walker);
                break;
            case State.kMoving:
                uiUpdateImpl(walker);
                break;
            case State.kCancel:
                Dispose();
                break;
            case State.kUIDone:
                if (AgentMoveController.isMoving)
                {
                    PlayersHelper.showMoveSelfEffectAt(target_v3_);
                }

                Dispose();
                break;
        }
    }

    public void Dispose()
    {
        // Unhooked even without a walker. A repeated call then returns below, so the animation is
        // restored only once.
        OrbitManager.removeOrbitMover(onUpdate);
        if (walker is not { monster: var monster })
        {
            return;
        }

        monster.removeLogicBehaviour(this);
        if (animation_ is not null)
        {
            if (walk_state_ is not null)
            {
                // Clip settings go back before the animation is enabled and set to stand by, while
                // walk_state_ is still held.
                walk_state_.Speed = old_animation_speed_;
                walk_state_.Loop = old_loop;
            }

            animation_.enable = true;
            animation_.standby();
        }

        animation_ = null;
        walk_state_ = null;
        // Drops the monster as the last selected one without raising the move-done event.
        FighterMoverManager.clearMonster(monster);
        walker = null;
    }

    private void adjustTargetImpl(Walker walker)
    {
        AstarDef.V2 target;
        lock (state_locker_)
        {
            // Taken together, so that a target set from now on is planned next.
            target = adjust_target_;
            adjust_target_ = AstarDef.v2Zero;
            state_ = State.kMoving;
        }

        AstarBuildWalk.Instance.findPath(walker.controller, walker.monster.monsterID, walker.monster.logicPosV2, target, out waypoints_);
        // Without a route the fighter walks straight to the target, so the walk still ends there.
        if (waypoints_ is null || waypoints_.Count == 0)
        {
            Logger.Assert(false, "no route in the build area:" + walker.monster.name);
            waypoints_ = new LinkedList<AstarDef.V2>([target]);
        }

        current_waypoint_ = waypoints_.First!;
        target_v2_ = target;
        target_v3_ = AstarDef.v2ToV3(current_waypoint_.Value, 0);
        if (showTargetEffect)
        {
            addInvoker(() => PlayersHelper.showMoveTargetEffectAt(AstarDef.v2ToV3(target_v2_, 0)));
        }

        // Restarts the clock for the steps, or the first one would also cover the time before
        // planning.
        last_amount_ = walker.clock.ElapsedMilliseconds;
    }

    private void movingUpdate(Walker walker)
    {
        var secondsLeft = PlayerControllerLogic.timeCountDown;
        // With less than two seconds left the walk is cut short, and logicDone moves the fighter
        // the rest of the way at once.
        if (!FighterMoverManager.isMovable() || secondsLeft < 2)
        {
            change(State.kMoving, State.kLogicDone);
            return;
        }

        // Faster with every step, so that the fighter arrives before the battle begins.
        if (secondsLeft < kMinSecond)
        {
            // The factor builds up with each step: 1.65 becomes 4.95, then 14.85.
            move_speed_ *= kFastSpeed;
        }

        var position = AstarDef.v2ToV3(walker.monster.logicPosV2, 0);
        // Being near a waypoint is enough to turn to the next; logicDone corrects what is left at
        // the last one.
        if (isNear(position.X, target_v3_.X) && isNear(position.Z, target_v3_.Z))
        {
            current_waypoint_ = current_waypoint_?.Next;
            if (current_waypoint_ is null)
            {
                change(State.kMoving, State.kLogicDone);
                return;
            }

            target_v3_ = AstarDef.v2ToV3(current_waypoint_.Value, 0);
        }

        var way = target_v3_ - position;
        // Degrees from the z axis towards x, brought into 0 to 359: a way along +x gives 90, along
        // -x gives -90 and so 270.
        var yaw = ((int)(Math.Atan2(way.X, way.Z) * 180 / Math.PI) + 360) % 360;
        var now = walker.clock.ElapsedMilliseconds;
        // Milliseconds become seconds: 20 ms at a speed of 1.65 is a step of 0.033.
        var step = (now - last_amount_) / 1000f * move_speed_;
        last_amount_ = now;
        var length = way.Length();
        // A step that would overshoot stops at the waypoint, and a zero length never reaches the
        // division.
        var next = AstarDef.v3ToV2(length <= step || length == 0 ? target_v3_ : position + way / length * step);
        if (AstarPathBehaviour.pathDetailLog || walker.monster.debug)
        {
            Logger.Log($"monsterID={walker.monster.monsterID} move {walker.monster.logicPosV2} => {next}, eulerAngleY={yaw}");
        }

        walker.fighter.moveStep(next, false);
        if (walker.monster.eulerAngleY != yaw)
        {
            walker.monster.eulerAngleY = yaw;
        }
    }

    private void logicDone(Walker walker)
    {
        waypoints_ = null;
        current_waypoint_ = null;
        if (!FighterMoverManager.isMovable())
        {
            // He was put there when the time to build ended, and may have turned to an enemy since.
            change(State.kLogicDone, State.kUIDone);
            return;
        }

        // The exact end of the route, since the walk may stop slightly short of it or be cut off
        // far away.
        var target = target_v2_;
        walker.fighter.moveStep(target, true);
        walker.fighter.modifyChassis(target);
        if (walker.fighter.fighterLogic is { } logic)
        {
            logic.OriginalEulerAngleY = PlayerControllerLogic.facingAt(target, walker.monster);
        }
        else
        {
            Logger.Assert(false, "a fighter without logic:" + walker.monster.name);
        }

        if (AstarPathBehaviour.pathDetailLog || walker.monster.debug)
        {
            Logger.Log($"monsterID={walker.monster.monsterID} move done. posV2={target}, eulerAngleY={walker.monster.eulerAngleY}");
        }

        // Takes effect only if the state is still kLogicDone; a target set during this method is
        // planned instead.
        change(State.kLogicDone, State.kUIDone);
    }

    private void initialzie(Walker walker)
    {
        // A moveSpeed of 100 gives 1.1 times 1.5, or 1.65 world units a second.
        move_speed_ = walker.monster.moveSpeed * 11 / 1000f * kNormalSpeed;
        animation_ = walker.fighter.animation;
        if (animation_ is not null)
        {
            animation_.enable = false;
            walk_state_ = animation_.impl[WalkClip];
            if (walk_state_ is not null)
            {
                old_loop = walk_state_.Loop;
                walk_state_.Loop = true;
                // Remembered as at most 1, and Dispose restores that value. A clip found at 4.5
                // walks at 1.5, runs at 3 and is left at 1.
                old_animation_speed_ = Math.Min(walk_state_.Speed, 1);
                walk_state_.Speed = old_animation_speed_ * kNormalSpeed;
            }

            animation_.impl?.CrossFade(WalkClip);
        }

        // Passing false forces the step from kInitialize to kAdjustTarget; with true the state
        // would stay and no route would be planned.
        adjustTarget(adjust_target_, false);
    }

    private void uiUpdateImpl(Walker walker)
    {
        if (!FighterMoverManager.isMovable())
        {
            change(State.kMoving, State.kLogicDone);
            return;
        }

        // A fighter that isn't drawn skips the rest of the walk. This frame still goes on, so
        // queued view work isn't held back.
        if (!walker.monster.needRender)
        {
            change(State.kMoving, State.kLogicDone);
        }

        if (walk_state_ is not null && PlayerControllerLogic.timeCountDown < kMinSecond)
        {
            // Worked out from the remembered speed, so repeating it each frame doesn't add up as
            // move_speed_ does.
            walk_state_.Speed = old_animation_speed_ * kFastSpeed;
        }

        walker.fighter.syncPositionFromLogic();
        swapInvoker()?.Invoke();
    }

    /// <summary>A new destination that came in the meantime wins.</summary>
    private void change(State from, State to)
    {
        lock (state_locker_)
        {
            if (state_ == from)
            {
                state_ = to;
            }
        }
    }

    private void addInvoker(Action action)
    {
        lock (ui_invoker_locker_)
        {
            ui_invoker_ += action;
        }
    }

    private Action? swapInvoker()
    {
        lock (ui_invoker_locker_)
        {
            // Taken out under the lock and run by the caller after it, so the actions don't hold
            // up the logic half.
            var pending = ui_invoker_;
            ui_invoker_ = null;
            return pending;
        }
    }

    /// <summary>Within a tenth of a world unit.</summary>
    private static bool isNear(float a, float b) => Math.Abs(MathF.Floor(a * 100) - MathF.Floor(b * 100)) <= 10;
}
