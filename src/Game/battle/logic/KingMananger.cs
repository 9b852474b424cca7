using KingPos = Ostrel.Game.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>Both kings' skill schedules and upgrades.</summary>
public sealed partial class KingMananger
{
    /// <summary>A skill and the round from which its king holds it.</summary>
    public readonly record struct SkillInfo(int round, string skillName);

    public enum UPKingType
    {
        UpHP = 1,
        UpRecover = 2,
        UpAttack = 3,
    }

    public enum KingSkillStatus
    {
        Unknown = 0,
        Disabled = 1,
        Enabled = 2,
        Invisible = 3,
    }

    public enum StartOrStop
    {
        Stop = 0,
        NoNeed = 1,
        Start = 2,
    }

    public const string King_Immo = "k_xianji_xp";
    public const string King_QuakeGround = "k_jianta_xp";
    public const string king_ShockWave = "k_chongjibo_xp";

    private static KingMananger ins_;

    private readonly List<SkillInfo> eastKingSkillInfos = [], westKingSkillInfos = [];

    /// <summary>My player's last king operation; a gap tells of operations that were missed.</summary>
    private long playerOpSeq_ = 1;

    /// <summary>The round of each side's last king upgrade.</summary>
    public int eUpKingRound, wUpKingRound;

    public static KingMananger Instance => ins_ ??= new KingMananger();

    /// <summary>The next battle starts with a new instance.</summary>
    public static void clear() => ins_ = null;
}
