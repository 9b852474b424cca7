namespace Ostrel.Game;

// Prepared words for the own side.
public partial class UI_Controler_BattleField
{
    public SceneObject goAllChatBtnRoot;

    /// <summary>Made when it is first opened.</summary>
    public SceneObject goTextChatWnd;

    public void OnTextChatBtnClicked()
    {
        if (!goTextChatWnd.Alive())
        {
            goTextChatWnd = UI_PrefabMgr.getPrefab(WND.BTL_PRE_DIC_CHAT)?.Copy(parent: Object);
        }

        goTextChatWnd?.Active = true;
    }
}
