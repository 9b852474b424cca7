using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>
/// What players are paid when a fight ends, beside the gold of their kills and slaves (<see cref="Slave"/>). Everybody who pays asks here:
/// the game, the server and its referee. The sums stand in the data, as "wonRoundGold".
/// </summary>
public static class RoundPay
{
    /// <summary>
    /// Among people the PK after it decides a battle in which both kings still stand. Against the computer it only ends the trainings; elsewhere the
    /// waves grow on until a king falls.
    /// </summary>
    public const int LastRound = 30;

    /// <summary>The result of a PK that neither side has won; otherwise it is the number of a side.</summary>
    public const byte Draw = 3;

    public static int ofWave(LevelInfo wave, int income) => bonusOf(wave) + income;

    /// <summary>What the round itself pays, as players read it in its statistic.</summary>
    public static int bonusOf(LevelInfo wave) => wave.protectKingBonus;

    /// <summary>The prize goes to the side that has won, and after a draw to both.</summary>
    public static int ofPK(LevelInfo pk, KingPos side, byte result) => result == Draw || result == (byte)side ? pk.protectKingBonus : 0;
}
