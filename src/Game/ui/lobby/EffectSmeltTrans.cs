namespace Ostrel.Game;

/// <summary>What flies from one place to another while a thing changes.</summary>
public class EffectSmeltTrans : Component
{
    public void ShowUIEffect() => Tween.RestartAll(Object);
}
