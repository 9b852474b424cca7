using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game;

// Where the camera looks: while building, and when a unit is worth to be followed.
public sealed partial class PlayerController
{
    /// <summary>In so many seconds the camera reaches whom it follows. By as much it stays behind: in two, fast creeps run out of the picture.</summary>
    private const float FollowSeconds = 1;

    /// <summary>So far beyond the army's middle the camera looks, towards the end of the lane from which the creeps come.</summary>
    private const float BeyondArmy = 6;

    /// <summary>So far before the foremost fighter creeps are met that fight hand to hand.</summary>
    private const float BeforeArmy = 6;

    /// <summary>Creeps that shoot stay back by so many of their ranges: they stand in rows, and the tall ones fly.</summary>
    private const float CreepRanges = 1.5f;

    /// <summary>What the cards leave of the ground, from the middle of the picture on, when the camera flies as high as it can.</summary>
    private const float SeenBelow = 12;

    /// <summary>Of that ground a record's bar hides so much more than the top bar.</summary>
    private const float BehindRecordBar = 4.5f;

    /// <summary>Whoever stands below the top bar has so much room, from low too.</summary>
    private const float RoomToStand = 4;

    /// <summary>What the top bar leaves, with room for whoever stands there. A flat view sees farther.</summary>
    private static float seenAbove => (SceneSwitcher.is1V1 ? 20 : 18.5f) - (ComputeContext.battleManager._replay ? BehindRecordBar : 0);

    /// <summary>Nearer to its fight the camera needn't go.</summary>
    private const float AtFight = 0.5f;

    /// <summary>A fight that comes so near to what hides it moves the camera.</summary>
    private const float FightMargin = 4;

    /// <summary>So often the camera asks where the fight is.</summary>
    private const float ArmySeconds = 0.5f;

    /// <summary>None while the camera is the player's.</summary>
    private Monster? viewFollowMonster_;

    /// <summary>The count of camera moves at the last step. Another one means that the player has moved it.</summary>
    private int lastViewFollowOP_;
    private Vector3 viewFollowVelocity_;

    /// <summary>Where the player sees his fight. None once he has moved the camera, or it goes with somebody.</summary>
    private Vector3? fightView;
    private float fightViewUntil;
    private bool isFightShown;

    /// <summary>Units left the lane while the list of creeps had the camera. They say so once a round.</summary>
    private Action? followAfterList_;

    /// <summary>The player's place; where he holds two seats, the middle between them.</summary>
    private Vector3 basePoint => (App.isHighDifficulty || takenSeat?.table.is2V2 == true) && anchor_2v2.Alive() ? anchor_2v2.Position : Object.Position;

    /// <summary>Nobody plays a battle among computers; whoever shows it leads the camera.</summary>
    private bool leadsCamera => ui_controller_ && !App.robotTest;

    /// <summary>Whom the camera goes with; none while it is the player's.</summary>
    public Monster? followed => viewFollowMonster_;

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

