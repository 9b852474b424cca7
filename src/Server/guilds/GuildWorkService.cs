/*
 * Answers four commands: showing a guild's work of the day, contributing, opening a chest and
 * drawing a salary. A contribution costs souls or diamonds, brings the player points and adds
 * experience and score to the guild; the score in turn makes chests ready. Tallies hold what a
 * player has given or taken on a day. They are kept by player and not by guild, so changing guilds
 * renews none of it.
 */
namespace Ostrel.Server;

/// <summary>What members give their guild, and what they get for it: points, a guild that grows, the chests of the day and a salary.</summary>
internal sealed class GuildWorkService(Store store, Holdings holdings, GoodsBook book, Tallies tallies, Guilds guilds, GuildRules rules) : Service
{
    /// <summary>
    /// GivenToday gets the type appended, so the two kinds of contribution are counted and limited
    /// apart.
    /// </summary>
    private const string GivenToday = "guildGift", ChestTaken = "guildChest", SalaryTaken = "guildSalary";
    private const byte Ready = 1, Closed = 2, Taken = 3;
    /// <summary>
    /// Keeps the marks of neighbouring days apart: chest 3 of day 20000 is 200003. Numbers 1 to 10
    /// fit; an eleventh chest would share its mark with the first of the next day.
    /// </summary>
    private const int ChestsPerDay = 10;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<GetGuildContribution, GetGuildContribution.Answer>(Show);
        commands.AnswerPlayer<ContributeToGuild, ContributeToGuild.Answer>(Contribute);
        commands.AnswerPlayer<CashGuildReward, CashGuildReward.Answer>(OpenChest);
        commands.AnswerPlayer<CashGuildSalary, CashGuildSalary.Answer>(PaySalary);
        // Must use the same factor as NumberOf, while a salary's mark is the day itself.
        tallies.EndMarks(ChestTaken, day => day * ChestsPerDay);
        tallies.EndMarks(SalaryTaken, day => day);
    }

    /// <summary>Whether today's salary is still there. Another guild pays no second one.</summary>
    public bool HasSalary(long player) => !tallies.IsMarked(player, SalaryTaken, Clock.Day);

    /// <param name="type">1 or 2.</param>
    private short Left(long player, int type) => (short)Math.Max(0, rules.Contributions[type - 1].Times - tallies.Today(player, GivenToday + type));

    private static long NumberOf(int chest) => (Clock.Day * ChestsPerDay) + chest;

    /// <summary>Chests count from 1.</summary>
    private byte[] Chests(long player, Guild guild) => [.. rules.Chests.Select((chest, i) =>
        tallies.IsMarked(player, ChestTaken, NumberOf(i + 1)) ? Taken : guild.Score >= chest.Score ? Ready : Closed)];

    private GetGuildContribution.Answer Show(long player, GetGuildContribution request)
    {
        var guild = guilds.Find(request.guildID);
        var rewards = rules.Chests.Select(chest => GoodsBook.Show(book.Read(chest.Goods).First()));
        return new GetGuildContribution.Answer(
            Left(player, 1), guild.Score, new LinkedList<short>(rules.Chests.Select(chest => chest.Score)), new LinkedList<GoodsPack>(rewards), guilds.ToPack(guild),
            rules.Contributions[0].Price, rules.Contributions[1].Price, Chests(player, guild), holdings.GuildPoints(player), Left(player, 2),
            (byte)(guilds.FindMember(player)?.Guild == guild.ID ? 0 : 1));
    }

    private ContributeToGuild.Answer Contribute(long player, ContributeToGuild request)
    {
        guilds.Need(player, request.guildID);
        // Has to come before Left, which takes type - 1 as an index into Contributions.
        if (request.type is not (1 or 2))
        {
            throw new Refusal();
        }

        if (Left(player, request.type) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        var gift = rules.Contributions[request.type - 1];
        holdings.Take(player, request.type == 1 ? GoodsKind.SpiritSouls : GoodsKind.Diamonds, gift.Price);
        tallies.Add(player, GivenToday + request.type);
        // The same points are booked three times: by day for the member lists, as a balance to
        // spend, and as the total in this guild, which goes with the member's row when he leaves.
        tallies.Add(player, Guilds.ContributionTally, gift.Points);
        holdings.Give(player, GoodsKind.GuildPoints, gift.Points);
        store.Change("UPDATE guild_member SET contribution = contribution + $2 WHERE player = $1", player, gift.Points);
        var guild = guilds.Find(request.guildID);
        var (level, experience) = rules.Levels.Climb(guild.Level, guild.Experience + gift.Experience);
        // The score stops at the most a short holds: 32760 and 20 more are stored as 32767.
        store.Change("UPDATE guild SET level = $2, experience = $3, score = $4, score_day = $5 WHERE id = $1",
            guild.ID, (int)level, experience, Math.Min(short.MaxValue, guild.Score + gift.Score), Clock.Day);
        // The guild read above is from before the update; the answer needs the new level and
        // score, which may have made a chest ready.
        guild = guilds.Find(guild.ID);
        return new ContributeToGuild.Answer(
            Left(player, 1), holdings.SpiritSouls(player), holdings.Diamonds(player), rules.Contributions[1].Price, holdings.GuildPoints(player), guild.Score,
            guilds.ToPack(guild), Chests(player, guild), Left(player, 2));
    }

    private CashGuildReward.Answer OpenChest(long player, CashGuildReward request)
    {
        guilds.Need(player, request.guildID);
        var guild = guilds.Find(request.guildID);
        // A level outside the list gives 0, which isn't Ready. Mark is reached only for a ready
        // chest, so asking too early doesn't use it up.
        if (Chests(player, guild).ElementAtOrDefault(request.level - 1) != Ready || !tallies.Mark(player, ChestTaken, NumberOf(request.level)))
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        var reward = holdings.Give(player, book.Read(rules.Chests[request.level - 1].Goods)).First();
        return new CashGuildReward.Answer(Chests(player, guild), reward, holdings.GuildPoints(player), guild.Score, guilds.ToPack(guild));
    }

    private CashGuildSalary.Answer PaySalary(long player, CashGuildSalary request)
    {
        var member = guilds.Need(player, request.guildID);
        if (!tallies.Mark(player, SalaryTaken, Clock.Day))
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        // The head is tested first, so he gets his own rate whether or not he counts as an officer
        // too.
        var ofRank = member.IsHead ? rules.Salary.Head : member.IsOfficer ? rules.Salary.General : rules.Salary.Soldier;
        // With 100 for the rank and 5 per level, a guild of level 3 pays 115.
        var salary = ofRank + (guilds.Find(member.Guild).Level * rules.Salary.PerLevel);
        return new CashGuildSalary.Answer(holdings.Give(player, GoodsKind.SpiritSouls, salary).quantity_, salary);
    }
}
