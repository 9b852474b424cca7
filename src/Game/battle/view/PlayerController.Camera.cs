using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game;

// Where the camera looks: while building, and when a unit is worth to be followed.
public sealed partial class PlayerController
{
    /// <summary>In so many seconds the camera reaches whom it follows.</summary>
    private const float FollowSeconds = 2;

    /// <summary>A new round finds the camera elsewhere: from near by it glides home, from far away that would make one dizzy.</summary>
    private const float HomeSeconds = 1.2f, FarFromHome = 110;

    /// <summary>On the small map the camera looks so far beyond a new fighter, if he stands further behind the lane's middle than one sees from there.</summary>
    private const float AheadOnSmallMap = 6, SeenBehind = 10;

    /// <summary>On the large one, from the middle of the picture: there he is well seen between the cards and the clock.</summary>
    private const float WellSeenAside = 20, WellSeenBefore = 9, WellSeenBehind = 16;

    /// <summary>None while the camera is the player's.</summary>
    private Monster? viewFollowMonster_;

    /// <summary>The count of camera moves at the last step. Another one means that the player has moved it.</summary>
    private int lastViewFollowOP_;
    private Vector3 viewFollowVelocity_;

    /// <summary>Where the camera is going as a round begins; none once it is there, or the player's.</summary>
    private Vector3? home;

    /// <summary>Where the player last built, upgraded or moved a fighter; zero for nowhere.</summary>
    private Vector3 lastMonsterOPPos_;

    /// <summary>The player's place; where he holds two seats, the middle between them.</summary>
    private Vector3 basePoint => (App.isHighDifficulty || takenSeat?.table.is2V2 == true) && anchor_2v2.Alive() ? anchor_2v2.Position : Object.Position;

    private Vector3 lastBuildPoint => lastMonsterOPPos_ != default ? lastMonsterOPPos_ : basePoint;

    /// <summary>Nobody plays a battle among computers; whoever shows it leads the camera.</summary>
    private bool leadsCamera => ui_controller_ && !App.robotTest;

    /// <summary>The player takes the camera.</summary>
    /// <returns>False, always.</returns>
    public static bool closeViewFollow()
    {
        if (local is { } view)
        {
            if (view.viewFollowMonster_ != null && view.viewFollowMonster_ == view.current_selected_monster_)
            {
                view.clearSelection();
            }

            (view.viewFollowMonster_, view.watchesFront) = (null, false);
        }

        return false;
    }

