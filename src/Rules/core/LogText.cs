using System.Globalization;
using System.Runtime.CompilerServices;

namespace Ostrel;

/// <summary>The interpolated text of a log line. Where no log is written its values are not even computed.</summary>
[InterpolatedStringHandler]
public ref struct LogText
{
    private DefaultInterpolatedStringHandler text;

    public LogText(int literalLength, int formattedCount, out bool wanted)
    {
        Wanted = wanted = Logger.isAlive;
        text = wanted ? new DefaultInterpolatedStringHandler(literalLength, formattedCount, CultureInfo.InvariantCulture) : default;
    }

    internal bool Wanted { get; }

    public void AppendLiteral(string value) => text.AppendLiteral(value);

    public void AppendFormatted<T>(T value) => text.AppendFormatted(value);

    public void AppendFormatted<T>(T value, string format) => text.AppendFormatted(value, format);

    internal string Finish() => text.ToStringAndClear();
}
