namespace Ostrel.Game;

public partial class UI_LoginController
{
    public static bool showSetNick;
}
