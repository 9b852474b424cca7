using System.Net;

namespace Ostrel.Server;

/// <summary>How many links one address may have at the same time. Any thread may ask.</summary>
internal sealed class AddressLimit(int most)
{
    private readonly Dictionary<IPAddress, int> links = [];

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
