/*
 * Wraps the standard .NET collections in the small interfaces that the plans use, and OstrelTable
 * hands them out through newHash, newList and newSorted. Each wrapper owns its collection and adds
 * no locking.
 */
namespace Ostrel;

public class OstrelTableHash<Key, Value> : OstrelDef.HashIF<Key, Value>
    where Key : notnull
{
    private readonly Dictionary<Key, Value> entries = [];

    public void put(Key k, Value v) => entries[k] = v;

    /// <summary>
    /// A stored null counts as not found here and gives the fallback, although exists still says
    /// true for that key.
    /// </summary>
    public Value? find(Key k, Value? returnVIfNotFound) => entries.TryGetValue(k, out var value) && value != null ? value : returnVIfNotFound;

    public bool exists(Key k) => entries.ContainsKey(k);

    /// <summary>
    /// Returns the value taken out. An entry that holds null stays in place, and the fallback is
    /// returned.
    /// </summary>
    public Value? remove(Key k, Value? returnVIfNotFound)
    {
        if (!entries.TryGetValue(k, out var value) || value == null)
        {
            return returnVIfNotFound;
        }

        entries.Remove(k);
        return value;
    }
}

public class OstrelTableList<Value> : OstrelDef.ListIF<Value>
{
    private readonly List<Value> items = [];

    public void add(Value v) => items.Add(v);

    /// <summary>
    /// Later items move down by one, so a loop that removes while counting upwards would skip the
    /// next item. An index out of range throws.
    /// </summary>
    public void remove(int i) => items.RemoveAt(i);

    public int count() => items.Count;

    public Value get(int i) => items[i];

    public void clear() => items.Clear();
}

public class OstrelTableSorted<Key, Value> : OstrelDef.SortedIF<Key, Value>
    where Key : notnull
{
    private readonly SortedDictionary<Key, Value> entries = [];

    public void put(Key k, Value v) => entries[k] = v;

    public bool exists(Key k) => entries.ContainsKey(k);

    /// <summary>
    /// Fills a new list in ascending order of the keys, so adding to it or clearing it leaves the
    /// entries alone.
    /// </summary>
    public OstrelDef.ListIF<Value> values()
    {
        var list = new OstrelTableList<Value>();
        foreach (var value in entries.Values)
        {
            list.add(value);
        }

        return list;
    }
}
