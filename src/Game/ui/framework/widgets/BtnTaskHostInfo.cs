namespace Ostrel.Game;

/// <summary>The task whose reward the button takes.</summary>
public class BtnTaskHostInfo : Component
{
    public DailyQuestPack hostInfo;
}
