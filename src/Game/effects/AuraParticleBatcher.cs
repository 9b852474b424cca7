namespace Ostrel.Game;

/// <summary>Lies on the ground below a unit, or stands over its head, for as long as one sees it live.</summary>
public sealed class AuraParticleBatcher : Component, IEffectProvider
{
    /// <summary>What it shows.</summary>
    public SceneObject bullet_prefab_;

    public bool isOverHead;

    private Agent? agent_;
    private IEffectHolder? holder_;

    /// <summary>The holder asks only while it shows on a unit.</summary>
    private Agent shownOn => agent_!;

    public int stepIndex { get; private set; }
    public Vector3 position => shownOn.transform.Position + new Vector3(0, isOverHead ? shownOn.getMonsterData()?.headerYOffset ?? 0 : 0, 0);

    /// <summary>It doesn't turn with the unit.</summary>
    public Quaternion rotation => Quaternion.Identity;
    public Vector3 size => new(shownOn.bodySize);
    public Vector3 originalPosition => position;
    public Quaternion origianlRotation => rotation;

    protected override void OnUpdate()
    {
        agent_ ??= Object.GetInAncestors<Agent>();
        if (agent_ is not { isDrawn: true } || agent_.getMonsterData() is not { isDead: false } || !EffectSight.sees(position))
        {
            leave();
            return;
        }

        stepIndex += Frame.EffectSteps;
        if (holder_ == null)
        {
            holder_ = EffectBatcher.getHolder(bullet_prefab_, EffectBatcher.HolderType.kChangeless);
            holder_?.addProvider(this);
        }
    }

    protected override void OnDisabled() => leave();

    private void leave()
    {
        holder_?.removeProvider(this);
        holder_ = null;
    }
}
