using Ostrel.Server;
using V2 = Ostrel.AstarDef.V2;

namespace Ostrel.Crowd;

/// <summary>
/// What a fighter has in a battle, and what he buys next: the dearest that he can pay of what he was offered, each on ground of its own,
/// and better ones when the field is full. His lumber sends wood monsters. So no battle lasts for ever.
/// </summary>
internal sealed class Army
{
    private static readonly ScriptDataManager data = new();
    private static readonly MapPlan smallMap = MapPlan.read(isSmall: true), largeMap = MapPlan.read(isSmall: false);

    public static Economy.BattleRules Rules { get; } = Economy.Load().Battle;

    private readonly byte seat;
    private readonly long player;
    private readonly string[] offered;
    private readonly Purse purse;
    private readonly Queue<V2> free;
    private readonly Dictionary<int, PlayerMonsterPack> fighters = [];
    private readonly List<WoodMonsterPack> sent = [];
    private int lastUnit;

    public Army(byte seat, long player, int rule, IEnumerable<string> offered)
    {
        this.seat = seat;
        this.player = player;
        purse = new Purse(data, Rules, rule);
        this.offered = [.. offered.OrderByDescending(name => (int)data.needMonsterBasic(name).gold)];
        free = new Queue<V2>(Places((rule == OstrelTable.OneAgainstOne ? smallMap : largeMap).seatOf(seat)));
    }

    /// <summary>What walks the lanes in a round.</summary>
    public static string CreepOf(int round) => data.needLevelInfo(round).monsterName;

    /// <summary>What he can pay now; none when he has to save.</summary>
    public Message? Buy(RoundInfoPack now) => (Message?)Recruit(now) ?? Improve(now) ?? (Message?)Feed() ?? Send(now);

    /// <summary>His lumberjacks have worked for so long.</summary>
    public void Work(int seconds)
    {
        for (var i = 0; i < seconds; i++)
        {
            purse.Work();
        }
    }

    /// <summary>With what he begins the fight.</summary>
    public FinishBuild Finish(RoundInfoPack now)
    {
        var report = new FinishBuild(now, new MonsterSyncReqPack
        {
            myplayermonsters_ = new LinkedList<PlayerMonsterPack>(fighters.Values),
            mywoodmonsters_ = new LinkedList<WoodMonsterPack>(sent),
            syncinfo_ = ((IPurse)purse).ToPack(player),
        }, 0);
        sent.Clear();
        return report;
    }

    /// <summary>The gold that he has after a fight.</summary>
    public void Take(EndRound.Notice end)
    {
        if (end.resources.FirstOrDefault(purse => purse.playerid_ == player) is { } now)
        {
            purse.Earn(now.gold_ - purse.Gold);
        }
    }

    /// <summary>A fighter covers two by two blocks.</summary>
    private static IEnumerable<V2> Places(SeatPlan plan)
    {
        var field = plan.areas[0].toLogic();
        return from row in Enumerable.Range(0, field.height_segment / 2)
               from column in Enumerable.Range(0, field.width_segment / 2)
               select field.getBlockCenter((2 * column) + 1, (2 * row) + 1);
    }

    private BuildFighter? Recruit(RoundInfoPack now)
    {
        if (free.Count == 0 || Array.Find(offered, name => data.needMonsterBasic(name) is var kind && purse.Pay(kind.gold, kind.food)) is not { } name)
        {
            return null;
        }

        var place = free.Dequeue();
        return new BuildFighter(Enter(now, name, place.x, place.z), now, purse.Gold, purse.Food, purse.Troops);
    }

    private UpgradeFighter? Improve(RoundInfoPack now)
    {
        foreach (var (id, fighter) in fighters)
        {
            foreach (var better in data.needMonsterBasic(fighter.name_).upgradeMonsterNames ?? [])
            {
                if (data.getMonsterBasic(better) is { } kind && purse.Pay(kind.gold, kind.food))
                {
                    fighters.Remove(id);
                    return new UpgradeFighter(id, Enter(now, better, fighter.xpoint_, fighter.zpoint_), now, purse.Gold, purse.Food, purse.Troops);
                }
            }
        }

        return null;
    }

    /// <summary>There has to be food left for the next fighter.</summary>
    private AddFood? Feed() => purse.FreeFood < offered.Max(name => (int)data.needMonsterBasic(name).food) && purse.AddFood() ? new AddFood(purse.FoodLimit, purse.Gold, purse.Lumber) : null;

    private SendWoodMonster? Send(RoundInfoPack now)
    {
        if (Array.FindLast(data.scriptData.woodMonsterInfos, kind => kind.unlockRound <= now.curround_ && purse.Invest(kind.lumber, kind.gold)) is not { } kind)
        {
            return null;
        }

        var monster = new WoodMonsterPack { id_ = Table.idOf(seat, now.curround_, ++lastUnit), name_ = kind.monsterName };
        sent.Add(monster);
        return new SendWoodMonster(monster, now, purse.Lumber, purse.Income, 0);
    }

    private PlayerMonsterPack Enter(RoundInfoPack now, string name, int x, int z)
    {
        var unit = new PlayerMonsterPack { id_ = Table.idOf(seat, now.curround_, ++lastUnit), name_ = name, xpoint_ = x, zpoint_ = z, level_ = 1 };
        fighters.Add(unit.id_, unit);
        return unit;
    }
}