    /// <summary>Begins to follow a unit.</summary>
    public void saveCameraFollowMonster(Monster? monster)
    {
        // Whoever is with his king or chooses creeps learns it, too, for when he comes back.
        laneIsOver |= monster is { isCountMonster: false };
        if (!leadsCamera || UI_WndWoodMonsterControler.showMode || UI_Controler_BattleField.kingModeStore || monster is not { destroyed: false, isDead: false })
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

    /// <summary>Where the camera looks while the player builds.</summary>
    public Vector3 buildLookPos() =>
        takenSeat?.table.isTutorial == true ? Object.Position : lastMonsterOPPos_ != default ? lastMonsterOPPos_ : basePoint;

    /// <summary>Where the camera is, or soon will be, if nobody moves it.</summary>
    public static Vector3 restingPlace =>
        local?.home is { } home ? CameraHelper.placeToSee(home) : CameraHelper.MainCamera?.Object.Position ?? default;

    public void resetCameraLookAt()
    {
        if (leadsCamera)
        {
            CameraHelper.mainCameraLookAt(lastBuildPoint);
        }
    }

    /// <summary>A new round begins where the player built last.</summary>
    private void bringCameraHome()
    {
        if (leadsCamera && (lastBuildPoint - CameraHelper.getCurrentCenter() with { Y = lastBuildPoint.Y }).Length() < FarFromHome)
        {
            (home, viewFollowVelocity_, lastViewFollowOP_) = (lastBuildPoint, default, UIManager.sceneCamChangedTimes);
        }
        else
        {
            resetCameraLookAt();
        }
    }

    private void goHome()
    {
        if (this.home is not { } home)
        {
            return;
        }

        if (UIManager.sceneCamChangedTimes != lastViewFollowOP_ || (home - CameraHelper.getCurrentCenter() with { Y = home.Y }).Length() < 0.05f)
        {
            this.home = null;
        }
        else
        {
            glideTo(home, HomeSeconds);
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

    /// <summary>
    /// The camera comes back to where a fighter was built: along the lane, or to the aisle. It stays with its former place as long as he
    /// is well seen from there, and the others are found again where they were in the picture. Along the lane it goes no further than he needs.
    /// </summary>
    private void updateMonsterOPPos(Vector3 position, int yaw)
    {
        var way = position - lastBuildPoint;
        if (!SceneSwitcher.is1V1 && MathF.Abs(way.X) <= WellSeenAside && way.Z is >= -WellSeenBefore and <= WellSeenBehind)
        {
            return;
        }

        yaw = (yaw % 360 + 360) % 360;
        if (yaw is <= 45 or > 135 and < 225)
        {
            // Where one picture shows nearly the whole lane, each round finds the fighters at their places on the screen.
            lastMonsterOPPos_ = Object.Position with
            {
                Z = !SceneSwitcher.is1V1 ? position.Z - Math.Clamp(way.Z, -WellSeenBefore, WellSeenBehind) : position.Z > Object.Position.Z - SeenBehind ? Object.Position.Z : position.Z + AheadOnSmallMap,
            };
        }
        else if (Array.Find(barracks, static area => area.logic.direction.alongAisle) is { } aisle)
        {
            lastMonsterOPPos_ = aisle.Object.Position with { X = position.X };
        }
    }

    /// <summary>The fighters leave the lane: the nearest one takes the camera along, if the player looks that way.</summary>
    private void followOneOf(LinkedList<Monster> monsters)
    {
        laneIsOver = true;
        if (!leadsCamera)
        {
            return;
        }

        var centre = AstarDef.v3ToV2(CameraHelper.getCurrentCenter());
        var nearest = monsters.MinBy(monster => V2.distSquare(monster.uiPosV2, centre));
        if (nearest == null)
        {
            return;
        }

        if (Array.Exists(barracks, area => area.logic.isInside(centre)) || CameraHelper.isInVision(placeNow(nearest), true))
        {
            saveCameraFollowMonster(nearest);
        }
    }

    private void cameraFollow()
    {
        if (!leadsCamera || (App._pvc && App._pvcPaused) || !CameraHelper.MainCamera.Alive())
        {
            return;
        }

        frameFront();
        var step = (RoundStep)(takenSeat?.table.roundInfo.step_ ?? 0);
        if (step is not (RoundStep.Battle or RoundStep.PK) || guide?.preViewpointChangeAction() == false)
        {
            viewFollowMonster_ = null;
            (watchedStep, watchesFront, laneIsOver) = (step, false, false);
            goHome();
            return;
        }

        home = null;
        if (current_selected_monster_ is { isKing: false } selected && selected != viewFollowMonster_ && selected.agent is { isWalking: true })
        {
            saveCameraFollowMonster(selected);
        }

        beginWatch(step);
        var moves = lookAround(step);
        if (viewFollowMonster_ is not { isDead: false } followed)
        {
            viewFollowMonster_ = null;
            followFront(step);
        }
        else if (UIManager.sceneCamChangedTimes != lastViewFollowOP_)
        {
            closeViewFollow();
        }
        else if (moves && placeToFollow(followed, step) is { } goal)
        {
            glideTo(goal, FollowSeconds);
        }
    }

    /// <returns>None when the camera stays where it is.</returns>
    private Vector3? placeToFollow(Monster followed, RoundStep step)
    {
        if (followed.agent is { } view && view.Alive())
        {
            view.syncPositionFromLogic();
        }

        var place = followed.transformPosition;
        var isBelow = step == RoundStep.PK || followed.uiPosY < MonsterPosition.kingPlaneY;
        if (!isBelow && followed.agent is Fighter)
        {
            CameraHelper.mainCameraLookAt(place);
            viewFollowMonster_ = null;

            // He only waits there, and the game brought the player along.
            watchFront();
            return null;
        }

        // Where the unit is going one sees it coming.
        if (followed.agent is { } walker && walker.Alive() && walker.getTargetPosition(out var goal) && isNearer(CameraHelper.getCurrentCenter(), place, goal))
        {
            return null;
        }

        // A creep that has got up there goes for the king.
        return !isBelow && followed.isSystemMonster && KingBattle.Instance.getKingMonster(KingBattle.opposite(followed.kingPos)) is { } king ? king.transformPosition : place;
    }

    private static bool isNearer(Vector3 one, Vector3 other, Vector3 goal) => VectorHelper.DistanceIgnoreY(one, goal) < VectorHelper.DistanceIgnoreY(other, goal);

    private void glideTo(Vector3 place, float seconds)
    {
        var camera = CameraHelper.MainCamera!.Object;
        camera.Position = CameraHelper.glide(camera.Position, CameraHelper.placeToSee(place), ref viewFollowVelocity_, seconds);
        lastViewFollowOP_ = UIManager.NoticeSceneCamChanged();
    }
}
