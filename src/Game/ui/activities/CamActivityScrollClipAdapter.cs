namespace Ostrel.Game;

/// <summary>On screens narrower than 16:9 the camera beside it shows less in a lower part of the screen, so that it fits the list around it.</summary>
public class CamActivityScrollClipAdapter : Component
{
    private const float DesignShape = 16f / 9;

    /// <summary>How much of what is cut away goes below.</summary>
    private const float Below = 0.46f;

    /// <summary>1 on wide screens.</summary>
    public float clipScale { get; private set; } = 1;

    protected override void OnCreated()
    {
        clipScale = Math.Min(1, (float)Screen.Width / Screen.Height / DesignShape);
        var camera = Need<Camera>();
        camera.ParallelSize *= clipScale;
        camera.Part = camera.Part with { Y = camera.Part.Y + (1 - clipScale) * Below, W = camera.Part.W * clipScale };
    }
}
