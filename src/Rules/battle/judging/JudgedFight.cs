using System.Runtime.CompilerServices;
using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>
/// One fight, computed from nothing but what the players were told, the way of a player who comes back into his battle. The game's state
/// is the process's, so there is one to a process.
/// </summary>
internal sealed class JudgedFight : IDisposable
{
    /// <summary>To the end of a build step that lasts a second.</summary>
    private const int MostBuildFrames = 1000;

    /// <summary>Whatever still stands by then.</summary>
    private const int MostFrames = 6 * 60 * FrameManager.kFixedFrameCount;

    private readonly Ears ears = new();
    private readonly JudgedKings kings;
    private readonly Table table;
    private readonly RoundInfoPack round;

    public JudgedFight(FightJob job)
    {
        var start = FightJob.Read<ReadyForBattle.Notice>(job.Start);
        var fight = FightJob.Read<FinishBuild.Notice>(job.Fight);
        round = told(fight.round);
        var answers = Begin(start);
        table = LayTable(answers, start);
        if (job.RoundEnd != null)
        {
            // The kings take their places in a frame; before it they can learn no skill.
            Step();
            Leap(answers, FightJob.Read<EndRound.Notice>(job.RoundEnd));
        }

        for (var frame = 0; !ears.HasBuilt; frame++)
        {
            Step();
            if (frame > MostBuildFrames)
            {
                throw new InvalidDataException($"the build step of round {round.curround_} doesn't end");
            }
        }

        var changes = told(fight.changes);
        var before = told(changes.kingsynck_);
        answers.buildEnd(round, changes.removedmonsters_, changes.newplayermonsters_, changes.newwoodmonsters_, changes.movedmonsters_, changes.leavedplayers_,
            changes.syncinfolist_, before);
        kings = new JudgedKings(before, job.Orders);
        KingBattle.Instance.setRequestHandler(kings);
        KingBattle.Instance.updateSyncRound(round.curround_);
    }

    /// <summary>The server knows all of it, and tells it.</summary>
    private static T told<T>(T? part, [CallerArgumentExpression(nameof(part))] string name = "") where T : class =>
        part ?? throw new InvalidDataException($"A fight without its {name} can't be judged.");

    private static bool IsPK(byte step) => step == (byte)RoundStep.PK;

    public FightResult Play()
    {
        var frame = 0;
        while (ears.Report == null && kings.Fallen == KingPos.Unk && frame < MostFrames)
        {
            Step();
            KingBattle.Instance.sendSyncKingCmd(round.curround_);
            kings.Step(++frame);
        }

        return new FightResult(frame, kings.Fallen, PKWinner(), [.. table.players.OfType<Player>().Select(ToEarning)], [.. kings.Deaths], [.. kings.Course]);
    }

    /// <summary>Makes room for the next one.</summary>
    public void Dispose() => ComputeContext.getInstance().resetBattleManager();

    private FightResult.Earning ToEarning(Player player) => new(player.playerID, player.killMonsterGolds, player.killMonsters,
        ComputeContext.scriptDataManager.scriptData.slave.payFor(Slave.livingOf(table, player.position)));

    private byte PKWinner()
    {
        var (mine, enemies) = ears.Report ?? (0, 0);
        return !IsPK(round.step_) ? (byte)0 : mine == 0 == (enemies == 0) ? RoundPay.Draw : (byte)(mine == 0 ? table.enemyKingPos : KingBattle.opposite(table.enemyKingPos));
    }

    private TableAnswers Begin(ReadyForBattle.Notice start)
    {
        BattleMode.pvc = false;
        ComputeContext.getInstance().begin();
        CommandLayer.Instance.setPvcRequestListener(null);
        CommandLayer.Instance.setRequestListener(ears);

        // It needs somebody to look on. Who it is makes no difference.
        var profile = LocalProfile.load();
        profile.playerID = told(start.table).players_.OrderBy(player => player.position_).First().playerid_;
        profile.logIn();
        ComputeContext.getInstance().fixedUpdate();
        return new TableAnswers();
    }

    private static Table LayTable(TableAnswers answers, ReadyForBattle.Notice start)
    {
        var first = told(start.round);
        (first.curround_, first.step_, first.roundtimeleft_) = (1, (byte)RoundStep.Building, 1);
        answers.buildStart(first, start.eastSkills, start.westSkills, start.skillRounds, told(start.table), start.random, start.fighters);
        var table = ComputeContext.battleManager.runningTable;
        BattleMode.is1V1 = table.is1V1Map;
        var map = MapPlan.read(table.is1V1Map);
        map.lay();
        map.seat(table);
        return table;
    }

    /// <summary>To the build step before the fight.</summary>
    private void Leap(TableAnswers answers, EndRound.Notice end)
    {
        var next = told(end.round);
        next.step_ = round.step_;
        if (end.kings != null)
        {
            KingBattle.Instance.doKingSyncPack(end.kings, next);
        }

        answers.roundEnd(next, end.exploits, end.goldByKing, end.leftPlayers, end.resources, end.pkResult);
    }

    private void Step()
    {
        ComputeContext.getInstance().fixedUpdate();
        if (table != null)
        {
            // Nobody looks on.
            table.dropViewMessages();
        }

        LogicTime.incFrameCount();
    }

    /// <summary>Hears what a client would tell the server.</summary>
    private sealed class Ears : PvcRequestListener, CommandLayer.RequestListener
    {
        public bool HasBuilt { get; private set; }

        /// <summary>What is left of both sides once the fight is over.</summary>
        public (int Mine, int Enemies)? Report { get; private set; }

        void CommandLayer.RequestListener.buildFinish(long playerID, RoundInfoPack round, LinkedList<int> playerExistedMonsterID, LinkedList<PlayerMonsterPack> myPlayerMonsters,
            LinkedList<PlayerMonsterPosPack> otherPlayerMonsters, LinkedList<WoodMonsterPack> myWoodMonsters, SyncPack syncPack) => HasBuilt = true;

        void CommandLayer.RequestListener.battleInfo(long playerID, KingPos kingPos, int monsterCount, int enemyMonsterCount, RoundInfoPack round, LinkedList<NetIPack> killCount)
        {
            if (FightResult.IsOverWith(round.step_, monsterCount, enemyMonsterCount))
            {
                Report ??= (monsterCount, enemyMonsterCount);
            }
        }
    }
}
