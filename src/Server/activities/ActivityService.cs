/*
 * Shows players the running activities with their progress in each step, and pays out the prizes
 * that they claim. No status is stored: Steps works it out on each call from tallies, from
 * purchases that Buy has recorded and from marks, and lists, reward hints and claims go through
 * it. A claimed step or a used free draw is a mark whose number combines the run's start day with
 * the step, so a new run begins with none. Purchase decides which run a buyer is in, and Cash
 * checks the status, sets the mark and then gives the prize.
 */
namespace Ostrel.Server;

/// <summary>What players have done and bought for the running activities, and the prizes for it.</summary>
internal sealed class ActivityService(Store store, Holdings holdings, GoodsBook book, Tallies tallies, Activities activities, Products products) : Service
{
    private const byte Claimable = 1, Unfinished = 2, Claimed = 3;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<GetActivities, GetActivities.Answer>(List);
        commands.AnswerPlayer((long player, GetSpecialActivities request) => new GetSpecialActivities.Answer(new LinkedList<ActivityPack>(
            activities.Running.Where(activity => !activity.IsOrdinary && IsOpenTo(player, activity)).Select(activity => Describe(player, activity, request.language)))));
        commands.AnswerPlayer<CashActivity, CashActivity.Answer>(Cash);

        // What runs for longer than marks are kept would pay again.
        tallies.EndMarks("activity:%", day => activities.Running.Select(activity => activity.StartDay).Append(day).Min() * Activity.StepsPerRun);
    }

    public bool HasReward(long player) =>
        activities.Running.Where(activity => activity.IsOrdinary).Any(activity => Steps(player, activity).Any(step => step.cashstatus_ == Claimable));

    /// <summary>Whether the free draw of an activity is used up.</summary>
    public bool HasDrawn(long player, Activity activity) => tallies.IsMarked(player, MarkOf(activity), NumberOf(activity.StartDay, 1));

    /// <summary>False when it is used up.</summary>
    public bool Draw(long player, Activity activity) => tallies.Mark(player, MarkOf(activity), NumberOf(activity.StartDay, 1));

    /// <summary>A product that only an activity offers has been paid for.</summary>
    public void Buy(long player, int product)
    {
        if (activities.Running.FirstOrDefault(activity => activity.Products?.Any(offer => offer.ID == product) == true) is { } activity)
        {
            // IGNORE leaves a row that conflicts with this one as it is, so the day from which a
            // contribution counts doesn't move.
            store.Change("INSERT OR IGNORE INTO activity_purchase (player, activity, start, product, day) VALUES ($1, $2, $3, $4, $5)",
                player, activity.ID, activity.StartDay, product, Clock.Day);
        }
    }

    /// <summary>
    /// The clean-up registered in AddTo finds these marks by the same prefix, so the two must
    /// change together.
    /// </summary>
    private static string MarkOf(Activity activity) => $"activity:{activity.ID}";

    /// <summary>
    /// Were StepsPerRun 100, step 3 of a run that starts on day 200 would be 20003. Dividing by
    /// StepsPerRun gives the start back, which the query in Purchase relies on, so a step must stay
    /// below StepsPerRun or it would count for the next run.
    /// </summary>
    private static long NumberOf(long start, int step) => (start * Activity.StepsPerRun) + step;

    /// <summary>
    /// Who has paid late gets all of it, also when the next run has begun: until then he is in the old one. It ends with the marks of what he
    /// got, or he would get it again.
    /// </summary>
    private (int Product, long Day, long Start) Purchase(long player, Activity activity)
    {
        // A purchase in the current run always qualifies, even when its steps are claimed. An
        // earlier one qualifies while its marks are still kept and fewer than the activity's
        // steps, and the oldest comes first. With 7 steps and purchases in the runs of days 100
        // and 110, the answer is 100 until its seventh mark is set, then 110.
        var bought = activity.Products == null ? default : store.List(
            """
            SELECT product, day, start FROM activity_purchase WHERE player = $1 AND activity = $2 AND start <= $3 AND (start = $3 OR start >= $4 AND
                (SELECT count(*) FROM mark WHERE player = $1 AND kind = $5 AND number / $6 = start) < $7)
            ORDER BY start LIMIT 1
            """,
            row => (row.GetInt32(0), row.GetInt64(1), row.GetInt64(2)),
            player, activity.ID, activity.StartDay, Tallies.OldestDay, MarkOf(activity), Activity.StepsPerRun, activity.Steps.Length).SingleOrDefault();
        // Product 0 stands for no purchase. The start is still the current run's, because Steps
        // and Cash number their marks by it for activities that sell nothing too.
        return bought == default ? (0, 0, activity.StartDay) : bought;
    }

    /// <summary>What is for buyers isn't shown to others while nothing is sold.</summary>
    private bool IsOpenTo(long player, Activity activity) => activity.Products == null || products.AreSold || Purchase(player, activity).Product != 0;

    /// <summary>The daily ones go by their tabs, which count from 1.</summary>
    private GetActivities.Answer List(long player, GetActivities request)
    {
        // Tab numbers are places among the ordinary activities, so packs and tabs must come from
        // this one sequence: if the second of three is daily, the tabs are just 2.
        var ordinary = activities.Running.Where(activity => activity.IsOrdinary).ToArray();
        return new GetActivities.Answer(
            new LinkedList<ActivityPack>(ordinary.Select(activity => Describe(player, activity, request.language))),
            new LinkedList<int>(ordinary.Index().Where(tab => tab.Item.IsDaily).Select(tab => tab.Index + 1)));
    }

    private ActivityPack Describe(long player, Activity activity, byte language)
    {
        var pack = activity.Describe(language);
        pack.detaillist_ = new LinkedList<ActivityDetailPack>(Steps(player, activity));
        // The meaning depends on the type: a gift pack reports the status of its first step, from
        // 1 to 3, and so needs at least one step, while the other two report 0 or 1.
        pack.purchased_ = activity.Type switch
        {
            Activity.Kind.GiftPack => pack.detaillist_.First().cashstatus_,
            Activity.Kind.Contribution => (byte)(Purchase(player, activity).Product == 0 ? 0 : 1),
            Activity.Kind.FreeDraw => (byte)(HasDrawn(player, activity) ? 1 : 0),
            _ => 0,
        };
        return pack;
    }

    /// <summary>Clients name a step by its place, which counts from 1.</summary>
    private IEnumerable<ActivityDetailPack> Steps(long player, Activity activity)
    {
        if (activity.Type == Activity.Kind.FreeDraw)
        {
            return [new ActivityDetailPack { detailid_ = 1, sendgoods_ = new LinkedList<GoodsPack>(activity.Wheel.Places.Select(place => GoodsBook.Show(book.Read(place).First()))) }];
        }

        var purchase = Purchase(player, activity);
        // A contribution counts the day of purchase as its first: bought on day 100, it has 3 done
        // on day 102. Missed days aren't lost, as the count goes on growing whether or not he
        // claims.
        var done = activity.Type switch
        {
            Activity.Kind.GiftPack => purchase.Product == 0 ? 0 : 1,
            Activity.Kind.Contribution => purchase.Product == 0 ? 0 : Clock.Day - purchase.Day + 1,
            _ when activity.Counts is { } deed => tallies.Since(player, deed, activity.StartDay),
            _ => 0,
        };
        // The range follows the run of the purchase, which may be older than the current one.
        var cashed = tallies.Marks(player, MarkOf(activity), NumberOf(purchase.Start, 1), NumberOf(purchase.Start, activity.Steps.Length));
        // Claimed is tested first, since a claimed step still meets its target and would otherwise
        // look claimable again.
        return activity.Steps.Select((step, i) => new ActivityDetailPack
        {
            detailid_ = (byte)(i + 1),
            targetno_ = step.Target,
            finishedno_ = (int)Math.Min(done, step.Target),
            rate_ = step.Rate,
            isopenchest_ = (byte)(step.Chest ? 1 : 0),
            sendgoods_ = new LinkedList<GoodsPack>(PrizeOf(activity, step, purchase.Product).Select(GoodsBook.Show)),
            cashstatus_ = cashed.Contains(NumberOf(purchase.Start, i + 1)) ? Claimed : done >= step.Target ? Claimable : Unfinished,
        });
    }

    /// <summary>
    /// A step without goods of its own pays a percentage of what the bought product brings: 300 at
    /// a rate of 15 gives 45, while 5 at 10 rounds down to 0 and is raised to 1. Without a matching
    /// offer there is no prize.
    /// </summary>
    private IEnumerable<(GoodsKind Kind, int Quantity)> PrizeOf(Activity activity, Activity.Step step, int product) =>
        step.Goods != null ? book.Read(step.Goods)
        : activity.Products?.FirstOrDefault(offer => offer.ID == product) is { } bought ? [(GoodsKind.Diamonds, Math.Max(1, bought.Number * step.Rate / 100))]
        : [];

    private CashActivity.Answer Cash(long player, CashActivity request)
    {
        var activity = activities.Find(request.activityID, Activity.Kind.List, Activity.Kind.Picture, Activity.Kind.GiftPack, Activity.Kind.Contribution);
        // This must be read before the mark is set: the mark of an old run's last step completes
        // that run, and Purchase would then return another run and perhaps another product.
        var purchase = Purchase(player, activity);
        // A step number out of range, 0 included, yields null here and is refused like an
        // unfinished step. Mark returns false if the number is already marked, so a repeated claim
        // stops before the prize.
        if (Steps(player, activity).ElementAtOrDefault(request.detailID - 1)?.cashstatus_ != Claimable
            || !tallies.Mark(player, MarkOf(activity), NumberOf(purchase.Start, request.detailID)))
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        // The index is valid, because the check above has found a step at this place.
        var prize = PrizeOf(activity, activity.Steps[request.detailID - 1], purchase.Product);
        return new CashActivity.Answer(activity.ID, request.detailID, Claimed, holdings.Give(player, prize), []);
    }
}
