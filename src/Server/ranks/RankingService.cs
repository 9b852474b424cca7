/*
 * Answers requests for a page of a ranking, by level, by power or by the day's rise in power, with
 * the asker's own row beside it, and pays the prizes of a day that is over. List takes the rise
 * from PowerRise and the other two orders from the player table, and fills its rows through ToRow.
 * EndDay does one step a call: it sends one prize and notes the place in PrizesSent, or lets
 * PowerRise forget the day, so it has to be called again and again.
 */
namespace Ostrel.Server;

/// <summary>The best players, by power, by level, or by the power that they have won today.</summary>
internal sealed class RankingService(
    Store store, Players players, Economy economy, PowerRise rise, Guilds guilds, GoodsBook book, MailService mails, PrizesSent sent, RankingRules rules) : Service
{
    private const byte ByLevel = 1, ByRise = 2;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<GetPlayerRanking, GetPlayerRanking.Answer>(List);
    }

    /// <summary>Sends the next prize of a day that is over. After the last one the day is forgotten bit by bit.</summary>
    public void EndDay()
    {
        var day = rise.Ended();
        if (day == 0)
        {
            return;
        }

        // With three places paid, UpTo gives 3: this call is for place 4 and reads one row from
        // offset 3. The first prize whose To reaches the place is taken, so Rise has to stand in
        // ascending order of To.
        var place = sent.UpTo(MailTexts.Rise, day) + 1;
        if (rules.Rise.FirstOrDefault(prize => place <= prize.To) is { } prize && rise.Best(day, place - 1, 1) is [var best])
        {
            mails.Send(best.Player, MailTexts.Store(MailTexts.Rise, place), book.Read(prize.Goods));
            sent.Count(MailTexts.Rise, day, place);
        }
        else
        {
            rise.Forget(day);
        }
    }

    private GetPlayerRanking.Answer List(long player, GetPlayerRanking request)
    {
        var first = economy.FirstOf(request.page);
        if (request.type == ByRise)
        {
            var best = rise.Best(PowerRise.Day, first, economy.PageSize);
            // The asker need not be on the page, so his guild is looked up along with the others.
            var guildsOfBest = guilds.NamesOf(best.Select(row => row.Player).Append(player));
            return new GetPlayerRanking.Answer(
                ByRise, new LinkedList<RankPlayerInfoPack>(best.Select((row, i) => ToRow(players.Find(row.Player), (int)first + i + 1, row.Rise, guildsOfBest))),
                ToRow(players.Find(player), rise.PlaceOf(player), Math.Max(0, rise.Of(player)), guildsOfBest), economy.Page(request.page, rise.Count()), null,
                new LinkedList<RankBonusPack>(rules.Rise.Select(ToBonus)));
        }

        // Each branch is one way to be ahead, and no row fits two of them, so UNION ALL repeats
        // nobody. The branches have to mirror ORDER BY, or the asker's own place would differ from
        // his row in the list.
        const string Ahead = "SELECT 1 FROM player WHERE";
        var (order, ahead) = request.type == ByLevel
            ? ("level DESC, experience DESC, id", $"{Ahead} level > $1 UNION ALL {Ahead} level = $1 AND experience > $2 UNION ALL {Ahead} level = $1 AND experience = $2 AND id < $3")
            : ("power DESC, id", $"{Ahead} power > $1 UNION ALL {Ahead} power = $1 AND id < $3");
        var rows = store.List($"SELECT {Profile.Columns} FROM player ORDER BY {order} LIMIT $1 OFFSET $2", Profile.Read, (int)economy.PageSize, first);
        var me = players.Find(player);
        // The query by power doesn't use $2, but the experience is passed all the same so that the
        // id stays $3.
        var mine = store.Place(ahead, request.type == ByLevel ? (int)me.Level : me.Power, me.Experience, me.ID);
        var names = guilds.NamesOf(rows.Select(row => row.ID).Append(player));
        return new GetPlayerRanking.Answer(
            request.type, new LinkedList<RankPlayerInfoPack>(rows.Select((row, i) => ToRow(row, (int)first + i + 1, row.Power, names))), ToRow(me, mine, me.Power, names),
            economy.Page(request.page, store.Count("SELECT 1 FROM player")), null, null);
    }

    private RankBonusPack ToBonus(RankingRules.Prize prize) => new()
    {
        rankfrom_ = prize.From,
        rankto_ = prize.To,
        title_ = "",
        sendgoods_ = new LinkedList<GoodsPack>(book.Read(prize.Goods).Select(GoodsBook.Show)),
    };

    private RankPlayerInfoPack ToRow(Profile player, int rank, int power, Dictionary<long, string> guildNames)
    {
        var row = players.Describe<RankPlayerInfoPack>(player);
        row.rank_ = rank;
        row.power_ = power;
        row.exp_ = player.Experience;
        row.expthr_ = economy.ExperienceAfter(player.Level);
        row.ostrelname_ = guildNames.GetValueOrDefault(player.ID, "");
        return row;
    }
}
