namespace Ostrel.Game;

/// <summary>Shows one thing that the player got.</summary>
public partial class EffectContentOneGoodsCtl : UI_Window
{
    public string altasName, iconName, NameString, strTitle;
    public int Count;

    public void ShowUIAndEffect()
    {
    }
}
