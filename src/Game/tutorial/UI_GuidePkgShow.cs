namespace Ostrel.Game;

/// <summary>The gift for new players.</summary>
public partial class UI_GuidePkgShow : UI_Window
{
    public static List<Goods> goodsList;
}
