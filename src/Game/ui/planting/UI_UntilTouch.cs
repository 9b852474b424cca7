namespace Ostrel.Game;

/// <summary>Shows how something is done and goes as soon as the player begins: his first touch reaches what lies below.</summary>
public class UI_UntilTouch : Component
{
    private bool isReady;

    protected override void OnUpdate()
    {
        if (Touches.Count == 0)
        {
            // The touch that led here doesn't count.
            isReady = true;
        }
        else if (isReady)
        {
            Object.Release();
        }
    }
}
