namespace Ostrel.Server;

/// <summary>The tasks of the day: each pays once, and its points open chests.</summary>
internal sealed class TaskService
{
    private const byte Claimable = 1, Unfinished = 2, Claimed = 3;
    private const byte MonthCard = 1, YearCard = 2, Chinese = 40;
    private const int TypesPerDay = 100;
    private const string Cashed = "task";

    private readonly Economy economy;
    private readonly Holdings holdings;
    private readonly Tallies tallies;

    public TaskService(CommandTable commands, Economy economy, Holdings holdings, Tallies tallies)
    {
        this.economy = economy;
        this.holdings = holdings;
        this.tallies = tallies;
        commands.AnswerPlayer((long player, GetDailyTasks list) =>
            list.list == 1 ? new GetDailyTasks.Answer(Cards(), 0) : new GetDailyTasks.Answer(Tasks(player, list.language), Score(player)));
        commands.AnswerPlayer<CashDailyTask, CashDailyTask.Answer>(Cash);
    }

    /// <summary>Nobody sells them here, so nobody has one.</summary>
    private static LinkedList<DailyQuestPack> Cards() =>
        new([.. new[] { MonthCard, YearCard }.Select(card => new DailyQuestPack { type_ = card, cashstatus_ = Unfinished, name_ = "" })]);

    private static long NumberOf(byte type) => (Clock.Day * TypesPerDay) + type;

    private int Score(long player) => economy.Tasks.List.Where(task => tallies.IsMarked(player, Cashed, NumberOf(task.Type))).Sum(task => task.Score);

    private LinkedList<DailyQuestPack> Tasks(long player, byte language)
    {
        var score = Score(player);
        DailyQuestPack describe(byte type, int target, int done, int reward, string name, byte leadsTo) => new()
        {
            type_ = type,
            targetno_ = target,
            finishedno_ = Math.Min(done, target),
            cashstatus_ = tallies.IsMarked(player, Cashed, NumberOf(type)) ? Claimed : done >= target ? Claimable : Unfinished,
            sendspiritsoul_ = (short)reward,
            name_ = name,
            goto_ = leadsTo,
        };
        return new LinkedList<DailyQuestPack>(economy.Tasks.List
            .Select(task => describe(
                task.Type, task.Target, tallies.Today(player, task.Counts), task.SpiritSouls, language == Chinese ? task.Chinese : task.English, task.LeadsTo))
            .Concat(economy.Tasks.Chests.Select(chest => describe(chest.Type, chest.Score, score, chest.SpiritSouls, "", 0))));
    }

    private CashDailyTask.Answer Cash(long player, CashDailyTask request)
    {
        var task = Tasks(player, request.language).FirstOrDefault(task => task.type_ == request.type);
        if (task?.cashstatus_ != Claimable || !tallies.Mark(player, Cashed, NumberOf(request.type)))
        {
            throw new Refusal(NetComponent.Ec_Already_Handled);
        }

        holdings.Give(player, GoodsKind.SpiritSouls, task.sendspiritsoul_);
        return new CashDailyTask.Answer(Tasks(player, request.language), Score(player), holdings.SpiritSouls(player), holdings.Diamonds(player));
    }
}
