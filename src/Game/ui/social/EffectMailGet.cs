namespace Ostrel.Game;

/// <summary>Brings things that were won into view, and out of it again.</summary>
public class EffectMailGet : Component
{
    private const int OutGroup = 2, InGroup = 3;

    public void Show(bool isIn) => Tween.RestartAll(Object, isIn ? InGroup : OutGroup);
}
