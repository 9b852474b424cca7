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

    bool IDragListener.Accepts(Vector2 direction)
    {
        var across = Math.Abs(direction.X) > Math.Abs(direction.Y);
        return (!AcrossOnly || across) && (!DownOnly || !across);
    }

    void IDragListener.OnDragStart()
    {
        (home, homePlace, homeOrder) = (Object.Parent, Object.LocalPosition, Object.Order);
        var top = Object.GetInAncestors<InterfaceRoot>()?.Object ?? Object.Parent;
        if (Copies)
        {
            Moving = Object.Copy(Object.Name, top, Object.Position, Object.Rotation);
            Moving.Get<DragItem>()?.ReleaseNow();
        }
        else
        {
            Moving = Object;
            Object.Parent = top;
        }

        foreach (var area in Moving.GetAllInTree<TouchArea>())
        {
            area.Enabled = false;
        }

        (Moving.Get<Panel>() ?? Moving.Add<Panel>()).Depth += CarriedDepth;
        OnCarried(Moving);
    }

    void IDragListener.OnDrag(Vector2 step)
    {
        if (Moving.Alive())
        {
            Moving.Position += new Vector3(step * (2 / InterfaceRoot.ScreenSize.Y), 0);
        }
    }

    void IDragListener.OnDragEnd()
    {
        if (!Moving.Alive())
        {
            return;
        }

        var place = Touches.At(Touches.Position)?.Object.GetInAncestors<DropPlace>();
        if (Moving != Object)
        {
            Moving.ReleaseNow();
        }
        else
        {
            Moving.Get<Panel>()!.Depth -= CarriedDepth;
            foreach (var area in Moving.GetAllInTree<TouchArea>(hiddenToo: true))
            {
                area.Enabled = true;
            }
        }

        Moving = null;
        OnDropped(place);
    }

    /// <summary>Nobody would take the copy away any more.</summary>
    protected internal override void OnDestroyed()
    {
        if (Moving != Object)
        {
            Moving?.ReleaseNow();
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
