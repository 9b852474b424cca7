namespace Ostrel;

/// <summary>The game data's numbers of king upgrades and treatments.</summary>
public sealed class KingInfo
{
    public ProtectedInt upAttackNeedLumber = 0;

    /// <summary>Income that the upgrading player gains.</summary>
    public ProtectedInt upAttackAddGold = 0;

    public ProtectedInt upLVAddAttack = 0;
    public ProtectedInt upHPNeedLumber = 0;
    public ProtectedInt upLVAddHP = 0;
    public ProtectedInt upHPAddGold = 0;
    public ProtectedInt upHPRecoverNeedLumber = 0;
    public ProtectedInt upLVAddHPRecover = 0;
    public ProtectedInt upHPRecoverAddGold = 0;

    /// <summary>Highest levels.</summary>
    public ProtectedInt maxUPAttackCount = 0, maxUPHPCount = 0, maxUPHPRecoverCount = 0;

    public ProtectedInt maxKingTreatCount = 0;

    /// <summary>Hit points that one treatment restores.</summary>
    public ProtectedInt kingTreatAddHP = 0;
}
