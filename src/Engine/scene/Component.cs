namespace Ostrel.Engine;

/// <summary>Behaviour of a scene object. The hooks run in the order in which they stand here.</summary>
public abstract class Component
{
    private SceneObject owner = null!;
    private bool enabled = true;
    private bool created;
    private bool finishing;
    private volatile bool gone;
    private List<Routine>? routines;
    private Subscriptions? endings;

    public SceneObject Object => owner;
    public int Id { get; } = SceneObject.NextId();

    /// <summary>The object's name.</summary>
    public string Name => owner.Name;

    /// <summary>The component's own switch. Switching it runs this component's hooks only.</summary>
    [Authored]
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            if (owner != null)
            {
                Refresh();
            }
        }
    }

    /// <summary>Whether the component is switched on, alive and on an active object, and its enabled hook has run.</summary>
    public bool Working { get; private set; }

    internal bool Gone => gone;
    internal bool Started { get; set; }
    internal bool InUpdates { get; set; }
    internal bool InLateUpdates { get; set; }

    /// <summary>Once, when the object first becomes active, whether the component is on or off.</summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }

    /// <summary>Once, in the first frame that finds the component working, before its first update.</summary>
    protected internal virtual void OnStarted() { }
    protected internal virtual void OnUpdate() { }
    protected internal virtual void OnLateUpdate() { }
    protected internal virtual void OnDisabled() { }

    /// <summary>Only after a created hook: what never came to life has nothing to tidy up.</summary>
    protected internal virtual void OnDestroyed() { }

    /// <summary>A component of the same object.</summary>
    public T? Get<T>() where T : class => owner.Get<T>();

    /// <summary>A component of the same object, which its template always has.</summary>
    public T Need<T>() where T : class => owner.Need<T>();

    /// <summary>
    /// Runs to its first wait within the call. Waits: null or a number for the next frame, a <see cref="Wait"/>, a
    /// <see cref="Request"/>, another routine, or steps that run as one. A routine ends for good when the component stops working.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        if (gone || !enabled || !owner.ActiveInTree)
        {
            EngineLog.Warning($"{GetType().Name} on {Name} is off and can't start a routine");
            routine.End();
            return routine;
        }

        (routines ??= new List<Routine>()).Add(routine);
        Routines.Add(routine);
        return routine;
    }

    public void StopRoutine(Routine routine)
    {
        if (routines?.Remove(routine) != true)
        {
            return;
        }

        routine.End();
        if (routine.Inner != null)
        {
            StopRoutine(routine.Inner);
        }
    }

    public void StopAllRoutines()
    {
        if (routines == null)
        {
            return;
        }

        foreach (var routine in routines)
        {
            routine.End();
        }

        routines.Clear();
    }

    /// <summary>Goes at the end of the frame; the object stays.</summary>
    public void Release()
    {
        if (!gone)
        {
            Frame.DestroyAtEnd(this);
        }
    }

    /// <summary>Goes before the call returns; the object stays.</summary>
    public void ReleaseNow()
    {
        if (gone)
        {
            return;
        }

        enabled = false;
        if (created)
        {
            Refresh();
        }

        Finish();
        owner.Remove(this);
    }

    /// <summary>
    /// Listens at an event until the component is gone: <c>Listen(() => ref door.opened, OnOpened)</c>, where the event is a
    /// public field of a delegate type.
    /// </summary>
    public void Listen<T>(EventField<T> of, T listener) where T : Delegate => (endings ??= new Subscriptions()).Listen(of, listener);

    /// <summary>Runs when the component is gone, after its last hook.</summary>
    public void AtEnd(Action tidyUp) => (endings ??= new Subscriptions()).AtEnd(tidyUp);

    public override int GetHashCode() => Id;
    public override string ToString() => owner == null ? GetType().Name : $"{GetType().Name} on {Name}";

    internal void AttachTo(SceneObject thing)
    {
        owner = thing;
        gone = thing.Gone;
    }

    internal void Forget(Routine routine) => routines?.Remove(routine);

    /// <summary>Runs the created hook if it is due, and the enabled hook if the component is on.</summary>
    internal void Wake()
    {
        if (gone || !owner.ActiveInTree)
        {
            return;
        }

        if (!created)
        {
            created = true;
            Frame.Guard(this, static component => component.OnCreated());
        }

        Refresh();
    }

    /// <summary>Brings the component in line with its switch and its object. Hooks of others may have changed both meanwhile.</summary>
    internal void Refresh()
    {
        var wanted = enabled && !gone && owner.ActiveInTree;
        if (!created && !gone && owner.ActiveInTree)
        {
            Wake();
        }
        else if (wanted && !Working)
        {
            Working = true;
            Updates.Add(this);
            Frame.Guard(this, static component => component.OnEnabled());
        }
        else if (!wanted)
        {
            if (Working)
            {
                Working = false;
                Frame.Guard(this, static component => component.OnDisabled());
            }

            StopAllRoutines();
        }
    }

    /// <summary>The last hook; the component is missing from then on.</summary>
    internal void Finish()
    {
        // The hook may destroy its own object, which leads here again.
        if (gone || finishing)
        {
            return;
        }

        finishing = true;
        StopAllRoutines();
        if (created)
        {
            Frame.Guard(this, static component => component.OnDestroyed());
        }

        gone = true;
        endings?.End();
    }
}
