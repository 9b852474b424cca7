namespace Ostrel.Game;

/// <summary>What all build areas share.</summary>
public sealed partial class BarrackManager : MonoSingleton<BarrackManager>
{
    /// <summary>The surface of a fighter's footprint.</summary>
    public Material chassis_material = new() { Name = "Footprint", Shader = "Transparent", Culling = false };

    public static Material getChassisMaterial() => Instance.chassis_material;

    /// <summary>Shows the local player where he may build, see <see cref="Barrack.setOutline"/>.</summary>
    public static void setOutline(float duration)
    {
        foreach (var area in View.PlayerManager.Instance.CurrentPlayer is { } seat && seat.Alive() ? seat.barracks : [])
        {
            area.setOutline(duration);
        }
    }
}
