namespace Ostrel.Game;

/// <summary>A page about a kind of fighter: his numbers, and his skills in words.</summary>
public class UI_FighterFacts : Component
{
    public Label skills;

    public void Show(MonsterBasic kind)
    {
        var page = Need<UI_Controler_DetialInfo>();
        UIManager.SetDetialInfo(page, kind, null);
        page.atk.Text = UIManager.attackText(UIManager.rangeText(kind.minAttack, kind.maxAttack), kind);
        page.armor.Text = UIManager.armourText(kind, 0);
        skills.Text = skillsOf(kind);
    }

    /// <summary>A line for each.</summary>
    internal static string skillsOf(MonsterBasic kind) => string.Join('\n', UIAction.skillsToTell(kind).Select(describe));

    internal static string describe(string skill) => string.Format(Texts.Get("battle.skillline"), Texts.Get(skill), UI_ItemDetialWnd.textOf(skill));
}
