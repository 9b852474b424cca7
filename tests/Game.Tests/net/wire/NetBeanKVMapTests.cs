/*
 * Pins the byte form of NetBeanKVMap and what its reader makes of broken input. The tests set
 * values, send them through the pack helper and compare hex or read the bytes back with unpack.
 * After the three header bytes 4B564D, an entry is a key byte, a type byte and the value.
 */
namespace Ostrel.Game.Tests;

public class NetBeanKVMapTests
{
    [Fact]
    public void A_map_packs_its_reserved_keys_first_and_reads_back()
    {
        var map = new NetBeanKVMap();
        map.setInt(1, 5);
        map.setString(2, "");
        map.setObjectList(3, new LinkedList<PagePack>([new PagePack { curpage_ = 4 }]));
        map.setEtag(7);
        // This value doesn't travel: after reading, getInt(-3) gives 0.
        map.setInt(-3, 9);

        var bytes = pack(map);
        Assert.StartsWith("4B564D" + "F3040000000000000007" + "010300000005" + "02050000" + "030C", Convert.ToHexString(bytes));

        var read = NetBeanKVMap.unpack(NetBuf.wrap(bytes));
        Assert.Equal((7L, 5, "", 0), (read.Found().getEtag(), read.getInt(1), read.getString(2), read.getInt(-3)));
        Assert.Equal(4, read.getObjectList<PagePack>(3, PagePack.stubID).First.Found().Value.curpage_);
        // Asking with another class or type than was stored gives an empty list, 0 or "", not an
        // exception.
        Assert.Empty(read.getObjectList<GoodsPack>(3, GoodsPack.stubID));
        Assert.Equal((0L, ""), (read.getLong(1), read.getString(1)));
        Assert.Equal(bytes, pack(read.clone()));
    }

    /// <summary>
    /// A null result means that unpack refused the bytes; 0 means a map without key 6. Records
    /// carry their length, which lets the reader step over an unknown class.
    /// </summary>
    [Theory]
    [InlineData("4B564D 05 00 06 03 00000001", 1)]
    [InlineData("4B564D", 0)]
    [InlineData("4B564D 01", 0)]
    [InlineData("4B564D 01 0D 00", null)]
    [InlineData("4B56", null)]
    [InlineData("4B5641 06 03 00000001", null)]
    // A record of an unknown class leaves its key without a value, and the rest readable.
    [InlineData("4B564D 01 0B 00000001 00000001 00 06 03 00000001", 1)]
    [InlineData("4B564D 01 0C 0002 00000001 00000001 00 00000003 010203 06 03 00000001", 1)]
    public void Only_maps_are_read(string bytes, int? sixth)
    {
        var map = NetBeanKVMap.unpack(NetBuf.wrap(Convert.FromHexString(bytes.Replace(" ", ""))));
        Assert.Equal(sixth, map?.getInt(6));
    }

    [Fact]
    public void Null_removes_and_a_prepared_map_is_fresh_at_every_packing()
    {
        var map = new NetBeanKVMap();
        var sends = 0;
        map._prepareCallback = me => me.setInt(1, ++sends);
        map.setString(2, "x");
        map.setString(2, null);
        pack(map);
        // The second packing calls the callback again, hence 2; key 2 has gone.
        Assert.Equal("4B564D010300000002", Convert.ToHexString(pack(map)));
    }

    [Fact]
    public void Two_links_stamp_and_pack_one_map_at_once()
    {
        var map = new NetBeanKVMap();
        map.setEtag(1);
        map.setIntegerList(1, new LinkedList<int>(Enumerable.Range(0, 100)));
        var length = pack(map).Length;
        // The etag is written as a long of eight bytes, so its value can't change the length.
        System.Threading.Tasks.Parallel.For(0, 20000, i =>
        {
            map.setEtag(i);
            Assert.Equal(length, pack(map).Length);
        });
    }

    private static byte[] pack(NetBeanKVMap map)
    {
        var buf = new NetBuf();
        map.pack(buf);
        return buf.copy();
    }
}
