namespace Ostrel;

/// <summary>A record with every kind of record map, for trying a link.</summary>
[Record(0x4BD20BDB)]
public sealed partial class TestPackList
{
    public LinkedList<TestPack> testlist_;
    public SortedDictionary<byte, TestPack> bytetreemap_;
    public SortedDictionary<short, TestPack> shorttreemap_;
    public SortedDictionary<int, TestPack> inttreemap_;
    public SortedDictionary<long, TestPack> longtreemap_;
    public SortedDictionary<string, TestPack> stringtreemap_;
}
