namespace Ostrel;

/// <summary>Records of names that the tables themselves give, or that were checked before: one that is missing is a fault of ours.</summary>
public partial class ScriptDataManager
{
    public MonsterBasic needMonsterBasic(string monsterName) => getMonsterBasic(monsterName) ?? throw missing("fighter", monsterName);

    public HeroUpgradeInfo needHeroUpgradeInfo(string name) => getHeroUpgradeInfo(name) ?? throw missing("hero", name);

    public SkillComputer needSkillComputer(string skillName) => getSkillComputer(skillName) ?? throw missing("skill", skillName);

    public LevelInfo needLevelInfo(int level) => getLevelInfo(level) ?? throw missing("round", level);

    private static KeyNotFoundException missing(string kind, object name) => new($"The game's tables have no {kind} {name}.");
}
