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

    /// <summary>One kind of upgrade.</summary>
    /// <param name="lumber">What a level costs.</param>
    /// <param name="income">What it adds to the income of who buys it.</param>
    /// <param name="perLevel">What it adds to the king.</param>
    /// <param name="maxLevel">The highest level.</param>
    public readonly record struct Price(int lumber, int income, int perLevel, int maxLevel);

    /// <summary>None for a kind that doesn't exist.</summary>
    public Price? priceOf(KingMananger.UPKingType type) => type switch
    {
        KingMananger.UPKingType.UpHP => new Price(upHPNeedLumber, upHPAddGold, upLVAddHP, maxUPHPCount),
        KingMananger.UPKingType.UpRecover => new Price(upHPRecoverNeedLumber, upHPRecoverAddGold, upLVAddHPRecover, maxUPHPRecoverCount),
        KingMananger.UPKingType.UpAttack => new Price(upAttackNeedLumber, upAttackAddGold, upLVAddAttack, maxUPAttackCount),
        _ => null,
    };
}
