namespace Ostrel.Game;

/// <summary>The lobby.</summary>
public partial class UI_Controler_Lobby : UI_Window
{
    public static UI_Controler_Lobby _instance;
    public static bool needGetFarmInfoFromServer;

    public void LobbyGetOstrelApply()
    {
    }
}
