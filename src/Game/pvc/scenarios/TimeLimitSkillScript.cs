namespace Ostrel.Game;

/// <summary>Marks an object on which somebody tries a skill that ends by time.</summary>
public sealed class TimeLimitSkillScript : Component
{
    public bool isOn;
}
