namespace Ostrel.Game;

/// <summary>What a hit or a death shows: each use plays from one recording, and all of them are drawn together.</summary>
public sealed class ExplodeParticleBatcher : Component, IEffectProvider
{
    /// <summary>What it shows.</summary>
    public SceneObject prefab_;

    private IEffectHolder? holder_;

    public int stepIndex { get; private set; }
    public Vector3 position { get; private set; }
    public Quaternion rotation { get; private set; }
    public Vector3 originalPosition => position;
    public Quaternion origianlRotation => rotation;

    /// <summary>Begins where its object stands now.</summary>
    public void initComponent()
    {
        leave();
        (position, rotation, stepIndex) = (Object.Position, Object.Rotation, 0);
        holder_ = EffectBatcher.getHolder(prefab_, EffectBatcher.HolderType.kChangeless);
        holder_?.addProvider(this);
    }

    protected override void OnUpdate() => stepIndex += Frame.EffectSteps;

    protected override void OnDisabled() => leave();

    private void leave()
    {
        holder_?.removeProvider(this);
        holder_ = null;
    }
}
