namespace Ostrel.Game;

/// <summary>Where the guide leads the camera, and who else has moved it meanwhile.</summary>
public sealed class FollowInfo
{
    private const float PauseSeconds = 3;

    /// <summary>Kept by the glide from frame to frame.</summary>
    public Vector3 velocity;

    /// <summary>The count of camera moves after the guide's own last one; 0 before it.</summary>
    public int lastOP;
    public bool followReached;

    /// <summary>From the target to where the camera looks.</summary>
    public Vector3 beside;

    private Vector3 target_;

    /// <summary>The camera comes back when the player has moved it.</summary>
    private bool block_;

    /// <summary>The guide leaves the camera alone until then.</summary>
    private float delayTo_;
    private bool inViewIsOK_;
    private Monster? followMonster_;
    private bool buildFollow_;

    public Vector3 target
    {
        get
        {
            if (followMonster_ is not { } followed)
            {
                return target_;
            }

            if (followed.agent is { } view && view.Alive())
            {
                view.syncPositionFromLogic();
                return followed.transformPosition;
            }

            var place = followed.transformPosition;
            followed.updateUIPosition(ref place);
            return place;
        }
    }

    public bool monsterFollowing => followMonster_ is { isDead: false };

    /// <summary>It is enough that the camera sees the target.</summary>
    public bool inViewIsOK => inViewIsOK_;

    public bool needDelay => !isOnTheWay && delayTo_ != 0 && Frame.Time < delayTo_;

    public bool lostControl => isOnTheWay
        ? TuMain.comm.isBuildStep != buildFollow_
        : lastOP != 0 && !block_ && UIManager.sceneCamChangedTimes != lastOP;

    /// <summary>Nothing stops the camera on its way to a living unit.</summary>
    private bool isOnTheWay => monsterFollowing && !followReached;

    public void start(Vector3 lookAtPos, bool blockUI, Monster? alwaysFollow, bool inViewIsOK, Vector3 beside)
    {
        if (lookAtPos.X == 0 || lookAtPos.Z == 0)
        {
            return;
        }

        reset();
        (target_, block_, followMonster_, inViewIsOK_) = (lookAtPos, blockUI, alwaysFollow, inViewIsOK);
        this.beside = beside;
        buildFollow_ = TuMain.comm.isBuildStep;
    }

    public void reset()
    {
        (target_, velocity, beside) = (default, default, default);
        (lastOP, delayTo_, followMonster_) = (0, 0, null);
        (block_, buildFollow_, followReached) = (false, false, false);
    }

    public void unblock() => block_ = false;

    /// <summary>The player may look around for a moment.</summary>
    public void viewChangedByOther(int op) => (delayTo_, velocity, lastOP) = (Frame.Time + PauseSeconds, default, op);

    /// <summary>The camera is where it should be. What only had to be shown once holds it no longer, or it would never go on with the fighters.</summary>
    public void arrive()
    {
        followReached = true;
        if (!block_ && followMonster_ == null)
        {
            reset();
        }
    }

    /// <summary>The camera has been put on the target.</summary>
    public void forceBack() => (velocity, lastOP, delayTo_) = (default, UIManager.NoticeSceneCamChanged(), 0);
}
