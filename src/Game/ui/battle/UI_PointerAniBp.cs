namespace Ostrel.Game;

/// <summary>The same in short, for small places.</summary>
public class UI_PointerAniBp : UI_PointerAni
{
    protected override float EmissionSeconds => 0.2f;
}
