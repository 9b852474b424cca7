namespace Ostrel.Engine;

/// <summary>A touch area that looks alive: it brightens below the mouse, gives way when pressed and is pale when it can't be used.</summary>
public class Button : TouchArea, ITouchListener
{
    private const float Speed = 18;

    private Vector4 ownColour;
    private Vector3 ownScale;
    private bool over, down, resting;
    private float light, push;
    private string picture = "";

    /// <summary>What shows the states; the object's own widget without one.</summary>
    public Widget? Face;
    public Vector4 OverColour = new(1.08f, 1.08f, 1.05f, 1);
    public Vector4 UnusableColour = new(0.62f, 0.62f, 0.66f, 0.75f);

    /// <summary>Instead of its own while it is pressed; none for no change.</summary>
    public string PressedPicture = "";
    public float PressedScale = 0.94f;

    [Authored]
    private bool usable = true;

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

    void ITouchListener.OnHover(bool now) => (over, resting) = (now, false);

    void ITouchListener.OnPress(bool pressed)
    {
        (down, resting) = (pressed && usable, false);
        if (PressedPicture.Length == 0 || Face is not Sprite sprite)
            return;
        if (down)
            picture = sprite.Picture;
        if (picture.Length > 0)
            sprite.Picture = down ? PressedPicture : picture;
    }

    protected internal override void OnCreated()
    {
        Face ??= Get<Widget>();
        ownColour = Face?.Colour ?? Vector4.One;
        ownScale = Object.LocalScale;
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        (over, down, light, push, resting) = (false, false, 0, 0, false);
        Show();
    }

    protected internal override void OnUpdate()
    {
        if (resting)
            return;
        var step = 1 - MathF.Exp(-Speed * Frame.Delta);
        var (lit, pushed) = (over && usable ? 1f : 0, down ? 1f : 0);
        light += (lit - light) * step;
        push += (pushed - push) * step;
        if (Math.Abs(lit - light) + Math.Abs(pushed - push) < 0.01f)
            (light, push, resting) = (lit, pushed, true);
        Show();
    }

    private void Show()
    {
        if (Face.Alive())
            Face.Colour = (usable ? ownColour * Vector4.Lerp(Vector4.One, OverColour, light) : ownColour * UnusableColour) with { W = usable ? ownColour.W : ownColour.W * UnusableColour.W };
        if (PressedScale != 1)
            Object.LocalScale = ownScale * (1 + (PressedScale - 1) * push);
    }
}
