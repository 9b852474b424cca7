using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game;

// Where the camera looks while the player builds, and with whom it goes while there is a fight.
public sealed partial class PlayerController
{
    /// <summary>In so many seconds the camera reaches whom it follows. By as much it stays behind: in two, fast creeps run out of the picture.</summary>
    private const float FollowSeconds = 1;

    /// <summary>The cards hide what is near. Where the creeps come from there, the camera looks so much towards them.</summary>
    private const float BehindCards = 12;

    /// <summary>The little map reaches so much farther than the cards.</summary>
    private const float BehindMap = 1.5f;

    /// <summary>
    /// How high the army should stand in the picture: above cards and small map, below the plate of a new round, and with its fight below the clock.
    /// </summary>
    private const float LowestRow = 0.2f, BelowPlate = 0.6f, HighestRow = 0.82f;

    /// <summary>None while the camera is the player's.</summary>
    private Monster? viewFollowMonster_;

    /// <summary>The count of camera moves at the last step. Another one means that the player has moved it.</summary>
    private int lastViewFollowOP_;
    private Vector3 viewFollowVelocity_;

    /// <summary>Where the lane is seen with the fighter who was built, upgraded or moved last.</summary>
    private Vector3? lastMonsterOPPos_;

    /// <summary>Whom the camera goes with; none while it is the player's.</summary>
    public Monster? followed => viewFollowMonster_;

    /// <summary>Where each round begins.</summary>
    internal Vector3 home
    {
        get
        {
            var comeFromBelow = takenSeat?.logic.normalFighterDir == 180;
            var look = (lastMonsterOPPos_ ?? basePoint) - new Vector3(0, 0, comeFromBelow ? BehindCards : 0);
            return withArmy(look, comeFromBelow || holdsTwoSeats ? BehindCards : BehindMap);
        }
    }

    private bool holdsTwoSeats => App.isHighDifficulty || takenSeat?.table.is2V2 == true;

    /// <summary>The player's place; where he holds two seats, the middle between them.</summary>
    private Vector3 basePoint => holdsTwoSeats && anchor_2v2.Alive() ? anchor_2v2.Position : Object.Position;

    /// <summary>Nobody plays a battle among computers; whoever shows it leads the camera.</summary>
    private bool leadsCamera => ui_controller_ && !App.robotTest;

    /// <summary>The player takes the camera.</summary>
    /// <returns>False, always.</returns>
    public static bool closeViewFollow()
    {
        if (local is { viewFollowMonster_: { } target } view)
        {
            if (target == view.current_selected_monster_)
            {
                view.clearSelection();
            }

            view.viewFollowMonster_ = null;
        }

        return false;
    }

    /// <summary>Where the player comes back to from his king.</summary>
    public Vector3 buildLookPos() => takenSeat?.table.isTutorial == true ? Object.Position : home;

    public void resetCameraLookAt()
    {
        if (leadsCamera)
        {
            CameraHelper.mainCameraLookAt(home);
        }
    }

    /// <param name="value">0 looks at the build areas, anything else at the player's king.</param>
    public void onUISwithHomeKingEvent(int value)
    {
        if (!ui_controller_ || takenSeat == null)
        {
            return;
        }

        if (value == 0)
        {
            CameraHelper.mainCameraLookAt(buildLookPos());
        }
        else if (KingBattle.getKingTransform(KingBattle.Instance.myKingPos) is { } king && king.Alive())
        {
            CameraHelper.mainCameraLookAt(king.Position);
        }
    }

    /// <summary>Begins to follow a unit.</summary>
    public void saveCameraFollowMonster(Monster? monster)
    {
        if (!leadsCamera || UI_WndWoodMonsterControler.hasCamera || UI_Controler_BattleField.kingModeStore || monster is not { destroyed: false, isDead: false })
        {
            return;
        }

        UIManager.SetUIModeGoHome();
        lastViewFollowOP_ = monster.needRender ? UIManager.sceneCamChangedTimes : CameraHelper.mainCameraLookAt(placeNow(monster));
        viewFollowMonster_ = monster;
        viewFollowVelocity_ = default;
    }

    /// <summary>A unit that nobody has looked at is shown where it was last seen until somebody asks.</summary>
    internal static Vector3 placeNow(Monster monster)
    {
        var place = monster.transformPosition;
        monster.updateUIPosition(ref place);
        return place;
    }

