namespace Ostrel.Game;

/// <summary>A skill of a fighter, with its picture.</summary>
public class MonsterDetailSkillControll : Component
{
    public Image Icon;
    public Label SkillDes;

    public void ShowUI(string skillName)
    {
        Icon.Picture = skillName;
        SkillDes.Text = UI_FighterFacts.describe(skillName);
    }
}
