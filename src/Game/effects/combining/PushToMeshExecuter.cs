namespace Ostrel.Game;

/// <summary>Brings what the combiner's thread has put together to the renderer that shows it.</summary>
public sealed class PushToMeshExecuter(SkinnedRenderer target, SceneObject?[] bones) : IRunning
{
    public required Action<SkinnedRenderer, SceneObject?[]> Action { private get; init; }

    public void execute() => Action(target, bones);
}
