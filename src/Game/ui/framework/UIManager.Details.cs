namespace Ostrel.Game;

// What a kind of fighter, or one unit, costs and can do.
public partial class UIManager
{
    private const string TypeColour = "[82B000]";
    private const string BetterColour = "[00ff00]";
    private const string WorseColour = "[ff0000]";

    /// <summary>Attack and type stand in one line while they are shorter.</summary>
    private const int ShortLine = 13;

    private static readonly Vector4 gold_ = new(0.78f, 0.55f, 0.08f, 1), food_ = new(0.05f, 0.56f, 0.66f, 1), wood_ = new(0.29f, 0.55f, 0.12f, 1);

    /// <summary>A kind by its name.</summary>
    public static void ShowDetialInfo(string mstName)
    {
        UI_PrefabMgr.showWnd(WND.DETIAL_INFO);
        if (UI_PrefabMgr.getWndComponent<UI_Controler_DetialInfo>(WND.DETIAL_INFO) is not { } ctl || UIAction.Instance.getMonsterBasic(mstName) is not { } kind)
        {
            return;
        }

        ctl.armor.Text = armourText(kind, 0);
        ctl.atk.Text = attackText($"{kind.maxAttack}", kind, "");
        SetDetialInfo(ctl, kind, null);
    }

    /// <summary>A living unit, with what strengthens and weakens it, and a ring as far as it strikes.</summary>
    public static void ShowLiveMonsterInfo(int monsterId)
    {
        if (UIAction.Instance.getMonster(monsterId) is not { isDead: false } unit)
        {
            return;
        }

        UI_PrefabMgr.showWnd(WND.DETIAL_INFO);
        if (UI_PrefabMgr.getWndComponent<UI_Controler_DetialInfo>(WND.DETIAL_INFO) is not { } ctl || UIAction.Instance.getMonsterBasic(unit.basicName) is not { } kind)
        {
            return;
        }

        if (UIAction.Instance.getRange(kind.name) is > 0 and var range)
        {
            ctl.mstID = monsterId;
            PlayersHelper.showRangeEfffect(range * 2, unit.transformPosition, unit.agent.Alive() ? unit.agent.transform : null);
        }

        ctl.armor.Text = armourText(kind, unit.armorPoint);
        ctl.atk.Text = attackText($"[{unit.minAttack}-{unit.maxAttack}]{changeText(unit.addAttackPoint)}", kind, " ");
        SetDetialInfo(ctl, kind, unit);
    }

    /// <param name="mst">None for the kind alone.</param>
    public static void SetDetialInfo(UI_Controler_DetialInfo ctl, MonsterBasic mb, Monster mst)
    {
        setCosts(ctl, mb);
        string aura = null;
        var auraLevel = 0;
        if (mb.isHero)
        {
            aura = mst is Hero hero ? hero.getEquipmentAura() : PlayerManager.Instance.getHeroEquipmentAura(mb.name, out auraLevel);
            auraLevel = mst is Hero { equipmentLevel: var level } ? level : auraLevel;
        }

        ctl.AddToSkillGrid(UIAction.skillsToTell(mb), auraLevel, aura, mst?.monsterID ?? -1, mb.name);
        ctl.monsterName.Text = Texts.Get(mb.name);
        ctl.mp.Text = $"{mb.mp}";
        ctl.attackRange.Text = $"{mb.attackRange}";
        ctl.hp.Text = $"{mb.hp}";
        ctl.attackSpeed.Text = speedText(mb.attackRate, (int)mb.attackRate switch
        {
            <= 600 => "MdtTypeVeryFast",
            <= 800 => "MdtTypeFast",
            <= 1000 => "MdtTypeMiddle",
            _ => "MdtTypeSlow",
        });
        ctl.moveSpeed.Text = speedText(mb.moveSpeed, (int)mb.moveSpeed switch
        {
            < 551 => "MdtTypeSlow",
            < 651 => "MdtTypeMiddle",
            < 751 => "MdtTypeFast",
            _ => "MdtTypeVeryFast",
        });
        ctl.CleareWeareItems();
        ctl.goWeareItemHost.Active = mb.isHero;
        if (mb.isHero && ((mst as Hero)?.equipmentPack ?? PlayerManager.Instance.getHeroEquipment(mb.name)) is { } worn)
        {
            ctl.SetupWeareItems(worn);
        }
    }

    internal static string armourText(MonsterBasic kind, int change) =>
        $"{kind.armor}{(change == 0 ? " " : " " + changeText(change))}{TypeColour}{Texts.Get("ArmorType" + kind.armorType)}";

    internal static string typeLine(MonsterBasic kind) =>
        $"{TypeColour}{Texts.Get("AttackType" + kind.attackType)} - {Texts.Get("GoodAtType" + kind.attackType)}";

    private static string attackText(string attack, MonsterBasic kind, string between)
    {
        var type = typeLine(kind);
        var isLong = Markup.Strip(attack).Length + Markup.Strip(type).Length >= ShortLine;
        return attack + (isLong ? "\n" : between) + type;
    }

    internal static string changeText(int change) => change switch
    {
        0 => "",
        > 0 => $"{BetterColour}+{change}[-]",
        _ => $"{WorseColour}{change}[-]",
    };

    private static string speedText(int value, string word) => $"{value}{TypeColour}({Texts.Get(word)})[-]";

    private static void setCosts(UI_Controler_DetialInfo ctl, MonsterBasic mb)
    {
        if (mb.isPlayerMonster)
        {
            setCost(ctl.costATitle, ctl.costA, "MdtConsumMoney", mb.gold, gold_);
            setCost(ctl.costBTitle, ctl.costB, "MdtConsumPopu", mb.food, food_);
        }
        else if (mb.isWoodMonster)
        {
            setCost(ctl.costATitle, ctl.costA, "MdtConsumWood", mb.lumber, wood_);
            setCost(ctl.costBTitle, ctl.costB, "MdtIncreaseIncome", mb.gold, gold_);
        }
        else
        {
            ctl.costATitle.Text = ctl.costA.Text = ctl.costBTitle.Text = ctl.costB.Text = "";
        }
    }

    private static void setCost(Label title, Label value, string key, int cost, Vector4 colour)
    {
        (title.Text, value.Text) = (Texts.Get(key), $"{cost}");
        title.Colour = value.Colour = colour;
    }
}
