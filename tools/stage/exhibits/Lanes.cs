/*
 * Prepares a battle in its building phase and looks at it as one of its players. That player
 * becomes the current one before the outline and the way are shown.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class Lanes : Exhibit
{
    public override string About => "the field while eight build: whose lane it is, where one may build, and where the first wave comes from";
    public override float BestMoment => 0.3f;

    public override void Show()
    {
        Ground.Prepare("battle 4v4 1 build");
        FoWManager.hideAll(false);
        // If nobody can be controlled, the first player found will do; without any player this
        // throws.
        var seat = Scenes.All<PlayerController>().Find(static view => view.canControl) ?? Scenes.All<PlayerController>()[0];
        Game.View.PlayerManager.Instance.CurrentPlayer = seat;
        BarrackManager.setOutline(1);
        seat.showWay();
        CameraHelper.mainCameraLookAt(seat.Object.Position - new Vector3(0, 0, 12));
    }
}
