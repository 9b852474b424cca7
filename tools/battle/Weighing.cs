using System.Diagnostics;
using System.Threading.Tasks;

namespace Ostrel.Battle;

/// <summary>
/// What a fighter is worth for its gold. Two armies of equal price hold the same rounds side by side; in one of them a third
/// of the gold went into one kind. What both keep of their strength tells whether that third was well spent.
/// </summary>
public sealed class Weighing
{
    private const int FirstRound = 8, LastRound = 19;
    private const int Plenty = 900_000;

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
        foreach (var king in new[] { KingBattle.KingPos.West, KingBattle.KingPos.East }.Select(KingBattle.Instance.getKingMonster))
        {
            king.monsterBasic.hp = king.hp = king.residualHP_ = Plenty;
        }
    }

    /// <summary>One kind in this process, or all in a process each.</summary>
    public static int Weigh(Options options)
    {
        ComputerBattle.loadTables();
        if (options.Weigh != "all")
        {
            var kind = options.Weigh == "gold" ? null : options.Weigh;
            Console.WriteLine($"{options.Weigh,-28}{Enumerable.Range(options.Seed, Math.Max(options.Many, 2)).Average(seed => Advantage(seed, kind)) * 100,6:f0}");
            return 0;
        }

        new ComputerBattle(new ComputerBattle.Setup(false, 1, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), false).end();
        string[] kinds = ["gold", .. ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.Where(basic => basic.upgradeMonsterNames == null).Select(basic => basic.name)];
        Parallel.ForEach(kinds, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount - 1) }, kind =>
        {
            using var process = Process.Start(Environment.ProcessPath!, ["--weigh", kind, "--many", options.Many.ToString(), "--seed", options.Seed.ToString()]);
            process.WaitForExit();
        });
        return 0;
    }

    /// <summary>What the army with the kind keeps more of its strength than the other, over all rounds: 1 when it keeps all and the other nothing.</summary>
    private static double Advantage(int seed, string? kind)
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

    private double Play()
    {
        var (sum, fights) = (0.0, 0);
        var (round, step) = (0, (byte)0);
        var kept = new double[armies.Length];
        while (battle.table.roundInfo.curround_ <= LastRound)
        {
            var now = battle.table.roundInfo;
            if (now.curround_ != round || now.step_ != step)
            {
                if (step == (byte)CommandLayer.RoundStep.Battle)
                {
                    fights++;
                    sum += armies.Select((army, i) => army.Kind == null ? -kept[i] : kept[i]).Sum();
                }

                (round, step) = (now.curround_, now.step_);
                if (step is (byte)CommandLayer.RoundStep.Building or (byte)CommandLayer.RoundStep.PKBuilding)
                {
                    foreach (var army in armies)
                    {
                        army.Grow(ComputeContext.scriptDataManager.getLevelInfo(round).troops);
                    }

                    PlayerControllerLogic.timeCountDown = 2;
                }
            }

            battle.fixedUpdate();
            LogicTime.incFrameCount();
            if (step == (byte)CommandLayer.RoundStep.Battle && battle.table.roundInfo.step_ == step)
            {
                for (var i = 0; i < armies.Length; i++)
                {
                    kept[i] = armies[i].Kept(battle.table);
                }
            }
        }

        return sum / fights;
    }

    /// <summary>One seat's fighters, bought in their final form.</summary>
    private sealed class Army(Player player, string? kind)
    {
        private const int Back = 3, Ranged = 250;

        private readonly OstrelDef.RobotPlayer seat = new(player.playerID, player.position, App.Instance.logicVersion, OstrelTable.OneAgainstOne,
            ServerHelper.Instance.lt, OstrelDef.DifficultyLevel.Normal);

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
                var wantsKind = !string.IsNullOrEmpty(kind) && spentOnKind * 3 <= spent;
                var basic = ComputeContext.scriptDataManager.getMonsterBasic(wantsKind ? kind : mixed[next % mixed.Length]);
                if (spent + basic.destroyGold / 2 > gold || !Place(basic))
                {
                    return;
                }

                spent += basic.destroyGold;
                spentOnKind += wantsKind ? basic.destroyGold : 0;
                next += wantsKind ? 0 : 1;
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
            var table = ServerHelper.Instance.lt;
            var point = new OstrelDef.XAndZ();
            var isFree = new BuildPositionCompute().compute(table, seat, basic.attackRange < Ranged ? (byte)0 : (byte)Back, false, false, false, false, null, point);
            var id = isFree ? table.buildMonster(player.playerID, basic.name, point.x, point.z) : 0;
            if (id != 0)
            {
                seat.monsters.add(new OstrelDef.OstrelMonster { monsterID = id, posX = point.x, posZ = point.z, basic = table.getMonsterBasic(0, basic.name), limit = new OstrelMonsterLimit() });
            }

            return id != 0;
        }
    }
}
