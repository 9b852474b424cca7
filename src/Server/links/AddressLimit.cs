using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Ostrel.Server;

/// <summary>How many links one address may have at the same time, and how much may come over them. Any thread may ask.</summary>
internal sealed class AddressLimit(int most)
{
    /// <summary>
    /// What comes is many times as large once it is unpacked, and each collection of memory keeps everybody waiting. A house full of players
    /// sends a tenth of it.
    /// </summary>
    private const double BytesInSecond = 1 << 20, MostAhead = 4 << 20;

    private readonly Dictionary<IPAddress, House> links = [];

    private sealed class House
    {
        public int Links;
        public double Ahead;
        public long Since = Stopwatch.GetTimestamp();
    }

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
            if (!links.TryGetValue(address, out var house))
            {
                links.Add(address, house = new House());
            }

            var isFree = house.Links < most;
            house.Links += isFree ? 1 : 0;
            return isFree;
        }
    }

    public void Leave(IPAddress address)
    {
        lock (links)
        {
            if (--links[address].Links == 0)
            {
                links.Remove(address);
            }
        }
    }

    /// <summary>How long to wait before the address is listened to again. One that has no place here may say what it likes.</summary>
    public TimeSpan Hear(IPAddress address, int bytes)
    {
        lock (links)
        {
            if (!links.TryGetValue(address, out var house))
            {
                return TimeSpan.Zero;
            }

            house.Ahead = Math.Max(0, house.Ahead - (Stopwatch.GetElapsedTime(house.Since).TotalSeconds * BytesInSecond)) + bytes;
            house.Since = Stopwatch.GetTimestamp();
            return TimeSpan.FromSeconds(Math.Max(0, house.Ahead - MostAhead) / BytesInSecond);
        }
    }
}
