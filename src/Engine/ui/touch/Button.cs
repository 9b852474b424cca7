namespace Ostrel.Engine;

/// <summary>
/// A touch area that looks alive: it grows a little below the mouse, gives way when pressed and is grey when it can't be used. Where
/// the atlas has the face's picture with "_down" behind its name, that one shows while it is pressed.
/// </summary>
public class Button : TouchArea, ITouchListener
{
    private const float Speed = 18;

    /// <summary>In units, however large it is.</summary>
    private const float Growth = 5;
    private const string DownEnding = "_down";

    private Vector3 ownScale, shownScale;
    private string ownPicture = "", downPicture = "";
    private bool over, down, resting, grey;
    private float growth, push;

    [Authored]
    private bool usable = true;

    /// <summary>What shows the states; the object's own widget without one.</summary>
    public Widget? Face;
    public Vector4 UnusableColour = new(0.95f, 0.91f, 0.86f, 0.92f);
    public float PressedScale = 0.95f;

    /// <summary>A button that can't be used is grey and hears no tap.</summary>
    public bool Usable
    {
        get => usable;
        set
        {
            usable = value;
            resting = false;
        }
    }

    /// <summary>Without the growth below the mouse: it doesn't move the button aside.</summary>
    internal Vector3 RestingScale => Object.LocalScale == shownScale ? ownScale : Object.LocalScale;

    private protected override bool TakesTaps => usable;

    void ITouchListener.OnHover(bool now) => (over, resting) = (now, false);

    void ITouchListener.OnPress(bool pressed)
    {
        if (pressed && !usable)
        {
            return;
        }

        (down, resting) = (pressed, false);
        ShowPicture();
    }

    protected internal override void OnCreated() => Face ??= Get<Widget>();

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        (over, down, resting) = (false, false, false);
        (growth, push) = (0, 0);
        Scale();
        ShowPicture();
    }

    protected internal override void OnUpdate()
    {
        if (resting)
        {
            return;
        }

        var step = 1 - MathF.Exp(-Speed * Frame.RealDelta);
        var (grown, pushed) = (over && usable ? 1f : 0, down ? 1f : 0);
        growth += (grown - growth) * step;
        push += (pushed - push) * step;
        if (Math.Abs(grown - growth) + Math.Abs(pushed - push) < 0.01f)
        {
            (growth, push, resting) = (grown, pushed, true);
        }

        if (Face.Alive())
        {
            Face.Light = usable ? Vector4.One : UnusableColour;
            if (grey == usable)
            {
                // Only when it changes: others may have taken the colours out for reasons of their own.
                Face.Grey = grey = !usable;
            }
        }

        Scale();
    }

    private void Scale()
    {
        if (Object.LocalScale != shownScale)
        {
            // Who changed it meanwhile meant it.
            ownScale = Object.LocalScale;
        }

        var longest = Math.Max(Math.Max(Area.Width, Area.Height), 1);
        shownScale = ownScale * ((1 + Growth / longest * growth) * (1 + (PressedScale - 1) * push));
        Object.LocalScale = shownScale;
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
