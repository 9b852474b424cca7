namespace Ostrel.Game;

// At the end the camera shows the king that falls, and then the player's own one, who wins or dies.
public sealed partial class KingAttacker
{
    private const float SwingDegrees = 60;

    /// <summary>There, and as long back.</summary>
    private const float SwingSeconds = 3;

    /// <summary>Degrees of the view from top to bottom when the camera has come closest.</summary>
    private const float CloseView = 32;

    /// <summary>Nothing lies before a king, unless the report doesn't come.</summary>
    private const float CurtainSeconds = 6;

    /// <summary>An enemy's fall is seen so long.</summary>
    private const float FallSeconds = 2.6f;

    private Routine? swinging;

    /// <summary>The end has been seen.</summary>
    public void stopZoom()
    {
        if (swinging != null)
        {
            StopRoutine(swinging);
            swinging = null;
            battle.kingCamRotating_ = false;
            showScreen(true);
            CameraHelper.MainCamera?.Near = CameraHelper.kNearClipPlane;
        }
    }

    /// <summary>The player's own king rejoices, or falls, and is seen doing it.</summary>
    public static void switchToMyKing(bool iWin)
    {
        if (KingBattle.getKingTransform(battle.myKingPos) is not { } king || king.Get<KingAttacker>() is not { myData_: not null } mine)
        {
            Logger.Assert(false, "no king of one's own");
            return;
        }

        if (iWin)
        {
            mine.playWinAnimation();
            mine.zoomIn();
        }
        else
        {
            mine.playDeadAnimation();
        }
    }

    private void zoomIn()
    {
        if (!App.robotTest && swinging == null && CameraHelper.MainCamera.Alive())
        {
            UIManager.SetKingControlerInfo(null);
            UI_PrefabMgr.destroyWnd(WND.ALERT_MSG);
            UI_PrefabMgr.isBattle()?.ClearView();
            FoWManager.hideAll(false);
            EnvironmentManager.openAll();
            battle.kingCamRotating_ = true;
            swinging = StartRoutine(swing());
        }
    }

    private IEnumerator swing()
    {
        for (float passed = 0; CameraHelper.MainCamera is { } camera; passed += Frame.Delta)
        {
            var way = (1 - MathF.Cos(passed / SwingSeconds * MathF.PI)) / 2;
            camera.FieldOfView = CameraHelper.kFieldView + (CloseView - CameraHelper.kFieldView) * MathF.Min(1, passed / SwingSeconds);
            lookAtMe(camera, way * SwingDegrees);
            showScreen(passed > CurtainSeconds);
            yield return null;
            if (passed > FallSeconds && side != battle.myKingPos)
            {
                break;
            }
        }

        stopZoom();
        switchToMyKing(true);
    }

    private static void showScreen(bool shown) => UI_PrefabMgr.isBattle()?.Get<Panel>()?.Alpha = shown ? 1 : 0;

    private void lookAtMe(Camera camera, float yaw)
    {
        var target = myData_.transformPosition + new Vector3(0, myData_.headerYOffset / 2, 0);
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
