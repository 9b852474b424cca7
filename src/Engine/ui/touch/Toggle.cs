namespace Ostrel.Engine;

/// <summary>Something to switch on and off. Of those with the same group number below one parent only one is on.</summary>
public sealed class Toggle : TouchArea, ITouchListener
{
    private const float Speed = 16;

    [Authored]
    private bool on;
    private float shown = -1;

    /// <summary>Shows while it is on.</summary>
    public Widget? Mark;

    /// <summary>Active while it is on, as the page of a tab is.</summary>
    public SceneObject? Page;

    /// <summary>0 for none.</summary>
    public int Group;

    /// <summary>Whether a tap can switch off the only one that is on.</summary>
    public bool CanBeNone;
    public Handlers Changed = new();

    public bool On
    {
        get => on;
        set
        {
            if (on == value)
            {
                return;
            }

            SetQuietly(value);
            if (value && Group != 0)
            {
                SwitchOthersOff();
            }

            Changed.Run(Object);
        }
    }

    /// <summary>Without an event, and without touching the others of its group.</summary>
    public void SetQuietly(bool value)
    {
        on = value;
        TurnPage();
    }

    void ITouchListener.OnTap()
    {
        if (!on || Group == 0 || CanBeNone)
        {
            On = !on;
        }
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        TurnPage();
    }

    protected internal override void OnUpdate()
    {
        var wanted = on ? 1f : 0;
        if (shown == wanted || !Mark.Alive())
        {
            return;
        }

        // What comes into sight shows its state at once.
        shown = shown < 0 ? wanted : shown + (wanted - shown) * (1 - MathF.Exp(-Speed * Frame.RealDelta));
        if (Math.Abs(wanted - shown) < 0.02f)
        {
            shown = wanted;
        }

        Mark.Alpha = shown;
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        shown = -1;
    }

    private void TurnPage()
    {
        if (Page.Alive())
        {
            Page.Active = on;
        }
    }

    private void SwitchOthersOff()
    {
        foreach (var other in Object.Parent?.GetAllInTree<Toggle>(hiddenToo: true) ?? [])
        {
            if (other != this && other.Group == Group)
            {
                other.On = false;
            }
        }
    }
}
