namespace Ostrel.Game;

/// <summary>What all build areas share.</summary>
public sealed partial class BarrackManager : MonoSingleton<BarrackManager>
{
    /// <summary>The surface of a fighter's footprint.</summary>
    public Material chassis_material = new() { Name = "Footprint", Shader = "Transparent", Culling = false };

    public static Material getChassisMaterial() => Instance.chassis_material;
}
