namespace Ostrel;

// Plays a battle again: the logic computes it anew, and the record brings in time what came from outside.
public sealed partial class Record
{
    /// <summary>The buttons whose press the view shows.</summary>
    public enum ClickItem { BuildFeller = 1, Tech = 2, MaxFood = 3, Prophsy = 4 }

    // How many logic frames ahead the view hears of what the record's own player will do.
    public const int CreateFrames = 25;
    public const int CreateHeroFrames = 60;
    public const int UpgradeFrames = 50;
    public const int HeroWndFrames = 30;
    public const int DestroyFrames = 20;
    public const int ClickFrames = 10;
    public const int SelectCollectedMonsterFrames = 120;

    /// <summary>Logic frames of the steps that are over.</summary>
    public int curFrame;

    /// <summary>Stands for a fight in which nothing was recorded.</summary>
    private RecordDetail? battleStepDetail;

    /// <summary>The played battle has come to its end.</summary>
    public bool isOver { get; private set; }

    private bool isReported;

    /// <summary>A battle against the computer, whose server was this program.</summary>
    public bool isOfLocalServer => startInfo.ruleID == Table.RulePVC;

    /// <summary>The server decided who died at a king.</summary>
    public bool hasDecidedDeaths => details_.Exists(static detail => detail.dms.Count > 0);

    /// <summary>Seconds since the beginning of the played battle.</summary>
    public int curDuration => Math.Min(duration, FrameManager.fixedFrameToSec(curFrame + Logger.frameID_));

    /// <summary>
    /// Begins to play a battle back; the next logic frame lays its table. False when the bytes are no record that this version can play:
    /// records come from other players.
    /// </summary>
    public static bool replay(byte[] context)
    {
        var (record, kings) = (new Record(), new KingRec());
        try
        {
            var buf = NetBuf.wrap(context);
            if (!record.unpack(buf))
            {
                return refuse("it has another version", "record.outdated");
            }

            kings.unpack(buf, Version);
            record.check();
        }
        catch (Exception damage) when (isDamage(damage))
        {
            return refuse(damage.Message);
        }

        (Instance, KingRec.Instance) = (record, kings);
        Logger.Log($"replay:{context.Length}");

        // Last: the logic thread reads the record as soon as it sees this.
        ComputeContext.battleManager._replay = true;
        return true;
    }

    /// <summary>None where this version can't read the bytes.</summary>
    public static Record? read(byte[] context)
    {
        var record = new Record();
        try
        {
            return record.unpack(NetBuf.wrap(context)) ? record : null;
        }
        catch (Exception damage) when (isDamage(damage))
        {
            return null;
        }
    }

    private static bool isDamage(Exception failure) =>
        failure is InvalidDataException or IndexOutOfRangeException or ArgumentException or OverflowException;

    /// <summary>Tells the player that he won't see this battle.</summary>
    /// <returns>Always false.</returns>
    internal static bool refuse(string reason, string message = "record.unplayable")
    {
        Logger.LogError($"a record can't be played: {reason}");
        IBattleView.Current?.refuseRecord(message);
        return false;
    }

    /// <summary>One logic frame, before the table computes it.</summary>
    public void fixedUpdate()
    {
        if (table == null)
        {
            Replay.start(startInfo);
        }

        if (isOver)
        {
            // The frame in which a king fell had to end first, or nobody would see him fall.
            if (!isReported)
            {
                isReported = true;
                Replay.showDown(showdown);
            }

            return;
        }

        var frame = (short)Math.Min(Logger.frameID_, short.MaxValue);
        if (getReplayDetail() is not { } detail || !isEndAhead(detail, frame) || (isShowdownIn(detail) && showdown.frame == frame))
        {
            isOver = true;
            return;
        }

        var buildEnd = detail.takeBuildEnd(frame);
        var roundEnd = buildEnd == null ? detail.takeRoundEnd(frame) : null;
        replay(detail, frame);
        if (buildEnd != null)
        {
            Replay.buildEnd(buildEnd);
            battleStepDetail = new RecordDetail
            {
                round = buildEnd.recRound.curround,
                step = (byte)((CommandLayer.RoundStep)buildEnd.recRound.step is CommandLayer.RoundStep.PKBuilding or CommandLayer.RoundStep.PK ? CommandLayer.RoundStep.PK : CommandLayer.RoundStep.Battle),
            };
        }
        else if (roundEnd != null)
        {
            Replay.roundEnd(roundEnd);
        }
        else
        {
            return;
        }

        curFrame += frame;
        if (getReplayDetail() is { } next)
        {
            replay(next, 0);
        }
    }

    private bool isShowdownIn(RecordDetail detail) => showdown.round == detail.round && showdown.step == detail.step;

    /// <summary>Only the record ends a step. Where damage took that away the battle would stand there for ever.</summary>
    private bool isEndAhead(RecordDetail detail, short frame) => (isShowdownIn(detail) && showdown.frame >= frame)
        || detail.rbes.Exists(end => end.frame >= frame) || detail.rres.Exists(end => end.frame >= frame);

    /// <summary>What was recorded for the table's round and step.</summary>
    private RecordDetail? getReplayDetail()
    {
        var now = running.roundInfo;
        var found = details_.Find(detail => detail.round == now.curround_ && detail.step == now.step_);
        return found ?? (battleStepDetail?.round == now.curround_ && battleStepDetail.step == now.step_ ? battleStepDetail : null);
    }

    private static void replay(RecordDetail detail, short frame)
    {
        KingRec.Instance?.fixedUpdate(detail.round, detail.step, frame);
        detail.play(frame);
    }

    /// <summary>Records come from other players: what would break the table is refused before it is laid.</summary>
    private void check()
    {
        var seats = startInfo.recPlayers.Select(static player => player.position).ToArray();
        if (seats.Length == 0 || seats.Distinct().Count() != seats.Length || seats.Any(static seat => seat is 0 or >= Table.SeatCount))
        {
            throw new InvalidDataException("the record's players have no places");
        }

        if (startInfo.recPlayers.Exists(static player => (KingBattle.KingPos)player.eastOrWest is not (KingBattle.KingPos.East or KingBattle.KingPos.West)))
        {
            throw new InvalidDataException("the record's players have no king");
        }

        if (startInfo.recPlayers.TrueForAll(player => player.playerID != startInfo.myPlayerID))
        {
            throw new InvalidDataException("nobody recorded this");
        }

        foreach (var detail in details_)
        {
            detail.cmList.RemoveAll(static created => created.basic == null);
        }
    }
}
