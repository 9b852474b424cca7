namespace Ostrel.Game;

// What the battle screen asks of the local player's view.
public sealed partial class PlayerController
{
    /// <summary>Whether a build area of the local player is in sight.</summary>
    /// <param name="angle">Where it lies, for an arrow on the screen that points up at 0.</param>
    public static bool isBarracksVisible(out float angle)
    {
        angle = 0;
        if (View.PlayerManager.Instance.CurrentPlayer is not { } seat || !CameraHelper.kVisibleDetector.Alive())
        {
            return true;
        }

        if (Array.Exists(seat.barracks, area => CameraHelper.kVisibleDetector.isInVision(area.Object.Position, false)))
        {
            return true;
        }

        var way = seat.barracks[0].Object.Position - CameraHelper.getCurrentCenter();
        angle = 360 - (float)(Math.Atan2(way.X, way.Z) * 180 / Math.PI);
        return false;
    }

    /// <summary>The player drags a fighter into the field.</summary>
    /// <param name="x">In pixels.</param>
    public void onUIBuildMonsterEvent(float x, float y, string monsterName, bool isHero, int uiBtnId) =>
        onUISmartBuildMonsterEvent(monsterName, isHero, uiBtnId);

    /// <summary>Builds on the nearest free place.</summary>
    public void onUISmartBuildMonsterEvent(string monsterName, bool isHero, int uiBtnId)
    {
        Monster built = null;
        if (checkBuildAvailable())
        {
            var centre = CameraHelper.getCurrentCenter();
            new BlockFinder(barracks).find(new V2((int)(centre.X * 1000), (int)(centre.Z * 1000)), place =>
            {
                built = UIAction.Instance.createMonster(player_.playerID, monsterName, place.x, place.z);
                if (built != null)
                {
                    player_.postMsg(MsgDir.UI2Logic, MsgID.GeneratePlayerMonster, MsgLevel.CannotDiscard, false, built, place);
                }
            });
        }

        UIManager.OnSceneBuildMonsterResult(uiBtnId, built);
    }

    /// <summary>The fight begins now.</summary>
    public void DebugStartNow()
    {
        ComputeContext.battleManager?.postMsg(MsgDir.UI2Logic, MsgID.StartNow, MsgLevel.CannotDiscard, false, PlayerControllerLogic.timeCountDown - 1);
        PlayerControllerLogic.timeCountDown = 1;
        App._pvcPaused = App.countPaused = false;
    }
}
