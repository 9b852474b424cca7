using System.Diagnostics;

namespace Ostrel;

/// <summary>
/// Measures how long the compute node has been silent since a command went out that the player waits for.
/// Anything that it sends ends the waiting.
/// </summary>
public class UIBlockCommand
{
    private const int BlockMS = 5000;

    private readonly Lock lock_ = new();
    private readonly HashSet<GameAndCmd> blockUICommands_ = [];
    private readonly Stopwatch blockUIWatch_ = new();

    public static UIBlockCommand Instance { get; } = new();

    /// <summary>Whether the screen should say that the network is slow.</summary>
    public bool blockUI
    {
        get
        {
            lock (lock_)
            {
                return blockUIWatch_.IsRunning && blockUIWatch_.ElapsedMilliseconds >= BlockMS;
            }
        }
    }

    public void registerBlockUICommand(GameAndCmd command)
    {
        lock (lock_)
        {
            blockUICommands_.Add(command);
        }
    }

    public bool isUIBlockCmd(GameAndCmd command)
    {
        lock (lock_)
        {
            return blockUICommands_.Contains(command);
        }
    }

    public void sendCmdToComputer(string? gameID, int commandID)
    {
        lock (lock_)
        {
            if (!blockUIWatch_.IsRunning && blockUICommands_.Contains(new GameAndCmd(gameID ?? "", commandID)))
            {
                blockUIWatch_.Restart();
            }
        }
    }

    public void responsedFromComputer()
    {
        lock (lock_)
        {
            blockUIWatch_.Stop();
        }
    }
}
