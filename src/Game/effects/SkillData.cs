namespace Ostrel.Game;

/// <summary>What the skill of its object's name shows, in the table of a <see cref="SkillCaster"/>. Each part may be missing.</summary>
public sealed class SkillData : Component
{
    /// <summary>On the caster.</summary>
    public SceneObject? CasterPerfab;

    /// <summary>Flies to each opponent.</summary>
    public SceneObject? TrailPrefab;

    /// <summary>On each opponent.</summary>
    public SceneObject? OpponentPrefab;

    /// <summary>Leaps from opponent to opponent.</summary>
    public SceneObject? CatapultTrailPrefab;

    /// <summary>Runs in a line through all opponents.</summary>
    public SceneObject? AddLineNPrefab;

    public void initData()
    {
        CasterPerfab?.CreatePool(ObjectPool.kDefaultPoolLength);
        OpponentPrefab?.CreatePool(ObjectPool.kDefaultPoolLength);
        TrailPrefab?.CreatePool(ObjectPool.kDefaultPoolLength);
    }
}
