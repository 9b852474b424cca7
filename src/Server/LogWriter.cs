using System.Text;

namespace Ostrel.Server;

/// <summary>Says when each thing happened.</summary>
internal sealed class LogWriter(TextWriter log) : TextWriter
{
    public override Encoding Encoding => log.Encoding;

    public override void Write(char value) => log.Write(value);

    public override void WriteLine(string value) => log.WriteLine($"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss}Z {value}");
}
