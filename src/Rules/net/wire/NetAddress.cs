using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Net.Sockets;

namespace Ostrel;

/// <summary>Turns the addresses of gateway lists into IP addresses.</summary>
public static class NetAddress
{
    /// <summary>Host names to resolve in place of addresses that lists give, by the address as they write it.</summary>
    public static volatile IReadOnlyDictionary<string, string> domains = new Dictionary<string, string>();

    /// <summary>Which of a name's addresses to try first when it has several.</summary>
    public static Func<bool> prefersIPv6 = static () => false;

    internal static Func<string, IPAddress[]> lookUp = Dns.GetHostAddresses;

    /// <summary>The first of <see cref="all"/>.</summary>
    public static bool tryParse(string addr, [NotNullWhen(true)] out IPAddress? ip) => (ip = all(addr).FirstOrDefault()) != null;

    /// <summary>
    /// Every address that may lead there, in the order in which to try them: a name's network may be out of reach from here in one of
    /// its two forms. May take as long as a name look-up. An address whose host name fails is used as it stands.
    /// </summary>
    public static IPAddress[] all(string addr)
    {
        var found = domains.TryGetValue(addr, out var domain) ? resolve(domain) : [];
        if (found.Length == 0 && IPAddress.TryParse(addr, out var written))
        {
            found = [written];
        }

        Logger.Log($"tryParse addr:{addr} => ipAddr:{string.Join(' ', found.Select(static ip => ip.ToString()))} re:{found.Length > 0}");
        return found;
    }

    /// <summary>The address of a page, with the host by the name that its certificate carries.</summary>
    public static Uri known(string url)
    {
        var address = new UriBuilder(url);
        address.Host = domains.GetValueOrDefault(address.Host, address.Host);
        return address.Uri;
    }

    private static IPAddress[] resolve(string domain)
    {
        try
        {
            var preferred = prefersIPv6() ? AddressFamily.InterNetworkV6 : AddressFamily.InterNetwork;
            return [.. lookUp(domain).OrderBy(address => address.AddressFamily == preferred ? 0 : 1)];
        }
        catch (Exception e) when (e is SocketException or ArgumentException)
        {
            Logger.Log($"GetHostEntry error:{e.Message}, invalid domainName:{domain}");
            return [];
        }
    }
}
