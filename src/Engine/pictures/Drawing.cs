namespace Ostrel.Engine;

/// <summary>What others add to the picture of a frame. Nothing of it is called while there is none to draw.</summary>
public static class Drawing
{
    /// <summary>Over everything that the cameras see.</summary>
    public static event Action<IQuadCanvas>? Interface;

    /// <summary>How often the graphics card was told to draw something in the last frame.</summary>
    public static int Calls => GraphicsCard.DrawCalls;

    /// <summary>For plain text boxes on top of it all; there is one while a frame is drawn and <see cref="Frame.TextBoxes"/> are.</summary>
    public static IQuadCanvas? Canvas { get; internal set; }

    internal static void DrawInterface(IQuadCanvas canvas)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(Interface))
        {
            try
            {
                handler(canvas);
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure);
            }
        }
    }
}
