using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game;

// Dots on the small map and bars over units, as the logic has last counted them.
public sealed partial class PlayerController
{
    private readonly UIManager.MiniDotInfo[] dotInfos_ = new UIManager.MiniDotInfo[PlayerControllerLogic.MaxMapItems];
    private int dotInfoCount_;

    private readonly LifeBars bars = new();

    /// <summary>The last pass of the logic that was taken.</summary>
    private int mapInfoSaved_;

    private void takeMapInfo()
    {
        // When the battle is over its field stays behind the result, and bars would hang in the air there.
        if (Monster.noNeedToShow_ || ComputeContext.battleManager.table != seat.table)
        {
            dotInfoCount_ = mapInfoSaved_ = 0;
            bars.clear();
            return;
        }

        if (!seat.logic.takeMapInfo(ref mapInfoSaved_, out var dots))
        {
            return;
        }

        dotInfoCount_ = dots.Length;
        var builds = (RoundStep)seat.table.roundInfo.step_ is RoundStep.Building or RoundStep.PKBuilding;
        for (var i = 0; i < dots.Length; i++)
        {
            var dot = dots[i];
            var isShown = dot.position.uiPosV2 != AstarDef.v2Zero && dot.position.needRender;
            dotInfos_[i] = new UIManager.MiniDotInfo { monsterId = dot.monsterID, color = dot.color, posV2 = isShown ? dot.position.uiPosV2 : dot.logicPosV2 };
            if (isShown && !builds && dot.position.agent_ is { isDrawn: true } view && view.Alive())
            {
                var colour = dot.color == UIManager.DotColor_Red && TeamBase.isOurs(view.getMonsterData()) ? UIManager.DotColor_Blue : dot.color;
                bars.put(view, colour, dot.level, dot.hp / (float)PlayerControllerLogic.MaxHPValue, mapInfoSaved_);
            }
        }

        bars.endPass(mapInfoSaved_);
    }
}
