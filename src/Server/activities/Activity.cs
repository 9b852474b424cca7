namespace Ostrel.Server;

/// <summary>
/// Something that runs for a while: one file below "server/activities" among the assets, or in the folder "activities" beside the stored
/// data. It repeats by the day, the week or the month, or runs once; either only within its own time, if it names one.
/// </summary>
/// <param name="Counts">What players do for it, by the names of <see cref="Tallies"/>.</param>
internal sealed record Activity(
    int ID, Activity.Kind Type, Activity.Words English, Activity.Words Chinese, string? Repeats = null, DateTime? From = null, DateTime? Until = null,
    string? Counts = null, Activity.Step[]? Steps = null, Activity.Product[]? Products = null, Activity.LotteryRules? Lottery = null)
{
    /// <summary>Each run has so many numbers for the marks of what was claimed.</summary>
    public const int StepsPerRun = 100;

    private const byte ProductKind = 3;

    public enum Kind : byte { List = 1, Picture, RedLottery, GiftPack, Contribution, FreeDraw }

    /// <summary>None for lotteries.</summary>
    public Step[] Steps { get; } = Steps ?? [];

    /// <summary>What turns in a lottery. Nothing else has one.</summary>
    public LotteryRules Wheel => Lottery ?? throw new InvalidOperationException($"Activity {ID} is no lottery.");

    public sealed record Words(string Name, string Text, string Detail, string Time = "");

    /// <param name="Rate">Percent of what was bought, for steps without goods.</param>
    /// <param name="Chest">Players see a chest, and what is in it when they open it.</param>
    public sealed record Step(int Target, Dictionary<string, int>? Goods = null, int Rate = 0, bool Chest = false);

    public sealed record Product(int ID, int Number, int Price);

    public sealed record LotteryRules(
        Dictionary<string, int>[] Places, string? Ticket = null, int Diamonds = 0, int IntoPot = 0, int FirstPot = 0, int MostTurns = 0,
        PotShare[]? Shares = null, PacketRules? RedPacket = null);

    /// <summary>The chance is in thousandths.</summary>
    public sealed record PotShare(int Chance, int Percent);

    /// <param name="Package">The client package that has the window for it.</param>
    public sealed record PacketRules(int Package, int Shares, int Least, int Most);

    /// <summary>Others have windows of their own.</summary>
    public bool IsOrdinary => Type <= Kind.Picture;

    public bool IsDaily => Repeats == "day";

    public bool IsRunning => Clock.Now >= Start && Clock.Now < End && !(Clock.Now < From);

    public DateTime Start => Repeats switch
    {
        "day" => Clock.Now.Date,
        "week" => Clock.Now.Date.AddDays(-(((int)Clock.Now.DayOfWeek + 6) % 7)),
        "month" => new DateTime(Clock.Now.Year, Clock.Now.Month, 1),
        _ => From ?? DateTime.MinValue,
    };

    public DateTime End => Repeats switch
    {
        "day" => earlier(Start.AddDays(1)),
        "week" => earlier(Start.AddDays(7)),
        "month" => earlier(Start.AddMonths(1)),
        _ => Until ?? DateTime.MaxValue,
    };

    /// <summary>The day on which this run of it began.</summary>
    public long StartDay => (long)(Start - DateTime.UnixEpoch).TotalDays;

    /// <summary>What a shop for real money would offer for it. The mall doesn't show this kind.</summary>
    public IEnumerable<ProductPack> ProductPacks => (Products ?? []).Select(product =>
        new ProductPack { id_ = product.ID, type_ = ProductKind, number_ = product.Number, price_ = product.Price, productcode_ = "" });

    /// <summary>Throws when a window could do nothing with it, or when it names goods that don't exist.</summary>
    public void Check(GoodsBook book)
    {
        var isComplete = English != null && Chinese != null && Type switch
        {
            Kind.List or Kind.Picture => Steps is { Length: > 0 } && Counts != null,
            Kind.RedLottery => Lottery is { Places.Length: 12, Ticket: not null, Shares: not null, Diamonds: > 0, MostTurns: > 0, RedPacket: { Least: > 0 } packet }
                && packet.Least <= packet.Most && Array.TrueForAll(Lottery.Shares, static share => share.Percent is > 0 and <= 100),
            Kind.GiftPack => Steps is { Length: 1 } && Products is { Length: 1 },
            Kind.Contribution => Steps is { Length: > 0 } && Products is { Length: 3 },
            Kind.FreeDraw => Lottery is { Places.Length: 20 },
            _ => false,
        };
        if (!isComplete)
        {
            throw new InvalidDataException($"Activity {ID} lacks something that its type needs.");
        }

        if (Repeats is not (null or "day" or "week" or "month"))
        {
            throw new InvalidDataException($"Activity {ID} repeats by the {Repeats}. It can do so by the day, week or month.");
        }

        if (Steps.Length >= StepsPerRun)
        {
            throw new InvalidDataException($"Activity {ID} has {Steps.Length} steps; {StepsPerRun - 1} are possible.");
        }

        if (Counts != null && !Tallies.ByDay.Contains(Counts))
        {
            throw new InvalidDataException($"Activity {ID} counts {Counts}, and nobody ever does that. It can count {string.Join(", ", Tallies.ByDay)}.");
        }

        foreach (var goods in Steps.Select(step => step.Goods).Where(goods => goods != null).Concat(Lottery?.Places ?? []))
        {
            book.Check(goods);
        }

        if (Lottery?.Places.Any(place => place.Count == 0) == true)
        {
            throw new InvalidDataException($"Activity {ID} has a lottery place without goods.");
        }

        _ = Lottery?.Ticket == null ? default : book[Lottery.Ticket];
    }

    public ActivityPack Describe(byte language)
    {
        var words = language == ClientInfo.Chinese ? Chinese : English;
        return new ActivityPack
        {
            id_ = ID,
            type_ = (byte)Type,
            enabled_ = 1,
            issp_ = (byte)(IsOrdinary ? 0 : 1),
            starttime_ = ToMilliseconds(Start),

            // Clients show the days: of this one something must be left.
            endtime_ = ToMilliseconds(End.AddSeconds(-1)),
            name_ = words.Name,
            desc_ = words.Text,
            detaildesc_ = words.Detail,
            timedesc_ = words.Time,
            productidlist_ = new LinkedList<int>((Products ?? []).Select(product => product.ID)),
            detaillist_ = [],
        };
    }

    /// <summary>The last run may be shorter.</summary>
    private DateTime earlier(DateTime end) => Until < end ? Until.Value : end;

    private static long ToMilliseconds(DateTime time) => (long)(time - DateTime.UnixEpoch).TotalSeconds * Clock.MillisecondsPerSecond;
}
