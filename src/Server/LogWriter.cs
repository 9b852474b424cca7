using System.Diagnostics;
using System.Text;

namespace Ostrel.Server;

/// <summary>
/// Says when each thing happened. Lines that differ only in their numbers or ends are of one kind: after a few of them within a minute the
/// others are counted, so that nobody can fill the disk by making the server complain.
/// </summary>
internal sealed class LogWriter(TextWriter log) : TextWriter
{
    private const int MostOfKind = 5, KindLength = 24, MostLength = 4000;
    private static readonly TimeSpan span = TimeSpan.FromMinutes(1);

    /// <summary>Guards all of it.</summary>
    private readonly Lock gate = new();
    private readonly Dictionary<string, int> counts = [];
    private long began = Stopwatch.GetTimestamp();

    public override Encoding Encoding => log.Encoding;

    public override void Write(char value) => log.Write(value);

    public override void WriteLine(string? value)
    {
        value ??= "";
        lock (gate)
        {
            if (Stopwatch.GetElapsedTime(began) > span)
            {
                TellCounts();
            }

            var kind = KindOf(value);
            var count = counts[kind] = counts.GetValueOrDefault(kind) + 1;
            if (count <= MostOfKind)
            {
                // A client's own words may stand in it: they can't begin a line that looks like the server's.
                var text = value.Length > MostLength ? value[..MostLength] + "..." : value;
                Say(text.ReplaceLineEndings("\n    "));
            }
        }
    }

    /// <summary>Names what was left out of the minute that is over.</summary>
    public void TellCounts()
    {
        lock (gate)
        {
            foreach (var (kind, count) in counts.Where(entry => entry.Value > MostOfKind))
            {
                Say($"{count - MostOfKind} more like \"{kind}...\"");
            }

            counts.Clear();
            began = Stopwatch.GetTimestamp();
        }
    }

    private void Say(string text) => log.WriteLine($"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss}Z {text}");

    private static string KindOf(string line) => string.Concat(line.Where(c => !char.IsDigit(c)).Take(KindLength));
}
