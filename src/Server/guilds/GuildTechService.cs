/*
 * Lists a guild's technologies and starts the next level of one. GuildTechs keeps the levels by
 * guild, but the price is paid from the points of the player who asks. Both answers read the
 * stored state through All, so an upgrade has to begin before its answer is built.
 */
namespace Ostrel.Server;

/// <summary>Technologies that members pay for with their points.</summary>
internal sealed class GuildTechService(Holdings holdings, Guilds guilds, GuildTechs techs, GuildRules rules) : Service
{
    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long player, GetGuildTechs request) =>
        {
            var guild = guilds.Find(request.guildID);
            // The byte is 0 for a member of this very guild; a player of another guild, or of
            // none, gets 1.
            return new GetGuildTechs.Answer(
                All(guild), holdings.GuildPoints(player), (byte)(guilds.FindMember(player)?.Guild == guild.ID ? 0 : 1), guilds.ToPack(guild));
        });
        commands.AnswerPlayer<UpgradeGuildTech, UpgradeGuildTech.Answer>(Upgrade);
    }

    private LinkedList<OstrelTechPack> All(Guild guild) => new(rules.Techs.Select(tech =>
    {
        // While level 4 is under way, LevelOf gives 3 and the seconds left, so the bonus is still
        // that of level 3.
        var (level, left) = techs.LevelOf(guild.ID, tech.Type);
        return new OstrelTechPack
        {
            type_ = tech.Type,
            addnumber_ = level * tech.PerLevel,
            curlv_ = (short)level,
            maxlv_ = (short)tech.MostAt(guild.Level),
            timeleft_ = left,
            lvupneedspiritsoul_ = (short)tech.PriceAfter(level),
        };
    }));

    private UpgradeGuildTech.Answer Upgrade(long player, UpgradeGuildTech request)
    {
        guilds.Need(player, request.guildID);
        var guild = guilds.Find(request.guildID);
        var tech = techs.Rule(request.type) ?? throw new Refusal();
        var (level, left) = techs.LevelOf(guild.ID, request.type);
        if (left > 0 || level >= tech.MostAt(guild.Level))
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        // Points go first, so a refusal here starts nothing. From level 3 the price is
        // PriceAfter(3), and level 4 begins.
        holdings.Take(player, GoodsKind.GuildPoints, tech.PriceAfter(level));
        techs.Begin(guild.ID, request.type, level + 1);
        return new UpgradeGuildTech.Answer(All(guild), holdings.GuildPoints(player));
    }
}
