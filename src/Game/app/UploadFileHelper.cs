using System.Globalization;
using System.Net.Http;
using System.Threading.Tasks;

namespace Ostrel.Game;

/// <summary>Sends log files to whoever the service lets ask for them.</summary>
public static class UploadFileHelper
{
    private static readonly HttpClient client = new(new SocketsHttpHandler { SslOptions = { RemoteCertificateValidationCallback = SecureLink.trusts } });

    private static string folder => Path.Combine(App.persistentPath, "logger");

    /// <summary>
    /// The finished log files that tell something of that time, in milliseconds as <see cref="LocalTimeToUTCLong"/> counts them; none without any
    /// log. When they were made says nothing: a log is packed at a later start.
    /// </summary>
    public static List<string>? GetFileName(long timeFrom, long timeTo)
    {
        var files = new DirectoryInfo(folder) is { Exists: true } logs ? logs.GetFiles() : [];
        return files.Length == 0
            ? null
            : [.. files
                .Where(file => file.Extension.Contains("gz") && LocalTimeToUTCLong(beginOf(file)) <= timeTo && LocalTimeToUTCLong(file.LastWriteTime) >= timeFrom)
                .Select(static file => file.Name)];
    }

    /// <summary>As the log's name tells it.</summary>
    private static DateTime beginOf(FileInfo log) =>
        DateTime.TryParseExact(log.Name.Split('.')[0], "'ostrel-'yyyy_M_d_H_m_s", CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var begin) ? begin : log.LastWriteTime;

    /// <summary>Goes on beside the game. A file that fails is told in the log and not sent again.</summary>
    public static Task HttpUploadFile(string url, string fileName, string preFix, string playerID) => Task.Run(async () =>
    {
        try
        {
            var content = await File.ReadAllBytesAsync(Path.Combine(folder, Path.GetFileName(fileName)));
            var query = string.Join('&', new[] { ("checkSum", ((uint)CRC32.Compute(content, 0, content.Length)).ToString(CultureInfo.InvariantCulture)), ("preFix", preFix), ("playerID", playerID), ("fileName", fileName) }
                .Select(static entry => $"{entry.Item1}={Uri.EscapeDataString(entry.Item2)}"));
            using var body = new ByteArrayContent(content);
            body.Headers.TryAddWithoutValidation("Content-Type", "multipart/form-data;charset=utf-8");
            using var answer = await client.PostAsync(new UriBuilder(NetAddress.known(url)) { Query = query }.Uri, body);
            answer.EnsureSuccessStatusCode();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or HttpRequestException or InvalidOperationException or NotSupportedException
            or ArgumentException or FormatException or TaskCanceledException)
        {
            Logger.LogError($"UploadFileHelper Error:{failure.Message}");
        }
    });

    /// <summary>Milliseconds since 1970 by the local clock; servers ask with times of that kind.</summary>
    public static long LocalTimeToUTCLong(DateTime localDateTime) =>
        (long)(localDateTime.ToUniversalTime() - new DateTime(1970, 1, 1, 0, 0, 0, DateTimeKind.Local).ToUniversalTime()).TotalMilliseconds;
}
