namespace Ostrel.Game;

/// <summary>What a kind of fighter costs and can do.</summary>
public partial class UI_Controler_DetialInfo : UI_Window
{
    public Label monsterName, costATitle, costA, costBTitle, costB, atk, armor, attackSpeed, attackRange, moveSpeed, hp, mp;
    public SceneObject goWeareItemHost;

    /// <summary>The unit whose range is shown; below 0 for none.</summary>
    public int mstID = -1;

    public void AddToSkillGrid(string[] names, int equipSkillLevel, string equipSkill, int hostMonsterId, string heroName)
    {
    }

    public void CleareWeareItems()
    {
    }

    public void SetupWeareItems(HeroEquipmentPack pack)
    {
    }
}
