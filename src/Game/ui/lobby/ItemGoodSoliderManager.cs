namespace Ostrel.Game;

/// <summary>The picture of a fighter in a row.</summary>
public partial class ItemGoodSoliderManager : Component
{
    public MonsterBasic basic;

    public void ShowUI()
    {
    }
}
