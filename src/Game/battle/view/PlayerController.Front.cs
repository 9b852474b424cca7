using RoundStep = Ostrel.Game.CommandLayer.RoundStep;

namespace Ostrel.Game;

// Fighters run to meet a wave, up to the edge of the picture or out of it: the camera goes along until the player moves it.
public sealed partial class PlayerController
{
    /// <summary>So far from the middle of the picture a fight may be before the camera moves, in world units.</summary>
    private const float Leeway = 2.5f;

    /// <summary>Degrees from top to bottom, for a fight of a few; a crowd takes the whole view.</summary>
    private const float ClosestView = 32;

    /// <summary>World units that stay free around a fight.</summary>
    private const float Margin = 4;
    private const float Calm = 0.8f;

    /// <summary>From the middle of the fight to its farthest blow.</summary>
    private float frontReach_;
    private bool watchesFront_;
    private RoundStep watchedStep_;

    /// <summary>From now on the camera is ours again.</summary>
    public static void watchFront()
    {
        if (local is { } view)
        {
            (view.watchesFront_, view.lastViewFollowOP_, view.viewFollowVelocity_) = (true, UIManager.sceneCamChangedTimes, default);
            view.frontReach_ = float.MaxValue;
        }
    }

    /// <summary>Comes nearer to a fight that it watches, and back afterwards.</summary>
    private void frameFront()
    {
        if (KingBattle.Instance.kingCamRotating_ || CameraHelper.MainCamera is not { } camera)
        {
            return;
        }

        var distance = Vector3.Distance(camera.Object.Position, CameraHelper.getCurrentCenter());
        var fits = 2 * MathF.Atan((frontReach_ + Margin) / distance) * 180 / MathF.PI;
        var wanted = watchesFront_ ? Math.Clamp(fits, ClosestView, CameraHelper.kFieldView) : CameraHelper.kFieldView;
        camera.FieldOfView += (wanted - camera.FieldOfView) * (1 - MathF.Exp(-Frame.Delta * Calm));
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
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var view in Agent.shown)
        {
            if (view.getMonsterData() is { isDead: false, imFighting: { isDead: false } struck } monster
                && (step == RoundStep.PK || (monster.isCountMonster && monster.builderPos == player_.position)))
            {
                var blow = (monster.transformPosition + struck.transformPosition) / 2;
                (low, high) = (Vector3.Min(low, blow), Vector3.Max(high, blow));
            }
        }

        if (low.X > high.X)
        {
            return null;
        }

        frontReach_ = Vector3.Distance(low, high) / 2;
        return (low + high) / 2;
    }
}
