/*
 * Shows the figures, skills and conditions of one living unit and keeps them current. Show fills
 * the labels, remembers the unit in selfMst and switches updating on; OnUpdate then compares the
 * remembered values with the unit, rewrites what differs, and closes the panel once the unit is
 * dead. Skill icons are made once per Show, while condition icons are remade whenever an answer
 * from the logic thread differs from the list last drawn. Both rows are laid out at the end of
 * showConditions, so the skill icons have to be in their list before it runs.
 */
namespace Ostrel.Game;

/// <summary>Follows one unit: its life, what it can do and what it is under.</summary>
public class UI_BtlCondition : Component
{
    private static readonly List<LogicInfo.MsgID> answers = [LogicInfo.MsgID.SkillNames];

    public SceneObject goSub;

    /// <summary>Grows downwards with the rows of icons; made for none.</summary>
    public Image ground;

    /// <summary>As high as the ground usually grows. What can be done with the unit stands below, at the same place for all.</summary>
    public Image room;
    public GridLayout gdSkill, gdCondition;

    /// <summary>The words before both rows; an empty row has none.</summary>
    public SceneObject txtSkill, txtCondition;
    public Label lblName, lblType, lblHP, lblMP, lblCbt, lblArm;

    /// <summary>None while closed.</summary>
    public Monster? selfMst;

    private const int UsualRows = 2;

    private readonly List<SceneObject> lstSkill = [], lstCondition = [];
    /// <summary>
    /// The names as they came, slow endings included, so that the next answer can be compared with
    /// them.
    /// </summary>
    private List<string>? lstConditionNames;
    /// <summary>
    /// What the labels say now. OnUpdate holds these against the unit and makes a new text only on
    /// a difference.
    /// </summary>
    private int armPoint, hpCur, mpCur, addAtk, minAtk, maxAtk;
    /// <summary>
    /// Measured once in OnCreated, before a layout has moved the row or stretched the ground. Each
    /// layout starts from these values, so changes don't add up from one to the next.
    /// </summary>
    private float bareHeight, firstRow;

    /// <summary>A unit that is gone leaves the panel as it is.</summary>
    public void Show(int monsterId)
    {
        if (UIAction.Instance.getMonster(monsterId) is not { isDead: false } unit)
        {
            return;
        }

        // The old icons go only now that the new unit is known to be alive; left in place, they
        // would stand beside the new ones.
        Cleanup();
        selfMst = unit;
        Enabled = goSub.Active = true;
        if (kindOf(unit) is { } kind)
        {
            lblType.Text = Texts.Get(kind);
        }

        lblName.Text = Texts.Get(unit.basicName) + levelOf(unit);
        armPoint = unit.armorPoint;
        lblArm.Text = $"{unit.basicArmor}{UIManager.changeText(armPoint)}";
        (hpCur, mpCur) = (unit.residualHP, unit.residualMP);
        lblHP.Text = share(hpCur, unit.hp);
        lblMP.Text = share(mpCur, unit.mp);
        showAttack(unit);
        foreach (var skill in unit.basicSkillNames ?? [])
        {
            addIcon(WND.CONDITION_SKILL, gdSkill, lstSkill, skill, monsterId);
        }

        // What the equipment radiates is listed among the skills, but its icon also needs the
        // equipment's level and the hero's name.
        if (unit is Hero hero && hero.getEquipmentAura() is { Length: > 0 } aura
            && addIcon(WND.CONDITION_SKILL, gdSkill, lstSkill, aura, monsterId) is { } worn)
        {
            (worn.equipSkillLevel, worn.heroName) = (hero.equipmentLevel, hero.basicName);
        }

        showConditions(unit, unit.getStatusNames());
    }

    public void OnForceClose()
    {
        // A null selfMst means closed, so calling this twice does no harm.
        if (selfMst != null)
        {
            Cleanup();
            Enabled = goSub.Active = false;
        }
    }

    /// <summary>Forgets the unit and its icons.</summary>
    public void Cleanup()
    {
        clear(lstSkill);
        clear(lstCondition);
        selfMst = null;
    }

    /// <summary>
    /// A remainder below zero counts as zero: -30 left of 500 is shown as 0 of 500.
    /// </summary>
    private static string share(int left, int most) => $"{UIManager.amount(Math.Max(0, left))}/{UIManager.amount(most)}";

    protected override void OnCreated()
    {
        (bareHeight, firstRow) = (ground.Size.Y, gdSkill.Object.LocalPosition.Y);
        Enabled = goSub.Active = false;
    }

    protected override void OnUpdate()
    {
        if (selfMst is not { isDead: false } unit)
        {
            OnForceClose();
            return;
        }

        if (armPoint != unit.armorPoint)
        {
            armPoint = unit.armorPoint;
            // Zero adds nothing, other values carry their sign: a basic armour of 4 with 3 points
            // reads 4+3, with -2 points 4-2.
            lblArm.Text = $"{unit.basicArmor}{(armPoint == 0 ? "" : $"{armPoint:+0;-0}")}";
        }

        if (hpCur != unit.residualHP)
        {
            hpCur = unit.residualHP;
            lblHP.Text = share(hpCur, unit.hp);
        }

        if (mpCur != unit.residualMP)
        {
            mpCur = unit.residualMP;
            lblMP.Text = share(mpCur, unit.mp);
        }

        if (addAtk != unit.addAttackPoint || minAtk != unit.minAttack || maxAtk != unit.maxAttack)
        {
            showAttack(unit);
        }

        followConditions(unit);
    }

