namespace Ostrel.Server;

/// <summary>The best players, by power, by level, or by the power that they have won today.</summary>
internal sealed class RankingService(
    Store store, Players players, Economy economy, PowerRise rise, Guilds guilds, GoodsBook book, MailService mails, RankingRules rules) : Service
{
    private const byte ByLevel = 1, ByRise = 2;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<GetPlayerRanking, GetPlayerRanking.Answer>(List);
    }

    /// <summary>Sends the prizes of days that are over.</summary>
    public void PayPrizes()
    {
        foreach (var day in rise.Ended())
        {
            foreach (var (place, best) in rise.Best(day, 0, rules.Rise[^1].To).Index())
            {
                var prize = rules.Rise.First(prize => place + 1 <= prize.To);
                mails.Send(best.Player, MailTexts.Store(MailTexts.Rise, place + 1), book.Read(prize.Goods));
            }

            rise.Forget(day);
        }
    }

    private GetPlayerRanking.Answer List(long player, GetPlayerRanking request)
    {
        var first = economy.FirstOf(request.page);
        if (request.type == ByRise)
        {
            var best = rise.Best(PowerRise.Day, first, economy.PageSize);
            var guildsOfBest = guilds.NamesOf(best.Select(row => row.Player).Append(player));
            return new GetPlayerRanking.Answer(
                ByRise, new LinkedList<RankPlayerInfoPack>(best.Select((row, i) => ToRow(players.Find(row.Player), (int)first + i + 1, row.Rise, guildsOfBest))),
                ToRow(players.Find(player), rise.PlaceOf(player), Math.Max(0, rise.Of(player)), guildsOfBest), economy.Page(request.page, rise.Count()), null,
                new LinkedList<RankBonusPack>(rules.Rise.Select(ToBonus)));
        }

        const string Ahead = "SELECT 1 FROM player WHERE";
        var (order, ahead) = request.type == ByLevel
            ? ("level DESC, experience DESC, id", $"{Ahead} level > $1 UNION ALL {Ahead} level = $1 AND experience > $2 UNION ALL {Ahead} level = $1 AND experience = $2 AND id < $3")
            : ("power DESC, id", $"{Ahead} power > $1 UNION ALL {Ahead} power = $1 AND id < $3");
        var rows = store.List($"SELECT {Profile.Columns} FROM player ORDER BY {order} LIMIT $1 OFFSET $2", Profile.Read, (int)economy.PageSize, first);
        var me = players.Find(player);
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
