using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

// What the player taps on the field. Only the local player's view hears of it.
public sealed partial class PlayerController
{
    /// <summary>Fighters that stand so close together, in logic units, are taken for one place.</summary>
    private const int CellSize = 300;

    private SceneObject? current_selected_obj_;
    private Monster? current_selected_monster_;

    /// <summary>The selection begins with a long press: the player wants to move the fighter.</summary>
    private bool on_hold_touch_;

    private static UITutorialHook? guide => UI_PrefabMgr.isBattle()?.tuhook;

    private static PlayerController? local => View.PlayerManager.Instance.CurrentPlayer is { } view && view.Alive() ? view : null;

    /// <summary>The player's own fighter below the pointer, if he can be moved now.</summary>
    public static Fighter? movableUnderPointer()
    {
        if (local is not { takenSeat: not null } view || PlayerControllerLogic.timeCountDown < 1 || !FighterMoverManager.isMovable()
            || AgentMoveController.isMoving || !CameraHelper.getMouseSelectPos(out var place))
        {
            return null;
        }

        List<Monster> own = [.. Agent.shown.OfType<Fighter>().Select(static fighter => fighter.monster_data).Where(view.isMyMonster)];
        return view.handleMouseSelectResult(AstarDef.v3ToV2(place), own)?.agent as Fighter;
    }

    /// <summary>A drag began on one of the player's own fighters: he goes along, and not the ground.</summary>
    public static void takeAlong(Fighter fighter)
    {
        if (local is { } view && FighterMoverManager.isMovable())
        {
            view.deselect();
            view.on_hold_touch_ = true;
            view.selectCallback(fighter.monster_data, false, out _, true, null, 0);
        }
    }

    /// <summary>Forgets what the player has selected.</summary>
    public static void cleanupPlayerOpt() => local?.deselect();

    /// <summary>The unit has fallen. When it rises for the next round the player has chosen nobody, and no camera runs after it.</summary>
    internal static void forget(Monster fallen)
    {
        if (local is { } view && view.current_selected_monster_ == fallen)
        {
            view.clearSelection();
        }
    }

    /// <summary>Selects a unit or a king, and opens what can be done with it.</summary>
    /// <param name="replayRequest">A record selects it.</param>
    /// <param name="showUpgrade">The menu with the upgrades was opened.</param>
    /// <param name="hook">Hears of the opened menu after an upgrade; may be none.</param>
    /// <param name="upgradeFrom">The monster that it was before the upgrade.</param>
    public void selectCallback(Monster? monster, bool replayRequest, out bool showUpgrade, bool showUI, UITutorialHook? hook, int upgradeFrom)
    {
        showUpgrade = false;
        if (monster == null || guide?.preMonsterSelectAction(monster) == false)
        {
            return;
        }

        var view = monster.agent;
        var thing = monster.isKing ? KingBattle.getKingTransform((KingPos)monster.monsterID) : view.Alive() ? view.transform : null;
        if (!thing.Alive())
        {
            return;
        }

        shadowOf(current_selected_obj_)?.unHit();
        (current_selected_obj_, current_selected_monster_) = (thing, monster);
        if (monster.isKing)
        {
            selectKing(monster);
        }
        else
        {
            shadowOf(thing)?.setHit();
            if (view == null || !takesInHand(view))
            {
                showUpgrade = openMenu(monster, replayRequest, showUI, hook, upgradeFrom);
            }
        }
    }

    /// <summary>The unit among those near a touch that the pointer is on.</summary>
    internal Monster? handleMouseSelectResult(V2 touchPoint, List<Monster> candidates)
    {
        // Where a mate's fighter stands on the player's own one, he means his own.
        var mine = PlayerManager.player.position;
        HashSet<(int, int)> ownPlaces = [];
        foreach (var monster in candidates)
        {
            if (monster is { agentSaved: true, isDead: false, isCountMonster: true, needRender: true } && monster.builderPos == mine)
            {
                ownPlaces.Add(cellOf(monster));
            }
        }

        Monster? best = null;
        var nearest = long.MaxValue;
        foreach (var monster in candidates)
        {
            if (monster.isDead || !monster.needRender || (monster.isCountMonster && monster.builderPos != mine && ownPlaces.Contains(cellOf(monster)))
                || (TuMain.isRunning && TuMain.comm.asksForAnother(monster)))
            {
                continue;
            }

            // From the ground to the head, because who flies is tapped where he is seen.
            var extends = monster.position.boundsExtends with { Y = monster.headerYOffset / 2 };
            var distance = V2.distSquare(monster.uiPosV2, touchPoint);
            if (distance < nearest && CameraHelper.checkMouseSelect(monster.transformPosition, extends))
            {
                (best, nearest) = (monster, distance);
            }
        }

        return best;

        static (int, int) cellOf(Monster monster) => (monster.uiPosV2.x / CellSize, monster.uiPosV2.z / CellSize);
    }

