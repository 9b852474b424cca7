namespace Ostrel.Game;

// What the battle screen asks of the local player's view: new fighters, and the fight at once.
public sealed partial class PlayerController
{
    private const int NoButton = -1;

    /// <summary>So long the taken blocks show after a fighter was refused a place.</summary>
    private const float RefusalSeconds = 1.5f;

    /// <summary>The card whose fighter the player places.</summary>
    private int currentUIDragCreateMonsterBtnID_ = NoButton;

    /// <summary>The player has been told that creeps are harder to hurt in the aisle.</summary>
    private bool showArmorMsg_;

    /// <summary>Whether a build area of the local player is in sight.</summary>
    /// <param name="angle">Where it lies, for an arrow on the screen that points up at 0.</param>
    public static bool isBarracksVisible(out float angle)
    {
        angle = 0;
        if (local is not { } view)
        {
            return false;
        }

        if (Array.Exists(view.barracks, static area => CameraHelper.checkIntersects(area.bounds)))
        {
            return true;
        }

        var way = view.Object.Position - CameraHelper.getCurrentCenter();
        angle = 360 - (float)(Math.Atan2(way.X, way.Z) * 180 / Math.PI);
        return false;
    }

    /// <summary>The middle of the view lies in one of the player's build areas.</summary>
    public bool looksAtOwnField()
    {
        var centre = AstarDef.v3ToV2(CameraHelper.getCurrentCenter());
        return Array.Exists(barracks, area => area.logic.isInside(centre));
    }

    /// <summary>Where a unit is on the screen, in units of the interface from its middle. False for one that isn't drawn.</summary>
    [NoCaller("for marks around a unit on the screen")]
    public static bool getMonsterRect(Monster monster, out Vector2 topLeft, out Vector2 bottomRight)
    {
        topLeft = bottomRight = default;
        if (monster is not { needRender: true } || monster.agent?.getRenderer() is not { } renderer || CameraHelper.MainCamera is not { } camera)
        {
            return false;
        }

        Vector2 one = toInterface(renderer.WorldBounds.Min), other = toInterface(renderer.WorldBounds.Max);
        topLeft = new Vector2(Math.Min(one.X, other.X), Math.Max(one.Y, other.Y));
        bottomRight = new Vector2(Math.Max(one.X, other.X), Math.Min(one.Y, other.Y));
        return true;

        Vector2 toInterface(Vector3 point)
        {
            var pixel = camera.WorldToScreen(point);
            return (new Vector2(pixel.X, pixel.Y) - new Vector2(Screen.Width, Screen.Height) / 2) / InterfaceRoot.PixelsPerUnit;
        }
    }

    /// <summary>The player drags a fighter from its card into the field and places it there.</summary>
    /// <param name="x">In pixels.</param>
    public void onUIBuildMonsterEvent(float x, float y, string monsterName, bool isHero, int uiBtnId)
    {
        currentUIDragCreateMonsterBtnID_ = NoButton;
        if (!ui_controller_ || !checkBuildAvailable() || ModelPrefabs.spawn(monsterName, VisibleDetector.getGroundPosition(new Vector2(x, y))) is not { } figure)
        {
            return;
        }

        currentUIDragCreateMonsterBtnID_ = uiBtnId;
        figure.Name = monsterName;
        figure.Parent = defenser_root_;
        figure.Yaw = seat.logic.normalFighterDir;
        figure.Add<AgentMoveController>().initMoveController(seat.table, monsterName, barracks, onMonsterMovedEvent);
        PlayersHelper.showRangeEfffect(UIAction.Instance.getRange(monsterName) * 2, figure.Position, figure);
    }

    /// <summary>One tap on a card: builds on a free place near the middle of the view.</summary>
    public void onUISmartBuildMonsterEvent(string monsterName, bool isHero, int uiBtnId)
    {
        var centre = AstarDef.v3ToV2(CameraHelper.getCurrentCenter());
        new BlockFinder(barracks).find(centre, place =>
        {
            var monster = build(monsterName, place);
            UIManager.OnSceneBuildMonsterResult(uiBtnId, monster);
            var point = AstarDef.v2ToV3(place, 0);
            if (monster != null && !CameraHelper.isInVision(point, true))
            {
                CameraHelper.mainCameraFollowAt(point);
            }
        });
    }

