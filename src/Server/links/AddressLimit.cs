using System.Net;
using System.Net.Sockets;

namespace Ostrel.Server;

/// <summary>How many links one address may have at the same time. Any thread may ask.</summary>
internal sealed class AddressLimit(int most)
{
    private readonly Dictionary<IPAddress, int> links = [];

    /// <summary>What counts as one address. A house has more of the new, long ones than a server could ever count; their first half is its own.</summary>
    public static IPAddress HouseOf(IPAddress address)
    {
        if (address.AddressFamily != AddressFamily.InterNetworkV6 || IPAddress.IsLoopback(address))
        {
            return address;
        }

        if (address.IsIPv4MappedToIPv6)
        {
            return address.MapToIPv4();
        }

        var bytes = address.GetAddressBytes();
        bytes.AsSpan(bytes.Length / 2).Clear();
        return new IPAddress(bytes);
    }

    /// <summary>False when all places of the address are taken. Whoever gets one gives it back with <see cref="Leave"/>.</summary>
    public bool TryEnter(IPAddress address)
    {
        lock (links)
        {
            var before = links.GetValueOrDefault(address);
            if (before < most)
            {
                links[address] = before + 1;
            }

            return before < most;
        }
    }

    public void Leave(IPAddress address)
    {
        lock (links)
        {
            if (--links[address] == 0)
            {
                links.Remove(address);
            }
        }
    }
}
