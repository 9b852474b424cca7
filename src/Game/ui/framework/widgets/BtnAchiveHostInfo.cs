namespace Ostrel.Game;

/// <summary>The achievement whose reward the button takes.</summary>
public class BtnAchiveHostInfo : Component
{
    public AchievementPack hostInfo;
}
