using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;

namespace Ostrel.Server;

/// <summary>Keeps what the server says in a file for each day, beside the console. After two weeks a file goes.</summary>
internal sealed class DayLog(string folder, TextWriter console) : TextWriter
{
    private const int KeptDays = 14;

    private DateTime day;

    /// <summary>Keeps nothing back: what a full disk didn't take would fail once more when the file is closed, and end the server.</summary>
    private FileStream? file;

    public override Encoding Encoding => console.Encoding;

    public override void Write(char value) => console.Write(value);

    public override void WriteLine(string? value)
    {
        console.WriteLine(value);
        try
        {
            if (file == null || day != DateTime.UtcNow.Date)
            {
                Open();
            }

            file.Write(Encoding.UTF8.GetBytes(value + Environment.NewLine));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A full disk has no room for complaints about it. The next line tries anew.
            file?.Dispose();
            day = default;
        }
    }

    protected override void Dispose(bool disposing)
    {
        file?.Dispose();
        base.Dispose(disposing);
    }

    [MemberNotNull(nameof(file))]
    private void Open()
    {
        file?.Dispose();
        Directory.CreateDirectory(folder);
        var today = DateTime.UtcNow.Date;
        file = new FileStream(
            Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"{today:yyyy-MM-dd}.log")), FileMode.Append, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
        day = today;
        foreach (var old in Directory.GetFiles(folder, "????-??-??.log").OrderDescending(StringComparer.Ordinal).Skip(KeptDays))
        {
            File.Delete(old);
        }
    }
}
