namespace Ostrel.Game;

/// <summary>What a kind of fighter costs and can do. <see cref="UIManager"/> fills in the numbers.</summary>
public partial class UI_Controler_DetialInfo : UI_Window
{
    public Image portrait, costAPicture, costBPicture;
    public Label monsterName, costATitle, costA, costBTitle, costB, atk, armor, attackSpeed, attackRange, moveSpeed, hp, mp;

    /// <summary>Whom the attack hurts most.</summary>
    public Label against;
    public SceneObject _goSkillTable;
    public GridLayout _skillTable;

    /// <summary>One of them stands above the skills.</summary>
    public SceneObject txtSkill, goNullSkills;
    public SceneObject goWeareItemHost;

    /// <summary>Weapon, helmet, armour, belt, boots, ring.</summary>
    public UI_BtlDetialWeareItem[] weareItems;

    /// <summary>The unit whose range is shown; below 0 for none.</summary>
    public int mstID = -1;

    private readonly List<SceneObject> lstSkills = [];

    /// <param name="equipSkill">What the hero's things give him; may be none.</param>
    /// <param name="hostMonsterId">The unit that has the skills; -1 for a kind.</param>
    public void AddToSkillGrid(string[]? names, int equipSkillLevel, string? equipSkill, int hostMonsterId, string heroName)
    {
        lstSkills.ForEach(static icon => icon.ReleaseNow());
        lstSkills.Clear();
        foreach (var name in names ?? [])
        {
            addSkill(name, hostMonsterId);
        }

        if (!string.IsNullOrEmpty(equipSkill) && addSkill(equipSkill, hostMonsterId) is { } worn)
        {
            (worn.equipSkillLevel, worn.heroName) = (equipSkillLevel, heroName);
        }

        _skillTable.LayOut();
        txtSkill.Active = lstSkills.Count > 0;
        goNullSkills.Active = lstSkills.Count == 0;
    }

    public void CleareWeareItems()
    {
        goWeareItemHost.Active = false;
        foreach (var slot in weareItems)
        {
            slot.ico.Object.Active = slot.gotItem = false;
        }
    }

    public void SetupWeareItems(HeroEquipmentPack pack)
    {
        goWeareItemHost.Active = true;
        int[] worn = [pack.weapon_, pack.helmet_, pack.armor_, pack.belt_, pack.caliga_, pack.ring_];
        foreach (var (slot, id) in weareItems.Zip(worn))
        {
            if (id != 0 && GoodsAction.Instance.getEquipmentByID(id) is { } thing)
            {
                slot.ico.Picture = thing.name;
                slot.ico.Object.Active = slot.gotItem = true;
            }
        }
    }

    protected override void OnCreated()
    {
        goWeareItemHost.Active = false;
        UI_PrefabMgr.isBattle()?.tuhook.monsterInfoOpenedAction();
    }

    protected override void OnDestroyed()
    {
        UI_PrefabMgr.isBattle()?.tuhook.monsterInfoClosedAction();
        if (mstID != -1)
        {
            PlayersHelper.releaseRangeEffect();
        }
    }

    private UI_ItemDetialWnd addSkill(string name, int hostMonsterId)
    {
        var icon = UI_ItemDetialWnd.AddTo(_goSkillTable, WND.DETIAL_ICO_SKILL, name, hostMonsterId);
        lstSkills.Add(icon.Object);
        return icon;
    }
}
