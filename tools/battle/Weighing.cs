using System.Diagnostics;
using System.Threading.Tasks;

namespace Ostrel.Battles;

/// <summary>
/// What a fighter is worth for its gold. Two armies of equal price hold the same rounds and then fight each other; in one of
/// them a third of the gold went into one kind. What both keep of their strength tells whether that third was well spent.
/// </summary>
public sealed class Weighing
{
    private const int FirstRound = 8, LastRound = 20;

    /// <summary>The armies meet after rounds 10 and 20; round 20 is played again for more of these fights.</summary>
    private const int Meetings = 5;
    private const int Plenty = 900_000;

    /// <summary>The army with the kind stands once on each side.</summary>
    private const int LeastBattles = 2;

    /// <summary>In place of a kind: an army that is a tenth dearer, to compare the others with.</summary>
    private const string Gold = "gold";

    /// <summary>Before the number of a race, of whose fighters the whole army is made.</summary>
    private const string Race = "race:";

    private static readonly string[] mixed =
        ["1_kulouwang", "2_jingyinggongjianshou", "5_mojianshi", "3_jingyinglieren", "6_niutouren", "1_anheiguipo", "1_bingshen", "4_duxingxia"];

    private readonly ComputerBattle battle;
    private readonly Army[] armies;

    /// <param name="kind">What the first army has its third of; none to give it a tenth more gold instead.</param>
    private Weighing(int seed, string? kind)
    {
        battle = new ComputerBattle(new ComputerBattle.Setup(false, seed, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), false);

        // Nobody plays: the armies are given.
        ServerHelper.Instance.ostrelRobot = null;
        battle.table.roundInfo.curround_ = FirstRound;
        var swapped = seed % 2 == 0;
        armies = [.. battle.table.players.OfType<Player>().Select(player => new Army(player, (player.eastOrWest == KingBattle.KingPos.West) != swapped ? kind ?? "" : null))];
        foreach (var king in new[] { KingBattle.KingPos.West, KingBattle.KingPos.East }.Select(KingBattle.Instance.getKingMonster).OfType<King>())
        {
            king.monsterBasic.hp = king.hp = king.residualHP_ = Plenty;
        }
    }

    private static IEnumerable<MonsterBasic> FinalForms => ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.Where(static basic => basic.upgradeMonsterNames == null);

    private static IEnumerable<string> FightersOf(string kind) => kind.StartsWith(Race)
        ? FinalForms.Where(basic => basic.ethnicID.ToString() == kind[Race.Length..]).Select(static basic => basic.name)
        : ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.Where(basic => basic.name == kind).Select(static basic => basic.name);

