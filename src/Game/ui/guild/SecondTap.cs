namespace Ostrel.Game;

/// <summary>After an answer another button can stand below the pointer: the rest of a double tap isn't meant for it.</summary>
internal struct SecondTap
{
    private const float Seconds = 0.35f;

    private float until;

    public readonly bool isDue => Frame.RealTime < until;

    public void Expect() => until = Frame.RealTime + Seconds;
}
