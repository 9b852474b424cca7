namespace Ostrel.Server;

/// <summary>What guilds have learnt, and what their members gain by it.</summary>
public sealed class GuildTechs(Store store, GuildRules rules)
{
    public const byte Experience = 1, Growth = 2, Harvest = 3;

    /// <summary>Bonuses are hundredths of a percent.</summary>
    private const int Whole = 10_000;

    /// <summary>How much the player's guild adds to such an amount.</summary>
    public int BonusOf(long player, byte type, int amount) =>
        (int)((long)amount * LevelOf(store.Number("SELECT guild FROM guild_member WHERE player = $1", player), type).Level * (Rule(type)?.PerLevel ?? 0) / Whole);

    public GuildRules.Tech? Rule(byte type) => Array.Find(rules.Techs, tech => tech.Type == type);

    /// <summary>The level that is reached, and the seconds until the next one that is under way.</summary>
    public (int Level, int SecondsLeft) LevelOf(long guild, byte type)
    {
        var (level, ready) = store.List(
            "SELECT level, ready FROM guild_tech WHERE guild = $1 AND type = $2", row => (row.GetInt32(0), row.GetInt64(1)), guild, (int)type).SingleOrDefault();
        var left = Clock.SecondsTo(ready, rules.TechSeconds);
        return (left > 0 ? level - 1 : level, left);
    }

    public void Begin(long guild, byte type, int level) => store.Change(
        "INSERT OR REPLACE INTO guild_tech (guild, type, level, ready) VALUES ($1, $2, $3, $4)", guild, (int)type, level, Clock.Seconds + rules.TechSeconds);
}