    /// <summary>One kind in this process, or all in a process each.</summary>
    public static int Weigh(Options options)
    {
        ComputerBattle.loadTables();
        if (options.Weigh != "all")
        {
            var kind = options.Weigh == Gold ? null : options.Weigh;
            var results = Enumerable.Range(options.Seed, Math.Max(options.Many, LeastBattles)).Select(seed => Advantage(seed, kind)).ToArray();
            Console.WriteLine($"{options.Weigh,-28}{results.Average(result => result.Waves) * 100,6:f0}{results.Average(result => result.Armies) * 100,8:f0}");
            return 0;
        }

        new ComputerBattle(new ComputerBattle.Setup(false, 1, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), false).end();
        string[] kinds = [Gold, .. FinalForms.Select(static basic => basic.name)];
        Console.WriteLine($"{"kind",-28}{"waves",6}{"armies",8}");
        Parallel.ForEach(kinds, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount - 1) }, kind =>
        {
            using var process = Process.Start(Environment.ProcessPath!, ["--weigh", kind, "--many", Math.Max(options.Many, LeastBattles).ToString(), "--seed", options.Seed.ToString()]);
            process.WaitForExit();
        });
        return 0;
    }

    /// <summary>What the army with the kind keeps more of its strength than the other: 1 when it keeps all and the other nothing.</summary>
    private static (double Waves, double Armies) Advantage(int seed, string? kind)
    {
        var weighing = new Weighing(seed, kind);
        try
        {
            return weighing.Play();
        }
        finally
        {
            weighing.battle.end();
        }
    }

    private (double Waves, double Armies) Play()
    {
        if (armies.Select(static army => army.Kind).FirstOrDefault(static kind => !string.IsNullOrEmpty(kind) && !FightersOf(kind).Any()) is { } unknown)
        {
            throw new InvalidDataException($"no fighter is called {unknown}");
        }

        List<double> waves = [], meetings = [];
        var (round, step) = (0, CommandLayer.RoundStep.Unknow);
        var kept = 0.0;
        while (meetings.Count < Meetings)
        {
            var now = battle.table.roundInfo;
            if (now.curround_ != round || now.step_ != (byte)step)
            {
                if (step is CommandLayer.RoundStep.Battle or CommandLayer.RoundStep.PK)
                {
                    (step == CommandLayer.RoundStep.PK ? meetings : waves).Add(kept);
                }

                (round, step) = (now.curround_, (CommandLayer.RoundStep)now.step_);
                if (step is CommandLayer.RoundStep.Building or CommandLayer.RoundStep.PKBuilding)
                {
                    prepare(round, step);
                }
            }

            battle.fixedUpdate();
            LogicTime.incFrameCount();
            if (battle.table.roundInfo.step_ == (byte)step)
            {
                kept = armies.Sum(army => army.Kind == null ? -army.Kept(battle.table) : army.Kept(battle.table));
            }
        }

        return (waves.Average(), meetings.Average());
    }

    private void prepare(int round, CommandLayer.RoundStep step)
    {
        foreach (var army in armies)
        {
            army.Grow(ComputeContext.scriptDataManager.needLevelInfo(round).troops);
        }

        PlayerControllerLogic.timeCountDown = 2;
        ServerHelper.Instance.nextRound = round == LastRound && step == CommandLayer.RoundStep.PKBuilding ? LastRound : 0;
    }

    /// <summary>One seat's fighters, bought in their final form.</summary>
    private sealed class Army(Player player, string? kind)
    {
        private const int Back = 3, Ranged = 250;

        private readonly OstrelDef.RobotPlayer seat = new(player.playerID, player.position, App.Instance.logicVersion, OstrelTable.OneAgainstOne,
            ServerHelper.Instance.lt!, OstrelDef.DifficultyLevel.Normal);

        private readonly string[] usual = kind != null && kind.StartsWith(Race) ? [.. FightersOf(kind)] : mixed;

        private int spent, spentOnKind, next;

        /// <summary>None for the army that the other is measured by.</summary>
        public string? Kind => kind;

        public void Grow(int gold)
        {
            if (kind == "")
            {
                gold += gold / 10;
            }

            player.changeGold(Plenty, true, false);
            player.changeMaxFoods(Plenty, true, false);
            while (true)
            {
                var wanted = !string.IsNullOrEmpty(kind) && usual == mixed && spentOnKind * 3 <= spent ? kind : null;
                var basic = ComputeContext.scriptDataManager.needMonsterBasic(wanted ?? usual[next % usual.Length]);
                if (spent + basic.destroyGold / 2 > gold || !Place(basic))
                {
                    return;
                }

                spent += basic.destroyGold;
                spentOnKind += wanted != null ? basic.destroyGold : 0;
                next += wanted != null ? 0 : 1;
            }
        }

        public double Kept(Table table)
        {
            var (left, whole) = (0.0, 0.0);
            foreach (var fighter in table.monsters)
            {
                if (fighter.isPlayerMonster && fighter.builderPos == player.position)
                {
                    whole += fighter.monsterBasic.destroyGold;
                    left += fighter.isDead ? 0 : (double)fighter.monsterBasic.destroyGold * fighter.residualHP / fighter.hp;
                }
            }

            return whole == 0 ? 0 : left / whole;
        }

        private bool Place(MonsterBasic basic)
        {
            var table = ServerHelper.Instance.lt!;
            var point = new OstrelDef.XAndZ();
            var isFree = new BuildPositionCompute().compute(table, seat, basic.attackRange < Ranged ? (byte)0 : (byte)Back, false, false, false, false, null, point);
            var id = isFree ? table.buildMonster(player.playerID, basic.name, point.x, point.z) : 0;
            if (id != 0)
            {
                seat.monsters.add(new OstrelDef.OstrelMonster { monsterID = id, posX = point.x, posZ = point.z, basic = table.getMonsterBasic(0, basic.name)!, limit = new OstrelMonsterLimit() });
            }

            return id != 0;
        }
    }
}
