namespace Ostrel.Game;

/// <summary>What a template shows beside particles, as one effect has it: copies that go back to their pools.</summary>
internal sealed class EffectParts
{
    private readonly List<(SceneObject copy, SceneObject source)> parts = [];

    internal void take(IEffectHolder? holder, Vector3 position, Quaternion rotation, Vector3 size)
    {
        if (holder?.getRenderers() is not { Count: > 0 } sources)
        {
            return;
        }

        foreach (var source in sources)
        {
            source.CreatePool(ObjectPool.kMinPoolLength);
            var copy = source.Spawn(EffectBatcher.Root, true);
            copy.LocalScale = source.LocalScale * size;
            parts.Add((copy, source));
        }

        // A tail must not begin where the copy was last.
        bring(position, rotation, size);
        foreach (var (copy, _) in parts)
        {
            var renderer = copy.Need<Renderer>();
            (renderer as LineRenderer)?.Clear();
            renderer.Enabled = true;
            Tween.RestartAll(copy);
        }
    }

    internal void bring(Vector3 position, Quaternion rotation, Vector3 size)
    {
        foreach (var (copy, source) in parts)
        {
            copy.Place(position + Space.Rotate(rotation, source.LocalPosition * size), Space.Combine(rotation, source.LocalRotation));
        }
    }

    internal void release()
    {
        for (var i = parts.Count - 1; i >= 0; i--)
        {
            parts[i].copy.Recycle();
        }

        parts.Clear();
    }
}
