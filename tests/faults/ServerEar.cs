using System.Text;

namespace Ostrel.Tests;

/// <summary>The server goes on after a fault as the game does, and says it only in its log. Here that fails the test, too.</summary>
internal sealed class ServerEar(TextWriter log) : TextWriter
{
    private static readonly string[] faults = [" failed: ", " plays no more: ", " stumble: "];

    /// <summary>In battles of whole clients nobody cheats, and the server has no reason to doubt anybody's army.</summary>
    public static bool HearsDoubts { get; set; }

    public override Encoding Encoding => log.Encoding;

    public override void Write(char value) => log.Write(value);

    public override void WriteLine(string? line)
    {
        log.WriteLine(line);
        if (line != null && (Array.Exists(faults, line.Contains) || (HearsDoubts && line.Contains(" claims "))))
        {
            Faults.Hear(line);
        }
    }
}
