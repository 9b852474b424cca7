using System.Buffers.Binary;
using System.Globalization;

namespace Ostrel.Server;

/// <summary>Recorded battles: each has one recorder on each side, and the winners' may hand his in.</summary>
internal sealed class RecordService(Store store, Players players, Economy economy, Tallies tallies) : Service
{
    /// <summary>Clients send no larger ones.</summary>
    private const int MostBytes = 102400;
    private const int MostUnpackedBytes = 16 << 20;
    private const int MostKinds = 200;

    /// <summary>Of each rule; the oldest make room.</summary>
    private const int MostRecords = 300;

    /// <summary>The server keeps each answer for a while, and these are large.</summary>
    private readonly TryLimit downloads = new(30, TimeSpan.FromMinutes(10));

    /// <summary>Of one player, whose records can't be read: that takes long.</summary>
    private readonly TryLimit failures = new(3, TimeSpan.FromMinutes(10));

    /// <summary>The latest battle that a player recorded and won: its rule, round and step in one number.</summary>
    private const string Expected = "expectedRecord";

    public void AddTo(CommandTable commands)
    {
        // Nobody here unpacks the battle: that is left to those who watch it.
        commands.Take(SaveRecord.ID, Save);
        commands.AnswerPlayer<GetRecords, GetRecords.Answer>(List);
        commands.TakePlayer<DownloadRecord>(Download);
    }

    public void Expect(BattleTable table)
    {
        if (table.Winner is { } winner && table.Seats.FirstOrDefault(seat => seat.Position == table.RecordingSeat(winner)) is { HasLeft: false } recorder)
        {
            tallies.Keep(recorder.PlayerID, Expected, ((long)table.Rule << 16) | ((long)table.Round << 8) | (byte)table.Step);
        }
    }

    private void Save(ClientRequest request)
    {
        var player = request.Client.PlayerID;
        var battle = request.Values.getByteArray(NetBeanKVMap.KEY3);
        var who = player.ToString(CultureInfo.InvariantCulture);
        var seen = tallies.Kept(player, Expected);

        // The description takes long to unpack: only for whom it is expected from.
        if (seen == 0 || failures.IsReached(who))
        {
            throw new Refusal();
        }

        failures.Count(who);
        if (battle is not { Length: > sizeof(int) and <= MostBytes }
            || request.Values.getZippedObject<RecordPack>(NetBeanKVMap.KEY2) is not { } description
            || BinaryPrimitives.ReadUInt32BigEndian(battle) > MostUnpackedBytes || description.playermst_?.Count > MostKinds || description.woodmst_?.Count > MostKinds)
        {
            throw new Refusal();
        }

        failures.Forgive(who);
        tallies.Keep(player, Expected, 0);
        var rule = (int)(seen >> 16);
        store.Change(
            """
            INSERT INTO record (player, rule, round, step, seconds, fighters, creeps, logic_version, record_version, time, battle)
            VALUES ($1, $2, $3, $4, $5, $6, $7, $8, $9, $10, $11)
            """,
            player, rule, (int)(byte)(seen >> 8), (int)(byte)seen, description.duration_, string.Join(',', description.playermst_ ?? []), string.Join(',', description.woodmst_ ?? []),
            description.logicversion_, description.recversion_, Clock.Seconds, battle);
        store.Change("DELETE FROM record WHERE rule = $1 AND id <= (SELECT id FROM record WHERE rule = $1 ORDER BY id DESC LIMIT 1 OFFSET $2)", rule, MostRecords);
        request.Answer();
    }

    /// <summary>The newest first. Clients take a page for the last one unless it is twice as long as others.</summary>
    private GetRecords.Answer List(long player, GetRecords request) => new(new LinkedList<RecordPack>(store.List(
        """
        SELECT record.id, player, rule, round, step, seconds, fighters, creeps, time, downloads, logic_version, record_version, length(battle)
        FROM record JOIN player ON player.id = player
        WHERE rule = $1 AND record_version = $2 AND logic_version = $3 AND instr(lower(name), lower($4)) > 0 ORDER BY record.id DESC LIMIT $5 OFFSET $6
        """,
        row =>
        {
            var record = players.Describe<RecordPack>(row.GetInt64(1));
            record.id_ = row.GetInt64(0);
            record.firstperspective_ = row.GetInt64(1);
            record.ruleid_ = row.GetInt32(2);
            record.lastround_ = row.GetInt32(3);
            record.roundstep_ = row.GetByte(4);
            record.duration_ = row.GetInt32(5);
            record.playermst_ = Numbers.Read(row.GetString(6));
            record.woodmst_ = Numbers.Read(row.GetString(7));
            record.rectime_ = row.GetInt64(8) * Clock.MillisecondsPerSecond;
            record.downloadcount_ = row.GetInt64(9);
            record.logicversion_ = row.GetInt32(10);
            record.recversion_ = row.GetInt32(11);
            record.contextlength_ = row.GetInt32(12);
            return record;
        },
        request.ruleID, request.recordVersion, request.logicVersion, request.name ?? "", 2 * economy.PageSize, 2 * economy.FirstOf(request.page))));

    private void Download(ClientRequest request, DownloadRecord record)
    {
        var player = request.Client.PlayerID.ToString(CultureInfo.InvariantCulture);
        if (downloads.IsReached(player))
        {
            throw new Refusal(ErrorCodes.Ec_Too_Many_Tries, "Too many records: wait ten minutes.");
        }

        downloads.Count(player);
        var battle = store.List("SELECT battle FROM record WHERE id = $1", row => row.GetFieldValue<byte[]>(0), record.recordID).SingleOrDefault()
            ?? throw new Refusal(ErrorCodes.Ec_Already_Handled, "That record is gone.");
        store.Change("UPDATE record SET downloads = downloads + 1 WHERE id = $1", record.recordID);
        tallies.Add(request.Client.PlayerID, Tallies.Replay);
        var answer = new NetBeanKVMap();
        answer.setLong(NetBeanKVMap.KEY2, record.recordID);
        answer.setByteArray(NetBeanKVMap.KEY3, battle);
        request.Answer(answer);
    }
}
