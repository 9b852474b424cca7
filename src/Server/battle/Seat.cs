using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Server;

/// <summary>One player's place at a battle table, and what he last reported from it.</summary>
internal sealed class Seat(PlayerInfoPack player, IReadOnlyCollection<short> races)
{
    /// <summary>Seats 1 to 4 are the west.</summary>
    private const int LastWestSeat = 4;

    /// <summary>Of all rounds that he has been rated in.</summary>
    private int deeds;

    public PlayerInfoPack Player => player;

    public long PlayerID => player.playerid_;

    public byte Position { get; } = player.position_;

    public KingPos Side { get; } = SideOf(player.position_);

    /// <summary>What he may build: whole races, and kinds of his own.</summary>
    public IReadOnlyCollection<short> Races => races;

    public IReadOnlyCollection<short> Kinds { get; set; } = [];

    /// <summary>Those among them that are his only for a while: his client tells them apart.</summary>
    public IReadOnlyCollection<short> Trials { get; set; } = [];

    /// <summary>Tells him in the lobby that the table waits for him.</summary>
    public Action? Call { get; set; }

    /// <summary>Invites him back: a game that was started anew doesn't know of the table.</summary>
    public Action? Invite { get; set; }

    public DateTime NextInvitation { get; set; }

    /// <summary>The client that plays here; none until it has joined. He may have another one in the lobby.</summary>
    public Client? Client { get; set; }

    /// <summary>He turned back on his way to the table, too late to stop the battle. His client can still hear, but doesn't show it.</summary>
    public bool IsInLobby { get; set; }

    /// <summary>Gone for good: nobody waits for him any more.</summary>
    public bool HasLeft { get; set; }

    /// <summary>Since when he hasn't been at the table; none while he is.</summary>
    public DateTime? LostSince { get; set; }

    /// <summary>How well the computer plays here; none for a player.</summary>
    public OstrelDef.DifficultyLevel? Level { get; init; }

    /// <summary>Builds here in place of the computer's rules, asked once a second. Only tools have such players.</summary>
    public Action<OstrelTableIF>? Builder { get; init; }

    public bool IsPlaying => (Client != null || Level != null) && !HasLeft;

    /// <summary>Others wait for him: he is here and knows the running step.</summary>
    public bool IsAwaited => IsPlaying && LostSince == null && Level == null;

    /// <summary>Those of his client's dead links after which he was told again.</summary>
    public int DeadLinks { get; set; }

    /// <summary>Of those links on which his client plays, in the same way.</summary>
    public int TableLinks { get; set; }

    /// <summary>He may have missed news, and is told again until he shows that he knows the running round.</summary>
    public bool IsBehind { get; set; }

    public DateTime NextReminder { get; set; }

    /// <summary>His client is a new one, and doesn't show the army that he has.</summary>
    public bool IsReturning { get; set; }

    /// <summary>It has asked for that army in this build step. The answer may have been lost with its link.</summary>
    public bool HasAsked { get; set; }

    /// <summary>So many of the kings' orders in this fight came before his client did. The purses that it was told have paid for them.</summary>
    public int PaidOrders { get; set; }

    /// <summary>His client is not the one with which he began, and has missed a part of the battle.</summary>
    public bool HasReturned { get; set; }

    /// <summary>What he owns: a player's ledger, or the computer's purse.</summary>
    public IPurse Purse { get => field ?? throw new InvalidOperationException($"Nobody plays at seat {Position}."); set; }

    public Ledger Ledger
    {
        get => Purse as Ledger ?? throw new InvalidOperationException($"Seat {Position} is played by the computer.");
        init
        {
            Purse = value;
            value.Army = Ordered.Values;
        }
    }

    /// <summary>His heroes with what they wear.</summary>
    public IReadOnlyCollection<HeroEquipmentPack> Heroes { get; set; } = [];

    /// <summary>Prophecy cards that he has left.</summary>
    public int Cards { get; set; }

    public int ProphecyIndex { get; set; }

    public LinkedList<string> Fighters
    {
        get;
        set
        {
            field = value;
            if (Level == null)
            {
                Ledger.Offer(value);
            }
        }
    } = [];

    /// <summary>His army in the running build step as his orders tell of it, by id.</summary>
    public Dictionary<int, PlayerMonsterPack> Ordered { get; } = [];

    /// <summary>Those among them, by id, who have fought, or were upgraded from such a one: a sale brings half of what they have cost.</summary>
    public HashSet<int> Veterans { get; } = [];

    /// <summary>The wood monsters that he has ordered and paid for, and that have been in no fight, with the moment of the order.</summary>
    public List<(WoodMonsterPack Creep, RoundInfoPack Round)> Sent { get; } = [];

    /// <summary>The army with which he ended the latest build step.</summary>
    public MonsterSyncReqPack Army { get; set; } = WithLists(new MonsterSyncReqPack());

    /// <summary>What his client shows of the table.</summary>
    public MonsterSyncReqPack Shown { get; set; } = WithLists(new MonsterSyncReqPack());

    /// <summary>The round and step that he ended last. Clients say it on both of their links.</summary>
    public (int Round, int Step) BuiltStep { get; set; }

    /// <summary>He has ended the running build step.</summary>
    public bool HasBuilt { get; set; }

    /// <summary>He has said with which army and purse he ends it, whether he was believed or not.</summary>
    public bool HasReported { get; set; }

    /// <summary>His last report of a fight that is over; null while he fights.</summary>
    public ReportBattle? Report { get; set; }

    /// <summary>How the latest round ended for him.</summary>
    public EndRound.Notice? RoundEnd { get; set; }

    /// <summary>How the battle ended for him.</summary>
    public EndBattle.Notice? Result { get; set; }

    public bool HasTreatedKing { get; set; }

    /// <summary>The tags of all upgrades that he has ordered.</summary>
    public HashSet<long> KingOrders { get; } = [];

    /// <summary>How many he has killed in the battle, and what they have brought him in the last fight.</summary>
    public (int Count, int Gold) Kills { get; set; }

    /// <summary>The income of which his client knows. It adds what a king's level brings when it hears of that.</summary>
    public int KnownIncome { get; set; }

    /// <summary>The latest round in which creeps got through his lane.</summary>
    public int LastLeak { get; set; }

    /// <summary>What he was worth to his side in an average round, as players and results show it.</summary>
    public int Merits { get; private set; }

    /// <summary>Counts a round by his army against the one that it asks for. Creeps that got through cost him half of it.</summary>
    public void Rate(int round, int askedTroops)
    {
        var worth = Ostrel.Player.armyExploit(askedTroops, Purse.Troops, round);
        deeds += LastLeak == round ? worth / 2 : worth;
        Merits = deeds / Math.Max(1, round);
    }

    public static KingPos SideOf(int position) => position <= LastWestSeat ? KingPos.West : KingPos.East;

    /// <summary>Whether a hero of that name stands in his field.</summary>
    public bool HasHero(string name) => Ordered.Values.Concat(Army.myplayermonsters_).Any(unit => unit.name_ == name);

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
