using System.Text;

namespace Ostrel.Engine.Tests;

public sealed class ConsoleTests
{
    /// <summary>As the system answers behind a closed terminal, and where a program was started without one.</summary>
    private sealed class Closed(Exception answer) : TextWriter
    {
        public override Encoding Encoding => Encoding.UTF8;
        public override void Write(char value) => throw answer;
    }

    [Fact]
    public void ClosingTheTerminalEndsNothing()
    {
        foreach (var answer in (Exception[])[new IOException(), new UnauthorizedAccessException()])
        {
            using var console = new LastingConsole(new Closed(answer));
            console.WriteLine("There is no sound");
            console.Write("{0} of {1}", 1, 2);
        }
    }
}
