namespace Ostrel.Game;

/// <summary>The icon of a skill. A touch explains it, with the numbers that it has for its unit.</summary>
public class UI_ItemDetialWnd : Component
{
    private const int NoUnit = -1;
    private const string HeroMark = "h_";

    /// <summary>Of what a hero wears. It works on others, too, and is told of like all goods.</summary>
    private const string PieceMark = "e_";

    /// <summary>Armour counts in points, everything else in shares.</summary>
    private const string InPoints = "h_qianchenhujia_xp";
    private const string Healing = "h_qianchenzhiliao_xp";

    /// <summary>Worn skills. Their texts have places for two numbers.</summary>
    private static readonly string[] heroSkillListWeare = ["h_1_xp_dis", "h_2_xp_dis", "h_3_xp_dis", "h_4_xp_dis", "h_5_xp_dis"];

    public Image ico;
    public bool isSkill;

    /// <summary>Who has the skill or is under it; below 0 for a kind.</summary>
    public int hostMonsterId = NoUnit;
    public bool isWeareSkill;
    public int equipSkillLevel = -1;

    /// <summary>Whose things fill the numbers while there is no unit.</summary>
    public string heroName = "";

    /// <param name="template">Of the row's icons.</param>
    /// <param name="hostMonsterId">Whose skill it is; below 0 for a kind's.</param>
    public static UI_ItemDetialWnd AddTo(SceneObject row, WND template, string skill, int hostMonsterId)
    {
        var icon = UI_PrefabMgr.getPrefab(template).Copy(parent: row).Need<UI_ItemDetialWnd>();
        icon.ico.Picture = skill;
        (icon.isSkill, icon.hostMonsterId) = (true, hostMonsterId);
        return icon;
    }

    public void OnPress()
    {
        var name = ico.Picture;
        if (name.StartsWith(PieceMark, StringComparison.Ordinal))
        {
            UIManager.OnShowItemHint(Texts.Get(name + "selfName"), Texts.Get(name + "description"));
            return;
        }

        isWeareSkill |= heroSkillListWeare.Contains(name + "_dis");
        if (isSkill && describe(name, Texts.Get(name + "_dis")) is { } text)
        {
            UIManager.OnShowItemHint(titleOf(name), text);
        }
    }

    /// <returns>None for a skill without its numbers.</returns>
    private string? describe(string name, string text)
    {
        var unit = hostMonsterId == NoUnit ? null : UIAction.Instance.getMonster(hostMonsterId);
        if (hostMonsterId != NoUnit && unit == null && (isWeareSkill || name.StartsWith(HeroMark, StringComparison.Ordinal)))
        {
            return null;
        }

        if (isWeareSkill)
        {
            var values = unit == null ? PlayerManager.Instance.getCurrentValue(heroName)
                : unit.getSkillValue(name) is { Length: >= 2 } own ? own : unit.getSkillStatusValues(name);
            return values is { Length: >= 2 } ? string.Format(text, values[0], values[1]) : null;
        }

        if (!name.StartsWith(HeroMark, StringComparison.Ordinal))
        {
            return text;
        }

        return unit?.getSkillValue(name) is { Length: > 0 } given ? $"{text}{given[0]}{unitOf(name, true)}"
            : unit?.getSkillStatusValues(name) is { Length: > 0 } felt ? $"{text}{felt[0]}{unitOf(name, false)}"
            : textOf(name);
    }

    /// <summary>What a skill does. One that grows with a hero is told with the number that it begins with: its text ends before that.</summary>
    internal static string textOf(string name)
    {
        var value = ComputeContext.scriptDataManager.getSkillComputer(name)?.getCurrentValue(1);
        return Texts.Get(name + "_dis") + (value == null ? "" : value[0] + unitOf(name, true));
    }

    /// <param name="isOwn">For who has the skill, not for who is under it.</param>
    private static string unitOf(string name, bool isOwn) =>
        name == InPoints ? Texts.Get("MdtDotTag") : isOwn && name == Healing ? Texts.Get("h_qianchenzhiliao_xpDisSub") : Texts.Get("h_percent_xpDisSub");

    private string titleOf(string name)
    {
        var level = equipSkillLevel switch
        {
            1 => Texts.Get("levelBronze"),
            2 => Texts.Get("levelSilver"),
            3 => Texts.Get("levelGold"),
            4 => Texts.Get("levelDarkGold"),
            _ => "",
        };
        return name.StartsWith(HeroMark, StringComparison.Ordinal) ? string.Format(Texts.Get(name), level) : Texts.Get(name);
    }
}
