using System.Text;

namespace Ostrel;

/// <summary>The console of a program that outlives it: whoever closes the terminal behind the game goes on playing.</summary>
public sealed class LastingConsole(TextWriter console) : TextWriter
{
    public override Encoding Encoding => console.Encoding;

    public override void Write(char value) => Try(() => console.Write(value));

    public override void Write(string? value) => Try(() => console.Write(value));

    public override void WriteLine(string? value) => Try(() => console.WriteLine(value));

    private static void Try(Action say)
    {
        try
        {
            say();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // Nobody reads it any more, or the game was started without any console.
        }
    }
}