    private static AgentShadow? shadowOf(SceneObject? thing) =>
        !thing.Alive() ? null : thing.Get<Agent>() is { } unit ? unit.getShadow() : thing.Get<KingController>()?.getShadow();

    private void initEventHook()
    {
        InputManager.Instance.onClickEvent += onUIClickEvent;
        InputManager.Instance.onHoldTouch += onHoldTouchEvent;
    }

    private void releaseEventHook()
    {
        InputManager.Instance.onClickEvent -= onUIClickEvent;
        InputManager.Instance.onHoldTouch -= onHoldTouchEvent;
    }

    /// <summary>A long press on a king or on empty ground gets no answer that would end it. It must not make this tap one.</summary>
    private void onUIClickEvent()
    {
        on_hold_touch_ = false;
        checkSelection();
    }

    private void onHoldTouchEvent(Vector2 place)
    {
        on_hold_touch_ = true;
        checkSelection();
    }

    private void checkSelection()
    {
        if (KingController.checkReleaseWave())
        {
            return;
        }

        var before = current_selected_monster_?.uiPosV2 ?? AstarDef.v2Zero;
        if (current_selected_obj_.Alive())
        {
            if (guide?.preMonsterSelectAction(null) == false)
            {
                selectCallback(current_selected_monster_, false, out _, true, null, 0);
                return;
            }

            clearSelection();
        }

        // A king is found at once; the logic knows who else stands there and answers later.
        if (AstarMonsterSearch.monsterSelect(0, before) is { } king)
        {
            selectCallback(king, false, out _, true, null, 0);
        }
    }

    private void takeTouched(V2 touchPoint, List<Monster> candidates)
    {
        if (candidates is { Count: > 0 } && handleMouseSelectResult(touchPoint, candidates) is { } touched)
        {
            selectCallback(touched, false, out _, true, null, 0);
        }

        on_hold_touch_ = false;
    }

    private void deselect()
    {
        clearSelection();
        on_hold_touch_ = false;
    }

    private void clearSelection()
    {
        if (viewFollowMonster_ == current_selected_monster_)
        {
            viewFollowMonster_ = null;
        }

        shadowOf(current_selected_obj_)?.unHit();
        (current_selected_obj_, current_selected_monster_) = (null, null);
    }

    /// <summary>A long press on one of the player's own fighters, or a drag, begins to move it.</summary>
    /// <returns>False for a tap, or somebody else's unit.</returns>
    private bool takesInHand(Agent unit)
    {
        var isHeld = on_hold_touch_;
        on_hold_touch_ = false;
        if (!isHeld || !isMyMonster(unit.monster_data))
        {
            return false;
        }

        if (!AgentMoveController.isMovingMonster(unit.monster_data) && unit is Fighter fighter && FighterMoverManager.isMovable()
            && guide?.preMoveStateStartAction(unit.monster_data) != false)
        {
            // A menu that stayed open would sell this one under the name of another.
            UI_PrefabMgr.isBattle()?.OnMenuClose();
            guide?.moveStateStartAction(unit.monster_data);
            clearSelection();
            FighterMoverManager.startMove(fighter, barracks, true);
        }

        return true;
    }

    private bool openMenu(Monster monster, bool replayRequest, bool showUI, UITutorialHook? hook, int upgradeFrom)
    {
        var isTarget = AttackKing.setKingAttackTarget(monster);
        if (!showUI)
        {
            return false;
        }

        var isWatching = !replayRequest && ComputeContext.battleManager._replay;
        if (isTarget || isWatching || !checkBuildAvailable())
        {
            showMonsterDetailUI();
            return false;
        }

        hook?.upgradeFinishedAction(upgradeFrom, monster, true);
        showUpgradeMonsterUI();
        return true;
    }

    /// <summary>The other side's king can only be touched where the fog is open, and none before the screen offers one's own.</summary>
    private void selectKing(Monster king)
    {
        var isMine = takenSeat != null && king.monsterID == (int)seat.player.eastOrWest;
        if (UI_PrefabMgr.isBattle() is not { btnSwitchHomeAndKing.Active: true } || (!isMine && takenSeat?.logic.enemyKingSelectable != true))
        {
            return;
        }

        shadowOf(current_selected_obj_)?.setHit();
        UIManager.OnClickSceneMonster(king);
        current_selected_obj_?.Need<KingController>().onClicked();
    }
}
