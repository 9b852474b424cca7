namespace Ostrel.Game;

/// <summary>A group of buttons at an edge of the lobby.</summary>
public abstract class UI_LobbyBar : Component
{
    /// <summary>Opens another screen; buttons name it.</summary>
    public void CorutinueState(UISTATE state) => UI_PrefabMgr.setState(state, false);

    /// <summary>To where diamonds are to be had.</summary>
    public void GoDiamondMall() => UI_ShoppingCenter_Manager.openDiamonds();
}
