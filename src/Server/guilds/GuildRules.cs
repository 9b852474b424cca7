/*
 * Holds the prices, limits and rewards of guilds as immutable values, which the guild services
 * receive ready-made; the few methods derive from them what depends on a level.
 */
namespace Ostrel.Server;

/// <summary>The numbers of guilds.</summary>
public sealed record GuildRules(
    GuildRules.FoundingPrice Founding, int JoinLevel, int NameDiamonds, string[] Badges, Economy.LevelSteps Levels, int Members, int MembersPerLevel,
    int Generals, int ApplicationsOfOne, int InvitationDays, GuildRules.Contribution[] Contributions, GuildRules.Chest[] Chests, GuildRules.SalaryOfRanks Salary,
    GuildRules.Tech[] Techs, int TechSeconds, GuildRules.FighterShop Shop)
{
    public sealed record FoundingPrice(int Level, int Diamonds);

    public sealed record Contribution(int Price, int Times, int Score, int Experience, int Points);

    public sealed record Chest(short Score, Dictionary<string, int> Goods);

    public sealed record SalaryOfRanks(int Head, int General, int Soldier, int PerLevel);

    /// <summary>
    /// The first level opens at FromGuildLevel itself. With FromGuildLevel 3 and Most 5, MostAt
    /// gives 0 at guild level 2, 1 at level 3 and 5 from level 7 on.
    /// </summary>
    public sealed record Tech(byte Type, int FromGuildLevel, int PerLevel, int Most, int Points, int PointsPerLevel)
    {
        /// <summary>How far a guild can raise it.</summary>
        public int MostAt(int guildLevel) => Math.Clamp(guildLevel - FromGuildLevel + 1, 0, Most);

        /// <summary>
        /// Grows evenly from Points at level 0: with 100 Points and 50 PointsPerLevel, level 3
        /// gives 250.
        /// </summary>
        public int PriceAfter(int level) => Points + (level * PointsPerLevel);
    }

    public sealed record FighterShop(int Fighters, int Points, int RefreshDiamonds, int RefreshesADay);

    /// <summary>
    /// Level 1 has the plain Members, and each further level adds MembersPerLevel.
    /// </summary>
    public int MembersAt(int level) => Members + ((level - 1) * MembersPerLevel);
}
