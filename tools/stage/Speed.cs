namespace Ostrel.Stage;

/// <summary>Tells in the window's title how long a frame takes and how many draw calls it needs.</summary>
internal sealed class Speed : Component
{
    private float since;
    private int frames;

    protected override void OnUpdate()
    {
        frames++;
        if (Frame.RealTime - since < 1)
        {
            return;
        }

        Window.Current!.Title = $"{(Frame.RealTime - since) * 1000 / frames:0.0} ms a frame, {Drawing.Calls} draw calls";
        (since, frames) = (Frame.RealTime, 0);
    }
}
