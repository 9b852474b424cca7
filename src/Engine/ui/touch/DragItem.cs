namespace Ostrel.Engine;

/// <summary>
/// Can be carried to another place. Either the object itself moves and may land below a <see cref="DropPlace"/>, or it stays and
/// a copy follows the pointer. Derive from it to decide what happens at the end.
/// </summary>
public class DragItem : Component, IDragListener
{
    private const int CarriedDepth = 100_000;

    private SceneObject? home;
    private Vector3 homePlace;
    private int homeOrder;

    /// <summary>What is carried hears no touches, so that what lies below it does.</summary>
    private readonly List<TouchArea> deaf = new();

    /// <summary>The object stays, and a copy is carried.</summary>
    public bool Copies;

    /// <summary>In a list that scrolls: only drags across it carry the item, others scroll.</summary>
    public bool AcrossOnly;

    /// <summary>In a list that scrolls across: only drags up and down carry the item.</summary>
    public bool DownOnly;

    /// <summary>Nothing took it, and it is back at home.</summary>
    public Handlers Returned = new();

    /// <summary>It has a new parent.</summary>
    public Handlers Landed = new();

    /// <summary>What follows the pointer.</summary>
    public SceneObject? Moving { get; private set; }

    public virtual bool Accepts(Vector2 direction)
    {
        var across = Math.Abs(direction.X) > Math.Abs(direction.Y);
        return (!AcrossOnly || across) && (!DownOnly || !across);
    }

    public virtual void OnDragStart()
    {
        (home, homePlace, homeOrder) = (Object.Parent, Object.LocalPosition, Object.Order);
        var top = Object.GetInAncestors<InterfaceRoot>()?.Object ?? Object.Parent;
        if (Copies)
        {
            Moving = Object.Copy(Object.Name, top, Object.Position, Object.Rotation);
            Moving.WorldScale = Object.WorldScale;
            Moving.Get<DragItem>()?.ReleaseNow();
        }
        else
        {
            Moving = Object;
            Object.Parent = top;
        }

        deaf.AddRange(Moving.GetAllInTree<TouchArea>(hiddenToo: true).Where(static area => area.Enabled));
        deaf.ForEach(static area => area.Enabled = false);

        (Moving.Get<Panel>() ?? Moving.Add<Panel>()).Depth += CarriedDepth;
        OnCarried(Moving);
    }

    public virtual void OnDrag(Vector2 step)
    {
        if (Moving.Alive())
        {
            Moving.Position += new Vector3(step * (2 / InterfaceRoot.ScreenSize.Y), 0);
        }
    }

    public virtual void OnDragEnd()
    {
        if (!Moving.Alive())
        {
            return;
        }

        var place = Touches.At(Touches.Position)?.Object.GetInAncestors<DropPlace>();
        PutDown();
        OnDropped(place);
    }

    /// <summary>What is carried goes with its home: a window that closes leaves nothing behind.</summary>
    protected internal override void OnUpdate()
    {
        if (Moving != Object || home is { ActiveInTree: true })
        {
            return;
        }

        PutDown();
        if (home.Alive())
        {
            GoHome();
        }
        else
        {
            Object.Release();
        }
    }

    /// <summary>Nobody would take the copy away any more.</summary>
    protected internal override void OnDisabled()
    {
        if (Moving != Object && Moving.Alive())
        {
            PutDown();
        }
    }

    /// <summary>The drag began; the object or its copy may be dressed for it.</summary>
    protected virtual void OnCarried(SceneObject moving) { }

    /// <summary>Let go over a place or none. The object itself lands there, or goes home.</summary>
    protected virtual void OnDropped(DropPlace? place)
    {
        if (Copies)
        {
            return;
        }

        if (place != null && place.Takes(this))
        {
            Object.Parent = place.Holder ?? place.Object;
            Settle(Vector3.Zero);
            LayOutAround(home);
            LayOutAround(Object.Parent);
            Landed.Run(Object);
            return;
        }

        GoHome();
        Returned.Run(Object);
    }

    private void PutDown()
    {
        if (Moving != Object)
        {
            Moving!.ReleaseNow();
        }
        else
        {
            Moving.Get<Panel>()!.Depth -= CarriedDepth;
            deaf.ForEach(static area => area.Enabled = true);
        }

        deaf.Clear();
        Moving = null;
    }

    protected void GoHome()
    {
        if (!home.Alive())
        {
            return;
        }

        Object.Parent = home;
        Object.Order = homeOrder;
        Settle(homePlace);
        LayOutAround(home);
    }

    /// <summary>Glides there, unless the parent gives its children their places.</summary>
    private void Settle(Vector3 place)
    {
        if (Object.Parent!.Get<Arrangement>() == null)
        {
            (Get<Glide>() ?? Object.Add<Glide>()).To(place);
        }
    }

    private static void LayOutAround(SceneObject? parent) => parent?.Get<Arrangement>()?.LayOutSoon();
}
