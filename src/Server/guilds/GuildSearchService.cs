/*
 * Serves the guild list, the ranking, founding and applications. List takes its rows either from
 * Named, for a search text, or from PageOf, which Rank uses too; both pair each guild with its
 * place in the order by power, the lower id first among equals. Found takes the price, writes the
 * guild and admits the founder as its head. Apply only files or withdraws an application, which an
 * officer then decides on.
 */
namespace Ostrel.Server;

/// <summary>For players without a guild: the list of all, founding one's own, and asking to be taken in.</summary>
internal sealed class GuildSearchService(Store store, Players players, Economy economy, Holdings holdings, Guilds guilds, GuildRules rules) : Service
{
    /// <summary>
    /// Renaming a guild goes by the same bounds, so a change here holds for both.
    /// </summary>
    public const int LeastName = 2, MostName = 14;
    private const int MostFound = 100;

    /// <summary>Clients word it as a matter of the player's level.</summary>
    private const int LevelTooLow = 400;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<GetGuilds, GetGuilds.Answer>(List);
        commands.AnswerPlayer<CreateGuild, CreateGuild.Answer>(Found);
        commands.TakePlayer<ApplyForGuild>(Apply);
        commands.AnswerPlayer<GetGuildRanking, GetGuildRanking.Answer>(Rank);
    }

    /// <summary>A search brings all that it finds at once.</summary>
    private GetGuilds.Answer List(long player, GetGuilds request)
    {
        // Clients only look for a guild without one. This one has missed how he came into his.
        if (guilds.FindMember(player) is { } member)
        {
            guilds.Tell(MessageType.PermitJoinOstrel, member);
        }

        // A missing or blank name counts as no search and brings the page asked for.
        var text = request.name?.Trim() ?? "";
        var found = text != "" ? Named(text) : PageOf(request.page);
        var list = new LinkedList<OstrelPack>(found.Select(row => guilds.ToPack(row.Guild, row.Rank)));
        // The page is reckoned from the hits for a search and from all guilds otherwise.
        return new GetGuilds.Answer(
            list, rules.Founding.Level, rules.Founding.Diamonds, economy.Page(request.page, text != "" ? list.Count : Count()), guilds.AppliedBy(player), rules.JoinLevel);
    }

    /// <summary>
    /// A search picks guilds from anywhere in the order, so their ranks can't be counted off as in
    /// PageOf and come from RanksOf. A guild missing there gets 0.
    /// </summary>
    private IEnumerable<(Guild Guild, int Rank)> Named(string text)
    {
        var found = store.List(
            $"SELECT {Guild.Columns} FROM guild WHERE id IN ({NameSearch.Among("guild", "power DESC, id")}) ORDER BY power DESC, id LIMIT $3", Guild.Read, text, NameSearch.End(text), MostFound);
        var ranks = guilds.RanksOf(found);
        return found.Select(guild => (guild, ranks.GetValueOrDefault(guild.ID)));
    }

    private int Count() => store.Count("SELECT 1 FROM guild");

    /// <summary>
    /// The rank follows from the place in the sorted list: after 20 skipped guilds, the first row
    /// has i = 0 and rank 21. This holds only while the ordering has no ties, which is what the id
    /// is for.
    /// </summary>
    private IEnumerable<(Guild Guild, int Rank)> PageOf(int page)
    {
        var first = economy.FirstOf(page);
        return store.List($"SELECT {Guild.Columns} FROM guild ORDER BY power DESC, id LIMIT $1 OFFSET $2", Guild.Read, (int)economy.PageSize, first)
            .Select((guild, i) => (guild, (int)first + i + 1));
    }

    private GetGuildRanking.Answer Rank(long player, GetGuildRanking request)
    {
        // Null for a player without a guild, and then his own row in the answer is null too.
        // Otherwise its rank is looked up, as the guild may be on another page.
        var mine = guilds.Of(player)?.Guild;
        return new GetGuildRanking.Answer(
            new LinkedList<RankOstrelInfoPack>(PageOf(request.page).Select(row => guilds.ToRankRow(row.Guild, row.Rank))),
            mine == null ? null : guilds.ToRankRow(mine, guilds.RankOf(mine)), economy.Page(request.page, Count()), guilds.AppliedBy(player), null);
    }

    private CreateGuild.Answer Found(long player, CreateGuild request)
    {
        var name = Words.Check(request.name, LeastName, MostName);
        // The level is checked before any diamonds are taken, and the refusal carries the level
        // needed.
        if (players.Find(player).Level < rules.Founding.Level)
        {
            throw new Refusal(ErrorCodes.Ec_Player_Level_Not_Enough, $"{rules.Founding.Level}");
        }

        var left = holdings.Take(player, GoodsKind.Diamonds, rules.Founding.Diamonds);
        // A badge that the rules don't list is replaced by the first one instead of being refused,
        // so the list of badges mustn't be empty.
        var badge = rules.Badges.Contains(request.badge) ? request.badge : rules.Badges[0];
        // An ignored insert changes 0 rows, which here means that the name is taken.
        if (store.Change("INSERT OR IGNORE INTO guild (name, badge) VALUES ($1, $2)", name, badge) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Exists_Same_Ostrel_Name);
        }

        // The row id must be read before anything else is inserted. As an argument it is evaluated
        // before Admit runs and writes.
        var member = guilds.Admit(player, store.Number("SELECT last_insert_rowid()"), OstrelRank.ArmyCommander);
        return new CreateGuild.Answer(guilds.ToPack(guilds.Find(member.Guild)), guilds.ToPack(member), left);
    }

    private void Apply(ClientRequest request, ApplyForGuild application)
    {
        var player = request.Client.PlayerID;
        // Withdrawing asks for nothing but the guild's id; if there is no such application,
        // nothing is deleted and the request still succeeds.
        if (application.isCancel != 0)
        {
            store.Change("DELETE FROM guild_application WHERE player = $1 AND guild = $2", player, application.guildID);
        }
        else
        {
            var guild = guilds.Find(application.guildID);
            if (players.Find(player).Level < guilds.JoinLevelOf(guild))
            {
                throw new Refusal(LevelTooLow);
            }

            if (guilds.FindMember(player) != null)
            {
                throw new Refusal(ErrorCodes.Ec_Already_Handled);
            }

            // Counts the applications to all guilds together. With a limit of 5, a player who has
            // 5 open is refused the next.
            if (guilds.AppliedBy(player).Count >= rules.ApplicationsOfOne)
            {
                // Clients name the number.
                throw new Refusal(ErrorCodes.Ec_Already_Handled, $"{rules.ApplicationsOfOne}");
            }

            // Applying again to the same guild keeps the first row and its time, and so the
            // applicant's place in the officers' list.
            store.Change("INSERT OR IGNORE INTO guild_application (player, guild, time) VALUES ($1, $2, $3)", player, guild.ID, Clock.Seconds);
        }

        // Told after a withdrawal too, as either changes the list of applicants.
        guilds.TellOfficers(application.guildID);
        request.Answer();
    }
}
