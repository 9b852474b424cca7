namespace Ostrel.Game;

/// <summary>Explains a fighter outside of battles, while he is pressed: who he is, and a row for each of his skills.</summary>
public class MonsterDetailControll : Component
{
    /// <summary>Above and below the rows; whoever has no tier needs no line for it.</summary>
    private const float Head = 84, HeadWithoutTier = 58, Foot = 18;

    public Label LabelMonsterName, LabelMonsterLevel;
    public SceneObject LabelMonsterNoSkillGo;
    public RecordList tableGo;

    /// <summary>As high as the rows need it.</summary>
    public Image BkgSprite;

    public string monsterName;

    public void ShowUI()
    {
        var kind = UIAction.Instance.getMonsterBasic(monsterName);
        LabelMonsterName.Text = Texts.Get(monsterName);
        LabelMonsterLevel.Text = MonserShowManager.tierOf(kind);
        var skills = UIAction.skillsToTell(kind);
        LabelMonsterNoSkillGo.Active = skills.Length == 0;
        if (skills.Length > 0)
        {
            tableGo.Fill(skills, static (MonsterDetailSkillControll row, string skill) => row.ShowUI(skill));
            var head = LabelMonsterLevel.Text.Length > 0 ? Head : HeadWithoutTier;
            tableGo.Need<Anchor>().Top.Y = -head;
            BkgSprite.Height = head + Widget.BoundsOf(tableGo.Object).Height + Foot;
        }
    }
}
