namespace Ostrel.Game;

/// <summary>A short show around something that the player has reached.</summary>
public class EffectContentButtonCtl : Component
{
    public void ShowUIEffect()
    {
        Object.Active = true;
        Tween.RestartAll(Object);
    }
}
