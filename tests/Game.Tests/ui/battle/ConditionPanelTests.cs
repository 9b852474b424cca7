/*
 * Runs the panel against a real computer battle that the tests step by hand. The constructor loads
 * the tables, steps the battle until the player has a monster, and then hangs a copy of the
 * panel's prefab under the test screen. Tests put skills or wounds on that fighter, advance with
 * frame() or call Show again, and read the result from the labels and from the picture names that
 * icons() collects. Dispose takes the screen down before it ends the battle.
 */
namespace Ostrel.Game.Tests;

/// <summary>The panel of the unit that is looked at, over a battle of computers.</summary>
public sealed class ConditionPanelTests : IDisposable
{
    /// <summary>
    /// Set by its initialiser, so it is there before the constructor's body runs; the panel needs
    /// its Root as parent.
    /// </summary>
    private readonly TestInterface screen = new();
    private readonly ComputerBattle battle;
    private readonly UI_BtlCondition panel;
    private readonly Monster fighter;

    public ConditionPanelTests()
    {
        ComputerBattle.loadTables();
        battle = new ComputerBattle(new(false, 3, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), true);
        // The pattern fails for null as well as for an empty list, so the element at index 0 is
        // sure to exist after the loop.
        while (battle.table.getPlayerMonsters(true, false) is not { Count: > 0 })
        {
            frame();
        }

        fighter = battle.table.getPlayerMonsters(true, false)[0];
        panel = UI_PrefabMgr.getPrefab(WND.BTL_MONSTER_CONDITION).Copy(parent: screen.Root).Need<UI_BtlCondition>();
    }

    public void Dispose()
    {
        screen.Dispose();
        battle.end();
    }

    [Fact]
    public void It_follows_a_unit_until_that_dies()
    {
        Assert.False(panel.goSub.Active);
        panel.Show(fighter.monsterID);
        Assert.Equal((Texts.Get(fighter.basicName), Texts.Get("TypePlayerMonster"), $"{fighter.hp}/{fighter.hp}"), (panel.lblName.Text, panel.lblType.Text, panel.lblHP.Text));
        Assert.Equal(fighter.basicSkillNames?.Length ?? 0, icons(panel.gdSkill).Length);

        var skill = ComputeContext.scriptDataManager.getSkillComputer("m_dread_xp");
        fighter.addSkillInfo(skill.Found(), LogicTime.frameCount, fighter, false, false);
        // The wound leaves fighter.hp as it is: hp serves as the maximum on the right of the
        // slash, and only the left number falls by 5.
        fighter.addResidualHP(-5, null, 0, null);
        frame();
        frame();
        Assert.Equal($"{fighter.hp - 5}/{fighter.hp}", panel.lblHP.Text);
        Assert.Equal(fighter.getStatusNames(), icons(panel.gdCondition));
        // Without this, the comparison above would also pass if both lists were empty.
        Assert.NotEmpty(icons(panel.gdCondition));

        fighter.setDead(Monster.DeadCaller.Remove);
        frame();
        Assert.False(panel.goSub.Active);
        Assert.Empty(icons(panel.gdCondition));
        // Showing the dead unit by its id again must not bring the panel back.
        panel.Show(fighter.monsterID);
        Assert.False(panel.goSub.Active);
    }

    /// <summary>A hero's necklace stuns others.</summary>
    [Fact]
    public void A_touch_tells_of_equipment_as_of_all_goods()
    {
        const string necklace = "e_kuangbaoxianglian2";
        UI_ItemDetialWnd.AddTo(panel.gdCondition.Object, WND.CONDITION_CONDITION, necklace, fighter.monsterID).OnPress();
        var hint = UI_PrefabMgr.getWndComponent<UI_BackPackItemHint>(WND.BACK_PACK_ITEM_HINT);
        Assert.Equal((Texts.Get(necklace + "selfName"), Texts.Get(necklace + "description")), (hint.title.Text, hint.content.Text));
        // The comparison above would also hold if the title were nothing but its own key; this
        // rules that out.
        Assert.DoesNotContain(necklace, hint.title.Text);
    }

