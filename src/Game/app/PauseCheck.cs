namespace Ostrel.Game;

/// <summary>Watches how long the machine was suspended.</summary>
public partial class PauseCheck
{
    public static PauseCheck Instance => throw new NotImplementedException();
    public static bool isPaused;
    public bool pauseTimeout => throw new NotImplementedException();
    public bool restartTimeout => throw new NotImplementedException();
    public bool toLogout;
    public void quit() => throw new NotImplementedException();
}
