namespace Ostrel.Game;

/// <summary>Where codes are turned into gifts.</summary>
public partial class GiftController : UI_Window
{
    public static GiftController instance;

    public void SetSecondContent(int who)
    {
    }
}
