namespace Ostrel.Game;

/// <summary>Tells when the body of its object comes into the picture, and when it leaves.</summary>
public sealed class VisibleChecker : Component
{
    public Action? onVisible, onInvisible;

    private Renderer? renderer_;

    public bool isVisible { get; private set; }

    protected override void OnUpdate()
    {
        renderer_ ??= Get<Renderer>();
        var seen = renderer_ is { Enabled: true } && CameraHelper.checkIntersects(renderer_.WorldBounds);
        if (seen != isVisible)
        {
            isVisible = seen;
            (seen ? onVisible : onInvisible)?.Invoke();
        }
    }

    protected override void OnDisabled()
    {
        if (isVisible)
        {
            isVisible = false;
            onInvisible?.Invoke();
        }
    }
}
