/*
 * Changes a guild's name, badge, slogan and joining level, and pages through its log. Each change
 * goes through Set, which writes one column and logs the new value, so the log can't miss one made
 * here. Change compares the request with the guild as it was read at the start and touches only
 * what differs. Generals may set badge and slogan, while name and joining level ask for the head.
 * Both setters then tell the members and answer with the guild read anew.
 */
using Event = Ostrel.Server.Guilds.Event;
using Rank = Ostrel.OstrelRank;

namespace Ostrel.Server;

/// <summary>A guild's name, badge, slogan and joining level, and the log that names who changed them.</summary>
internal sealed class GuildSettingsService(Store store, Economy economy, Holdings holdings, Guilds guilds, GuildRules rules) : Service
{
    private const int MostSlogan = 60;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<ChangeGuildBadge, ChangeGuildBadge.Answer>(Change);
        commands.AnswerPlayer<ChangeGuildSlogan, ChangeGuildSlogan.Answer>(ChangeSlogan);
        commands.AnswerPlayer<GetGuildLog, GetGuildLog.Answer>(ListLog);
    }

    /// <summary>The client always sends all three; what equals the old value isn't a change. Only the head renames and sets the level.</summary>
    private ChangeGuildBadge.Answer Change(long player, ChangeGuildBadge request)
    {
        // This record stays as it was before the changes, so all three comparisons are against the
        // old values.
        var guild = guilds.Find(request.guildID);
        guilds.Need(player, guild.ID, Rank.General);
        // An empty name means no change, so a general who sends the old name or none gets past
        // this without the head's rank.
        if (!string.IsNullOrEmpty(request.name) && request.name != guild.Name)
        {
            guilds.Need(player, guild.ID, Rank.ArmyCommander);
            var name = Words.Check(request.name, GuildSearchService.LeastName, GuildSearchService.MostName);
            // The guild's own row is left out, so only another guild can block the name. The test
            // comes before the price is taken.
            if (store.Number("SELECT count(*) FROM guild WHERE name = $1 AND id <> $2", name, guild.ID) > 0)
            {
                throw new Refusal(ErrorCodes.Ec_Exists_Same_Ostrel_Name);
            }

            holdings.Take(player, GoodsKind.Diamonds, rules.NameDiamonds);
            Set(player, guild, "name", name, Event.Name);
        }

        // An unknown badge is passed over without a refusal, so the other changes in the request
        // still take effect.
        if (request.badge != guild.Badge && rules.Badges.Contains(request.badge))
        {
            Set(player, guild, "badge", request.badge, Event.Badge);
        }

        // Clamped before it is compared: with a lowest level of 10, a request for 3 becomes 10,
        // and is no change if the guild is at 10 already. Only a real difference asks for the
        // head.
        var joinLevel = Math.Clamp((int)request.joinLevel, rules.JoinLevel, economy.Levels.Most);
        if (joinLevel != guilds.JoinLevelOf(guild))
        {
            guilds.Need(player, guild.ID, Rank.ArmyCommander);
            Set(player, guild, "join_level", joinLevel, Event.JoinLevel);
        }

        guilds.TellMembers(guild.ID, player);
        return new ChangeGuildBadge.Answer(guilds.ToPack(guilds.Find(guild.ID)), holdings.Diamonds(player));
    }

    private ChangeGuildSlogan.Answer ChangeSlogan(long player, ChangeGuildSlogan request)
    {
        guilds.Need(player, request.guildID, Rank.General);
        // The least length is 0, so a slogan may be emptied.
        Set(player, guilds.Find(request.guildID), "slogan", Words.Check(request.slogan, 0, MostSlogan), Event.Slogan);
        guilds.TellMembers(request.guildID, player);
        return new ChangeGuildSlogan.Answer(guilds.ToPack(guilds.Find(request.guildID)));
    }

    /// <summary>
    /// The column name becomes part of the SQL text, so it must stay a literal of the calling code
    /// and never come from a request. The value is bound as a parameter.
    /// </summary>
    private void Set(long player, Guild guild, string column, object value, Event kind)
    {
        store.Change($"UPDATE guild SET {column} = $2 WHERE id = $1", guild.ID, value);
        guilds.Log(guild.ID, kind, player, $"{value}");
    }

    private GetGuildLog.Answer ListLog(long player, GetGuildLog request)
    {
        // No rank is named, as plain members may read the log as well. Sorting by id puts the
        // latest first even among entries of the same second.
        guilds.Need(player, request.guildID);
        return new GetGuildLog.Answer(new LinkedList<OstrelLogPack>(store.List(
            "SELECT kind, who, whom, time FROM guild_log WHERE guild = $1 ORDER BY id DESC LIMIT $2 OFFSET $3",
            row => new OstrelLogPack
            {
                optype_ = row.GetByte(0),
                operator_ = row.GetString(1),
                operated_ = row.GetString(2),
                optime_ = row.GetInt64(3) * Clock.MillisecondsPerSecond,
            },
            request.guildID, (int)economy.PageSize, economy.FirstOf(request.page))));
    }
}
