namespace Ostrel.Game;

public partial class UI_Controler_DiamondMall
{
    public static string OEM_Platform_UserID;
}
