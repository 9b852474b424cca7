/*
 * Writes the state of a battle's table as compressed differences from frame to frame, and reads it
 * back to find where another run parts from it. A frame is a row of records, closed by EndOfFrame:
 * an owner's number with the change of each of its fields, or Gone with the number of one that
 * left. Snapshot collects the values by owner, seats below 0 and units above. RunWriter.known and
 * RunReader.expected must pass through the same states, as each change builds on the last.
 */
using System.IO.Compression;

namespace Ostrel.Battles;

/// <summary>Keeps a battle frame by frame: only what changed is written.</summary>
public sealed class RunWriter(string path) : IDisposable
{
    /// <summary>
    /// Both markers stand where an owner's number would, so no owner may have these numbers.
    /// </summary>
    internal const int EndOfFrame = int.MaxValue;
    internal const int Gone = int.MinValue;

    private readonly BinaryWriter writer = new(new BrotliStream(File.Create(path), CompressionLevel.Fastest));
    private readonly Dictionary<int, int[]> known = [];

    public void Add(Table table)
    {
        var now = Snapshot.Of(table);
        foreach (var (owner, values) in now)
        {
            if (!known.TryGetValue(owner, out var before) || !values.AsSpan().SequenceEqual(before))
            {
                writer.Write(owner);
                for (var i = 0; i < values.Length; i++)
                {
                    // A new owner counts from 0, so its first record holds its full values; later,
                    // a change from 100 to 130 is written as 30.
                    writer.Write7BitEncodedInt(values[i] - (before?[i] ?? 0));
                }

                known[owner] = values;
            }
        }

        foreach (var owner in known.Keys.Where(owner => !now.ContainsKey(owner)).ToArray())
        {
            writer.Write(Gone);
            writer.Write(owner);
            // Forgotten here as in readFrame, so an owner that comes back starts from 0 on both
            // sides.
            known.Remove(owner);
        }

        // Also written when nothing changed, so that the count of frames holds.
        writer.Write(EndOfFrame);
    }

    public void Dispose() => writer.Dispose();
}

/// <summary>Plays a kept battle beside a running one.</summary>
/// <param name="besideRecord">
/// The running one is played from a record. That tells only the gold that players spend during a fight, and the food of one
/// player only; and where a step ends the kept battle is ready for the next one a frame earlier.
/// </param>
public sealed class RunReader(string path, bool besideRecord) : IDisposable
{
    private const string Food = "food";

    private readonly BinaryReader reader = new(new BrotliStream(File.OpenRead(path), CompressionMode.Decompress));
    private readonly Dictionary<int, int[]> expected = [];
    private string? suspicion;

    /// <summary>Reads one frame on and tells the first field that is different; none when all are equal.</summary>
    public string? FirstDifference(Table table)
    {
        var difference = Compare(table);
        if (!besideRecord)
        {
            return difference;
        }

        // Beside a record a difference counts only if the next frame has one too: A in frame 10 is
        // kept and nothing told, then B in frame 11 tells A, while an equal frame 11 clears it.
        var since = difference == null ? null : suspicion;
        suspicion = difference == null ? null : suspicion ?? difference;
        return since;
    }

    /// <summary>Where two kept fights of one battle part; none when they don't as far as both go. Purses and kings have clocks of their own there.</summary>
    public static string? FirstDifference(string path, string otherPath)
    {
        using var one = new RunReader(path, false);
        using var other = new RunReader(otherPath, false);
        for (var frame = 1; one.tryReadFrame() && other.tryReadFrame(); frame++)
        {
            if (one.Compare(other.expected, (int)KingBattle.KingPos.West + 1, owner => $"unit {owner}") is { } difference)
            {
                return $"frame {frame}: {difference}";
            }
        }

        return null;
    }

    /// <summary>
    /// Each call reads one kept frame before it compares, so it has to be made once per frame. A
    /// first owner of 0 leaves out the seats.
    /// </summary>
    private string? Compare(Table table) => tryReadFrame()
        ? Compare(Snapshot.Of(table), besideRecord && table.isFighting() ? 0 : int.MinValue, owner => nameOf(table, owner))
        : "the kept run ends here";

    private string? Compare(Dictionary<int, int[]> now, int firstOwner, Func<int, string> toName)
    {
        // The union finds owners that only one side has; the sorting makes the lowest number the
        // one that is told.
        foreach (var owner in now.Keys.Union(expected.Keys).Where(owner => owner >= firstOwner).Order())
        {
            var name = toName(owner);
            if (!now.TryGetValue(owner, out var values))
            {
                return name + " is missing";
            }

            if (!expected.TryGetValue(owner, out var kept))
            {
                return name + " is not in the kept run";
            }

            for (var i = 0; i < values.Length; i++)
            {
                if (values[i] != kept[i] && !(besideRecord && Snapshot.FieldsOf(owner)[i].StartsWith(Food)))
                {
                    return $"{name}, {Snapshot.FieldsOf(owner)[i]}: {values[i]}, kept {kept[i]}";
                }
            }
        }

        return null;
    }

    public void Dispose() => reader.Dispose();

    private bool tryReadFrame()
    {
        try
        {
            readFrame();
            return true;
        }
        catch (EndOfStreamException)
        {
            // Comes here at the end of the run and also when the stream stops within a frame.
            return false;
        }
        catch (Exception failure) when (failure is InvalidOperationException or FormatException)
        {
            throw new InvalidDataException($"{path} is no kept run", failure);
        }
    }

    private void readFrame()
    {
        for (var owner = reader.ReadInt32(); owner != RunWriter.EndOfFrame; owner = reader.ReadInt32())
        {
            if (owner == RunWriter.Gone)
            {
                expected.Remove(reader.ReadInt32());
                continue;
            }

            var before = expected.GetValueOrDefault(owner);
            // The file holds no count of values, so FieldsOf must name as many fields as the
            // writer had values, or the reader loses its place.
            var values = new int[Snapshot.FieldsOf(owner).Length];
            for (var i = 0; i < values.Length; i++)
            {
                values[i] = (before?[i] ?? 0) + reader.Read7BitEncodedInt();
            }

            expected[owner] = values;
        }
    }

    private static string nameOf(Table table, int owner) =>
        owner < 0 ? "seat " + -owner : $"unit {owner} ({table.getMonsterFromLogic(owner)?.basicName ?? "gone"})";
}

internal struct Snapshot : BattleState.Reader
{
    private Dictionary<int, int[]> values;

    public static string[] FieldsOf(int owner) => owner < 0 ? BattleState.SeatFields : BattleState.UnitFields;

    public static Dictionary<int, int[]> Of(Table table)
    {
        var snapshot = new Snapshot { values = [] };
        BattleState.visit(table, ref snapshot);

        foreach (var ordered in table.ordered)
        {
            snapshot.values.Remove(ordered.monsterID);
        }

        return snapshot.values;
    }

    /// <summary>
    /// The span is valid only during the call, so the numbers are copied to be kept.
    /// </summary>
    public readonly void read(int owner, ReadOnlySpan<int> numbers) => values[owner] = numbers.ToArray();
}
