namespace Ostrel.Game;

/// <summary>Opens what others have left.</summary>
public partial class UI_OpenRedPacketController : UI_Window
{
    public static UI_OpenRedPacketController instance;

    public void ShowRedPacketRootUI()
    {
    }
}
