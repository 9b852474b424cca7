using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>How a fight ends, and how the kings fare on the way.</summary>
/// <param name="Frames">How long it lasts.</param>
/// <param name="Fallen">The side whose king falls; none if both stand.</param>
/// <param name="PKWinner">The side that wins a PK, 3 for a draw; 0 for any other fight.</param>
/// <param name="Deaths">Of those who died at a king.</param>
/// <param name="Kings">The kings' hit points from a frame on, whenever they change.</param>
internal sealed record FightResult(int Frames, KingPos Fallen, byte PKWinner, FightResult.Earning[] Earnings, FightResult.Death[] Deaths, FightResult.Health[] Kings)
{
    /// <param name="Gold">For kills.</param>
    /// <param name="SlaveGold">For the slaves that live at the end.</param>
    public sealed record Earning(long PlayerID, int Gold, int Count, int SlaveGold);

    /// <param name="Killer">A player, or the side whose king did it.</param>
    public sealed record Death(int Monster, short Gold, long Killer);

    public readonly record struct Health(int Frame, int East, int West)
    {
        public int Of(KingPos side) => side == KingPos.East ? East : West;
    }

    /// <summary>Whether a fight ends with so many units left on both sides.</summary>
    public static bool IsOverWith(byte step, int mine, int enemies) => step == (byte)CommandLayer.RoundStep.PK ? mine == 0 || enemies == 0 : mine == 0 && enemies == 0;

    public Health At(int frame)
    {
        var next = Array.FindIndex(Kings, health => health.Frame > frame);
        return Kings[next < 0 ? ^1 : Math.Max(0, next - 1)];
    }
}
