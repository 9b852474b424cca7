namespace Ostrel.Game;

/// <summary>A record with every kind of record map, for trying a link.</summary>
[Record(0x4BD20BDB)]
public sealed partial class TestPackList
{
    public LinkedList<TestPack> testlist_; // list of test records
    public SortedDictionary<byte, TestPack> bytetreemap_; // map from an unsigned 8-bit key to a test record
    public SortedDictionary<short, TestPack> shorttreemap_; // map from a signed 16-bit key
    public SortedDictionary<int, TestPack> inttreemap_; // map from a signed 32-bit key
    public SortedDictionary<long, TestPack> longtreemap_; // map from a signed 64-bit key
    public SortedDictionary<string, TestPack> stringtreemap_; // map from a text key
}
