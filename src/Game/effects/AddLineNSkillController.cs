/*
 * Shows one pooled copy of Perfab as lines through the collected targets, then takes it away
 * again. Targets must be added before the first update in kPlaying, because that step hands the
 * list to the lines once. The states then run from kPlaying through kDeathing to kDeath, one per
 * update at most, and onRelease returns the copy to the pool.
 */
namespace Ostrel.Game;

/// <summary>A skill runs in a line from its caster through all whom it strikes.</summary>
public sealed class AddLineNSkillController : SkillController
{
    /// <summary>How long the lines stay, in seconds.</summary>
    public float lineDestory = 1;

    /// <summary>Of the line above the ground points.</summary>
    public float heroHeight = 1.5f;

    private readonly List<Vector3> targets_ = [];
    private SceneObject? lines_instance_;
    private addline4? addlines_;
    private float live_timer_;

    /// <summary>
    /// The height is added on entry, so changing heroHeight later leaves earlier points as they
    /// are.
    /// </summary>
    public void addTarget(Vector3 point) => targets_.Add(point + new Vector3(0, heroHeight, 0));

    protected override EffectBatcher.HolderType? holderType => null;

    protected override void onAwake() => Perfab?.CreatePool(ObjectPool.kMinPoolLength);

    protected override void _initComponent() => live_timer_ = lineDestory;

    protected override void _onUpdateEvent()
    {
        switch (state_)
        {
            // Without a Perfab nothing is spawned, but the states still run on, so the skill ends
            // after the same time.
            case SkillState.kPlaying:
                lines_instance_ = Perfab?.Spawn(EffectBatcher.Root, Object.Position, Object.Rotation, true);
                addlines_ = lines_instance_?.GetInTree<addline4>();
                addlines_?.initComponent(targets_);
                state_ = SkillState.kDeathing;
                break;
            // With lineDestory 1 and updates of 0.25 s, the fourth update here reaches 0 and the
            // next one releases.
            case SkillState.kDeathing:
                live_timer_ -= Frame.Delta;
                if (live_timer_ <= 0)
                {
                    addlines_?.resetComponent();
                    state_ = SkillState.kDeath;
                }

                break;
            case SkillState.kDeath:
                releaseComponent(true);
                break;
        }
    }

    protected override void onRelease(bool notifyOwner)
    {
        targets_.Clear();
        // Needed for a release that comes before the time is over, when kDeathing hasn't reset the
        // lines yet.
        addlines_?.resetComponent();
        lines_instance_?.Recycle();
        (lines_instance_, addlines_) = (null, null);
    }
}
