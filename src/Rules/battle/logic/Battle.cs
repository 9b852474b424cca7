namespace Ostrel;

/// <summary>
/// All that one battle keeps. Static names all over the game read it here, so nothing has to be reset: a value that lasts
/// as long as a battle is a field of this object or of one of its parts, never a static field.
/// </summary>
/// <remarks>
/// The object is there before its map and its players come, and goes when the battle ends. Both threads read it; it is
/// only exchanged while the logic thread stands still.
/// </remarks>
public sealed class Battle
{
    private static Battle current_ = new();

    /// <summary>The logic frame now. It begins at 1, because 0 means "never" to many skills.</summary>
    internal int frame = 1;

    /// <summary>Has no behaviours before the logic layer starts.</summary>
    internal BattleManager manager = new();

    internal readonly BattleLogicDelegate events = new();
    internal readonly KingBattle kings = new();
    internal readonly KingMananger kingSkills = new();

    /// <summary>By <see cref="KingBattle.KingPos"/>.</summary>
    private readonly BattleSide[] sides = [new(), new(), new()];

    /// <summary>The logic of each taken seat, and that of the local player's.</summary>
    internal readonly PlayerControllerLogic?[] seats = new PlayerControllerLogic[Table.SeatCount];
    internal PlayerControllerLogic? mySeat;

    /// <summary>The logic frame in which the build step ends; 0 while none runs.</summary>
    internal volatile int buildEndFrame;

    /// <summary>How long the guided battle lets the player build, by round; 0 for as long as everybody. None in any other battle.</summary>
    internal volatile int[]? guidedSeconds;

    /// <summary>The running PK, if any.</summary>
    internal PKManagerLogic? pk;

    // The ground, as the map's scene brings it.
    internal readonly AstarGround ground = new();
    internal PKGround pkGround = null!;
    internal volatile bool kingsHavePlaces;

    // Who stands where on it, and where everyone goes.
    internal readonly AstarObjAdmin objAdmin = new();
    internal readonly AstarPathHandler pathHandler = new();
    internal readonly AstarViewCompute searchCompute = new();
    internal Monster.PosChangeCallback? positionChanged;
    internal Monster.FightedByChangeCallback? fightedByChanged;

    /// <summary>What the view keeps as long as the battle, by its kind.</summary>
    private readonly System.Collections.Concurrent.ConcurrentDictionary<Type, object> viewParts = [];

    /// <summary>The first round has been told, and its scene loads.</summary>
    internal volatile bool isLoading;

    /// <summary>The scene is up and its seats are taken.</summary>
    internal volatile bool isOnField;

    // Chance.
    internal readonly StableIRandom random = new(StableIRandom.DefaultSeed);

    /// <summary>One generator per target seat, made at its first draw, for old versions of the rules.</summary>
    internal readonly StableIRandom[] seatRandoms = new StableIRandom[Table.SeatCount];

    /// <summary>Where each monster draws next from the random table.</summary>
    internal readonly Dictionary<int, int> randomPlaces = [];

    /// <summary>Where creeps stand around the start of their lane: pairs of x and z, the same for every lane and client.</summary>
    internal int[]? creepOffsets;

    /// <summary>Effect records to use again.</summary>
    internal SkillInfo? spareSkillInfos;
    internal readonly SkillComputer.AuraLists auraLists = new();

    /// <summary>The battle is decided, so no monster is drawn any more.</summary>
    internal volatile bool hidesMonsters;

    /// <summary>Nothing is hidden from the local player.</summary>
    internal volatile bool showsAll;

    /// <summary>A battle against the computer stands still, or only its time to build does.</summary>
    internal volatile bool isPaused, isCountPaused;

    // The server within the program, and the computer players that it seats.
    internal readonly ServerHelper localServer = new();
    internal readonly PvcResponseListener localAnswers = new();

    /// <summary>The computer plays every seat, the local one too.</summary>
    internal volatile bool isAmongComputers;

    /// <summary>The time by which the computer players decide; none for the real one.</summary>
    internal Func<DateTime>? robotClock;

    /// <summary>How fast the record is played.</summary>
    internal volatile FrameManager.PlaySpeed playSpeed = FrameManager.PlaySpeed.Normal;

    // Its record, or the one that it plays back.
    internal Record? record;
    internal KingRec? kingRecord;
    internal Player? recordedPlayer;

    /// <summary>The whole battle, once it is over; only for a program that plays by itself.</summary>
    internal byte[]? finishedRecord;

    private Battle()
    {
    }

    public static Battle Current => current_;

    /// <summary>Ends the battle and makes room for the next one. The logic thread must stand still.</summary>
    public static void startAnew()
    {
        current_.end();
        current_ = new Battle();
    }

    /// <summary>The battle's own object of a kind that the rules don't know; made when it is first asked for.</summary>
    internal T part<T>() where T : class, new() => (T)viewParts.GetOrAdd(typeof(T), static _ => new T());

    internal BattleSide side(KingBattle.KingPos pos) => sides[(int)pos];

    private void end()
    {
        // The local player lives on, and so would the seat's logic that is attached to him.
        PlayerControllerLogic.cleanup();
        manager.destory();
        kings.eastKingMonster_?.logicDestroy("battle end");
        kings.westKingMonster_?.logicDestroy("battle end");
    }
}
