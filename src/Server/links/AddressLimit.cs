using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Ostrel.Server;

/// <summary>How many links one address may have at the same time, and how much may come over them. Any thread may ask.</summary>
internal sealed class AddressLimit(int most)
{
    /// <summary>
    /// What comes is many times as large once it is unpacked, and each collection of memory keeps everybody waiting. This is for what links say
    /// beyond their own <see cref="Allowance"/>.
    /// </summary>
    private const double BytesInSecond = 1 << 20, MostAhead = 4 << 20;

    private const int Few = 64;

    private readonly Dictionary<IPAddress, House> houses = [];
    private int tidiedAt = Few;

    private sealed class House
    {
        private double ahead;
        private long since = Stopwatch.GetTimestamp();

        public int Links { get; set; }

        /// <summary>What it has said too early.</summary>
        public double Ahead
        {
            get => Math.Max(0, ahead - (Stopwatch.GetElapsedTime(since).TotalSeconds * BytesInSecond));
            set => (ahead, since) = (value, Stopwatch.GetTimestamp());
        }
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
        lock (houses)
        {
            if (!houses.TryGetValue(address, out var house))
            {
                Tidy();
                houses.Add(address, house = new House());
            }

            var isFree = house.Links < most;
            house.Links += isFree ? 1 : 0;
            return isFree;
        }
    }

    public void Leave(IPAddress address)
    {
        lock (houses)
        {
            // What it has said too early counts on: or it would only have to hang up and come again.
            if (--houses[address].Links == 0 && houses[address].Ahead == 0)
            {
                houses.Remove(address);
            }
        }
    }

    /// <summary>How long to wait before the link is listened to again. An address that has no place here may say what it likes.</summary>
    /// <param name="own">The link's.</param>
    public TimeSpan Hear(IPAddress address, Allowance own, int bytes)
    {
        var excess = own.Exceed(bytes);
        lock (houses)
        {
            if (excess == 0 || !houses.TryGetValue(address, out var house))
            {
                return TimeSpan.Zero;
            }

            house.Ahead += excess;
            return TimeSpan.FromSeconds(Math.Max(0, house.Ahead - MostAhead) / BytesInSecond);
        }
    }

    /// <summary>Only when there are twice as many as were left the last time: a look at all of them for each new one would take long.</summary>
    private void Tidy()
    {
        if (houses.Count < tidiedAt)
        {
            return;
        }

        foreach (var (address, house) in houses)
        {
            if (house is { Links: 0, Ahead: 0 })
            {
                houses.Remove(address);
            }
        }

        tidiedAt = Math.Max(Few, 2 * houses.Count);
    }
}
