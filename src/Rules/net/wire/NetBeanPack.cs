using System.Collections.Frozen;

namespace Ostrel;

/// <summary>
/// Makes records from the stub ids that stand before them on the wire. The generated part lists every
/// record class that may arrive inside another value.
/// </summary>
public partial class NetBeanPack
{
    private static readonly object writeLock = new();

    // Replaced whole, so links may read it at any time.
    private static FrozenDictionary<int, CreateIPack> m_creatorMap = generatedCreators().ToFrozenDictionary();

    public delegate NetIPack CreateIPack();

    /// <summary>The classes are registered when this class is first used; calling it does that early.</summary>
    public static void init()
    {
    }

    /// <summary>Adds a class, or replaces how its records are made.</summary>
    public static void registerPackCreator(int stubID, CreateIPack cp)
    {
        lock (writeLock)
        {
            m_creatorMap = new Dictionary<int, CreateIPack>(m_creatorMap) { [stubID] = cp }.ToFrozenDictionary();
        }
    }

    /// <summary>A new record, or none for an unknown id.</summary>
    public static NetIPack? createPackObj(int stubID) => findCreator(stubID)?.Invoke();

    /// <summary>The record if it is there and of the class with this stub id.</summary>
    public static T? kb_pack_cast<T>(NetIPack? p, int stubID)
        where T : class, NetIPack =>
        p != null && p.getStubID() == stubID ? (T)p : null;

    internal static CreateIPack? findCreator(int stubID) => m_creatorMap.GetValueOrDefault(stubID);

    private static partial Dictionary<int, CreateIPack> generatedCreators();
}