    [Fact]
    public void A_touch_tells_how_much_a_hero_does_for_the_unit_also_when_he_came_later()
    {
        panel.Show(fighter.monsterID);
        // The hero is made after Show, so the hint can't rest on what was known when the panel
        // opened. He is passed as the source of the skill, and the number expected is his own
        // after the upgrade.
        var hero = new Hero(77, ComputeContext.scriptDataManager.needMonsterBasic("h_zhongshenzhiwang"), fighter.kingPos, fighter.builderPos);
        hero.upgrade(3, null, fighter.logicPosV2, false);
        fighter.addSkillInfo(hero.skillComputers.Found()[0], LogicTime.frameCount, hero, false, false);
        frame();
        frame();

        panel.gdCondition.Object.GetAllInTree<UI_ItemDetialWnd>().Single(static icon => icon.ico.Picture == "h_command_xp").OnPress();
        var hint = UI_PrefabMgr.getWndComponent<UI_BackPackItemHint>(WND.BACK_PACK_ITEM_HINT);
        Assert.EndsWith(hero.getSkillValue("h_command_xp").Found()[0] + "%.", hint.content.Text);
    }

    /// <summary>The text of such a skill ends before its number.</summary>
    [Fact]
    public void A_hero_who_isn_t_on_the_field_tells_the_number_that_his_skill_begins_with()
    {
        // No unit has the id -1 here, so the value of level 1 is expected in place of a hero's
        // own.
        UI_ItemDetialWnd.AddTo(panel.gdCondition.Object, WND.CONDITION_CONDITION, "h_command_xp", -1).OnPress();
        var first = ComputeContext.scriptDataManager.needSkillComputer("h_command_xp").getCurrentValue(1).Found()[0];
        Assert.EndsWith($"{first}%.", UI_PrefabMgr.getWndComponent<UI_BackPackItemHint>(WND.BACK_PACK_ITEM_HINT).content.Text);
    }

    [Fact]
    public void Its_ground_holds_all_icons()
    {
        panel.Show(fighter.monsterID);
        var bare = panel.ground.Size.Y;
        foreach (var skill in (string[])["m_dread_xp", "m_gloom_xp", "m_chillingAir_xp", "m_warDrums_xp", "m_shieldWall_xp", "m_warBanner_xp", "m_tailwind_xp"])
        {
            fighter.addSkillInfo(ComputeContext.scriptDataManager.needSkillComputer(skill), LogicTime.frameCount, fighter, false, false);
        }

        // Show is called again for the same unit, with no frame between, and has to lay out the
        // new icons at once.
        panel.Show(fighter.monsterID);
        Assert.True(icons(panel.gdCondition).Length > panel.gdCondition.Columns);
        Assert.True(panel.ground.Size.Y > bare);
        var lowest = panel.gdCondition.Object.GetAllInTree<UI_ItemDetialWnd>().Min(static icon => icon.ico.Object.Position.Y);
        // Y grows upwards, so Min finds the lowest icon; it must lie between the ground's lower
        // edge, turned into world coordinates, and the ground's own position.
        Assert.InRange(lowest, panel.ground.Object.ToWorld(new Vector3(0, panel.ground.Area.Bottom, 0)).Y, panel.ground.Object.Position.Y);
    }

    [Fact]
    public void Slows_by_one_armour_are_one_condition()
    {
        var armour = ComputeContext.scriptDataManager.needSkillComputer("m_tideArmor_xp");
        for (var blow = 0; blow < 2; blow++)
        {
            // Both blows use the same key, the skill's name with the slow suffix. One icon must
            // result, and the check for the exact name shows that its picture goes without the
            // suffix.
            fighter.addSkillInfoHasGet(armour, LogicTime.frameCount, fighter, false, false, armour.skillName + SkillComputer.SLOW_EFFECT);
        }

        panel.Show(fighter.monsterID);
        Assert.Single(icons(panel.gdCondition), static icon => icon.StartsWith("m_tideArmor_xp", StringComparison.Ordinal));
        Assert.Contains("m_tideArmor_xp", icons(panel.gdCondition));
    }

    private static string[] icons(GridLayout row) => [.. row.Object.GetAllInTree<UI_ItemDetialWnd>().Select(static icon => icon.ico.Picture)];

    /// <summary>
    /// The battle moves first, then the logic clock, then the interface, so the panel draws the
    /// state that this step has just made.
    /// </summary>
    private void frame()
    {
        battle.fixedUpdate();
        LogicTime.incFrameCount();
        Frame.Step(0.03f);
    }
}
