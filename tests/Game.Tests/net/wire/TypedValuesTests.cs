/*
 * Pins how NetPackUtil and the records write values, and how they read whole, shortened, damaged
 * or hostile bytes. Encodings and Damaged supply hand-written hex, while the round trips find the
 * record classes by reflection. There, fill and make put a value into every wire field, pack turns
 * the record into bytes, and a fresh instance reads them. Damage has two outcomes: the plain
 * getters give empty values and a defined position, whereas a wrong class or endless nesting
 * throws InvalidDataException.
 */
using System.Reflection;

namespace Ostrel.Game.Tests;

public class TypedValuesTests
{
    public static TheoryData<string, string> Encodings()
    {
        PagePack page() => new() { curpage_ = 1, pagesize_ = 10, totalcount_ = 25 };
        // The length 0F is 15 bytes: three ints, each a type byte 03 and four bytes of value. The
        // class number 861911A7 stands before the length and is not counted in it.
        const string Body = "0000000F 0300000001 030000000A 0300000019";
        // A type byte comes first, and 00 stands for null, which stays apart from an empty value.
        // String lengths count UTF-8 bytes: "é塔" is two characters but 2 + 3 = 5 bytes. Lists name
        // their class once and drop null items, so three items with a null between them give the
        // count 2. Maps write all records first and then the keys as a list; an empty map ends
        // after its count.
        var cases = new (string, Action<NetBuf>)[]
        {
            ("03 00000007", b => NetPackUtil.putInt(b, 7)),
            ("02 FFFE", b => NetPackUtil.putShort(b, -2)),
            ("04 0000000000000001", b => NetPackUtil.putLong(b, 1)),
            ("05 0003 616263", b => NetPackUtil.putString(b, "abc")),
            ("05 0005 C3A9E5A194", b => NetPackUtil.putString(b, "é塔")),
            ("05 0000 00", b => { NetPackUtil.putString(b, ""); NetPackUtil.putString(b, null); }),
            ("06 00000000 00", b => { NetPackUtil.putBytes(b, []); NetPackUtil.putBytes(b, null); }),
            ("07 0002 0001 FFFF", b => NetPackUtil.putShortList(b, new([1, -1]))),
            ("0A 0001 0003 616263", b => NetPackUtil.putStringList(b, new(["abc"]))),
            ("0B 861911A7" + Body, b => NetPackUtil.packObj(page(), b)),
            ("0C 0002 861911A7" + Body + Body, b => NetPackUtil.packObjList(new LinkedList<PagePack>([page(), null!, page()]), b)),
            ("0F 0001 861911A7" + Body + "08 0001 00000009", b => NetPackUtil.packMap(new SortedDictionary<int, PagePack> { [9] = page() }, b)),
            ("0D 0001 861911A7" + Body + "06 00000001 09", b => NetPackUtil.packMap(new SortedDictionary<byte, PagePack> { [9] = page() }, b)),
            ("0F 0000", b => NetPackUtil.packMap(new SortedDictionary<int, PagePack>(), b)),
            // No reader could make records of an unregistered class.
            ("00", b => NetPackUtil.packObjList(new LinkedList<SeedPack>([new SeedPack()]), b)),
            ("00 00", b => { NetPackUtil.packObjList(new LinkedList<PagePack>([null!]), b); NetPackUtil.packObj(null, b); }),
        };
        var data = new TheoryData<string, string>();
        foreach ((var expected, var write) in cases)
        {
            // The bytes are made here, while the data is gathered, so the theory itself has just
            // two strings to compare.
            var buf = new NetBuf();
            write(buf);
            data.Add(expected.Replace(" ", ""), Convert.ToHexString(buf.copy()));
        }

        return data;
    }

    [Theory]
    [MemberData(nameof(Encodings))]
    public void Values_have_their_form_on_the_wire(string expected, string written) => Assert.Equal(expected, written);

    [Fact]
    public void Every_record_survives_the_wire_also_when_it_is_cut_short()
    {
        Type[] records = [.. typeof(NetIPack).Assembly.GetTypes().Where(type => type.GetCustomAttribute<RecordAttribute>() != null)];
        // The count guards against a search that finds too few classes and passes without testing
        // them. It has to change whenever a record class is added or removed.
        Assert.Equal(89, records.Length);
        // A fixed seed makes a failure repeatable.
        var random = new Random(7);
        foreach (var type in records)
        {
            var sent = fill(type, random, 0);
            var body = pack(sent);
            var received = (NetIPack)Activator.CreateInstance(type).Found();
            // Three bytes more than the record knows must not disturb it, as when a newer peer
            // sends further fields.
            Assert.True(received.unpack([.. body, 1, 2, 3]));
            // Comparing the packed bytes spares a deep comparison of nested records and
            // containers.
            Assert.Equal(body, pack(received));
            foreach (var field in wireFields(type))
            {
                Assert.NotNull(field.GetValue(received));
            }

            // An older peer knows fewer fields.
            var first = wireFields(type).First();
            var older = (NetIPack)Activator.CreateInstance(type).Found();
            // An empty body is the extreme case of missing fields: unpack still succeeds and a
            // number stays 0. For a first field that is no primitive, just the success is checked.
            Assert.True(older.unpack([]));
            Assert.Equal(0, Convert.ToInt64(first.FieldType.IsPrimitive ? first.GetValue(older) : 0));
        }
    }

