using RoundStep = Ostrel.Game.CommandLayer.RoundStep;

namespace Ostrel.Game;

// Fighters run to meet a wave, up to the edge of the picture or out of it: the camera goes along until the player moves it.
public sealed partial class PlayerController
{
    /// <summary>So far from the middle of the picture a fight may be before the camera moves, in world units.</summary>
    private const float Leeway = 2.5f;

    private bool watchesFront_;
    private RoundStep watchedStep_;

    /// <summary>From now on the camera is ours again.</summary>
    public static void watchFront()
    {
        if (local is { } view)
        {
            (view.watchesFront_, view.lastViewFollowOP_, view.viewFollowVelocity_) = (true, UIManager.sceneCamChangedTimes, default);
        }
    }

    private void followFront(RoundStep step)
    {
        if (watchedStep_ != step)
        {
            watchedStep_ = step;
            if (step == RoundStep.Battle && Array.Exists(barracks, static area => CameraHelper.checkIntersects(area.bounds)))
            {
                watchFront();
            }
        }

        watchesFront_ &= UIManager.sceneCamChangedTimes == lastViewFollowOP_ && table_room_ is { isTutorial: false }
            && !UI_Controler_BattleField.kingModeStore && !UI_WndWoodMonsterControler.showMode;
        if (watchesFront_ && front(step) is { } place)
        {
            var way = (place - CameraHelper.getCurrentCenter()) with { Y = 0 };
            var distance = way.Length();
            if (distance > Leeway || viewFollowVelocity_.LengthSquared() > 0.01f)
            {
                glideTo(place - (distance > 0 ? way / distance * Math.Min(distance, Leeway) : default));
            }
        }
    }

    /// <summary>The middle between the player's fighters and whom they strike, in a duel between both armies; none where nobody fights.</summary>
    private Vector3? front(RoundStep step)
    {
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var view in Agent.shown)
        {
            if (view.getMonsterData() is { isDead: false, imFighting: { isDead: false } struck } monster
                && (step == RoundStep.PK || (monster.isCountMonster && monster.builderPos == player_.position)))
            {
                sum += (monster.transformPosition + struck.transformPosition) / 2;
                count++;
            }
        }

        return count > 0 ? sum / count : null;
    }
}
