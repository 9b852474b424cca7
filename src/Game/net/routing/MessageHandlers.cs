namespace Ostrel.Game;

/// <summary>What is done with each message of a kind, by its command's id.</summary>
internal sealed class MessageHandlers
{
    private readonly Dictionary<int, Action<NetBeanKVMap>> handlers = [];

    public IReadOnlyCollection<int> IDs => handlers.Keys;

    public void On<T>(Action<T> handle)
        where T : Message<T> => On(T.ID, kvMap => handle(T.read(kvMap)));

    public void On(int command, Action<NetBeanKVMap> handle) => handlers.Add(command, handle);

    public bool Has(int command) => handlers.ContainsKey(command);

    /// <returns>False when nobody cares.</returns>
    public bool Handle(int command, NetBeanKVMap kvMap)
    {
        if (!handlers.TryGetValue(command, out var handle))
        {
            return false;
        }

        handle(kvMap);
        return true;
    }
}
