namespace Ostrel;

/// <summary>The values of one command, on their way from or to a server.</summary>
public interface Message
{
    /// <summary>The id of the frame that carries it: the command's own, or that of an envelope.</summary>
    int frameID { get; }

    void write(NetBeanKVMap map);

    NetBeanKVMap toMap()
    {
        var map = new NetBeanKVMap();
        write(map);
        return map;
    }
}

/// <summary>A message that can be read back. What the map lacks reads as 0, an empty text or list, or no record.</summary>
public interface Message<T> : Message
    where T : Message<T>
{
    /// <summary>The command's id. In an envelope it stands under key 1.</summary>
    static abstract int ID { get; }

    static abstract T read(NetBeanKVMap map);
}

/// <summary>What a client asks for.</summary>
public interface Request<T> : Message<T>
    where T : Request<T>
{
    static abstract CommandInfo Info { get; }
}

/// <summary>A request whose answer carries values.</summary>
public interface Request<T, TAnswer> : Request<T>
    where T : Request<T, TAnswer>
    where TAnswer : Message<TAnswer>;
