namespace Ostrel.Game;

/// <summary>Plays a record back through the battle logic.</summary>
public partial class Replay
{
    /// <summary>During playback, the recorded player that stands for the local one.</summary>
    public static Player myPlayer { get => Battle.Current.recordedPlayer; set => Battle.Current.recordedPlayer = value; }
}
