namespace Ostrel.Game;

/// <summary>Where log files may go when a server asks for them: they tell more than a stranger should know.</summary>
public static class LogReports
{
    /// <summary>Hosts that may ask over https, besides the player's own server and this machine.</summary>
    public static IReadOnlyCollection<string> hosts = [];

    public static bool isAllowed(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && ((uri.IsLoopback && (uri.Scheme is "http" or "https")) || (uri.Scheme == "https" && (hosts.Contains(uri.Host) || isOwnServer(uri.Host))));

    /// <summary>It is known by the name or address under which the game has reached it.</summary>
    private static bool isOwnServer(string host) =>
        NetResolution.Instance.getOKGatewayInfo() is { } gateway && nameOf(host) == nameOf(gateway.address);

    private static string nameOf(string host) => NetAddress.domains.GetValueOrDefault(host, host);

    /// <summary>The server's part of the file name, without anything that could lead elsewhere.</summary>
    public static string cleanPrefix(string? prefix) => string.Concat((prefix ?? "").Where(char.IsAsciiLetterOrDigit));
}
