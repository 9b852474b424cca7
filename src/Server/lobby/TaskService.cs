/*
 * Works out the day's tasks, chests and cards anew for each request, from the tallies, the rules
 * and the cards' remaining days. Stored here are only the marks of what was cashed, numbered by
 * day and type. Cash looks its task up in the same list that clients see, sets the mark, and only
 * then pays. Cashed tasks give the points that open chests, so the answer carries a fresh list.
 */
namespace Ostrel.Server;

/// <summary>The tasks of the day, whose points open chests, and the daily diamonds of cards. Each pays once.</summary>
internal sealed class TaskService(Economy economy, Holdings holdings, Tallies tallies, Cards cards) : Service
{
    private const byte Claimable = 1, Unfinished = 2, Claimed = 3;
    private const byte CardList = 1, LeadsToCards = 1;
    /// <summary>
    /// Types have to stay below this, or their numbers would run into the next day.
    /// </summary>
    private const int TypesPerDay = 100;
    private const string Cashed = "task";

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long player, GetDailyTasks request) => new GetDailyTasks.Answer(
            new LinkedList<DailyQuestPack>(request.list == CardList ? CardTasks(player, request.language) : Tasks(player, request.language)), Score(player)));
        commands.AnswerPlayer<CashDailyTask, CashDailyTask.Answer>(Cash);
        tallies.EndMarks(Cashed, day => day * TypesPerDay);
    }

    /// <summary>
    /// The language changes only names, so any would do. Cards that the player owns count here too.
    /// </summary>
    public bool HasReward(long player) => Tasks(player, ClientInfo.Chinese).Any(task => task.cashstatus_ == Claimable);

    public bool HasCardReward(long player) => CardTasks(player, ClientInfo.Chinese).Any(task => task.cashstatus_ == Claimable);

    /// <summary>
    /// On day 20000 type 7 has the number 2000007, and the whole day has 2000000 to 2000099. A new
    /// day thus begins without marks, and nothing needs a reset.
    /// </summary>
    private static long NumberOf(byte type) => (Clock.Day * TypesPerDay) + type;

    private HashSet<long> CashedToday(long player) => tallies.Marks(player, Cashed, NumberOf(0), NumberOf(TypesPerDay - 1));

    private int Score(long player) => Score(CashedToday(player));

    /// <summary>
    /// Points come from cashed tasks, not from those merely finished.
    /// </summary>
    private int Score(HashSet<long> cashed) => economy.Tasks.List.Where(task => cashed.Contains(NumberOf(task.Type))).Sum(task => task.Score);

    private IEnumerable<DailyQuestPack> CardTasks(long player, byte language)
    {
        var cashed = CashedToday(player);
        return cards.Kinds.Select(card =>
        {
            // A card without days left is unfinished even if it was cashed today, as the days are
            // asked first.
            var days = cards.DaysLeft(player, card.Type);
            return new DailyQuestPack
            {
                type_ = card.Type,
                targetno_ = 1,
                finishedno_ = days > 0 ? 1 : 0,
                cashstatus_ = days == 0 ? Unfinished : cashed.Contains(NumberOf(card.Type)) ? Claimed : Claimable,
                senddiamond_ = card.DailyDiamonds,
                remainingdays_ = days,
                name_ = language == ClientInfo.Chinese ? card.Chinese : card.English,
                goto_ = LeadsToCards,
            };
        });
    }

    /// <summary>Cards stand among the tasks of who owns them.</summary>
    private IEnumerable<DailyQuestPack> Tasks(long player, byte language)
    {
        var cashed = CashedToday(player);
        var score = Score(cashed);
        // What was done is cut to the target for display: 7 of 5 shows as 5. Cashed goes before
        // claimable, or a finished task would be offered again.
        DailyQuestPack describe(byte type, int target, int done, int reward, string name, byte leadsTo) => new()
        {
            type_ = type,
            targetno_ = target,
            finishedno_ = Math.Min(done, target),
            cashstatus_ = cashed.Contains(NumberOf(type)) ? Claimed : done >= target ? Claimable : Unfinished,
            sendspiritsoul_ = (short)reward,
            name_ = name,
            goto_ = leadsTo,
        };
        // Chests are tasks whose target is a number of points: with 60 points those for 30 and 60
        // are claimable, one for 90 isn't.
        return CardTasks(player, language).Where(card => card.remainingdays_ > 0)
            .Concat(economy.Tasks.List.Select(task => describe(
                task.Type, task.Target, tallies.Today(player, task.Counts), task.SpiritSouls, language == ClientInfo.Chinese ? task.Chinese : task.English, task.LeadsTo)))
            .Concat(economy.Tasks.Chests.Select(chest => describe(chest.Type, chest.Score, score, chest.SpiritSouls, "", 0)));
    }

    private CashDailyTask.Answer Cash(long player, CashDailyTask request)
    {
        // Cards, tasks and chests are told apart by type alone, so no two may share one: the first
        // would be found, and one mark would count for both.
        var task = Tasks(player, request.language).FirstOrDefault(task => task.type_ == request.type);
        // The mark is set only for what is claimable, and it stops the second of two equal
        // requests. An unknown type finds no task and is refused as well.
        if (task?.cashstatus_ != Claimable || !tallies.Mark(player, Cashed, NumberOf(request.type)))
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        // Cards set only the diamonds and the others only spirit souls, so the sum is the one
        // amount that is there.
        holdings.Give(player, task.senddiamond_ > 0 ? GoodsKind.Diamonds : GoodsKind.SpiritSouls, task.senddiamond_ + task.sendspiritsoul_);
        return new CashDailyTask.Answer(
            new LinkedList<DailyQuestPack>(Tasks(player, request.language)), Score(player), holdings.SpiritSouls(player), holdings.Diamonds(player));
    }
}
