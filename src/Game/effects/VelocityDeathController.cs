namespace Ostrel.Game;

/// <summary>A death with particles of its own, for the few whose last moment may cost more. It is played to its end wherever one looks.</summary>
public sealed class VelocityDeathController : DeathController
{
    private SceneObject? initPrefab;

    protected override bool isSeen => true;

    protected override void _initComponent()
    {
        begin();
        initPrefab = Get<ExplodeParticleBatcher>()?.prefab_?.Copy(parent: Emitter.Root, position: Object.Position);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        initPrefab.release();
        initPrefab = null;
    }
}
