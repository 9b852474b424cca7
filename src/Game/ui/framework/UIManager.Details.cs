/*
 * Fills the detail window from the game data of a kind and, where there is one, from a living unit
 * of it. The two entry methods look up their subject, open the window and write armour and attack
 * themselves, since a unit's changes belong there; SetDialInfo's counterpart below, SetDetialInfo,
 * then fills in the rest. A null unit means the kind alone, so the values fall back to the game
 * data or to what the player owns. The small text helpers build each value with its coloured word,
 * and nothing is kept between calls except in the window itself.
 */
using System.Globalization;

namespace Ostrel.Game;

// What a kind of fighter, or one unit, costs and can do.
public partial class UIManager
{
    private const string BetterColour = "[00ff00]";
    private const string WorseColour = "[ff0000]";

    /// <summary>A kind by its name.</summary>
    public static void ShowDetialInfo(string mstName)
    {
        UI_PrefabMgr.showWnd(WND.DETIAL_INFO);
        var ctl = UI_PrefabMgr.getWndComponent<UI_Controler_DetialInfo>(WND.DETIAL_INFO);
        if (UIAction.Instance.getMonsterBasic(mstName) is not { } kind)
        {
            return;
        }

        ctl.armor.Text = armourText(kind, 0);
        ctl.atk.Text = attackText($"{kind.maxAttack}", kind);
        SetDetialInfo(ctl, kind, null);
    }

    /// <summary>A living unit, with what strengthens and weakens it, and a ring as far as it strikes.</summary>
    public static void ShowLiveMonsterInfo(int monsterId)
    {
        // A unit that is dead or no longer found ends here, before the window opens.
        if (UIAction.Instance.getMonster(monsterId) is not { isDead: false } unit)
        {
            return;
        }

        UI_PrefabMgr.showWnd(WND.DETIAL_INFO);
        var ctl = UI_PrefabMgr.getWndComponent<UI_Controler_DetialInfo>(WND.DETIAL_INFO);
        if (UIAction.Instance.getMonsterBasic(unit.basicName) is not { } kind)
        {
            return;
        }

        // A kind without a positive range gets no ring, and mstID is not set then. The ring is
        // given twice the range, the unit's position, and the transform of its view if that is
        // still alive, otherwise null.
        if (UIAction.Instance.getRange(kind.name) is > 0 and var range)
        {
            ctl.mstID = monsterId;
            PlayersHelper.showRangeEfffect(range * 2, unit.transformPosition, unit.agent is { } view && view.Alive() ? view.transform : null);
        }

        ctl.armor.Text = armourText(kind, unit.armorPoint);
        // With a least attack of 10, a most of 14 and an added 3, the text reads 10-14+3 and then
        // the word for the attack type. The added points stand beside the range and are not summed
        // into it.
        ctl.atk.Text = attackText(rangeText(unit.minAttack, unit.maxAttack) + changeOnPaper(unit.addAttackPoint), kind);
        SetDetialInfo(ctl, kind, unit);
    }

    /// <summary>
    /// 12 and 12 give 12, while 10 and 14 give 10-14.
    /// </summary>
    internal static string rangeText(int least, int most) => least == most ? $"{most}" : $"{least}-{most}";

    /// <param name="mst">None for the kind alone.</param>
    public static void SetDetialInfo(UI_Controler_DetialInfo ctl, MonsterBasic mb, Monster? mst)
    {
        // Armour and attack are not written here, so a caller has to set them itself, as both
        // methods above do.
        setCosts(ctl, mb);
        string? aura = null;
        var auraLevel = 0;
        if (mb.isHero)
        {
            // A living hero tells the aura of its own equipment; without one, the player's
            // equipment for that hero is asked, and that call also sets the level. The next line
            // therefore has to come second: it puts the unit's level in place of the 0, or keeps
            // the level just received.
            aura = mst is Hero hero ? hero.getEquipmentAura() : PlayerManager.Instance.getHeroEquipmentAura(mb.name, out auraLevel);
            auraLevel = mst is Hero { equipmentLevel: var level } ? level : auraLevel;
        }

        // Without a unit, -1 stands in for its number.
        ctl.AddToSkillGrid(skillsOf(mb, mst), auraLevel, aura, mst?.monsterID ?? -1, mb.name);
        (ctl.portrait.Picture, ctl.monsterName.Text, ctl.against.Text) = (portraitOf(mb, mst), Texts.Get(mb.name), typeLine(mb));
        ctl.mp.Text = $"{mb.mp}";
        ctl.attackRange.Text = $"{mb.attackRange}";
        ctl.hp.Text = amount(mst?.hp ?? mb.hp);
        // The rate is in milliseconds and a smaller one is faster: 1500 is shown as 1.5 seconds
        // and called slow. The decimal divisor keeps the fraction, and the invariant culture keeps
        // the point on every device. The bounds belong to the faster word, so 600 is still very
        // fast and 601 is fast.
        ctl.attackSpeed.Text = speedText(string.Format(CultureInfo.InvariantCulture, Texts.Get("battle.seconds"), mb.attackRate / 1000m), (int)mb.attackRate switch
        {
            <= 600 => "MdtTypeVeryFast",
            <= 800 => "MdtTypeFast",
            <= 1000 => "MdtTypeMiddle",
            _ => "MdtTypeSlow",
        });
        // Here a greater number is faster, and each bound belongs to the faster word: 550 is slow,
        // 551 is middle, 651 is fast and 751 is very fast.
        ctl.moveSpeed.Text = speedText($"{mb.moveSpeed}", (int)mb.moveSpeed switch
        {
            < 551 => "MdtTypeSlow",
            < 651 => "MdtTypeMiddle",
            < 751 => "MdtTypeFast",
            _ => "MdtTypeVeryFast",
        });
        // Items are cleared for all kinds before any are set, so a hero without a pack, or a kind
        // that is no hero, doesn't keep those of the one shown before.
        ctl.CleareWeareItems();
        ctl.goWeareItemHost.Active = mb.isHero;
        if (mb.isHero && (mst is Hero living ? living.equipmentPack : PlayerManager.Instance.getHeroEquipment(mb.name)) is { } worn)
        {
            ctl.SetupWeareItems(worn);
        }
    }

