using System.Net;

namespace Ostrel.Game;

/// <summary>Turns the addresses of gateway lists into IP addresses.</summary>
public static class NetAddress
{
    private const string MyFileName = "NetAddress";

    /// <summary>Host names to resolve in place of addresses that lists give, by the address as they write it.</summary>
    public static volatile IReadOnlyDictionary<string, string> domains = new Dictionary<string, string>();

    /// <summary>May take as long as a name look-up. An address whose host name fails is used as it stands.</summary>
    public static bool tryParse(string addr, out IPAddress ip)
    {
        if (domains.TryGetValue(addr, out string domain) && tryResolve(domain, out ip))
        {
            Logger.LogFormat(MyFileName, 0, "tryParse domain:{0} => ipAddr:{1}", domain, ip);
            return true;
        }
        bool parsed = IPAddress.TryParse(addr, out ip);
        Logger.LogFormat(MyFileName, 0, "tryParse addr:{0} => ipAddr:{1} re:{2}", addr, ip, parsed);
        return parsed;
    }

    private static bool tryResolve(string domain, out IPAddress ip)
    {
        ip = null;
        try
        {
            IPAddress[] answer = Dns.GetHostAddresses(domain);
            if (answer.Length > 1)
            {
                var preferred = NetResolution.isIPV6()
                    ? System.Net.Sockets.AddressFamily.InterNetworkV6
                    : System.Net.Sockets.AddressFamily.InterNetwork;
                ip = answer.FirstOrDefault(address => address.AddressFamily == preferred);
            }
            ip ??= answer.FirstOrDefault();
            if (ip == null)
            {
                Logger.LogFormat(MyFileName, 0, "GetHostEntry failed, invalid domainName:{0}", domain);
            }
        }
        catch (Exception e) when (e is System.Net.Sockets.SocketException or ArgumentException)
        {
            Logger.LogFormat(MyFileName, 0, "GetHostEntry error:{0}, invalid domainName:{1}", e.Message, domain);
        }
        return ip != null;
    }
}
