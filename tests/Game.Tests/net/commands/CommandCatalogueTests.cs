/*
 * Checks how messages are laid out in their key-value maps and that they survive the way through
 * bytes. A table of rows pins keys and types for chosen messages, and a walk by reflection sends
 * each message class through toMap, pack, unpack and its static read.
 */
using System.Reflection;

namespace Ostrel.Game.Tests;

public class CommandCatalogueTests
{
    public static TheoryData<Message, string> Rows() => new()
    {
        // Keys and types on the wire, where a row is not like its neighbours.
        { new GetBackpack(1), "1:LONG" },
        { new StealFruit(1, 2, 3), "1:LONG 2:LONG 3:INTEGER" },
        { new ClearField(1, 3), "1:LONG 2:SHORT" },
        { new GetRaceRanking(1, 2), "1:LONG 3:INTEGER" },
        { new SendChannelChat(4, new ChartPack()), "3:BYTE 6:OBJECT" },
        { new ChangeNameOrImage(1, null, "image"), "1:LONG 3:STRING" },
        { new ExitTable(), "" },
        { new TreatKing(1), "5:BYTE" },
        { new JoinTable(1, "name", 1, "1", 1, 0, 0, null), "5:SHORT 7:STRING 8:BYTE 9:STRING 10:BYTE 11:BYTE 12:LONG" },
        { new TreatKing.Notice(1, 2, 1, null, 0), "1:INTEGER 2:LONG 3:BYTE 4:BYTE 6:INTEGER" },
        { new GetRecords.Answer([]), "2:BYTEARRAY" },
        { new ChannelChat(null!, new ChartPack()), "-2:BYTEARRAY" },
    };

    [Theory]
    [MemberData(nameof(Rows))]
    public void Values_have_the_keys_that_peers_expect(Message message, string expected)
    {
        // The map's own dictionary is private, so reflection fetches it to see the keys together
        // with their types.
        var types = (IDictionary<sbyte, BeanValueInfo>)typeof(NetBeanKVMap)
            .GetField("kvMap_", BindingFlags.NonPublic | BindingFlags.Instance).Found().GetValue(message.toMap()).Found();
        // The first four characters of the type's name are cut off. A null value leaves no entry:
        // ChangeNameOrImage with a null second argument gives "1:LONG 3:STRING".
        Assert.Equal(expected, string.Join(' ', types.Select(value => $"{value.Key}:{value.Value.type.ToString()[4..]}")));
    }

    [Fact]
    public void Every_message_arrives_as_it_was_sent()
    {
        CommandCatalogue.acceptRequests();
        // A fixed seed gives the same values in each run, so a failure can be repeated.
        var random = new Random(3);
        Type[] messages = [.. typeof(Message).Assembly.GetTypes().Where(type => type.IsClass && typeof(Message).IsAssignableFrom(type))];
        // Without this bound a filter that finds nothing would let the loop pass without a single
        // check.
        Assert.True(messages.Length > 250);
        foreach (var type in messages)
        {
            var values = type.GetConstructors().Single().GetParameters();
            var sent = (Message)Activator.CreateInstance(type, [.. values.Select(value => TypedValuesTests.make(value.ParameterType, random, 1))]).Found();
            var bytes = pack(sent);
            var map = NetBeanKVMap.unpack(NetBuf.wrap(bytes));
            var received = (Message)type.GetMethod("read", BindingFlags.Public | BindingFlags.Static).Found().Invoke(null, [map]).Found();
            Assert.True(bytes.AsSpan().SequenceEqual(pack(received)), type.FullName);
            foreach (var value in values)
            {
                // A value that toMap left out would be missing from both byte arrays, and they
                // would still be equal. This finds it, if its type can be null.
                Assert.True(type.GetProperty(value.Name.Found()).Found().GetValue(received) != null, $"{type.FullName} lost {value.Name}");
            }
        }
    }

    private static byte[] pack(Message message)
    {
        var buf = new NetBuf();
        message.toMap().pack(buf);
        return buf.copy();
    }
}
