namespace Ostrel.Game;

/// <summary>What a skill does.</summary>
public class UI_Controler_WndSkillInfo : Component
{
    public Label lblTitle, lblContent;
}
