namespace Ostrel.Game;

/// <summary>Lets a body in space fade in or out.</summary>
public sealed class MeshAlpha : Tween
{
    public float from = 1, to = 1;

    private Renderer? renderer_;

    /// <summary>Of the body's own material; 1 without a body.</summary>
    public float value
    {
        get => body?.Material.Colour.W ?? 1;
        set
        {
            if (body is { } shown)
            {
                shown.Material.Colour.W = value;
            }
        }
    }

    private Renderer? body => renderer_ ??= Get<Renderer>();

    /// <summary>From how it is now, in some seconds or at once.</summary>
    public static MeshAlpha Begin(SceneObject thing, float duration, float alpha)
    {
        var fade = thing.Get<MeshAlpha>() ?? thing.Add<MeshAlpha>();
        (fade.Duration, fade.to) = (duration, alpha);
        fade.SetStartToCurrentValue();
        fade.Restart();
        if (duration <= 0)
        {
            fade.Stop();
            fade.value = alpha;
            fade.Enabled = false;
        }

        return fade;
    }

    public void SetStartToCurrentValue() => from = value;

    [NoCaller("for templates: ends where the thing stands now")]
    public void SetEndToCurrentValue() => to = value;

    protected override void Show(float share) => value = from + (to - from) * share;
}
