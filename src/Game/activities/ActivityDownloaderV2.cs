/*
 * Downloads one activity package on a background task while its owner polls state, progress and
 * isTimeout. The constructor starts download, which repeats transfer until one attempt ends
 * without an error; takeOver then checks the hash of the part file and moves it to its real name.
 * state_, progress_ and last_net_time_ carry news from that task to the polling thread. The owner
 * ends it with Dispose, which also removes an unfinished part file.
 */
using System.Diagnostics;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Threading.Tasks;

namespace Ostrel.Game;

/// <summary>
/// Fetches one package beside the game. A broken transfer goes on where it ended, and the old package stays until the new one is whole.
/// </summary>
public sealed class ActivityDownloaderV2 : IDisposable
{
    /// <summary>
    /// Running also stands during pauses and after the last attempt has failed, so who waits for an
    /// end has to ask isTimeout too.
    /// </summary>
    public enum State { Running, Verified, Wrong }

    /// <summary>
    /// 5 seconds of silence end one attempt; 15 make isTimeout true for the whole download.
    /// </summary>
    private const int kTimeOut = 5000, MostSilenceMS = 15000, kMaxBufferLength = 8192;

    private static readonly HttpClient client = new(new SocketsHttpHandler
    {
        UseProxy = false,
        UseCookies = false,
        MaxConnectionsPerServer = 50,
        SslOptions = { RemoteCertificateValidationCallback = SecureLink.trusts },
    })
    {
        // The patience token in transfer limits the silence instead, so a slow link that keeps
        // giving is not cut off.
        Timeout = Timeout.InfiniteTimeSpan,
        DefaultRequestHeaders = { UserAgent = { new ProductInfoHeaderValue("Ostrel", App.version) } },
    };

    private readonly CancellationTokenSource stop = new();
    private readonly Stopwatch timer_ = Stopwatch.StartNew();
    private readonly string part;
    private readonly Task running;

    /// <summary>When the network last gave something, in milliseconds; 0 between attempts.</summary>
    private long last_net_time_;
    /// <summary>
    /// Kept between attempts: once it is known, later ones skip the HEAD request.
    /// </summary>
    private long file_length_;
    private volatile float progress_;
    private volatile State state_;

    public ActivityDownloaderV2(ActivityMeta meta, int retryCount, int retryTimeout)
    {
        Meta = meta;
        part = meta.file_name_ + ".part";
        running = Task.Run(() => download(retryCount, retryTimeout));
    }

    public ActivityMeta Meta { get; }

    public State state => state_;

    public float progress => progress_;

    /// <summary>Nothing has come for too long, or all attempts have failed.</summary>
    public bool isTimeout => timer_.ElapsedMilliseconds - Volatile.Read(ref last_net_time_) > MostSilenceMS;

    /// <summary>Afterwards nobody writes to the file.</summary>
    public void Dispose()
    {
        stop.Cancel();
        // The continuation succeeds even if the task failed or was cancelled, so Wait does not
        // throw, and state_ is final afterwards.
        running.ContinueWith(static _ => { }, TaskScheduler.Default).Wait();
        if (state_ != State.Verified && File.Exists(part))
        {
            File.Delete(part);
        }
    }

    private async Task download(int attempts, int pauseMS)
    {
        for (var i = 0; i < attempts && state_ == State.Running; i++)
        {
            if (i > 0)
            {
                // During the pause isTimeout thus counts from the start of the timer: 9000 ms
                // after it the answer is false, at 16000 ms true.
                Volatile.Write(ref last_net_time_, 0);
                await Task.Delay(pauseMS, stop.Token);
            }

            try
            {
                // The first attempt empties a part file left from before; later ones add to what
                // has come.
                await transfer(i == 0 ? FileMode.Create : FileMode.Append);
                state_ = takeOver() ? State.Verified : State.Wrong;
            }
            catch (Exception failure) when (
                !stop.IsCancellationRequested && failure is HttpRequestException or IOException or UnauthorizedAccessException or OperationCanceledException)
            {
                EngineLog.Warning($"The package of activity {Meta.id_} is not whole yet: {failure.Message}");
            }
        }
    }

    /// <summary>Returns when the file is as long as the server says.</summary>
    private async Task transfer(FileMode mode)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(part)!);
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(stop.Token);
        await using var file = new FileStream(part, mode);
        hear();
        if (file_length_ <= 0)
        {
            using var head = await ask(HttpMethod.Head, null);
            file_length_ = head.Content.Headers.ContentLength ?? 0;
        }

        // A missing length (0) or one above MostBytes ends here too: nothing is fetched, and the
        // hash check decides.
        if (file.Length >= file_length_ || file_length_ > ActivityPackage.MostBytes)
        {
            return;
        }

        // With 3000 bytes in the part file this asks for everything from byte 3000 on.
        using var answer = await ask(HttpMethod.Get, new RangeHeaderValue(file.Length, null));
        if (answer.StatusCode != System.Net.HttpStatusCode.PartialContent)
        {
            file.SetLength(0);
        }

        await using var content = await answer.Content.ReadAsStreamAsync(patience.Token);
        var buffer = new byte[kMaxBufferLength];
        while (file.Length < file_length_)
        {
            // Never more than is missing: of 10000 bytes with 8192 there, it asks for 1808.
            var wanted = (int)Math.Min(buffer.Length, file_length_ - file.Length);
            var read = await content.ReadAsync(buffer.AsMemory(0, wanted), patience.Token);
            if (read == 0)
            {
                // The server ended early; download catches this, and the bytes so far stay for the
                // next attempt.
                throw new IOException("The link broke.");
            }

            hear();
            await file.WriteAsync(buffer.AsMemory(0, read), patience.Token);
            progress_ = (float)file.Length / file_length_;
        }

        void hear()
        {
            Volatile.Write(ref last_net_time_, timer_.ElapsedMilliseconds);
            patience.CancelAfter(kTimeOut);
        }

        async Task<HttpResponseMessage> ask(HttpMethod method, RangeHeaderValue? range)
        {
            using var request = new HttpRequestMessage(method, NetAddress.known(Meta.url_)) { Headers = { Range = range, ConnectionClose = true } };
            // Returning at the headers lets the body come in pieces, each of which renews the
            // patience.
            var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token);
            hear();
            return response.EnsureSuccessStatusCode();
        }
    }

    private bool takeOver()
    {
        if (!Activity.verify(part, Meta.hash_))
        {
            return false;
        }

        File.Move(part, Meta.file_name_, overwrite: true);
        return true;
    }
}
