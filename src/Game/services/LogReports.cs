namespace Ostrel.Game;

/// <summary>Where log files may go when a server asks for them: they tell more than a stranger should know.</summary>
public static class LogReports
{
    /// <summary>Hosts that may ask over https. This machine always may.</summary>
    public static IReadOnlyCollection<string> hosts = [];

    public static bool isAllowed(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && ((uri.IsLoopback && (uri.Scheme is "http" or "https")) || (uri.Scheme == "https" && hosts.Contains(uri.Host)));

    /// <summary>The server's part of the file name, without anything that could lead elsewhere.</summary>
    public static string cleanPrefix(string prefix) => string.Concat((prefix ?? "").Where(char.IsAsciiLetterOrDigit));
}
