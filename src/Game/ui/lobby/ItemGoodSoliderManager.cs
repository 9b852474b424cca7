namespace Ostrel.Game;

/// <summary>The picture of a fighter in a row.</summary>
public class ItemGoodSoliderManager : Component
{
    public MonsterBasic basic;
    public Image icon;

    public void ShowUI() => icon.Picture = basic.name;
}
