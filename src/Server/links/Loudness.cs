namespace Ostrel.Server;

/// <summary>
/// How much one client has had the server tell the others lately. More than fits into a link at once would close theirs, and whoever is cut off
/// again and again loses his battle.
/// </summary>
internal sealed class Loudness
{
    /// <summary>Less than may wait for any single client.</summary>
    private const double Most = 0.75 * TcpLink.MostWaitingBytes;

    /// <summary>A guild of a hundred hears a voice every few seconds, and seven players each move of the eighth.</summary>
    private const double ForgottenInSecond = 200_000;

    /// <summary>A link also holds only so many frames, however small they are.</summary>
    private const int LeastOfFrame = TcpLink.MostWaitingBytes / TcpLink.MostWaiting;

    private double told;
    private DateTime since = Clock.Steady;

    public bool IsTooMuch => Left() > Most;

    /// <summary>All of it is forgotten.</summary>
    public bool IsOver => Left() <= 0;

    public void Count(int frameLength) => told += Math.Max(frameLength, LeastOfFrame);

    private double Left()
    {
        var now = Clock.Steady;
        told = Math.Max(0, told - ((now - since).TotalSeconds * ForgottenInSecond));
        since = now;
        return told;
    }
}
