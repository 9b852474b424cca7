namespace Ostrel.Game;

/// <summary>What the guided battle gives the player, and how long it leaves him.</summary>
public sealed class GuideRules
{
    public int startGold;

    /// <summary>By round, from 0 on; 0 leaves the round's own, and so do the rounds that are missing.</summary>
    public int[] buildSeconds = [];

    /// <summary>The player's king strikes so many times harder: a newcomer's army may let many through.</summary>
    public int kingStrength;

    /// <summary>The other king does, too, until the last assault.</summary>
    public int enemyKingStrength;

    /// <summary>In the last assault whoever fights for the player strikes so many times harder.</summary>
    public int assaultStrength;

    /// <summary>Gold for the first duel.</summary>
    public int pkBonus;
}