            view.viewFollowMonster_ = null;
        }

        return false;
    }

    /// <summary>Somebody has borrowed the camera and brought it back: it goes on with whom it went with.</summary>
    internal void goOnFollowing()
    {
        lastViewFollowOP_ = UIManager.sceneCamChangedTimes;
        followAfterList_?.Invoke();
        followAfterList_ = null;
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

    /// <summary>Where each round begins, and whoever comes home: with the player's fighters at their places, above the cards.</summary>
    /// <param name="newPlace">Of a fighter who has just been built: his view comes a moment later.</param>
    public Vector3 buildLookPos(Vector3? newPlace = null)
    {
        var table = takenSeat?.table;
        return table is { isTutorial: true } ? Object.Position : table?.roundInfo.step_ == (byte)RoundStep.Battle ? fightLookPos() : lookPos(0, seenAbove, newPlace);
    }

    /// <summary>The army, and the ground on which it meets the creeps.</summary>
    /// <param name="above">What is left of the ground above the middle of the picture, where something else hides more than the top bar.</param>
    public Vector3 fightLookPos(float? above = null) => lookPos(BeforeArmy + CreepRanges * creepRange(), above ?? seenAbove);

    private float forward => MathF.Sign(creep_spawner.Object.Position.Z - Object.Position.Z);

    private IEnumerable<Fighter> army => defenser_root_.GetAllInTree<Fighter>(true);

    /// <param name="before">So much ground before the foremost fighter is seen in any case.</param>
    private Vector3 lookPos(float before, float above, Vector3? newPlace = null)
    {
        Vector3[] places = [.. army.Select(static fighter => fighter.originalBuildPosition)];
        if (newPlace is { } added)
        {
            places = [.. places, added];
        }

        var middle = places.Length > 0 ? places.Aggregate(Vector3.Add) / places.Length : basePoint;
        return withInSight(middle + new Vector3(0, 0, forward * BeyondArmy), places, before, above, SeenBelow);
    }

    /// <summary>While the fight goes on, the camera moves no more than it has to. It sees whoever fights, or waits for the creeps.</summary>
    private Vector3 keepInSight(Vector3 look)
    {
        var living = army.Select(static fighter => fighter.getMonsterData()).OfType<Monster>().Where(static monster => monster is { isDead: false, leaked: false }).ToList();
        var fighting = living.Where(static monster => monster.imFighting != null).ToList();
        var seen = fighting.Count > 0 ? fighting.Concat(fighting.Select(static monster => monster.imFighting).OfType<Monster>()) : living;
        return withInSight(look, [.. seen.Select(static monster => AstarDef.v2ToV3(monster.logicPosV2, 0))], 0, seenAbove - FightMargin, SeenBelow - FightMargin);
    }

    /// <summary>Nobody stands behind the cards. Where the army is too deep for one picture, its fight goes first.</summary>
    private Vector3 withInSight(Vector3 look, Vector3[] places, float before, float above, float below)
    {
        if (places.Length > 0)
        {
            // Whoever has come nearer sees less of the ground.
            var part = CameraHelper.heightPart;
            (above, below) = ((above + RoomToStand) * part - RoomToStand, below * part);
            var rear = places.Min(place => place.Z * forward) * forward;
            var front = (places.Max(place => place.Z * forward) + before) * forward;
            look.Z = clamp(clamp(look.Z, rear), front);
        }

        return look;

        float clamp(float look, float place) => Math.Clamp(look, place - above, place + below);
    }

    /// <summary>From how far this round's creeps fight.</summary>
    private float creepRange()
    {
        var data = ComputeContext.scriptDataManager;
        var creep = data.getLevelInfo(takenSeat?.table.roundInfo.curround_ ?? 0) is { monsterName.Length: > 0 } round ? data.getMonsterBasic(round.monsterName) : null;
        return (creep?.attackRange ?? 0) * AstarDef.RangeUnit / 1000f;
    }

    public void resetCameraLookAt()
    {
        if (leadsCamera)
        {
            CameraHelper.mainCameraLookAt(buildLookPos());
            isFightShown = false;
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
            resetCameraLookAt();
        }
        else if (KingBattle.getKingTransform(KingBattle.Instance.myKingPos) is { } king && king.Alive())
        {
            CameraHelper.mainCameraLookAt(king.Position);
        }
    }

    /// <summary>Nobody defends the lane any more: the camera goes with the creeps.</summary>
    private void followCreep(Monster creep)
    {
        if (UI_WndWoodMonsterControler.hasCamera)
        {
            followAfterList_ = () => saveCameraFollowMonster(creep.isDead ? nextAfter(creep) : creep);
            return;
        }

        saveCameraFollowMonster(creep);
    }

    /// <summary>The fighters leave the lane: the nearest one takes the camera along, if the player looks that way.</summary>
    private void followOneOf(LinkedList<Monster> monsters)
    {
        if (!leadsCamera)
        {
            return;
        }

        if (UI_WndWoodMonsterControler.hasCamera)
        {
            followAfterList_ = () => followOneOf(monsters);
            return;
        }

        var centre = AstarDef.v3ToV2(CameraHelper.getCurrentCenter());
        var nearest = monsters.MinBy(monster => V2.distSquare(monster.uiPosV2, centre));
        if (nearest != null && looksHome(placeNow(nearest)))
        {
            saveCameraFollowMonster(nearest);
        }
    }

    /// <summary>The player sees his field, or what happens beside it.</summary>
    private bool looksHome(Vector3 happening)
    {
        var centre = AstarDef.v3ToV2(CameraHelper.getCurrentCenter());
        return Array.Exists(barracks, area => area.logic.isInside(centre)) || CameraHelper.isInVision(happening, true);
    }

    private void cameraFollow()
    {
        if (!leadsCamera || (App._pvc && App._pvcPaused) || !CameraHelper.MainCamera.Alive())
        {
            return;
        }

        var step = (RoundStep)(takenSeat?.table.roundInfo.step_ ?? 0);
        if (step is not (RoundStep.Battle or RoundStep.PK) || guide?.preViewpointChangeAction() == false)
        {
            viewFollowMonster_ = null;
            followAfterList_ = null;
            (fightView, isFightShown) = (null, false);
            return;
        }

        if (kingSeenAt != null && Frame.Time >= kingSeenUntil && isKingIdle())
        {
            comeHomeFromKing();
        }

        // The list of creeps brings the camera back.
        if (UI_WndWoodMonsterControler.hasCamera)
        {
            return;
        }

        // Who has looked around beside the list keeps his view.
        followAfterList_ = null;
        if (current_selected_monster_ is { isKing: false } selected && selected != viewFollowMonster_ && selected.agent is { isWalking: true })
        {
            saveCameraFollowMonster(selected);
        }

        if (viewFollowMonster_ is { isDead: true } fallen)
        {
            viewFollowMonster_ = nextAfter(fallen);
        }

        if (viewFollowMonster_ is not { } followed)
        {
            showFight(step);
            return;
        }

        (fightView, isFightShown) = (null, true);
        if (UIManager.sceneCamChangedTimes != lastViewFollowOP_)
        {
            closeViewFollow();
            return;
        }

        Vector3? goal;
        if (step == RoundStep.Battle && followed is { isCountMonster: true, leaked: true } && followed != current_selected_monster_
            && fightBeforeKing() is var (middle, fighter))
        {
            // With whoever stands there the camera stays when they have to look for the next creep.
            viewFollowMonster_ = fighter;
            goal = placeAtKing(middle);
        }
        else
        {
            goal = placeToFollow(followed, step);
        }

        if (goal is { } place)
        {
            glideTo(place);
        }
    }

    /// <summary>
    /// Since the round began its army has grown, and whoever builds looks at his hands. The camera goes to the fight and stays
    /// with it, also when the front rows fall, unless the player looks elsewhere.
    /// </summary>
    private void showFight(RoundStep step)
    {
        if (!isFightShown)
        {
            isFightShown = true;
            var place = fightLookPos();
            if (step == RoundStep.Battle && takenSeat?.table.isTutorial == false && looksHome(place))
            {
                (fightView, fightViewUntil) = (place, Frame.Time + ArmySeconds);
                (lastViewFollowOP_, viewFollowVelocity_) = (UIManager.sceneCamChangedTimes, default);
            }
        }

        if (UIManager.sceneCamChangedTimes != lastViewFollowOP_)
        {
            fightView = null;
        }

        if (fightView is not { } goal)
        {
            return;
        }

        if (Frame.Time >= fightViewUntil)
        {
            (fightView, fightViewUntil) = (keepInSight(goal), Frame.Time + ArmySeconds);
        }

        if (VectorHelper.DistanceIgnoreY(CameraHelper.getCurrentCenter(), goal) > AtFight)
        {
            glideTo(goal);
        }
    }

    /// <summary>When the last creep of a lost lane has fallen on its way, or the last fighter after his lane's fight, only the king is left to be looked after.</summary>
    private Monster? nextAfter(Monster fallen) => comradeOf(fallen) ?? fallen switch
    {
        { isKing: true } => null,
        { isCountMonster: false } => kingBefore(fallen),
        _ when takenSeat?.table.roundInfo.step_ == (byte)RoundStep.Battle && (fallen.leaked || !Agent.shown.Exists(creepInLane)) => KingBattle.Instance.getKingMonster(fallen.kingPos),
        _ => null,
    };

    private bool creepInLane(Agent view) =>
        view.getMonsterData() is { isDead: false, isSystemMonster: true, leaked: false } creep && creep.sendToPlayerPos == seat.player.position;

    /// <summary>Whom a creep goes for.</summary>
    private static Monster? kingBefore(Monster creep) => KingBattle.Instance.getKingMonster(KingBattle.opposite(creep.kingPos));

    /// <summary>Creeps march on when the one whom the camera goes with falls, and so do the player's fighters.</summary>
    private static Monster? comradeOf(Monster fallen) => Agent.shown.Select(static view => view.getMonsterData())
        .Where(other => other is { isDead: false, isKing: false } && other.isCountMonster == fallen.isCountMonster
            && (fallen.isCountMonster ? other.builderPos == fallen.builderPos : other.sendToPlayerPos == fallen.sendToPlayerPos))
        .MinBy(other => VectorHelper.DistanceIgnoreY(other.transformPosition, fallen.transformPosition));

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
            // He has come through the portal. From there on he waits, and then goes to meet the creeps, or others do.
            return placeAtKing(place);
        }

        // Where the unit is going one sees it coming. Up there it has only the king before it, whatever its way says.
        if (isBelow && followed.agent is { } walker && walker.Alive() && walker.getTargetPosition(out var goal) && isNearer(CameraHelper.getCurrentCenter(), place, goal))
        {
            return null;
        }

        // A creep that has got up there goes for the king, but first it may have to fight for its way.
        return !isBelow && followed.isSystemMonster && kingBefore(followed) is { } king && VectorHelper.DistanceIgnoreY(place, king.transformPosition) < SeenBelow
            ? king.transformPosition : place;
    }

    /// <summary>The king's yard is far from the lane: the camera doesn't glide there, it is there.</summary>
    /// <returns>None when the camera has just got there.</returns>
    private Vector3? placeAtKing(Vector3 place)
    {
        var seen = CameraHelper.groundBehind(place);
        if (CameraHelper.isInVision(place, true))
        {
            return seen;
        }

        lastViewFollowOP_ = CameraHelper.mainCameraLookAt(seen);
        viewFollowVelocity_ = default;
        return null;
    }

    /// <summary>The middle of all fights of the player's army at its king, and who stands there. Whoever follows an archer doesn't see at whom the others strike.</summary>
    private (Vector3 middle, Monster fighter)? fightBeforeKing()
    {
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var view in Agent.shown)
        {
            if (fightsBeforeKing(view))
            {
                sum += placeNow(view.getMonsterData()) + placeNow(view.getMonsterData().imFighting!);
                count += 2;
            }
        }

        if (count == 0)
        {
            return null;
        }

        var middle = sum / count;
        return (middle, Agent.shown.Where(fightsBeforeKing).Select(static view => view.getMonsterData()).MinBy(fighter => VectorHelper.DistanceIgnoreY(placeNow(fighter), middle))!);
    }

    private bool fightsBeforeKing(Agent view) =>
        view.getMonsterData() is { isCountMonster: true, isDead: false, leaked: true, imFighting: { isDead: false } } fighter && isMyMonster(fighter);

    private static bool isNearer(Vector3 one, Vector3 other, Vector3 goal) => VectorHelper.DistanceIgnoreY(one, goal) < VectorHelper.DistanceIgnoreY(other, goal);

    private void glideTo(Vector3 place)
    {
        var camera = CameraHelper.MainCamera!.Object;
        camera.Position = CameraHelper.glide(camera.Position, CameraHelper.placeToSee(place), ref viewFollowVelocity_, FollowSeconds / (int)FrameManager.playSpeed);
        lastViewFollowOP_ = UIManager.NoticeSceneCamChanged();
    }
}
