using KingPos = Ostrel.Game.KingBattle.KingPos;

namespace Ostrel.Server;

/// <summary>One player's place at a battle table, and what he last reported from it.</summary>
internal sealed class Seat(PlayerInfoPack player, byte position, IReadOnlyCollection<short> races, IReadOnlyCollection<short> kinds)
{
    /// <summary>Seats 1 to 4 are the west.</summary>
    private const int LastWestSeat = 4;

    public PlayerInfoPack Player => player;

    public long PlayerID => player.playerid_;

    public byte Position => position;

    public KingPos Side { get; } = position <= LastWestSeat ? KingPos.West : KingPos.East;

    /// <summary>What he may build: whole races, and kinds of his own.</summary>
    public IReadOnlyCollection<short> Races => races;

    public IReadOnlyCollection<short> Kinds => kinds;

    /// <summary>Prophecy cards that he has left.</summary>
    public int Cards { get; set; }

    public bool HasJoined { get; set; }

    /// <summary>Gone for good: nobody waits for him any more.</summary>
    public bool HasLeft { get; set; }

    /// <summary>Since when his client has had no link; null while it has one.</summary>
    public DateTime? LostSince { get; set; }

    public bool IsPlaying => HasJoined && !HasLeft;

    public int ProphecyIndex { get; set; }

    public LinkedList<string> Fighters { get; set; } = [];

    /// <summary>The army with which he ended the latest build step, and whether that is the running one.</summary>
    public MonsterSyncReqPack Army { get; set; } = WithLists(new MonsterSyncReqPack());

    public bool HasBuilt { get; set; }

    /// <summary>His last report of a fight that is over; null while he fights.</summary>
    public ReportBattle Report { get; set; }

    /// <summary>What told him of the running step, for the case that he missed it.</summary>
    public Message LastNotice { get; set; }

    public bool HasTreatedKing { get; set; }

    public SyncPack Resources { get; set; }

    /// <summary>Lists that are empty don't travel.</summary>
    public static MonsterSyncReqPack WithLists(MonsterSyncReqPack army)
    {
        army.myplayermonsters_ ??= [];
        army.mywoodmonsters_ ??= [];
        army.otherplayermonsters_ ??= [];
        army.existedmonsterid_ ??= [];
        return army;
    }
}
