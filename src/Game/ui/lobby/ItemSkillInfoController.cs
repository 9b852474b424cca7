namespace Ostrel.Game;

/// <summary>What a skill does, in the middle of the screen.</summary>
public class ItemSkillInfoController : Component
{
    public Label LabelTitle, LabelContent;
}
