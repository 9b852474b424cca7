namespace Ostrel.Game;

/// <summary>One build area of a seat: a flat mesh of 1 x 1 unit, unturned, whose scale is its size.</summary>
public partial class Barrack : Component
{
    /// <summary>Tints the ground; without alpha the material's own colour stays.</summary>
    public Vector4 color;

    public BarrackLogic logic;
}
