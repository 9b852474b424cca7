namespace Ostrel.Game;

/// <summary>Chooses the hero of a battle.</summary>
public partial class UI_WndHeroController : Component
{
    public UI_BattlefieldBtn[] itemList = [];

    public void Init(UI_Controler_BattleField ctlBtl)
    {
    }

    public void Show()
    {
    }

    public void OnItemClicked(UI_BattlefieldBtn item)
    {
    }

    public void OnCloseBtnClicked()
    {
    }
}