    /// <summary>A fighter was built, upgraded or moved: there the next round begins.</summary>
    /// <param name="yaw">Where he looks, in degrees. Along the lane the camera stays in its middle, and so it does along the aisle.</param>
    internal void updateMonsterOPPos(Vector3 position, float yaw)
    {
        yaw += yaw < 0 ? 360 : yaw >= 360 ? -360 : 0;
        if (yaw is <= 45 or (> 135 and < 225))
        {
            lastMonsterOPPos_ = basePoint with { Z = position.Z };
        }
        else if (Array.Find(barracks, static area => area.logic.direction.alongAisle) is { } aisle)
        {
            lastMonsterOPPos_ = aisle.Object.Position with { X = position.X };
        }
    }

    /// <summary>
    /// Moves the view along the lane, no farther than it has to, until none of the player's fighters there is hidden. In a deep army the upper row may
    /// stand behind the plate, which goes soon, and at worst beside the clock, but nobody stands behind the cards.
    /// </summary>
    /// <param name="below">So much ground before the lowest row is to be seen, too, if the upper one leaves room for it.</param>
    private Vector3 withArmy(Vector3 look, float below)
    {
        const float HalfLane = 14;
        float[] rows = [.. defenser_root_.GetAllInTree<Fighter>(true).Select(static fighter => fighter.originalBuildPosition)
            .Where(place => Math.Abs(place.X - look.X) < HalfLane).Select(static place => place.Z)];

        // Whoever works in his aisle stays there.
        if (rows.Length > 0 && look.X == basePoint.X)
        {
            var centre = CameraHelper.getCurrentCenter().Z;
            var last = rows.Min() - seen(LowestRow);
            var farthest = Math.Clamp(rows.Max() - seen(HighestRow), last - below, last);
            look.Z = Math.Clamp(look.Z, Math.Min(farthest, rows.Max() - seen(BelowPlate)), farthest);

            float seen(float height) => VisibleDetector.getGroundPosition(new Vector2(0, height * Screen.Height)).Z - centre;
        }

        return look;
    }

    /// <summary>The fighters leave the lane: the nearest one takes the camera along, if the player looks that way.</summary>
    private void followOneOf(LinkedList<Monster> monsters)
    {
        var centre = AstarDef.v3ToV2(CameraHelper.getCurrentCenter());
        if (monsters.MinBy(monster => V2.distSquare(monster.uiPosV2, centre)) is { } nearest && (looksAtOwnField() || CameraHelper.isInVision(placeNow(nearest), true)))
        {
            saveCameraFollowMonster(nearest);
        }
    }

    /// <summary>Once a frame.</summary>
    private void cameraFollow()
    {
        if ((App._pvc && App._pvcPaused) || CameraHelper.MainCamera is not { } camera)
        {
            return;
        }

        var step = (RoundStep)seat.table.roundInfo.step_;
        if (step is not (RoundStep.Battle or RoundStep.PK) || guide?.preViewpointChangeAction() == false)
        {
            viewFollowMonster_ = null;
            return;
        }

        // Whoever taps a unit that walks wants to go with it.
        if (current_selected_monster_ is { agent.isWalking: true } selected && selected != viewFollowMonster_ && viewFollowMonster_ is not { isKing: true })
        {
            saveCameraFollowMonster(selected);
        }

        if (viewFollowMonster_ is not { isDead: false } target)
        {
            viewFollowMonster_ = null;
            return;
        }

        if (UIManager.sceneCamChangedTimes != lastViewFollowOP_)
        {
            closeViewFollow();
            return;
        }

        var view = target.agent.Alive() ? target.agent : null;
        view?.syncPositionFromLogic();
        var place = target.transformPosition;
        var isAtKing = step == RoundStep.Battle && target.uiPosY >= MonsterPosition.kingPlaneY;
        if (isAtKing && view is Fighter)
        {
            // There he waits for whoever comes for his king.
            CameraHelper.mainCameraLookAt(KingBattle.Instance.getKingMonster(target.kingPos)?.transformPosition ?? place);
            closeViewFollow();
            return;
        }

        if (isAtKing && target.isSystemMonster && KingBattle.Instance.getKingMonster(KingBattle.opposite(target.kingPos)) is { } prey)
        {
            place = prey.transformPosition;
        }
        else if (view?.getTargetPosition(out var goal) == true && isNearer(CameraHelper.getCurrentCenter(), place, goal))
        {
            // It comes to where the camera looks already.
            return;
        }

        camera.Object.Position = CameraHelper.glide(camera.Object.Position, CameraHelper.placeToSee(place), ref viewFollowVelocity_, FollowSeconds / (int)FrameManager.playSpeed);
        lastViewFollowOP_ = UIManager.NoticeSceneCamChanged();
    }

    private static bool isNearer(Vector3 one, Vector3 other, Vector3 goal) => VectorHelper.DistanceIgnoreY(one, goal) < VectorHelper.DistanceIgnoreY(other, goal);
}
