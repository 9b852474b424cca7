namespace Ostrel.Game;

/// <summary>The row of the achievement whose prize the button takes.</summary>
public class BtnAchiveHostInfo : Component
{
    public ShowItemAchievementInfo hostInfo;
}
