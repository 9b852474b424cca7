namespace Ostrel.Game;

// The guide leads the camera to what it speaks of.
public sealed partial class TuCommon
{
    private const float MoveDelaySec = 0.5f;
    private const float ZoomTimesPerSec = 40, ZoomDuration = 2;

    /// <summary>The camera counts as there when so little is left.</summary>
    private const float Near = 0.01f;

    /// <summary>The notes hang over the far end of the lane: the camera looks so much farther.</summary>
    private const float BelowNotes = 9;

    private readonly FollowInfo followInfo_ = new();

    /// <summary>Where the fighter who is to be built does best; none while nobody is.</summary>
    public Vector3? placeToBuild;

    /// <param name="blockUI">The camera comes back when the player moves it.</param>
    /// <param name="alwaysFollow">Followed as long as it lives; may be none.</param>
    /// <param name="inViewIsOK">The camera stands still as soon as it sees the place.</param>
    /// <param name="beside">From the place to where there is more to see: the camera looks there.</param>
    public void changeCameraView(Vector3 lookAtPos, bool blockUI, Monster? alwaysFollow, bool inViewIsOK, Vector3 beside = default) =>
        followInfo_.start(lookAtPos, blockUI, alwaysFollow, inViewIsOK, beside);

    /// <summary>Each fight begins in the picture, wherever the player has looked.</summary>
    public void lookAtFight()
    {
        UIManager.SetUIModeGoHome();

        // Whoever has just been moved is still selected, and the camera would go with him and leave the fight behind the notes.
        PlayerController.cleanupPlayerOpt();
        if (View.PlayerManager.Instance.CurrentPlayer is { } view)
        {
            // Farther back with whoever was built there last, but not ahead with a mine: the army behind it would fight behind the cards.
            var look = view.buildLookPos();
            changeCameraView(look with { Z = Math.Min(look.Z, view.home.Z) + BelowNotes }, false, null, false);
        }
    }

    public void closeViewFollow() => followInfo_.reset();

    /// <summary>Once a frame.</summary>
    public void viewFollow()
    {
        var target = followInfo_.target;
        if (target.X == 0 || target.Z == 0 || followInfo_.lostControl || CameraHelper.MainCamera is not { } camera)
        {
            followInfo_.reset();
            return;
        }

        var isSeen = CameraHelper.isInVision(target, true);
        followInfo_.followReached |= isSeen;
        if (!isSeen && !followInfo_.monsterFollowing)
        {
            CameraHelper.mainCameraLookAt(target + followInfo_.beside);
            followInfo_.forceBack();
            return;
        }

        if (followInfo_.lastOP != 0 && UIManager.sceneCamChangedTimes != followInfo_.lastOP)
        {
            followInfo_.viewChangedByOther(UIManager.sceneCamChangedTimes);
        }

        if (followInfo_.needDelay)
        {
            return;
        }

        if (followInfo_.inViewIsOK && isInTheOpen(camera, target))
        {
            followInfo_.arrive();
        }
        else
        {
            glideTo(camera.Object, target + followInfo_.beside);
        }
    }

    /// <summary>Goes close to a place for two seconds. Meanwhile the camera isn't the player's.</summary>
    public void zoomIn(Vector3 position)
    {
        hook_.preViewpointChange = preViewpointChange;
        hook_.preViewZoom = preViewZoom;
        TaskManager.scheduler().StartCoroutine(onZoom(position + new Vector3(0, 3, 6)));
    }

    public bool preViewpointChange() => false;

    public bool preViewZoom() => false;

    /// <summary>On the screen, and not behind cards, map and menus. Who is meant stands a little nearer than the place.</summary>
    private static bool isInTheOpen(Camera camera, Vector3 place)
    {
        var pixel = camera.WorldToScreen(place);
        return pixel.X / Screen.Width is > 0.12f and < 0.76f && pixel.Y / Screen.Height is > 0.42f and < 0.85f;
    }

    private void glideTo(SceneObject camera, Vector3 target)
    {
        var goal = CameraHelper.placeToSee(target);
        if (Vector3.Distance(goal, camera.Position) < Near)
        {
            followInfo_.arrive();
            return;
        }

        camera.Position = CameraHelper.glide(camera.Position, goal, ref followInfo_.velocity, MoveDelaySec);
        followInfo_.lastOP = UIManager.NoticeSceneCamChanged();
    }

    private IEnumerator onZoom(Vector3 target)
    {
        const float interval = 1 / ZoomTimesPerSec;
        const int times = (int)(ZoomTimesPerSec * ZoomDuration);
        var (highest, lowest) = (CameraHelper.kDefaultHight, CameraHelper.kMinHight * 2 - CameraHelper.kDefaultHight);
        for (var i = 1; i <= times; i++)
        {
            yield return interval;

            // The battle may be over.
            if (!TuMain.isRunning || TuMain.comm != this)
            {
                yield break;
            }

            CameraHelper.mainCameraLookAt(target, highest + (lowest - highest) * i / times);
        }

        var fighters = UIAction.Instance.getPlayerMonsters(true, false);
        var view = View.PlayerManager.Instance.CurrentPlayer;
        var look = fighters.Count > 0 ? fighters[0].originalBuildPosition - new Vector3(0, 0, 6) : view?.buildLookPos() ?? target;
        CameraHelper.mainCameraLookAt(look, highest);
        (hook_.preViewpointChange, hook_.preViewZoom) = (null, null);

        // Meanwhile his wave may have fallen, and he has left the lane.
        if (!isBuildStep)
        {
            view?.saveCameraFollowMonster(fighters.Find(static fighter => !fighter.isDead));
        }
    }
}
