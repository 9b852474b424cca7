namespace Ostrel.Game;

/// <summary>Greets the player on the screens where things are made and sold.</summary>
public class EffectSmeltIn : Component
{
    private const int Group = 10;

    public void ShowEffectIn() => Tween.RestartAll(Object, Group);
}
