namespace Ostrel.Engine;

// Look-ups. They include the object itself and go depth first in child order.
public sealed partial class SceneObject
{
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T wanted)
            {
                return wanted;
            }
        }

        return null;
    }

    /// <summary>A component without which the object makes no sense, because its template always has it.</summary>
    public T Need<T>() where T : class => Get<T>() ?? throw new InvalidOperationException($"{Name} has no {typeof(T).Name}");

    public T? GetInAncestors<T>() where T : class
    {
        for (var here = this; here != null; here = here.parent)
        {
            if (here.Get<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>The first one on active objects, or on hidden ones too.</summary>
    public T? GetInTree<T>(bool hiddenToo = false) where T : class => hiddenToo || IsShown() ? FirstBelow<T>(hiddenToo) : null;

    public List<T> GetAllInTree<T>(bool hiddenToo = false) where T : class
    {
        var found = new List<T>();
        if (hiddenToo || IsShown())
        {
            AddBelow(found, hiddenToo);
        }

        return found;
    }

    /// <summary>A direct child.</summary>
    public SceneObject? Child(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name)
            {
                return child;
            }
        }

        return null;
    }

    /// <summary>Names with "/" between them; ".." is the parent and "." the object itself.</summary>
    public SceneObject? ChildByPath(string path)
    {
        var here = this;
        foreach (var step in path.Split('/'))
        {
            here = step switch
            {
                "." or "" => here,
                ".." => here.parent,
                _ => here.Child(step),
            };
            if (here == null)
            {
                return null;
            }
        }

        return here;
    }

    /// <summary>Anywhere below.</summary>
    public SceneObject? Below(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name)
            {
                return child;
            }

            if (child.Below(name) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    internal void AddBelow<T>(List<T> found, bool hiddenToo) where T : class
    {
        foreach (var component in components)
        {
            if (component is T wanted)
            {
                found.Add(wanted);
            }
        }

        foreach (var child in children)
        {
            if (hiddenToo || child.active)
            {
                child.AddBelow(found, hiddenToo);
            }
        }
    }

    internal T? FirstBelow<T>(bool hiddenToo) where T : class
    {
        if (Get<T>() is { } here)
        {
            return here;
        }

        foreach (var child in children)
        {
            if ((hiddenToo || child.active) && child.FirstBelow<T>(hiddenToo) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Templates are never active in the tree, yet what is switched on in them can be found from inside.</summary>
    internal bool IsShown()
    {
        for (var here = this; here != null; here = here.parent)
        {
            if (!here.active)
            {
                return false;
            }
        }

        return true;
    }
}
