using System.Net.Http;
using System.Threading.Tasks;

namespace Ostrel.Game;

/// <summary>Fetches one file over HTTP, piece by piece. Who listens hears of it on other threads, one call after another.</summary>
public sealed class Downloader : IDisposable
{
    public delegate void ReceivedHandler(byte[] data, int dataLength);

    public enum NetworkErrorCode
    {
        /// <summary>The address is no good, or nobody has answered in time.</summary>
        kCreateRequestFailed = -1,
        kReadRequestFailed = -2,
        kReadDataFailed = -3,
    }

    private const int kMaxReceiveLength = 8192;
    private const int kDefaultTimeout = 30000;

    /// <summary>
    /// Goes straight to the server: what a player's machine has set up for browsing is not meant for this. Whoever runs one may show the game's own
    /// certificate there, too.
    /// </summary>
    private static readonly HttpClient client =
        new(new SocketsHttpHandler { UseProxy = false, SslOptions = { RemoteCertificateValidationCallback = SecureLink.trusts } }) { Timeout = Timeout.InfiniteTimeSpan };

    private readonly string download_uri_;
    private readonly CancellationTokenSource ending = new();

    /// <param name="uri">An address of the web.</param>
    public Downloader(string uri) => download_uri_ = uri;

    /// <summary>The whole file has arrived.</summary>
    public Action? onCompleted;

    /// <summary>-1 when the server doesn't say how long the file is.</summary>
    public Action<long>? onLength;

    /// <summary>The bytes are only good during the call.</summary>
    public ReceivedHandler? onReceived;
    public Action<int>? onError;

    /// <summary>Does nothing without an address.</summary>
    public void start()
    {
        if (download_uri_ == "")
        {
            return;
        }

        if (!Uri.TryCreate(download_uri_, UriKind.Absolute, out var address) || (address.Scheme != Uri.UriSchemeHttp && address.Scheme != Uri.UriSchemeHttps))
        {
            fail(NetworkErrorCode.kCreateRequestFailed, "this is no address of the web");
            return;
        }

        Task.Run(() => download(address));
    }

    /// <summary>Ends the download; nobody hears of it any more.</summary>
    public void cancel() => ending.Cancel();

    public void Dispose() => cancel();

    private async Task download(Uri address)
    {
        var step = NetworkErrorCode.kReadRequestFailed;
        try
        {
            using var slow = new Timer(_ => tell(() => onError?.Invoke((int)NetworkErrorCode.kCreateRequestFailed)), null, kDefaultTimeout, Timeout.Infinite);
            using var response = await client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, ending.Token);
            slow.Change(Timeout.Infinite, Timeout.Infinite);
            response.EnsureSuccessStatusCode();
            var announced = response.Content.Headers.ContentLength ?? -1;
            tell(() => onLength?.Invoke(announced));

            step = NetworkErrorCode.kReadDataFailed;
            await using var body = await response.Content.ReadAsStreamAsync(ending.Token);
            var buffer = new byte[kMaxReceiveLength];
            var received = 0L;
            for (int length; (length = await body.ReadAsync(buffer, ending.Token)) > 0; received += length)
            {
                tell(() => onReceived?.Invoke(buffer, length));
            }

            if (received >= announced)
            {
                tell(onCompleted);
            }
        }
        catch (OperationCanceledException) when (ending.IsCancellationRequested)
        {
        }
        catch (Exception failure) when (failure is HttpRequestException or IOException or OperationCanceledException or ObjectDisposedException)
        {
            fail(step, failure.Message);
        }
    }

    private void fail(NetworkErrorCode code, string reason)
    {
        Logger.LogError($"download of {download_uri_}: {reason}");
        tell(() => onError?.Invoke((int)code));
    }

    private void tell(Action? listener)
    {
        if (!ending.IsCancellationRequested)
        {
            listener?.Invoke();
        }
    }
}
