namespace Ostrel.Game;

/// <summary>
/// The file of a new version while it arrives. The thread of the download writes it, the main thread asks how far it is. What isn't whole at its end
/// is deleted.
/// </summary>
public sealed class UpgraderPackage : IDisposable
{
    private const int kMinProgress = 0, kMaxProgress = 100;
    private const string kPackageName = "upgrader", kPackagePath = "upgrader";
    private const int MillisecondsPerSecond = 1000, BytesPerKilobyte = 1024;

    private readonly string verify_hash_;

    /// <summary>Another game may be writing the same file.</summary>
    private readonly bool isOwn;

    /// <summary>None when the file can't be written, and after its end.</summary>
    private FileStream? writer_;

    private long received_length_;
    private int speed_length_;
    private long speedSince = Environment.TickCount64;
    private volatile bool is_done_, isWhole;

    /// <param name="uri">Its address; only the ending is taken from it.</param>
    /// <param name="verifyHash">The SHA-1 that the whole file must have.</param>
    public UpgraderPackage(string uri, string verifyHash)
    {
        var ending = Path.GetExtension(uri.Split('?', '#')[0]);
        FileName = Path.Combine(folder, kPackageName + (ending.Skip(1).All(char.IsAsciiLetterOrDigit) ? ending : ""));
        verify_hash_ = verifyHash;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(FileName)!);

            // Without a buffer each piece tells at once whether there is room for it.
            writer_ = File.Create(FileName, bufferSize: 0);
            isOwn = true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Logger.LogError($"the package can't be kept: {failure.Message}");
        }
    }

    private static string folder => PathManager.getPersistentPathName(kPackagePath);

    public string FileName { get; }

    /// <summary>-1 while nobody knows.</summary>
    public long FileLength { private get; set; } = -1;

    /// <summary>In percent.</summary>
    public int progress { get; private set; }

    /// <summary>In kilobytes a second.</summary>
    public int speed { get; private set; }

    public bool isDone => is_done_;

    /// <summary>The new version runs, so nobody needs its package any more.</summary>
    public static void forget()
    {
        if (Directory.Exists(folder))
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <returns>False when there is no room for it.</returns>
    public bool put(byte[] data, int dataLength)
    {
        if (writer_ is not { } writer)
        {
            return false;
        }

        try
        {
            writer.Write(data, 0, dataLength);
        }
        catch (Exception failure) when (failure is IOException or ObjectDisposedException)
        {
            Logger.Log($"the package can't be kept: {failure.Message}");
            return false;
        }

        received_length_ += dataLength;
        Interlocked.Add(ref speed_length_, dataLength);
        progress = FileLength > 0 ? (int)Math.Clamp(received_length_ * kMaxProgress / FileLength, kMinProgress, kMaxProgress) : kMinProgress;
        return true;
    }

    public void setDone(bool bDone)
    {
        close();
        is_done_ = bDone;
    }

    /// <summary>Once a frame; it changes once a second.</summary>
    public void refreshSpeed()
    {
        var seconds = (int)((Environment.TickCount64 - speedSince) / MillisecondsPerSecond);
        if (seconds > 0)
        {
            speed = Interlocked.Exchange(ref speed_length_, 0) / BytesPerKilobyte / seconds;
            speedSince = Environment.TickCount64;
        }
    }

    /// <summary>Time in which the machine slept doesn't count.</summary>
    public void pause() => speedSince = Environment.TickCount64;

    public bool verify() => isWhole = HashHelper.ComputeSHA1(FileName).Equals(verify_hash_, StringComparison.OrdinalIgnoreCase);

    public void Dispose()
    {
        close();
        if (isWhole || !isOwn)
        {
            return;
        }

        try
        {
            File.Delete(FileName);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The next download begins the file anew.
            Logger.Log($"the package can't be deleted: {failure.Message}");
        }
    }

    private void close() => Interlocked.Exchange(ref writer_, null)?.Dispose();
}
