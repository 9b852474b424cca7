namespace Ostrel.Engine;

// Copies of templates, and of anything else in the scene.
public sealed partial class SceneObject
{
    /// <summary>
    /// Copies the object with its tree and the components' authored fields; references inside the tree point into the copy.
    /// Name, parent, and position and rotation in the world are set before the hooks run. Without a placement the copy has
    /// the template's below its new parent. Without a name it is called after the template, with "(Clone)" behind it.
    /// </summary>
    public SceneObject Copy(string? name = null, SceneObject? parent = null, Vector3? position = null, Quaternion? rotation = null)
    {
        var copy = CopyApart();
        copy.Name = name ?? Name + "(Clone)";
        if (position != null)
        {
            copy.localPosition = parent?.ToLocal(position.Value) ?? position.Value;
        }

        if (rotation != null)
        {
            copy.localRotation = parent == null ? rotation.Value : Space.Combine(Space.Inverse(parent.Rotation), rotation.Value);
        }

        copy.Enter(parent);
        return copy;
    }

    /// <summary>A copy that is not in the scene yet.</summary>
    internal SceneObject CopyApart()
    {
        var copies = new Dictionary<object, object>();
        var copy = CopyTree(copies);
        foreach (var (original, made) in copies)
        {
            if (original is Component component)
            {
                Authored.Copy(component, (Component)made, copies);
            }
        }

        return copy;
    }

    private SceneObject CopyTree(Dictionary<object, object> copies)
    {
        var copy = new SceneObject(Name, live: false)
        {
            Layer = Layer,
            active = active,
            localPosition = localPosition,
            localRotation = localRotation,
            localScale = localScale,
        };
        copies.Add(this, copy);
        foreach (var component in components)
        {
            copies.Add(component, copy.Add((Component)Activator.CreateInstance(component.GetType(), nonPublic: true)!));
        }

        foreach (var child in children)
        {
            child.CopyTree(copies).Attach(copy);
        }

        return copy;
    }
}
