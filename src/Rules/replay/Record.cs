namespace Ostrel;

/// <summary>
/// One battle as a list of what happened when: enough to compute it again. Its bytes lie on servers and disks, so every
/// width and order in them stays.
/// </summary>
public sealed partial class Record
{
    /// <summary>Rises when the bytes change, and when the program lets units fight by other rules.</summary>
    private const int Format = 28;

    /// <summary>Until the first battle is seen to begin.</summary>
    private const int LeadSeconds = 5;

    /// <summary>One for each round and step, in the order of their first event.</summary>
    public readonly List<RecordDetail> details_ = [];

    public RecordDetail.RecStart startInfo = null!;
    public RecordDetail.RecShowdown showdown = null!;

    /// <summary>
    /// The only version that is written and read, another one after each change of the game data: an older battle would be computed to
    /// another end. Servers list records by it.
    /// </summary>
    public static int Version => (ComputeContext.scriptDataManager?.fingerprint ?? 0) ^ (Format << 8) ^ BattleMode.logicVersion;

    /// <summary>Length of the battle in seconds.</summary>
    public int duration;

    /// <summary>Of the running battle; none where nothing is recorded or played back.</summary>
    public static Record? Instance { get => Battle.Current.record; set => Battle.Current.record = value; }

    /// <summary>Appends the battle to a buffer. False for a battle that has no beginning or no end yet.</summary>
    public bool pack(NetBuf buf)
    {
        if (startInfo == null || showdown == null)
        {
            Logger.Assert(false, "the battle isn't over");
            return false;
        }

        exchange(new RecordStream(buf, false));
        return true;
    }

    /// <summary>Reads a battle into this fresh record. False for another version; bytes that end too early throw.</summary>
    public bool unpack(NetBuf buf)
    {
        var version = NetPackUtil.getIntValue(buf);
        if (version != Version)
        {
            Logger.Log($"unpack version:{version}");
            return false;
        }

        buf.pos -= sizeof(int);
        startInfo = new RecordDetail.RecStart();
        showdown = new RecordDetail.RecShowdown();
        exchange(new RecordStream(buf, true));
        duration = getTotalSec();
        return true;
    }

    public int getTotalSec()
    {
        var frames = details_.Sum(static detail => detail.roundFrame) + (showdown?.frame ?? 0);
        return FrameManager.fixedFrameToSec(frames) + LeadSeconds;
    }

    private void exchange(RecordStream stream)
    {
        var version = Version;
        stream.exchange(ref version);
        stream.exchange(startInfo);
        stream.exchange(details_, "details_.Count");
        stream.exchange(showdown);
    }
}
