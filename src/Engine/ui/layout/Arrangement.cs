namespace Ostrel.Engine;

/// <summary>Brings the object's children into an order. Released and hidden ones don't count.</summary>
public abstract class Arrangement : Component
{
    private int createdIn;

    /// <summary>By name instead of in the children's order.</summary>
    public bool ByName;

    /// <summary>Children glide to their new places instead of jumping.</summary>
    public bool Glides;

    public Handlers LaidOut = new();

    /// <summary>Is laid out before the next picture.</summary>
    internal bool Waiting { get; private set; }

    /// <summary>Within the call. Arrangements below that wait are laid out first, because their sizes count.</summary>
    public void LayOut()
    {
        Waiting = false;
        foreach (var child in Object.ChildList)
        {
            LayOutWaiting(child);
        }

        var children = new List<SceneObject>();
        foreach (var child in Object.ChildList)
        {
            if (child.Active && !child.Leaving)
            {
                children.Add(child);
            }
        }

        if (ByName)
        {
            children = children.OrderBy(child => child.Name, StringComparer.Ordinal).ToList();
        }

        Arrange(children);
        LaidOut.Run(Object);
    }

    /// <summary>Before the next picture, however often it is asked for until then.</summary>
    public void LayOutSoon()
    {
        if (Waiting)
        {
            return;
        }

        Waiting = true;
        LayoutQueue.Add(this);
    }

    protected internal override void OnCreated() => createdIn = Frame.Number;

    protected internal override void OnEnabled()
    {
        Waiting = false;
        LayOutSoon();
    }

    protected abstract void Arrange(List<SceneObject> children);

    protected internal void Put(SceneObject child, Vector2 place)
    {
        var target = new Vector3(place, child.LocalPosition.Z);
        if (Glides && child.Get<Glide>() is { } moving)
        {
            moving.To(target);
        }
        else if (Glides && Frame.Number > createdIn + 1)
        {
            child.Add<Glide>().To(target);
        }
        else
        {
            child.LocalPosition = target;
        }
    }

    private static void LayOutWaiting(SceneObject thing)
    {
        if (!thing.Active)
        {
            return;
        }

        foreach (var component in thing.ComponentList)
        {
            if (component is Arrangement { Waiting: true, Enabled: true } inner)
            {
                inner.LayOut();
                return;
            }
        }

        foreach (var child in thing.ChildList)
        {
            LayOutWaiting(child);
        }
    }
}
