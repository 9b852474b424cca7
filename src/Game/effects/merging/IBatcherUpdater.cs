namespace Ostrel.Game;

/// <summary>What merged meshes need of whoever drives them.</summary>
public interface IBatcherUpdater
{
    /// <summary>The parent of what shows them.</summary>
    SceneObject ActiveObject { get; }

    /// <summary>Once a frame, behind the other updates.</summary>
    event Action? lateUpdateEvent;

    /// <summary>Runs it on the thread that merges.</summary>
    void pushMakerCommand(Action command);
}
