namespace Ostrel.Game;

/// <summary>Shows where the field was tapped.</summary>
public partial class UI_PointerAni : Component
{
    public void Play()
    {
        Object.Active = true;
        Tween.RestartAll(Object);
    }
}
