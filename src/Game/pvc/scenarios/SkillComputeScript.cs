namespace Ostrel.Game;

/// <summary>Marks an object on which somebody tries a skill.</summary>
public sealed class SkillComputeScript : Component
{
    public string TestString = "";
}
