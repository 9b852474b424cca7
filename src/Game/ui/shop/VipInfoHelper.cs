namespace Ostrel.Game;

/// <summary>Shows players as their VIP level has it.</summary>
public partial class VipInfoHelper
{
    private static VipInfoHelper ins_;

    public static VipInfoHelper GetInstance() => ins_ ??= new VipInfoHelper();

    public void PlayerImageNameAndImageFrame(string playerImageName, Image SpriteImage, Image SpriteImageFrame, bool isGray)
    {
    }

    public void SetVipNameFontColor(int selfVip, Label label, bool setOutLine, bool isBattle, bool isEnemy)
    {
    }
}
