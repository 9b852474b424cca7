using System.Buffers.Binary;

namespace Ostrel;

/// <summary>
/// The device's clock and the server's, estimated from the time stamps in the compute nodes' hello
/// responses. The sample with the shortest round trip counts until one of the clocks is changed.
/// </summary>
public class NetNtp
{
    private const int StampsLength = 3 + 3 * 8;
    private const long ClockChangedMS = 30000;
    private const long StaleMS = 3000;

    // Replaced whole and never changed, so that any thread may read it.
    private static volatile TimeStamp? ts;

    /// <summary>Milliseconds since 1970 in UTC, by the device's clock.</summary>
    public static long currentTimeMillis() => (DateTime.UtcNow.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond;

    /// <summary>The same moment by the server's clock, as far as it is known.</summary>
    public static long servertTimeMillis() => currentTimeMillis() + timeOffset();

    public static long timeOffset() => ts?.timeOffset ?? 0;

    /// <summary>Whether a server's time stamp is known to be stale.</summary>
    public static bool check(long serverTime) =>
        ts != null && serverTime > 0 && servertTimeMillis() - serverTime > StaleMS;

    /// <summary>Adds the clock to a hello. Only compute nodes take part.</summary>
    public static void packNtpInfo(NetByteBuffer buf, string target)
    {
        if (target.StartsWith('C'))
        {
            buf.putString("ntp");
            buf.putLong(currentTimeMillis());
        }
    }

    /// <summary>Takes the time stamps at the end of a hello response, if it has any.</summary>
    public static void unpack(NetByteBuffer frame)
    {
        ReadOnlySpan<byte> bytes = frame.getBuf().AsSpan(0, frame.getWritePos());
        if (bytes.Length < StampsLength || !bytes[^StampsLength..].StartsWith("ntp"u8))
        {
            return;
        }

        consider(new TimeStamp(
            BinaryPrimitives.ReadInt64BigEndian(bytes[^24..]),
            BinaryPrimitives.ReadInt64BigEndian(bytes[^16..]),
            BinaryPrimitives.ReadInt64BigEndian(bytes[^8..])));
    }

    internal static void consider(TimeStamp sample)
    {
        if (!sample.valid)
        {
            return;
        }

        var held = ts;
        var change = held == null ? 0 : sample.timeOffset - held.timeOffset;
        if (change is >= ClockChangedMS or <= -ClockChangedMS)
        {
            Logger.Log($"time changed a lot from:{held} to:{sample}");
            ts = sample;
        }
        else if (held == null || sample.roundTripDelay < held.roundTripDelay)
        {
            Logger.Log($"save ts:{sample}");
            ts = sample;
        }
    }

    /// <summary>Forgets what was measured.</summary>
    internal static void reset() => ts = null;

    /// <summary>One measurement: hello built (client), received and answered (server), answer read (client).</summary>
    public class TimeStamp(long t0, long t1, long t2, long t3)
    {
        public readonly long t0_ = t0;
        public readonly long t1_ = t1;
        public readonly long t2_ = t2;
        public readonly long t3_ = t3;

        public TimeStamp(long t0, long t1, long t2)
            : this(t0, t1, t2, currentTimeMillis())
        {
        }

        /// <summary>What to add to the device's clock to get the server's.</summary>
        public long timeOffset => ((t1_ - t0_) + (t2_ - t3_)) / 2;

        public long roundTripDelay
        {
            get
            {
                var delay = (t3_ - t0_) - (t2_ - t1_);
                return delay < 0 ? -delay : delay;
            }
        }

        // The smallest number has no positive twin, hence the last test.
        public bool valid => t0_ > 0 && t1_ > 0 && t2_ > 0 && t3_ >= t0_ && t1_ <= t2_ && roundTripDelay >= 0;

        public override string ToString() =>
            $" t0:{t0_} t1:{t1_} t2:{t2_} t3:{t3_} timeOffset:{timeOffset} roundTripDelay:{roundTripDelay}";
    }
}
