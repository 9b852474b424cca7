using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>
/// Tells the fighters of one side where to stand before their king when they come out of the portal: the first ones spread
/// over a coarse lattice, later ones fill the gaps.
/// </summary>
public sealed class FighterRally
{
    public const int kXRange = 14, kZRange = 9;
    public const int kXRange1v1 = 7, kZRange1v1 = 5;

    /// <summary>Steps of the lattice that the first fighters fill.</summary>
    public const int kXLength = 3, kZLength = 2;

    private const int GridUnit = 1000;
    private const int RandomBound = 32767;

    private readonly BattleSide side;
    private readonly LinkedList<FighterLogic> fighters_ = new();

    /// <summary>Offsets from the staging area in the order in which they are given out.</summary>
    private readonly Tuple<int, int>[] offset_position_ = buildOffsets();

    /// <summary>By their index in <see cref="offset_position_"/>.</summary>
    private readonly HashSet<int> given = [];

    /// <summary>Sends the creeps on when nobody is left here. No map asks for that, so it may be missing.</summary>
    public LeakMonitorLogic? leak_monster_monitor;

    private FighterRally(BattleSide side) => this.side = side;

    /// <summary>One for all players of a side.</summary>
    /// <param name="side">A <see cref="KingPos"/>.</param>
    public static FighterRally getRally(int side)
    {
        var owner = Battle.Current.side((KingPos)side);
        return owner.rally ??= new FighterRally(owner);
    }

    public bool isAllFighterDeath() => fighters_.Count == 0;

    /// <summary>The next place; after the last one the first again.</summary>
    /// <param name="isFree">
    /// Those who came earlier may have left their places to fight on others. When all places are taken, the next one must do.
    /// </param>
    public Tuple<int, int> getOffset(Func<Tuple<int, int>, bool> isFree)
    {
        if (given.Count == offset_position_.Length)
        {
            given.Clear();
        }

        var chosen = -1;
        for (var i = 0; i < offset_position_.Length; i++)
        {
            if (given.Contains(i))
            {
                continue;
            }

            if (isFree(offset_position_[i]))
            {
                chosen = i;
                break;
            }

            chosen = chosen < 0 ? i : chosen;
        }

        given.Add(chosen);
        return offset_position_[chosen];
    }

    public void attachFighter(FighterLogic fighter)
    {
        if (fighter != null)
        {
            fighters_.AddLast(fighter);
        }
    }

    [NoCaller("for a rally that sends the creeps on when its last fighter has fallen; nobody gives one a leak monitor")]
    public void detachFighter(FighterLogic fighter) => onFighterDeathEvent(fighter);

    public void onFighterDeathEvent(FighterLogic fighter)
    {
        if (fighter?.getMonsterData() is { leaked: true })
        {
            fighters_.Remove(fighter);
            notifyCreepGoKing();
        }
    }

    public void notifyCreepGoKing()
    {
        if (isAllFighterDeath())
        {
            leak_monster_monitor?.notifyAllFighterDeath();
        }
    }

    /// <summary>Every round gives out the same places in the same order.</summary>
    public void resetRound()
    {
        fighters_.Clear();
        given.Clear();
    }

    public void logicDestroy()
    {
        resetRound();
        leak_monster_monitor = null;
        if (side.rally == this)
        {
            side.rally = null;
        }
    }

    private static Tuple<int, int>[] buildOffsets()
    {
        var random = new StableIRandom(StableIRandom.DefaultSeed);
        var xRange = BattleMode.is1V1 ? kXRange1v1 : kXRange;
        var zRange = BattleMode.is1V1 ? kZRange1v1 : kZRange;
        var places = new List<(long key, Tuple<int, int> offset)>();
        for (var x = -xRange; x <= xRange; x++)
        {
            for (var z = -zRange; z <= zRange; z++)
            {
                long beside = Math.Abs(x) % kXLength + Math.Abs(z) % kZLength;
                var key = (((beside << 16) + random.Next(RandomBound)) << 32) + x * 65536L + z;
                places.Add((key, new Tuple<int, int>(x * GridUnit, z * GridUnit)));
            }
        }

        return [.. places.OrderBy(place => place.key).Select(place => place.offset)];
    }
}
