namespace Ostrel.Game;

/// <summary>
/// Steps of the guide about fighters, creeps and the course of the battle. Each shows what to do and waits at the hook until the
/// player has done it. What a step left open is ended when the time to build begins or ends.
/// </summary>
public sealed partial class TuActionJex
{
    /// <summary>So far before a creep stand the fighters whom it attacks.</summary>
    private const float BeforeCreep = 6;

    private const int FoodNote = 139;

    private static TuCommon comm => TuMain.comm;

    private static TuEffect effect => TuMain.effect;

    private static TuHook hook => TuMain.hook;

    public void showNote()
    {
        var para = paraOf(showNote);
        if (para.txtID is [var text, ..])
        {
            effect.showNote(text, true, para.noteAtCenter);
            if (text == FoodNote)
            {
                // It counts the food that is spoken of.
                effect.showUpgradeFoodButton(OpenOrClose.Open);
                effect.enableUpgradeFoodButton(OpenOrClose.Close);
            }
        }

        effect.playSound(para.audioID[0]);
    }

    /// <summary>Creeps have got through to the other side's king.</summary>
    public void showEnemyLeakNote()
    {
        const int lastAssaultNote = 104;
        var para = paraOf(showEnemyLeakNote);
        if (comm.getCurrentRound() >= TuMain.endRound)
        {
            para.txtID[0] = para.audioID[0] = lastAssaultNote;
        }

        effect.showNote(para.txtID[0], true, true);
        effect.playSound(para.audioID[0]);
        if (KingBattle.Instance.getKingMonster(KingBattle.KingPos.East) is { } king)
        {
            CameraHelper.mainCameraLookAt(king.transformPosition);
        }
    }

    [NoCaller("for steps that warn instead of showing")]
    public void showTxtWarning()
    {
        var para = paraOf(showTxtWarning);
        effect.showTxtWarning(para.monsterName, para.txtID[0]);
    }

    /// <summary>Looks at what the other player has built, in a fight at what was sent against him.</summary>
    public void seeOppositingPlayer()
    {
        var units = UIAction.Instance.getPlayerMonsters(comm.isBattleStep, comm.isBattleStep);
        if (units.Count == 0)
        {
            return;
        }

        // The one in their midst: around him stand the others.
        var middle = units.Aggregate(Vector3.Zero, static (sum, one) => sum + one.transformPosition) / units.Count;
        var unit = units.MinBy(one => VectorHelper.DistanceIgnoreY(one.transformPosition, middle))!;

        var place = unit.transformPosition;
        if (unit.agent is { } view && view.Alive())
        {
            view.syncPositionFromLogic();
        }
        else
        {
            unit.updateUIPosition(ref place);
        }

        // A window that is still open would lie over them.
        effect.closeSelectAndMoveState();
        var para = paraOf(seeOppositingPlayer);
        effect.showNote(para.txtID[0], true, true);
        effect.playSound(para.audioID[0]);
        comm.changeCameraView(unit.transformPosition, false, unit, false, comm.isBattleStep ? new Vector3(0, 0, -BeforeCreep) : default);
    }

    private static TuParameter paraOf(Action action) => TuMain.getPara(action, null);
}
