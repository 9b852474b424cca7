namespace Ostrel.Engine;

/// <summary>How a material's shader draws. There is one object for each way, so that comparing them is cheap.</summary>
internal sealed class Surface
{
    internal static readonly Surface Plain = new() { Lit = true };

    private static readonly Surface unlit = new();
    private static readonly Surface transparent = new() { Blending = Blending.Over, Culled = false };
    private static readonly Surface additive = new() { Blending = Blending.Add, Culled = false };
    private static readonly Surface decal = new() { Lit = true, Blending = Blending.Over, LiesOnOthers = true };

    private static readonly Dictionary<string, Surface> known = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Diffuse"] = Plain,
        ["DoubleSideDiffuse"] = Plain.DoubleSided,
        ["DecalTexture"] = decal,
        ["Unlit"] = unlit,
        ["Transparent"] = transparent,
        ["Additive"] = additive,
        ["MobileAdditive"] = additive,
    };

    private Surface? doubleSided;
    private Surface? seeThrough;

    internal bool Lit { get; private init; }
    internal Blending Blending { get; private init; }
    internal bool Culled { get; private init; } = true;

    /// <summary>Drawn a little nearer than it is, because it lies on another surface.</summary>
    internal bool LiesOnOthers { get; private init; }

    /// <summary>Hides what is behind it although it is see-through: of a fading body only the front shows.</summary>
    internal bool KeepsDepth { get; private init; }

    internal Surface DoubleSided => !Culled ? this : doubleSided ??= new Surface
    {
        Lit = Lit,
        Blending = Blending,
        Culled = false,
        LiesOnOthers = LiesOnOthers,
        KeepsDepth = KeepsDepth,
    };

    internal Surface SeeThrough => Blending != Blending.None ? this : seeThrough ??= new Surface
    {
        Lit = Lit,
        Blending = Blending.Over,
        Culled = Culled,
        LiesOnOthers = LiesOnOthers,
        KeepsDepth = true,
    };

    /// <summary>Names may have others before them, as in "Game/Diffuse". Whatever is unknown is diffuse.</summary>
    internal static Surface Find(string shader) => known.GetValueOrDefault(shader[(shader.LastIndexOf('/') + 1)..], Plain);
    internal static bool Knows(string shader) => known.ContainsKey(shader);
}
