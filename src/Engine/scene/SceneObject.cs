namespace Ostrel.Engine;

/// <summary>A node of the scene: a name, a placement, children and components.</summary>
public sealed partial class SceneObject
{
    private static int lastId;

    private readonly List<SceneObject> children = new();
    private readonly List<Component> components = new();
    private SceneObject? parent;
    private bool active = true;

    public string Name { get; set; } = "";

    /// <summary>Unique in the process, also among components; also the hash code.</summary>
    public int Id { get; } = NextId();

    /// <summary>From 0 to 31; cameras and rays choose by it.</summary>
    public int Layer { get; set; }

    /// <summary>Setting it keeps the world placement; see <see cref="SetParent"/>.</summary>
    public SceneObject? Parent { get => parent; set => SetParent(value); }
    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>The same lists, for walks in each frame.</summary>
    internal List<SceneObject> ChildList => children;
    internal List<Component> ComponentList => components;

    /// <summary>The object's place among its parent's children.</summary>
    public int Order
    {
        get => parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (parent == null)
            {
                return;
            }

            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
        }
    }

    /// <summary>The object's own flag; it is active in the tree when all its ancestors are, too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            active = value;
            Refresh();
        }
    }

    /// <summary>Never true for a template.</summary>
    public bool ActiveInTree { get; private set; }

    public SceneObject(string name = "", SceneObject? parent = null) : this(name, live: true)
    {
        if (parent != null)
        {
            Attach(parent);
        }
        else
        {
            Scenes.AddTop(this);
        }

        Refresh();
    }

    /// <summary>Makes an object that stays out of the scene until it is attached: a template, or one that is being built.</summary>
    internal SceneObject(string name, bool live)
    {
        Name = name;
        this.live = live;
    }

    /// <summary>With or without keeping the world placement. No parent means the top of the scene.</summary>
    public void SetParent(SceneObject? newParent, bool keepWorldPlacement = true)
    {
        if (newParent == parent || gone)
        {
            return;
        }

        if (newParent != null && newParent.IsWithin(this))
        {
            throw new ArgumentException($"{Name} can't hang below itself");
        }

        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        Detach();
        if (newParent != null)
        {
            Attach(newParent);
        }
        else if (live)
        {
            Scenes.AddTop(this);
        }

        Moved();
        if (keepWorldPlacement)
        {
            WorldScale = scale;
            Place(position, rotation);
        }

        Refresh();
    }

    /// <summary>Adds a component; its created and enabled hooks run within the call when the object is active in the tree.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T());
    public Component Add(Type component) => Add((Component)Activator.CreateInstance(component, nonPublic: true)!);

    /// <summary>Calls the handler of that name on every component here and on each ancestor. Nobody needs to have one.</summary>
    public void SendUpwards(string message, object? argument = null)
    {
        for (var here = this; here != null; here = here.parent)
        {
            foreach (var component in here.components.ToArray())
            {
                Messages.Send(component, message, argument);
            }
        }
    }

    public override int GetHashCode() => Id;
    public override string ToString() => Name;

    internal static int NextId() => Interlocked.Increment(ref lastId);

    private bool IsWithin(SceneObject tree)
    {
        for (var here = this; here != null; here = here.parent)
        {
            if (here == tree)
            {
                return true;
            }
        }

        return false;
    }

    internal Component Add(Component component)
    {
        component.AttachTo(this);
        if (gone)
        {
            return component;
        }

        components.Add(component);
        if (ActiveInTree)
        {
            component.Wake();
        }

        return component;
    }

    internal void Remove(Component component) => components.Remove(component);

    private void Attach(SceneObject newParent)
    {
        parent = newParent;
        newParent.children.Add(this);
        if (live != newParent.live)
        {
            SetLive(newParent.live);
        }
    }

    private void Detach()
    {
        if (parent != null)
        {
            parent.children.Remove(this);
        }
        else
        {
            Scenes.RemoveTop(this);
        }

        parent = null;
    }
}
