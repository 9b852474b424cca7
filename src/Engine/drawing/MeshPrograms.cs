namespace Ostrel.Engine;

/// <summary>The programs that draw meshes, each compiled when something first needs it.</summary>
internal sealed class MeshPrograms
{
    /// <summary>
    /// What a battle comes to need sooner or later: bodies and other things that are solid, cast shadows, have a texture, fade or shine.
    /// </summary>
    private static readonly int[] likely = [.. new[] { 3, 0 }.SelectMany(static form => new[] { 4, 16 | 128 | 256, 8 | 16 | 128 | 256, 16 | 32 | 128 | 256, 8 | 32 | 256, 8 | 32 | 64 | 256 }.Select(way => form | way))];

    private readonly Dictionary<int, ShaderProgram> known = new();

    internal ShaderProgram For(Batch batch, bool oneBoneEach, bool depthOnly, bool shaded = false, bool hazy = false)
    {
        var key = (batch.Skinned ? 1 : 0) | (batch.Skinned && oneBoneEach ? 2 : 0) | (depthOnly ? 4 : 0);
        if (!depthOnly)
        {
            key |= (batch.Texture != null ? 8 : 0) | (batch.Surface.Lit ? 16 : 0) | (batch.Surface.Blending != Blending.None ? 32 : 0) | (batch.Surface.Blending == Blending.Add ? 64 : 0)
                | (batch.Surface.Lit && shaded ? 128 : 0) | (hazy ? 256 : 0);
        }

        if (!known.TryGetValue(key, out var program))
        {
            known.Add(key, program = Make(key));
        }

        return program;
    }

    /// <summary>Compiles one more of the likely ones; false when all are there.</summary>
    internal bool PrepareNext()
    {
        foreach (var key in likely)
        {
            if (!known.ContainsKey(key))
            {
                known.Add(key, Make(key));
                return true;
            }
        }

        return false;
    }

    private static ShaderProgram Make(int key)
    {
        ReadOnlySpan<string> features = ["SKINNED", "ONE_BONE", "DEPTH_ONLY", "TEXTURED", "LIT", "SEE_THROUGH", "ADDED", "SHADED", "HAZY"];
        var wanted = "";
        for (var i = 0; i < features.Length; i++)
        {
            if ((key >> i & 1) != 0)
            {
                wanted += features[i] + " ";
            }
        }

        return new ShaderProgram("surface.vert", (key & 4) != 0 ? "depth.frag" : "surface.frag", wanted);
    }
}
