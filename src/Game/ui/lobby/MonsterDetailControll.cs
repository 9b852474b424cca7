namespace Ostrel.Game;

/// <summary>Explains a fighter outside of battles, while he is pressed.</summary>
public class MonsterDetailControll : Component
{
    public Label LabelMonsterName, LabelMonsterLevel, skills;

    public string monsterName;

    public void ShowUI()
    {
        var kind = UIAction.Instance.getMonsterBasic(monsterName);
        LabelMonsterName.Text = Texts.Get(monsterName);
        LabelMonsterLevel.Text = MonserShowManager.tierOf(kind);
        skills.Text = UIAction.skillsToTell(kind) is { Length: > 0 } ? UI_FighterFacts.skillsOf(kind) : Texts.Get("battle.noskills");
    }
}
