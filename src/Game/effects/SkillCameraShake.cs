namespace Ostrel.Game;

/// <summary>A mighty blow shakes the picture, as long as one sees where it falls.</summary>
public sealed class SkillCameraShake : Component
{
    /// <summary>By which the camera rises, one after another.</summary>
    private static readonly float[] yOffsets_ = [-0.1f, -0.1f, -0.1f, 0.1f, 0.1f, 0.1f, 0];

    public float duration_ = 0.6f;

    /// <summary>The local player has set it off, so it shakes wherever he looks.</summary>
    public bool manualEmit_;
    public bool enemyKing_;

    private int round_;
    private byte step_;
    private float timeLeft_;
    private int offsetI_;

    private static RoundInfoPack? now => ComputeContext.battleManager.table?.roundInfo;

    public void shake()
    {
        if ((!EffectSight.sees(Object.Position) && (enemyKing_ || !manualEmit_)) || !CameraHelper.MainCamera.Alive() || now is not { } round)
        {
            return;
        }

        (round_, step_) = (round.curround_, round.step_);
        (timeLeft_, offsetI_) = (duration_, 0);
    }

    public void stop() => timeLeft_ = 0;

    protected override void OnUpdate()
    {
        if (timeLeft_ <= 0)
        {
            return;
        }

        timeLeft_ -= Frame.Delta;
        if (now is not { } round || round.curround_ != round_ || round.step_ != step_ || !CameraHelper.MainCamera.Alive())
        {
            timeLeft_ = 0;
            return;
        }

        for (var step = 0; step < Frame.EffectSteps; step++)
        {
            CameraHelper.sway(yOffsets_[offsetI_]);
            offsetI_ = (offsetI_ + 1) % yOffsets_.Length;
        }
    }
}
