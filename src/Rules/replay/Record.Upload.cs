namespace Ostrel;

// Hands the finished record over.
public sealed partial class Record
{
    /// <summary>Far more than the longest battle takes, which is more than buffers grow to by themselves.</summary>
    private const int MostBytes = 4 << 20;

    /// <summary>The record with its kings' part; none for a battle that can't be packed. A battle's end never fails for it.</summary>
    public byte[]? toBytes()
    {
        if (details_.Count > short.MaxValue)
        {
            return null;
        }

        var buf = new NetBuf(new byte[MostBytes]);
        try
        {
            if (!pack(buf))
            {
                return null;
            }

            KingRec.Instance?.pack(buf);
            return buf.copy();
        }
        catch (Exception failure) when (failure is IndexOutOfRangeException or ArgumentException)
        {
            Logger.LogError($"the record is too large: {failure.Message}");
            return null;
        }
    }

    /// <param name="sortIDACs">The local player's fighters by kind, the most frequent first.</param>
    public void uploadRecord(List<PlayerManager.IDAndCount> sortIDACs)
    {
        var bytes = toBytes();
        Logger.Log($"uploadRecord:{bytes?.Length}");
        if (bytes == null || ServerHelper.Instance.isTestAccount || CommandLayer.Instance.getRequestListener() is not { } listener)
        {
            return;
        }

        listener.saveRecord(PlayerManager.player.playerID, describe(sortIDACs), bytes);
    }

    /// <summary>The player can watch his battle again, however it ended.</summary>
    public void keepOnDevice(List<PlayerManager.IDAndCount>? sortIDACs)
    {
        if (toBytes() is not { } bytes)
        {
            return;
        }

        var (pack, me) = (describe(sortIDACs ?? []), PlayerManager.player);
        if (pack.playermst_.Count == 0)
        {
            pack.playermst_ = new LinkedList<short>(details_.SelectMany(static detail => detail.cmList).Where(built => built.playerPos == me.position)
                .GroupBy(static built => built.mID).OrderByDescending(static kind => kind.Count()).Select(static kind => kind.Key));
        }

        takePlayer(pack, me);
        IBattleView.Current?.keepRecord(pack, bytes);
    }

    /// <summary>A list of battles tells what their players are now: whoever has just won his first one has won.</summary>
    public static void takePlayer(RecordPack pack, Player player)
    {
        (pack.name_, pack.image_, pack.level_, pack.power_, pack.viplv_) = (player.playerName, player.avatarName, (short)player.level, player.power, (short)player.vipLv);
        (pack.winrate_, pack.mvplv_) = (player.winRate, player.mvpLv);
    }

    private RecordPack describe(List<PlayerManager.IDAndCount> sortIDACs) => new()
    {
        id_ = running.teamGrounpID,
        ruleid_ = running.ruleID,
        lastround_ = running.roundInfo.curround_,
        roundstep_ = running.roundInfo.step_,
        logicversion_ = BattleMode.logicVersion,
        recversion_ = Version,
        firstperspective_ = PlayerManager.player.playerID,
        playermst_ = new LinkedList<short>(sortIDACs.Select(static kind => kind.id)),
        woodmst_ = getWMIDs(),
        duration_ = getTotalSec(),
    };
}