    /// <summary>The fight begins now.</summary>
    public void DebugStartNow()
    {
        ComputeContext.battleManager.postMsg(MsgDir.UI2Logic, MsgID.StartNow, MsgLevel.CannotDiscard, true, PlayerControllerLogic.timeCountDown - 1);
        PlayerControllerLogic.timeCountDown = 1;
        App._pvcPaused = App.countPaused = false;
    }

    /// <summary>The player let go of a fighter where he can't stand.</summary>
    internal static void sayWhyNot(V2 place, Barrack[] barracks)
    {
        const int Half = BarrackLogic.kBlockHalfWidth;
        V2[] blocks = [new(-Half, -Half), new(-Half, Half), new(Half, -Half), new(Half, Half)];
        var isInside = Array.TrueForAll(blocks, block => MoverHelper.checkInside(place + block, barracks));
        UIManager.OnCreatMonsterError(isInside ? UIErrorHelper.kBuildFighterConflict : UIErrorHelper.kBuildOutside);
        if (local is { } view)
        {
            view.StartRoutine(showPlaces(barracks));
        }
    }

    /// <summary>Whoever lets go quickly has hardly seen which blocks are taken: a fighter needs more of them than his ring covers.</summary>
    private static IEnumerator showPlaces(Barrack[] barracks)
    {
        Array.ForEach(barracks, static area => area.showBlocks());
        var end = Frame.Time + RefusalSeconds;
        yield return Wait.Until(() => AgentMoveController.isMoving || PlayerControllerLogic.timeCountDown < 1 || Frame.Time > end);
        if (!AgentMoveController.isMoving)
        {
            Array.ForEach(barracks, static area => area.hideBlocks());
        }
    }

    /// <summary>The player let go of a new fighter.</summary>
    private void onMonsterMovedEvent(MoveDoneHandler drop)
    {
        // The figure in hand makes room for the fighter's own one.
        drop.gameObject.ReleaseNow();
        Monster? monster = null;
        if (!drop.valid)
        {
            monster = build(drop.monsterName, AstarDef.v3ToV2(drop.position));
        }
        else if (!drop.chassis.isTakenBack && checkBuildAvailable() && PlayerControllerLogic.timeCountDown > 0)
        {
            sayWhyNot(AstarDef.v3ToV2(drop.position), barracks);
        }

        var button = currentUIDragCreateMonsterBtnID_;
        currentUIDragCreateMonsterBtnID_ = NoButton;
        UIManager.OnSceneBuildMonsterResult(button, monster);
        if (monster != null)
        {
            var yaw = seat.logic.getFighterDirection(monster.logicPosV2.x, monster.logicPosV2.z);
            tellOfArmour(yaw, monster.logicPosV2);
            PlayerTips.PlayerBuildMonsterDone = true;
            PlayersHelper.showRangeEfffect(UIAction.Instance.getRange(drop.monsterName) * 2, drop.position, null);
        }
    }

    /// <returns>None when the player can't have it.</returns>
    private Monster? build(string monsterName, V2 place)
    {
        if (PlayerControllerLogic.timeCountDown < 1 || ordered(BattleOrders.build(seat.player, monsterName, place)) is not { } monster)
        {
            return null;
        }

        // The logic takes the fighter in its next frame; until then nobody else may build here.
        var figure = makeFigure(monster, seat.logic.getFighterDirection(place.x, place.z));
        PlayersHelper.showBuildEffectAt(AstarDef.v2ToV3(place, 0), !monster.isHero);
        if (figure.Alive())
        {
            var sounds = UnitSounds.giveTo(figure, monster.basicName);
            AudioManager.playAudio2d(sounds.BornID, sounds.BornDelay);
        }

        return monster;
    }

    /// <summary>
    /// Once: creeps wear more armour in the aisle than before it. The small map's aisle gives them none. The screen may have just said so.
    /// </summary>
    private void tellOfArmour(int yaw, V2 place)
    {
        if (showArmorMsg_ || !seat.logic.isAisleBarrackDir(yaw))
        {
            return;
        }

        showArmorMsg_ = true;
        var text = Texts.Get("guide_txt_121");
        if (AstarViewCompute.XAlongArmor > 0 && AstarObstacles.inArmorPlane(AstarDef.pointToGrid(place)) && !UIManager.IsNoted(text))
        {
            UIManager.ShowAlertMsg(Texts.Get("SystemMsgTitle") + text);
        }
    }
}
