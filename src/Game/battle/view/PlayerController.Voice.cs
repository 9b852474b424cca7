namespace Ostrel.Game;

// The button that records a voice message.
public sealed partial class PlayerController
{
    /// <param name="press">Held; letting go sends what was said.</param>
    /// <param name="toWho">1 for the own side, 2 for all.</param>
    public static void onIMClick(bool press, byte toWho)
    {
        if (press)
        {
            AudioMessageDevice.startRecord();
        }
        else
        {
            AudioMessageDevice.stopRecord(toWho);
        }
    }
}