    [Fact]
    public void Names_inside_records_stay_apart_however_alike()
    {
        // Alike in beginning, length or ending, and with lengths around 4, 8 and 16. The list is
        // sent twice over, so a name must also come out right at its second reading.
        string[] names = ["Grun", "Grunt", "aaaa", "aaaaa", "aaaaaaaa", "aaaaaaaaa", "FrostMage", "FireeMage", "塔塔", "塔塔塔", "", "a", "a name that is longer than others", "0123456789abcdef"];
        var sent = new LinkedList<PlayerMonsterPack>(names.Concat(names).Select(static name => new PlayerMonsterPack { name_ = name }));
        var received = new MonsterSyncResPack();
        Assert.True(received.unpack(pack(new MonsterSyncResPack { newplayermonsters_ = sent })));
        Assert.Equal(names.Concat(names), received.newplayermonsters_.Select(static unit => unit.name_));
    }

    [Fact]
    public void Every_record_of_a_map_keeps_its_key()
    {
        for (var count = 0; count < 20; count++)
        {
            // Keys start at -3 to include negative ones; a count of 3 gives the keys -3, -2, -1
            // and the ids 100, 101, 102. The list with the 7 is there to show that reading goes on
            // at the right place behind the map, even an empty one.
            var sent = Enumerable.Range(0, count).ToDictionary(static i => i - 3, static i => new PlayerMonsterPack { id_ = 100 + i });
            var received = new QVRNPlayerPack();
            Assert.True(received.unpack(pack(new QVRNPlayerPack { playermonsters_ = new(sent), existedmonsterid_ = new([7]) })));
            Assert.Equal(sent.Select(static unit => (unit.Key, unit.Value.id_)), received.playermonsters_.Select(static unit => (unit.Key, unit.Value.id_)));
            Assert.Equal([7], received.existedmonsterid_);
        }
    }

    [Fact]
    public void A_field_of_another_class_or_nested_without_end_is_refused()
    {
        var buf = new NetBuf();
        NetPackUtil.putLong(buf, 1);
        NetPackUtil.putString(buf, "name");
        // A PagePack stands where RedPackageDtlPack expects something else; the refusal is an
        // exception, not the answer false.
        NetPackUtil.packObj(new PagePack(), buf);
        Assert.Throws<InvalidDataException>(() => new RedPackageDtlPack().unpack(buf.copy()));

        // A class that may hold itself.
        NetBeanPack.registerPackCreator(Endless.Stub, () => new Endless());
        // Type 0B, class number 5, length 1 and a body of one null byte.
        byte[] nested = [11, 0, 0, 0, Endless.Stub, 0, 0, 0, 1, 0];
        for (var i = 0; i < 100; i++)
        {
            // Each turn puts nine bytes around the record, so 100 turns grow it from 10 to 910
            // bytes. The inner length then needs two bytes, for example 901 = 03 85.
            nested = [11, 0, 0, 0, Endless.Stub, 0, 0, (byte)(nested.Length >> 8), (byte)nested.Length, .. nested];
        }

        Assert.Throws<InvalidDataException>(() => NetPackUtil.unpackObj(NetBuf.wrap(nested), true));
    }

    /// <summary>
    /// The values stand here without their type byte. A string that announces 5 bytes and has 3
    /// leaves the position at 0, so nothing of it is consumed. In the list of strings the position
    /// stays behind the first item (2 + 3 = 5), yet the list comes back empty. The record list
    /// stops after count and class number, 2 + 4 = 6, because 99 hex bytes are announced and one is
    /// there.
    /// </summary>
    public static TheoryData<string, string, int> Damaged() => new()
    {
        // What is read, from which bytes, and where the position stays.
        { "string", "0005 616263", 0 },
        { "bytes", "00000009 61", 0 },
        { "ints", "0003 00000001", 0 },
        { "shorts", "8001 0001 0002", 6 },
        { "strings", "0002 0001 61 0009 61", 5 },
        { "record", "861911A7 00000000", 0 },
        { "records", "0009 861911A7 00000099 01", 6 },
        { "records without the second's length", "0009 861911A7 00000000 0000", 12 },
    };

