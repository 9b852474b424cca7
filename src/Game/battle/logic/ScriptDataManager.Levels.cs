namespace Ostrel.Game;

public partial class ScriptDataManager
{
    private const int FirstPKLevel = -10;

    /// <summary>The record of a round, as a copy that the caller may change. Negative rounds are the PK phases.</summary>
    public LevelInfo getLevelInfo(int level)
    {
        if (!levelInfoDic.TryGetValue(level, out var info) && level is > FirstPKLevel and < 0)
        {
            levelInfoDic.TryGetValue(FirstPKLevel, out info);
        }

        if (info == null)
        {
            Logger.Assert(false, "Not found:level=" + level);

            // Against the computer a battle goes on past the last round, against the last creeps.
            if (level <= 0 || !levelInfoDic.TryGetValue(levelInfoDic.Keys.Max(), out info))
            {
                return null;
            }
        }

        var copy = info.clone();
        var table = ComputeContext.battleManager?.table;
        if (table != null && (table.ruleID == 72 || table.isDifficultyTrain))
        {
            copy.troops *= 2;
        }

        return copy;
    }

    /// <summary>The fighters that a player can build, by tier.</summary>
    public List<MonsterBasic>[] getBuildMonsters()
    {
        var tiers = new List<MonsterBasic>[6];
        for (var i = 0; i < tiers.Length; i++)
        {
            tiers[i] = [];
        }

        foreach (var basic in idMonsterBasicDic.Values)
        {
            if (basic.type == (byte)MonsterBasic.Type.PLAYER_MONSTER && basic.level >= 1 && basic.level <= tiers.Length)
            {
                tiers[basic.level - 1].Add(basic);
            }
        }

        return tiers;
    }
}
