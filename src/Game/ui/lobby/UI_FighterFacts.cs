namespace Ostrel.Game;

/// <summary>A page about a kind of fighter: his numbers, and his skills in words.</summary>
public class UI_FighterFacts : Component
{
    public Label skills;

    public void Show(MonsterBasic kind)
    {
        var page = Need<UI_Controler_DetialInfo>();
        UIManager.SetDetialInfo(page, kind, null);
        page.atk.Text = UIManager.attackText($"{kind.minAttack}-{kind.maxAttack}", kind);
        page.armor.Text = UIManager.armourText(kind, 0);
        skills.Text = skillsOf(kind);
    }

    /// <summary>A line for each.</summary>
    internal static string skillsOf(MonsterBasic kind) => string.Join('\n', UIAction.skillsToTell(kind).Select(describe));

    /// <summary>Skills that grow with a hero are told with the number that they begin with.</summary>
    internal static string describe(string skill)
    {
        var value = ComputeContext.scriptDataManager.getSkillComputer(skill)?.getCurrentValue(1);
        return string.Format(Texts.Get("battle.skillline"), Texts.Get(skill), Texts.Get(skill + "_dis") + (value == null ? "" : value[0] + UI_ItemDetialWnd.unitOf(skill, true)));
    }
}
