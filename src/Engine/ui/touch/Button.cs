namespace Ostrel.Engine;

/// <summary>
/// A touch area that looks alive: it brightens below the mouse, gives way when pressed and is pale when it can't be used. Where
/// the atlas has the face's picture with "_down" behind its name, that one shows while it is pressed.
/// </summary>
public class Button : TouchArea, ITouchListener
{
    private const float Speed = 18;
    private const string DownEnding = "_down";

    private Vector3 ownScale;
    private string ownPicture = "", downPicture = "";
    private bool over, down, resting;
    private float light, push;

    [Authored]
    private bool usable = true;

    /// <summary>What shows the states; the object's own widget without one.</summary>
    public Widget? Face;
    public Vector4 OverColour = new(1.08f, 1.08f, 1.05f, 1);
    public Vector4 UnusableColour = new(0.74f, 0.72f, 0.72f, 0.82f);
    public float PressedScale = 0.95f;

    /// <summary>A button that can't be used is pale and hears no tap.</summary>
    public bool Usable
    {
        get => usable;
        set
        {
            usable = value;
            resting = false;
        }
    }

    private protected override bool TakesTaps => usable;

    void ITouchListener.OnHover(bool now) => (over, resting) = (now, false);

    void ITouchListener.OnPress(bool pressed)
    {
        if (pressed && !usable)
        {
            return;
        }

        if (pressed && push == 0)
        {
            ownScale = Object.LocalScale;
        }

        (down, resting) = (pressed, false);
        ShowPicture();
    }

    protected internal override void OnCreated() => Face ??= Get<Widget>();

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        (over, down, light) = (false, false, 0);
        if (push > 0)
        {
            Object.LocalScale = ownScale;
        }

        push = 0;
        resting = false;
        ShowPicture();
    }

    protected internal override void OnUpdate()
    {
        if (resting)
        {
            return;
        }

        var step = 1 - MathF.Exp(-Speed * Frame.RealDelta);
        var (lit, pushed) = (over && usable ? 1f : 0, down ? 1f : 0);
        var scaled = push > 0;
        light += (lit - light) * step;
        push += (pushed - push) * step;
        if (Math.Abs(lit - light) + Math.Abs(pushed - push) < 0.01f)
        {
            (light, push, resting) = (lit, pushed, true);
        }

        if (Face.Alive())
        {
            Face.Light = usable ? Vector4.Lerp(Vector4.One, OverColour, light) : UnusableColour;
        }

        if (scaled || push > 0)
        {
            Object.LocalScale = ownScale * (1 + (PressedScale - 1) * push);
        }
    }

    private void ShowPicture()
    {
        if (Face is not Image image || !image.Alive())
        {
            return;
        }

        if (down && image.Atlas?.Has(image.Picture + DownEnding) == true)
        {
            (ownPicture, downPicture) = (image.Picture, image.Picture + DownEnding);
            image.Picture = downPicture;
        }
        else if (!down && downPicture.Length > 0)
        {
            // Who changed the picture meanwhile meant it.
            if (image.Picture == downPicture)
            {
                image.Picture = ownPicture;
            }

            downPicture = "";
        }
    }
}
