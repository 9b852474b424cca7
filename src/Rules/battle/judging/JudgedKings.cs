/*
 * Replays the kings' side of a fight from a snapshot and a list of packed orders. The constructor
 * builds both kings and queues upgrades and treatments by frame, while orders about targets and
 * skills go straight to the shared KingBattle. Hits arrive through sendSyncKingCmd and join the
 * same queue. Step then has to be called with rising frame numbers: it carries out what is due,
 * lets the kings recover and notes their health in Course.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>Both kings in a judged fight: what hits them, heals them and makes them stronger, each in its frame.</summary>
internal sealed class JudgedKings : KingBattle.RequestHandler
{
    private static readonly KingPos[] sides = [KingPos.East, KingPos.West];

    private readonly Dictionary<KingPos, KingState> kings;
    /// <summary>
    /// By monster id. TryAdd keeps the first report of a death, so a repeated one changes neither
    /// gold nor player.
    /// </summary>
    private readonly Dictionary<int, FightResult.Death> deaths = [];

    /// <summary>Strikes that have yet to land, and orders that change how a king is, by their frame.</summary>
    private readonly PriorityQueue<Action, (int Frame, int Number)> due = new();
    /// <summary>
    /// The number of the last Step, and a running count that breaks ties: PriorityQueue promises no
    /// order among equal priorities, and a heal before a hit can end differently from a hit before
    /// a heal.
    /// </summary>
    private int frame, added;

    public JudgedKings(KingSyncPack before, IEnumerable<byte[]> orders)
    {
        var data = ComputeContext.scriptDataManager;
        kings = sides.ToDictionary(side => side, side => new KingState(data.needMonsterBasic(KingBattle.KingMonsterName), data.scriptData.kingUpgradeInfo, before, side));
        foreach (var order in orders)
        {
            Take(FightJob.Unpack(order), data.scriptData.kingUpgradeInfo.kingTreatAddHP);
        }

        // Gives Course its first entry, at frame 0, before any queued order has run.
        Note();
    }

    public List<FightResult.Health> Course { get; } = [];

    public IEnumerable<FightResult.Death> Deaths => deaths.Values;

    /// <summary>
    /// East is looked at first, so it is the answer if both are dead. With both alive, Find returns
    /// the zero value of KingPos.
    /// </summary>
    public KingPos Fallen => Array.Find(sides, side => kings[side].IsDead);

    /// <summary>After the units' frame of that number.</summary>
    public void Step(int number)
    {
        frame = number;
        while (due.TryPeek(out _, out var next) && next.Frame <= frame)
        {
            due.Dequeue()();
        }

        // Recovery comes after the due hits, so a king whom they bring to 0 stays there: Heal
        // never revives.
        if (frame % FrameManager.kFixedFrameCount == 0)
        {
            foreach (var king in kings.Values)
            {
                king.Recover();
            }
        }

        Note();
    }

    public void sendSyncKingCmd(long playerID, int round, LinkedList<long> eRemediedPlayers, LinkedList<long> wRemediedPlayers, AttackKingPack attackKingPack, int eKingChopCount, int wKingChopCount)
    {
        Take(KingPos.East, attackKingPack.attackekings_);
        Take(KingPos.West, attackKingPack.attackwkings_);
        foreach (var dead in attackKingPack.deadmonsters_)
        {
            deaths.TryAdd(dead.id_, new FightResult.Death(dead.id_, dead.gold_, dead.playerid_));
        }
    }

    // Nobody plays here: all orders are known before.
    public void requestKingControl(KingPos p, int round, KingBattle.KingOPType opType)
    {
    }

    public void reportTreatment(KingPos p, int round)
    {
    }

    public void reportAttackTargetChange(KingPos p, int round, int monsterID, string monsterName)
    {
    }

    public void performMagic(KingPos p, int roundID, string skillname, int xPoint, int zPoint, LinkedList<int> monsters)
    {
    }

    public void lvUp(KingPos p, byte kingLvUpType, long playerOpSeq, int lumber)
    {
    }

    public void robotUpKing(KingPos p)
    {
    }

    private void Take(KingPos side, IEnumerable<MonsterAttackPack> hits)
    {
        // Damage comes as a negative number; zero and positive values are no hits. An attack_ of
        // -40 takes 40 points.
        foreach (var hit in hits.Where(hit => hit.attack_ < 0))
        {
            // Between Step(29) and Step(30) frame is still 29, so a hit whose delay converts to 0
            // frames is due at 30 and lands in the coming Step.
            Add(frame + 1 + FrameManager.msToFixedFrames(hit.delayrame_), () => kings[side].Hit(-hit.attack_));
        }
    }

    private void Take(NetBeanKVMap order, int treatment)
    {
        switch (order.getInt(NetBeanKVMap.KEY1))
        {
            case ChooseKingTarget.ID:
                KingBattle.Instance.order(ChooseKingTarget.Notice.read(order));
                break;
            case PerformKingSkill.ID:
                KingBattle.Instance.order(PerformKingSkill.Notice.read(order));
                break;
            case UpgradeKing.ID:
                var upgrade = UpgradeKing.Notice.read(order);
                KingBattle.Instance.order(upgrade);
                // The round only sets LastUpgrade, which nothing here reads, so 0 will do.
                // KingBattle has the order already; this entry changes the judged king when its
                // frame comes.
                Add(upgrade.frame, () => kings[(KingPos)upgrade.king].Upgrade((KingMananger.UPKingType)upgrade.type, 0));
                break;
            case TreatKing.ID:
                var treated = TreatKing.Notice.read(order);
                Add(treated.frame, () => kings[(KingPos)treated.king].Heal(treatment));
                break;
        }
    }

    private void Add(int when, Action what) => due.Enqueue(what, (when, added++));

    private void Note()
    {
        var now = new FightResult.Health(frame, kings[KingPos.East].HitPoints, kings[KingPos.West].HitPoints);
        // The last entry takes on the present frame before the comparison, so only hit points
        // count. After (30, 500, 500), frame 31 with the same health adds nothing; a gap in Course
        // means no change.
        if (Course.Count == 0 || Course[^1] with { Frame = frame } != now)
        {
            Course.Add(now);
        }
    }
}
