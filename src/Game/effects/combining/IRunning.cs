namespace Ostrel.Game;

/// <summary>A piece of work that one thread does for another.</summary>
public interface IRunning
{
    void execute();
}
