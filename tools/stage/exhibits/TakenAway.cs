/*
 * Prepares a battle, sets the lobby and battle states, and sets the lobby state a second time
 * after 0.6 seconds. The delayed part is a routine, started on the UI_SaveUIRootGameObject
 * instance because an exhibit is no component here.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class TakenAway : Exhibit
{
    public override string About => "a battle that the server ends for somebody: two halves draw apart before the lobby";

    public override float BestMoment => 1.3f;

    public override void Show()
    {
        Ground.Prepare("battle 1v1 3 fight");
        UI_PrefabMgr.setState(UI_PrefabMgr.UISTATE.LOBBY, false);
        UI_PrefabMgr.setState(UI_PrefabMgr.UISTATE.BATTLE, false);
        UI_SaveUIRootGameObject.ins!.StartRoutine(leave());
    }

    private static IEnumerator leave()
    {
        yield return Wait.Seconds(0.6f);
        UI_PrefabMgr.setState(UI_PrefabMgr.UISTATE.LOBBY, false);
    }
}