    /// <summary>
    /// Armour 5 with a change of 2 reads 5+2 and then the word for the armour type; with a change
    /// of 0 the number stands alone before the word.
    /// </summary>
    internal static string armourText(MonsterBasic kind, int change) => $"{kind.armor}{changeOnPaper(change)} {typed("ArmorType" + kind.armorType)}";

    internal static string attackText(string attack, MonsterBasic kind) => $"{attack} {typed("AttackType" + kind.attackType)}";

    /// <summary>What the attack is best against.</summary>
    internal static string typeLine(MonsterBasic kind) =>
        string.Format(Texts.Get("battle.skillline"), Texts.Get("AttackType" + kind.attackType), Texts.Get("GoodAtType" + kind.attackType));

    /// <summary>
    /// The plus has to be written out, while a negative number brings its own minus: 3 becomes +3
    /// in green, -3 stays -3 in red.
    /// </summary>
    internal static string changeText(int change) => change switch
    {
        0 => "",
        > 0 => $"{BetterColour}+{change}[-]",
        _ => $"{WorseColour}{change}[-]",
    };

    /// <summary>
    /// The second half of the format receives the number without its sign, so the minus in it is
    /// needed: -3 gives -3, and 3 gives +3.
    /// </summary>
    private static string changeOnPaper(int change) => change == 0 ? "" : Styles.Mark(change > 0 ? "good" : "bad", $"{change:+0;-0}");

    /// <summary>A word beside a number, in its own colour.</summary>
    private static string typed(string key) => Styles.Mark("good", Texts.Get(key));

    /// <summary>Both kings are of one kind, and the own one is blue.</summary>
    private static string portraitOf(MonsterBasic kind, Monster? unit) =>
        kind.type != MonsterBasic.Type.KING ? kind.name : kingOf(unit) == KingBattle.Instance.myKingPos ? "king_blue" : "king_red";

    /// <summary>A king learns his in the battle.</summary>
    private static string[] skillsOf(MonsterBasic kind, Monster? unit) =>
        kind.type == MonsterBasic.Type.KING && KingMananger.Instance.getSkillName(kingOf(unit), KingBattle.Instance.curround) is { } learnt ? [learnt] : UIAction.skillsToTell(kind);

    /// <summary>The kind alone stands for the own king.</summary>
    private static KingBattle.KingPos kingOf(Monster? unit) => unit?.kingPos ?? KingBattle.Instance.myKingPos;

    private static string speedText(string value, string word) => $"{value} {typed(word)}";

    private static void setCosts(UI_Controler_DetialInfo ctl, MonsterBasic mb)
    {
        // The parents are switched, so title and value go together. Other kinds keep whatever was
        // written there, but hidden.
        ctl.costATitle.Object.Parent!.Active = ctl.costBTitle.Object.Parent!.Active = mb.isPlayerMonster || mb.isWoodMonster;
        if (mb.isPlayerMonster)
        {
            setCost(ctl.costATitle, ctl.costA, ctl.costAPicture, "MdtConsumMoney", mb.gold, "icon_gold", "cost_gold");
            setCost(ctl.costBTitle, ctl.costB, ctl.costBPicture, "MdtConsumPopu", mb.food, "icon_food", "cost_food");
        }
        else if (mb.isWoodMonster)
        {
            setCost(ctl.costATitle, ctl.costA, ctl.costAPicture, "MdtConsumWood", mb.lumber, "icon_wood", "cost_wood");
            // For these kinds gold is not a price: it is shown as the income they bring, beside
            // the price in wood.
            setCost(ctl.costBTitle, ctl.costB, ctl.costBPicture, "MdtIncreaseIncome", mb.gold, "icon_salary", "cost_gold");
        }
    }

    private static void setCost(Label title, Label value, Image picture, string key, int cost, string icon, string colour)
    {
        (title.Text, value.Text, picture.Picture) = (Texts.Get(key), $"{cost}", icon);
        title.Colour = value.Colour = Styles.Colour(colour);
    }
}