    [Theory]
    [MemberData(nameof(Damaged))]
    public void Damaged_values_read_as_empty(string what, string bytes, int position)
    {
        var buf = NetBuf.wrap(Convert.FromHexString(bytes.Replace(" ", "")));
        var count = what switch
        {
            "string" => NetPackUtil.getStringValue(buf).Length,
            "bytes" => NetPackUtil.getBytesValue(buf).Length,
            "ints" => NetPackUtil.getIntListValue(buf).Count,
            "shorts" => NetPackUtil.getShortListValue(buf).Count,
            "strings" => NetPackUtil.getStringListValue(buf).Count,
            "record" => NetPackUtil.unpackObj(buf, false) == null ? 0 : 1,
            // The first item counts, as an empty record if it is damaged; the other eight announced ones don't.
            _ => NetPackUtil.unpackObjList<PagePack>(buf, false).Count - 1,
        };
        Assert.Equal((0, position), (count, buf.pos));
    }

    [Fact]
    public void A_buffer_grows_to_its_limit_and_keeps_what_was_cut()
    {
        var buf = new NetBuf();
        NetPackUtil.allocateWriteSpace(buf, 2048);
        Assert.Equal(4096, buf.bytes.Length);
        // Type byte, four bytes of length and 204794 of content make 204799. The following null
        // fills the buffer to 204800, and one more byte has to fail.
        NetPackUtil.putBytes(buf, new byte[204794]);
        NetPackUtil.putNull(buf);
        Assert.ThrowsAny<ArgumentException>(() => NetPackUtil.putNull(buf));

        var kept = buf.copy();
        buf.flip();
        // Overwrites the start of the buffer with type 03. The copy still begins with 06, so it
        // doesn't share the array.
        NetPackUtil.putInt(buf, -1);
        Assert.Equal(6, kept[0]);
    }

    internal static byte[] pack(NetIPack record)
    {
        var buf = new NetBuf();
        record.pack(buf);
        return buf.copy();
    }

    /// <summary>A record with something in every field.</summary>
    internal static NetIPack fill(Type type, Random random, int depth)
    {
        var record = (NetIPack)Activator.CreateInstance(type).Found();
        foreach (var field in wireFields(type))
        {
            field.SetValue(record, make(field.FieldType, random, depth));
        }

        return record.Found();
    }

    /// <summary>
    /// Public instance fields count as sent unless they carry NotOnWireAttribute, so a new public
    /// field enters the round trip by itself.
    /// </summary>
    private static IEnumerable<FieldInfo> wireFields(Type type) =>
        type.GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(field => field.GetCustomAttribute<NotOnWireAttribute>() == null);

    internal static object make(Type type, Random random, int depth)
    {
        if (type == typeof(byte))
        {
            // Starts at 1, so a byte that gets lost on the way can't pass as the default 0.
            return (byte)random.Next(1, 256);
        }

        if (type == typeof(short))
        {
            return (short)random.Next(short.MinValue, short.MaxValue);
        }

        if (type == typeof(int))
        {
            return random.Next(int.MinValue, int.MaxValue);
        }

        if (type == typeof(long))
        {
            return random.NextInt64(long.MinValue, long.MaxValue);
        }

        if (type == typeof(string))
        {
            // Up to two characters of three bytes each before a number: never empty, and often
            // with more bytes than characters.
            return new string('塔', random.Next(3)) + random.Next();
        }

        if (type == typeof(byte[]))
        {
            return new byte[random.Next(4)];
        }

        // Whatever is neither listed above nor generic is taken for a nested record. A field of a
        // new simple type therefore needs a branch of its own before this one.
        if (!type.IsGenericType)
        {
            return fill(type, random, depth + 1);
        }

        var arguments = type.GetGenericArguments();
        var container = Activator.CreateInstance(type).Found();
        // Two items in containers of the outer two levels and one further down keep the data
        // small. Depth doesn't end the descent, so a record class must not contain itself.
        for (var i = 0; i < (depth > 1 ? 1 : 2); i++)
        {
            object[] item = [.. arguments.Select(argument => make(argument, random, depth))];
            // The argument types pick AddLast(T), since LinkedList also has an overload for nodes.
            // set_Item overwrites a key that is drawn twice, where Add would throw.
            type.GetMethod(arguments.Length == 1 ? "AddLast" : "set_Item", arguments).Found().Invoke(container, item);
        }

        return container;
    }

    private sealed class Endless : NetIPack
    {
        public const byte Stub = 5;

        /// <summary>
        /// Only the overload with WireReader takes part; a call to either of the other two would
        /// fail with a different exception than the test expects.
        /// </summary>
        public void pack(NetBuf buf) => throw new NotSupportedException();

        public bool unpack(byte[] b) => throw new NotSupportedException();

        public int getStubID() => Stub;

        /// <summary>
        /// Goes one level deeper for as long as there is a body, so the depth is set by the bytes
        /// alone.
        /// </summary>
        public bool unpack(ref WireReader body) => !body.has() || body.getObj<Endless, AnyBody>() != null;
    }
}
