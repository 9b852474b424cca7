namespace Ostrel.Game;

/// <summary>A short movement that tells of a change.</summary>
public class EffectTweenPosPlay : Component
{
    private const int Group = 2;

    public void ShowUIEffect() => Tween.RestartAll(Object, Group);
}
