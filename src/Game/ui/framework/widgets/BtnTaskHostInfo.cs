namespace Ostrel.Game;

/// <summary>The row of the task that the button is about.</summary>
public class BtnTaskHostInfo : Component
{
    public ShowItemTaskInfo hostInfo;
}
