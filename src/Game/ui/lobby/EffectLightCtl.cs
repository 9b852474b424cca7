namespace Ostrel.Game;

/// <summary>A flash of light where something has changed.</summary>
public class EffectLightCtl : Component
{
    public void ShowUIEffect()
    {
        Object.Active = true;
        Tween.RestartAll(Object);
    }
}
