namespace Ostrel.Game;

/// <summary>Asks the combiner's thread to put a kind's units together.</summary>
public sealed class MeshExecuter(Action invoker) : IRunning
{
    public void execute() => invoker();
}
