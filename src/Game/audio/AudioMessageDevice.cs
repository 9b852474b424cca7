namespace Ostrel.Game;

/// <summary>Voice messages. While one is recorded or heard, everything else is silent.</summary>
public partial class AudioMessageDevice
{
    public static bool isRecording => false;
    public static bool isPlaying => false;
}
