namespace Ostrel.Game;

/// <summary>A note that a tween's end puts away.</summary>
public class AfterTweenClose : Component
{
    public Label LabelContent;

    public void Close() => Object.Active = false;
}
