namespace Ostrel.Engine;

// Coming to life, being switched on and off, and the two ways to go.
public sealed partial class SceneObject
{
    /// <summary>Lists for walks that hooks may disturb; walks nest, so there is one for each level.</summary>
    private static readonly Stack<List<Component>> spareSnapshots = new();

    private bool live;
    private bool releasing;
    private volatile bool gone;

    internal bool Gone => gone;

    /// <summary>Was released and goes at the end of the frame.</summary>
    internal bool Leaving { get; private set; }

    /// <summary>Goes at the end of the frame; until then the object is alive and in the tree.</summary>
    public void Release()
    {
        if (gone || releasing)
        {
            return;
        }

        Leaving = true;
        Frame.DestroyAtEnd(this);
    }

    /// <summary>
    /// Goes before the call returns: the disabled hooks of the whole tree run, then its destroyed hooks. What they move out
    /// of the tree is spared.
    /// </summary>
    public void ReleaseNow()
    {
        if (gone || releasing)
        {
            return;
        }

        releasing = true;
        Refresh();

        var snapshot = TakeSnapshot();
        Collect(snapshot);
        foreach (var component in snapshot)
        {
            if (component.Object.IsWithin(this))
            {
                component.Finish();
            }
        }

        ReturnSnapshot(snapshot);
        if (gone)
        {
            return;
        }

        MarkGone();
        Detach();
    }

    /// <summary>Puts what was built apart into the scene: below a parent, or at its top.</summary>
    internal void Enter(SceneObject? newParent)
    {
        if (newParent != null)
        {
            Attach(newParent);
        }
        else
        {
            SetLive(true);
            Scenes.AddTop(this);
        }

        Moved();
        Refresh();
    }

    /// <summary>
    /// Brings the tree's "active in the tree" up to date, then runs the hooks that follow from it. A tree whose state stays
    /// as it was needs none.
    /// </summary>
    private void Refresh()
    {
        if (IsActiveNow() == ActiveInTree)
        {
            return;
        }

        var snapshot = TakeSnapshot();
        Mark(snapshot);
        foreach (var component in snapshot)
        {
            component.Refresh();
        }

        ReturnSnapshot(snapshot);
    }

    private bool IsActiveNow() => live && active && !releasing && !gone && (parent == null || parent.ActiveInTree);

    private void Mark(List<Component> changed)
    {
        var now = IsActiveNow();
        if (now == ActiveInTree)
        {
            return;
        }

        ActiveInTree = now;
        changed.AddRange(components);
        foreach (var child in children)
        {
            child.Mark(changed);
        }
    }

    private void Collect(List<Component> all)
    {
        all.AddRange(components);
        foreach (var child in children)
        {
            child.Collect(all);
        }
    }

    private void MarkGone()
    {
        gone = true;
        ActiveInTree = false;

        // What the last hooks added or moved here goes along. By index, since it has last hooks, too.
        for (var i = 0; i < components.Count; i++)
        {
            components[i].Finish();
        }

        for (var i = 0; i < children.Count; i++)
        {
            children[i].MarkGone();
        }
    }

    private void SetLive(bool value)
    {
        live = value;
        foreach (var child in children)
        {
            child.SetLive(value);
        }
    }

    private static List<Component> TakeSnapshot() => spareSnapshots.TryPop(out var spare) ? spare : new List<Component>();

    private static void ReturnSnapshot(List<Component> snapshot)
    {
        snapshot.Clear();
        spareSnapshots.Push(snapshot);
    }
}
