namespace Ostrel.Game;

/// <summary>One build area of a seat.</summary>
public partial class Barrack : Component
{
    public BarrackLogic logic;
}
