namespace Ostrel.Game;

/// <summary>The mail window.</summary>
public partial class UI_Mail_Manager : Tool_MainTab_Btn
{
    public static void SaveGoodInfo(GoodsPack goods, ItemMailRewardGoodCtl cell)
    {
    }

    public static void InitRewardListAndShowItem(GoodsPack goods, ItemMailRewardGoodCtl cell)
    {
    }

    public static void PlayGetEffect(SceneObject effectGo, bool isIn)
    {
    }
}
