using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

// The kings of the guided battle hit harder, so that the battle has its ups and downs and ends in time.
public static partial class TuMain
{
    private static bool kingDamageRegistered;

    /// <summary>From this round on the other side's king weakens; 0 without a guide. The battle's thread reads it.</summary>
    public static int endRound { get; private set; }

    /// <summary>Whether the computer players may save a king. They always may without a guide.</summary>
    public static bool needHealKing => !isRunning || endRound == 0 || KingBattle.Instance.curround < endRound;

    /// <summary>Waits for both kings: as long as one is missing nothing changes.</summary>
    public static void changeKingDamage(bool start)
    {
        var kings = KingBattle.Instance;
        if ((start && kingDamageRegistered) || kings.getKingMonster(KingPos.West) is not { } west || kings.getKingMonster(KingPos.East) is not { } east)
        {
            return;
        }

        west.adjustDamage = start ? myKingAttackDamage : null;
        east.adjustDamage = start ? enemyKingAttackDamage : null;
        kingDamageRegistered = start;
        Logger.Log(start ? "myKingAdjustDamage registered!" : "myKingAdjustDamage canceled!");
    }

    private static int myKingAttackDamage(int point) => strengthen(point, rules.kingStrength);

    private static int enemyKingAttackDamage(int point) => KingBattle.Instance.curround < endRound ? strengthen(point, rules.enemyKingStrength) : point;

    /// <param name="point">Damage is below 0.</param>
    private static int strengthen(int point, int times) => point < 0 ? point * times : point / 2;
}