    private static string? kindOf(Monster unit) => unit.monsterBasic.type switch
    {
        MonsterBasic.Type.HERO => "TypeHero",
        MonsterBasic.Type.PLAYER_MONSTER => "TypePlayerMonster",
        MonsterBasic.Type.COMPUTER_MONSTER => "TypeSysMonster",
        MonsterBasic.Type.LOWER_WOOD_MONSTER => "TypeLowWoodMonster",
        MonsterBasic.Type.UPPER_WOOD_MONSTER => "TypeAdvWoodMonster",
        MonsterBasic.Type.BOSS => "TypeBoss",
        MonsterBasic.Type.KING => unit.kingPos == KingBattle.Instance.myKingPos ? "TypeKingSelf" : "TypeKingEnemy",
        MonsterBasic.Type.SUMMON_MONSTER => "TypeSummonMonster",
        _ => null,
    };

    /// <summary>
    /// Empty for all but heroes. At level 7, English puts the word before the number, other
    /// languages put it directly behind.
    /// </summary>
    private static string levelOf(Monster unit)
    {
        var word = Texts.Get("MdtLvelPrefx");
        return !unit.isHero ? "" : Texts.Language == UIManager.EnLang ? $" {word} {unit.level}" : $" {unit.level}{word}";
    }

    private void showAttack(Monster unit)
    {
        (addAtk, minAtk, maxAtk) = (unit.addAttackPoint, unit.minAttack, unit.maxAttack);
        lblCbt.Text = UIManager.rangeText(minAtk, maxAtk) + UIManager.changeText(addAtk);
    }

    /// <summary>Asks the logic thread, which alone may walk a unit's effects, and reads what it answered to the last question.</summary>
    private void followConditions(Monster unit)
    {
        // Several answers may wait, linked by next. The first argument is the unit's number, the
        // second its names or null; an answer about a unit shown earlier fails the comparison of
        // numbers and is dropped.
        for (var answer = ComputeContext.battleManager.rcvMsg(LogicInfo.MsgDir.Logic2UI, answers); answer != null; answer = answer.next)
        {
            var names = (List<string>?)answer.args[1] ?? [];
            if ((int)answer.args[0]! == unit.monsterID && !names.SequenceEqual(lstConditionNames ?? []))
            {
                showConditions(unit, names);
            }
        }

        unit.uiGetStatusNames();
    }

    private void showConditions(Monster unit, List<string>? names)
    {
        clear(lstCondition);
        // Kept unshortened: if the slow endings were cut off here, the next answer would seem
        // different each time and the icons would be rebuilt without end.
        lstConditionNames = names!;
        foreach (var name in names ?? [])
        {
            // An armour slows anew with each blow on it. All that is one condition, and the skill's icon stands for it.
            var skill = name.EndsWith(SkillComputer.SLOW_EFFECT, StringComparison.Ordinal) ? name[..^SkillComputer.SLOW_EFFECT.Length] : name;
            // A name without the ending always gets its icon. One with it is added only if no icon
            // has that picture yet, so three slowing effects of the same skill make one icon.
            if (skill == name || !lstCondition.Exists(icon => icon.Need<UI_ItemDetialWnd>().ico.Picture == skill))
            {
                addIcon(WND.CONDITION_CONDITION, gdCondition, lstCondition, skill, unit.monsterID);
            }
        }

        layOut();
    }

    private void layOut()
    {
        // With 5 columns, 7 skills and 3 conditions, the first call returns 2 and the second 1:
        // the conditions start two cells lower and the ground grows by three. Without any icons
        // the ground keeps its bare height, while the room still counts two rows.
        var rows = place(txtSkill, gdSkill, lstSkill.Count, 0);
        rows += place(txtCondition, gdCondition, lstCondition.Count, rows);
        ground.Size = ground.Size with { Y = bareHeight + rows * gdSkill.Cell.Y };
        room.Size = ground.Size with { Y = bareHeight + Math.Max(rows, UsualRows) * gdSkill.Cell.Y };
    }

    /// <returns>How many rows the icons take.</returns>
    private int place(SceneObject title, GridLayout icons, int count, int rowsAbove)
    {
        // Y falls towards the bottom: with a first row at -50 and cells 40 high, two rows above
        // give -130.
        var y = firstRow - rowsAbove * icons.Cell.Y;
        title.Active = count > 0;
        title.LocalPosition = title.LocalPosition with { Y = y };
        icons.Object.LocalPosition = icons.Object.LocalPosition with { Y = y };
        icons.LayOut();
        // Division rounded up: with 5 columns, 0 icons take 0 rows, 5 take 1 and 6 take 2. The
        // grid must have at least one column.
        return (count + icons.Columns - 1) / icons.Columns;
    }

    private static UI_ItemDetialWnd addIcon(WND template, GridLayout row, List<SceneObject> icons, string name, int hostMonsterId)
    {
        var icon = UI_ItemDetialWnd.AddTo(row.Object, template, name, hostMonsterId);
        icons.Add(icon.Object);
        return icon;
    }

    private static void clear(List<SceneObject> icons)
    {
        // Released before the list is emptied, as the list is what this panel finds its icons by.
        icons.ForEach(static icon => icon.ReleaseNow());
        icons.Clear();
    }
}
