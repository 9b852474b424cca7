namespace Ostrel.Game;

/// <summary>Has the particle systems of one template and shows in them what all its uses show.</summary>
public interface Iimitator
{
    /// <summary>The last step of a recording; 0 without one.</summary>
    int MaxID { get; }

    /// <summary>What of the template is no particles. They wait hidden: each use has copies of its own.</summary>
    IReadOnlyList<SceneObject> UnParticleRenderers { get; }

    /// <summary>Somebody uses it.</summary>
    bool isAlive();
    void cleanup();

    /// <summary>Shows all uses as they are now.</summary>
    void onStepEvent();
    void onStepDoneEvent(float deltaTime);
    void addMounter(IImitatorMounter mounter);
    void removeMounter(IImitatorMounter mounter);
}
