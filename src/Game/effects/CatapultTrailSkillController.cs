namespace Ostrel.Game;

/// <summary>A skill leaps from target to target and shows its hit at each: it flies there, or a line reaches out.</summary>
public sealed class CatapultTrailSkillController : SkillController
{
    /// <summary>In tenths of a unit on the ground.</summary>
    private const int kReachedDistance = 10;

    /// <summary>A slow frame must not throw it past its target.</summary>
    private const float LongestStep = 0.05f;

    public SceneObject HitPrefab;
    public float HitDestroyTime;

    /// <summary>Lines in place of a flight; those of its template that are an <see cref="addline"/>.</summary>
    public bool IsLine;

    /// <summary>For how many seconds the first line stands. From there on it is quick.</summary>
    public float lineTime = 1;
    public float moveSpeed = 20;
    public float angle = 10;

    /// <summary>Of the hit above the target point.</summary>
    public float height = 1.5f;

    private readonly Queue<Vector3> targets_ = [];
    private Quaternion move_euler_ = Quaternion.Identity;
    private float line_live_timer_;

    /// <summary>Heard at each target.</summary>
    public int HitAudioID { get; set; } = AudioManager.kInvalidAudioID;

    protected override EffectBatcher.HolderType? holderType => EffectBatcher.HolderType.kMoveable;

    public void addTraget(Vector3 point) => targets_.Enqueue(point);

    protected override void onAwake()
    {
        base.onAwake();
        move_euler_ = ArcFlight.climb(angle);
    }

    protected override void _initComponent()
    {
        if (targets_.Count == 0)
        {
            releaseComponent(true);
            return;
        }

        line_live_timer_ = lineTime;
        drawLine();
    }

    protected override void _onUpdateEvent()
    {
        switch (state_)
        {
            case SkillState.kPlaying when IsLine:
                hold();
                break;
            case SkillState.kPlaying:
                move();
                break;
            case SkillState.kResetRenderer:
                clearRenderers();
                drawLine();
                state_ = SkillState.kPlaying;
                break;
            case SkillState.kDeathing or SkillState.kDeath:
                leave();
                break;
        }
    }

    protected override void onRelease(bool notifyOwner)
    {
        state_ = SkillState.kInitialized;
        targets_.Clear();
    }

    private void move()
    {
        var target = targets_.Peek();
        if ((int)(VectorHelper.DistanceIgnoreY(Object.Position, target) * 10) > kReachedDistance)
        {
            Object.fly(target, move_euler_, moveSpeed * ArcFlight.pace * Math.Min(LongestStep, Frame.Delta));
            return;
        }

        strike(target);
    }

    private void hold()
    {
        if (line_live_timer_ > 0)
        {
            line_live_timer_ -= Frame.Delta;
        }
        else
        {
            strike(targets_.Peek());
        }
    }

    private void drawLine()
    {
        if (IsLine)
        {
            foreach (var renderer in renderers_)
            {
                renderer.Get<addline>()?.initComponent(Object.Position, targets_.Peek());
            }
        }
    }

    private void strike(Vector3 target)
    {
        SkillHitController.create(HitPrefab, target + new Vector3(0, height, 0), Object.Rotation, HitDestroyTime);
        EffectSight.sound(HitAudioID, target, 0);
        targets_.Dequeue();
        state_ = targets_.Count > 0 ? SkillState.kResetRenderer : SkillState.kDeathing;
    }
}
