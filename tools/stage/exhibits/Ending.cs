/*
 * Prepares a battle and at once lets the king opposite one's own fall. Three steps of the battle
 * are then run by hand, so that the fall is under way when Show returns.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class Ending : Exhibit
{
    public override string About => "the last seconds of a battle: the enemy's king falls, then one's own rejoices";
    public override float BestMoment => 4.4f;

    public override void Show()
    {
        Ground.Prepare("battle 1v1 3 fight");

        // Nobody leads the camera in a battle among computers.
        App.robotTest = false;
        Showdown.fall(ComputeContext.battleManager.table!, KingBattle.opposite(KingBattle.Instance.myKingPos));
        // Each step is followed by one count of LogicTime, so that the battle's clock keeps up
        // with its steps.
        for (var i = 0; i < 3; i++)
        {
            Ground.Battle!.fixedUpdate();
            LogicTime.incFrameCount();
        }
    }
}
