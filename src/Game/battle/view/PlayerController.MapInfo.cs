using RoundStep = Ostrel.Game.CommandLayer.RoundStep;

namespace Ostrel.Game;

// Dots on the small map and bars over units, as the logic has last counted them.
public sealed partial class PlayerController
{
    private readonly UIManager.MiniDotInfo[] dotInfos_ = new UIManager.MiniDotInfo[PlayerControllerLogic.MaxMapItems];
    private int dotInfoCount_;

    /// <summary>By monster id. A bar stays the same as long as its unit is seen, so that a fight that goes on makes no garbage.</summary>
    private readonly StableIKeyHash<UIManager.HpBarInfo> hpBarHash_ = new();

    /// <summary>The last pass of the logic that was taken.</summary>
    private int mapInfoSaved_;

    private void takeMapInfo()
    {
        if (Monster.noNeedToShow_)
        {
            dotInfoCount_ = mapInfoSaved_ = 0;
            hpBarHash_.Clear();
            UIManager.ClearHpBars();
            return;
        }

        if (!logic_.takeMapInfo(ref mapInfoSaved_, out var dots))
        {
            return;
        }

        dotInfoCount_ = dots.Length;
        var builds = (RoundStep)table_room_.roundInfo.step_ is RoundStep.Building or RoundStep.PKBuilding;
        for (var i = 0; i < dots.Length; i++)
        {
            var dot = dots[i];
            var isShown = dot.position.uiPosV2 != AstarDef.v2Zero && dot.position.needRender;
            dotInfos_[i] = new UIManager.MiniDotInfo { monsterId = dot.monsterID, color = dot.color, posV2 = isShown ? dot.position.uiPosV2 : dot.logicPosV2 };
            if (isShown && !builds && dot.position.agent_ is { isDrawn: true } view && view.Alive())
            {
                showBar(dot, view);
            }
        }

        foreach (var bar in hpBarHash_)
        {
            if (bar.Value.shownAt != mapInfoSaved_)
            {
                hpBarHash_.Remove(bar.Key);
            }
        }
    }

    private void showBar(in PlayerControllerLogic.MapInfo dot, Agent view)
    {
        if (!hpBarHash_.TryGetValue(dot.monsterID, out var bar))
        {
            hpBarHash_[dot.monsterID] = bar = new UIManager.HpBarInfo { isBoss = view.getMonsterData()?.isBoss == true };
        }

        view.syncPositionFromLogic();

        // Seen from above, the far end of a long body reaches over its middle.
        var top = new Vector3(0, dot.position.boundsCenter.Y + dot.position.boundsExtends.Y, dot.position.boundsExtends.Z / 2);
        CameraHelper.kVisibleDetector.worldToScreenPoint(dot.position.uiV3 + top, out bar.position);
        (bar.color, bar.level, bar.hp, bar.shownAt) = (dot.color, dot.level, dot.hp / (float)PlayerControllerLogic.MaxHPValue, mapInfoSaved_);
    }
}
