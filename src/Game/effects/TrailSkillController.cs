namespace Ostrel.Game;

/// <summary>A skill flies in an arc to a place and shows its hit there.</summary>
public sealed class TrailSkillController : SkillController
{
    public SceneObject HitPrefab;

    /// <summary>How long the hit shows, in seconds.</summary>
    public float HitDestroyTime;

    /// <summary>How much larger than its template the hit shows.</summary>
    public float HitSize = 1;
    public float moveSpeed = 40;

    /// <summary>Degrees by which it aims above the target.</summary>
    public float moveBeginAngle = 10;

    /// <summary>Of the hit above the target point.</summary>
    public float height = 1.5f;

    /// <summary>In tenths of a unit on the ground.</summary>
    public float reachedDistance = 3;

    private Quaternion move_euler_;

    public Vector3 TargetPosition { get; set; }

    /// <summary>Heard where it arrives.</summary>
    public int HitAudioID { get; set; } = AudioManager.kInvalidAudioID;

    protected override EffectBatcher.HolderType? holderType => EffectBatcher.HolderType.kMoveable;

    protected override void onAwake()
    {
        base.onAwake();
        move_euler_ = ArcFlight.climb(moveBeginAngle);
    }

    protected override void _initComponent() { }

    protected override void _onUpdateEvent()
    {
        switch (state_)
        {
            case SkillState.kPlaying:
                move();
                break;
            case SkillState.kDeathing or SkillState.kDeath:
                leave();
                break;
        }
    }

    protected override void onRelease(bool notifyOwner) => state_ = SkillState.kInitialized;

    private void move()
    {
        if ((int)(VectorHelper.DistanceIgnoreY(Object.Position, TargetPosition) * 10) <= reachedDistance)
        {
            SkillHitController.create(HitPrefab, TargetPosition + new Vector3(0, height, 0), Object.Rotation, HitDestroyTime, HitSize);
            EffectSight.sound(HitAudioID, TargetPosition, 0);
            state_ = SkillState.kDeathing;
        }

        Object.fly(TargetPosition, move_euler_, moveSpeed * ArcFlight.pace * Frame.Delta);
    }
}
