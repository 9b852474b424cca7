namespace Ostrel;

/// <summary>Who has hurt a king in the last fight that came to him. The battle's result tells it; no rule asks.</summary>
internal sealed class KingWounds
{
    /// <summary>By seat: what came through its lane, and what its player has sent.</summary>
    private readonly int[] leaked = new int[Table.SeatCount], sent = new int[Table.SeatCount];
    private int round;

    /// <summary>The seat that has to do with most of it; 0 while nobody has struck him.</summary>
    public (byte Seat, bool IsSent) Worst
    {
        get
        {
            var isSent = sent.Sum() > leaked.Sum();
            var blows = isSent ? sent : leaked;
            return ((byte)Array.IndexOf(blows, blows.Max()), isSent);
        }
    }

    public void Add(Monster attacker, int round)
    {
        if (this.round != round)
        {
            this.round = round;
            Array.Clear(leaked);
            Array.Clear(sent);
        }

        (attacker.isWoodMonster ? sent : leaked)[attacker.builderPos] += attacker.maxAttack;
    }
}
