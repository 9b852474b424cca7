using System.Net;

namespace Ostrel;

/// <summary>Turns the addresses of gateway lists into IP addresses.</summary>
public static class NetAddress
{
    /// <summary>Host names to resolve in place of addresses that lists give, by the address as they write it.</summary>
    public static volatile IReadOnlyDictionary<string, string> domains = new Dictionary<string, string>();

    /// <summary>Which of a name's addresses to take when it has several.</summary>
    public static Func<bool> prefersIPv6 = static () => false;

    /// <summary>May take as long as a name look-up. An address whose host name fails is used as it stands.</summary>
    public static bool tryParse(string addr, out IPAddress ip)
    {
        if (domains.TryGetValue(addr, out var domain) && tryResolve(domain, out ip))
        {
            Logger.Log($"tryParse domain:{domain} => ipAddr:{ip}");
            return true;
        }

        var parsed = IPAddress.TryParse(addr, out ip);
        Logger.Log($"tryParse addr:{addr} => ipAddr:{ip} re:{parsed}");
        return parsed;
    }

    /// <summary>The address of a page, with the host by the name that its certificate carries.</summary>
    public static Uri known(string url)
    {
        var address = new UriBuilder(url);
        address.Host = domains.GetValueOrDefault(address.Host, address.Host);
        return address.Uri;
    }

    private static bool tryResolve(string domain, out IPAddress ip)
    {
        ip = null;
        try
        {
            var answer = Dns.GetHostAddresses(domain);
            if (answer.Length > 1)
            {
                var preferred = prefersIPv6()
                    ? System.Net.Sockets.AddressFamily.InterNetworkV6
                    : System.Net.Sockets.AddressFamily.InterNetwork;
                ip = answer.FirstOrDefault(address => address.AddressFamily == preferred);
            }

            ip ??= answer.FirstOrDefault();
            if (ip == null)
            {
                Logger.Log($"GetHostEntry failed, invalid domainName:{domain}");
            }
        }
        catch (Exception e) when (e is System.Net.Sockets.SocketException or ArgumentException)
        {
            Logger.Log($"GetHostEntry error:{e.Message}, invalid domainName:{domain}");
        }

        return ip != null;
    }
}
