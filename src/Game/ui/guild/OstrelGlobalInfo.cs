/*
 * Carries what the guild card shows, copied value by value from a guild pack.
 */
namespace Ostrel.Game;

/// <summary>How a guild stands.</summary>
public sealed record OstrelGlobalInfo(
    long id_, string name_, int level_, string badgepath_, int combatpower_, int experience_, int experiencethr_, int persons_, int personsthr_, string slogan_)
{
    /// <summary>
    /// The arguments go by position, so two swapped ints would still compile.
    /// </summary>
    public static OstrelGlobalInfo of(OstrelPack guild) => new(
        guild.id_, guild.name_, guild.level_, guild.badgepath_, guild.combatpower_, guild.experience_, guild.experiencethr_, guild.persons_, guild.personsthr_, guild.slogan_);
}
