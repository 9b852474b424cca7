namespace Ostrel.Game;

// At the end the camera swings around the local player's king.
public sealed partial class KingAttacker
{
    private const float SwingDegrees = 60, DegreesPerSecond = 60;

    private Routine swing_;

    /// <summary>The fight is over: nobody watches it from close by any more.</summary>
    public void stopZoom()
    {
        if (swing_ != null)
        {
            StopRoutine(swing_);
            swing_ = null;
            battle.kingCamRotating_ = false;
            CameraHelper.MainCamera?.Near = CameraHelper.kNearClipPlane;
        }
    }

    private void showEnd()
    {
        if (App.robotTest)
        {
            return;
        }

        if (side == battle.myKingPos)
        {
            zoomIn();
        }
        else if (battle.getKingTransform(battle.myKingPos) is { } mine && mine.Alive() && mine.Get<KingAttacker>() is { } other)
        {
            if (myData_.isDead)
            {
                other.playWinAnimation();
            }
            else
            {
                other.playDeadAnimation();
            }
        }
    }

    private void zoomIn()
    {
        if (swing_ == null && CameraHelper.MainCamera.Alive())
        {
            UIManager.SetKingControlerInfo(null);
            battle.kingCamRotating_ = true;
            swing_ = StartRoutine(swing());
        }
    }

    private IEnumerator swing()
    {
        for (float passed = 0; CameraHelper.MainCamera.Alive(); passed += Frame.Delta)
        {
            // There and back again.
            var way = passed * DegreesPerSecond % (SwingDegrees * 2);
            lookAt(myData_.transformPosition + new Vector3(0, myData_.headerYOffset / 2, 0), way < SwingDegrees ? way : SwingDegrees * 2 - way);
            yield return null;
        }
    }

    private static void lookAt(Vector3 target, float yaw)
    {
        var camera = CameraHelper.MainCamera;
        camera.Near = CameraHelper.kMinNearClipPlane;
        camera.Object.Position = camera.Object.Position with { Y = CameraHelper.kMinKingHight };
        camera.Object.Angles = CameraHelper.kEuler with { Y = yaw };
        if (CameraHelper.getCenterPosition(target.Y, out var centre))
        {
            camera.Object.Position += (target - centre) with { Y = 0 };
            UIManager.NoticeSceneCamChanged();
        }
    }
}
