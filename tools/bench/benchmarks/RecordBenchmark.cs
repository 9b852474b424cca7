/*
 * Times packing or unpacking of one record in three ways: by MessagePack, by MemoryPack and by the
 * record's own pack and unpack. The constructor's flag picks the direction. Ways first builds a
 * plain object with equal content by reflection, so that both serialisers handle the same data,
 * and prepares buffers and packed bytes outside the delegates that are timed.
 */
using System.Buffers;
using System.Collections;
using System.Reflection;
using MemoryPack;
using MessagePack;

namespace Ostrel.Bench;

/// <summary>Packing and unpacking a record of the wire, beside known serialisers on plain classes with equal content.</summary>
public abstract class RecordBenchmark<TRecord, TPlain> : Benchmark
    where TRecord : NetIPack, new()
{
    private readonly bool unpacking;
    private readonly TRecord record;

    protected RecordBenchmark(TRecord record, bool unpacking)
    {
        this.record = record;
        this.unpacking = unpacking;
    }

    public override string Title => (unpacking ? "Unpack " : "Pack ") + typeof(TPlain).Name;

    public override IEnumerable<Way> Ways()
    {
        var plain = (TPlain)Copy(record, typeof(TPlain))!;
        // Starts with room for 131072 bytes. Each run resets the written count but keeps the
        // memory; without the reset the output would pile up from run to run.
        var writer = new ArrayBufferWriter<byte>(1 << 17);
        var buf = new NetBuf();
        if (unpacking)
        {
            var messagePack = MessagePackSerializer.Serialize(plain);
            var memoryPack = MemoryPackSerializer.Serialize(plain);
            record.pack(buf);
            var wire = buf.copy();
            yield return new Way("MessagePack", 1, () => MessagePackSerializer.Deserialize<TPlain>(messagePack));
            yield return new Way("MemoryPack", 1, () => MemoryPackSerializer.Deserialize<TPlain>(memoryPack));
            yield return new Way("wire", 1, () => new TRecord().unpack(wire) ? wire : null);
            yield break;
        }

        yield return new Way("MessagePack", 1, () =>
        {
            writer.ResetWrittenCount();
            MessagePackSerializer.Serialize(writer, plain);
            return writer;
        });
        yield return new Way("MemoryPack", 1, () =>
        {
            writer.ResetWrittenCount();
            MemoryPackSerializer.Serialize(writer, plain);
            return writer;
        });
        yield return new Way("wire", 1, () =>
        {
            buf.flip();
            record.pack(buf);
            return buf;
        });
    }

    private static object? Copy(object? from, Type type)
    {
        // Ends the recursion: a null or a value that already has the wanted type is shared with
        // the record, not copied.
        if (from == null || from.GetType() == type)
        {
            return from;
        }

        var to = Activator.CreateInstance(type)!;
        // Must be tested before IEnumerable, as a dictionary is enumerable too.
        if (from is IDictionary map)
        {
            foreach (DictionaryEntry entry in map)
            {
                ((IDictionary)to).Add(entry.Key, Copy(entry.Value, type.GetGenericArguments()[1]));
            }
        }
        else if (from is IEnumerable list)
        {
            var item = type.GetGenericArguments();
            foreach (var element in list)
            {
                // Naming the element type picks the overload that takes a value, not the one that
                // takes a node.
                type.GetMethod("AddLast", item)!.Invoke(to, [Copy(element, item[0])]);
            }
        }
        else
        {
            // Each public field of the plain type needs a field of the same name in the record.
            foreach (var field in type.GetFields())
            {
                field.SetValue(to, Copy(from.GetType().GetField(field.Name)!.GetValue(from), field.FieldType));
            }
        }

        return to;
    }
}
