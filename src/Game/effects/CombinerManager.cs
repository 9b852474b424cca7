namespace Ostrel.Game;

/// <summary>Combines the units' renderers of one material.</summary>
public partial class CombinerManager
{
    public static bool removeRenderer(MeshRenderer meshRender) => throw new NotImplementedException();
    public static bool addRenderer(MeshRenderer meshRender) => throw new NotImplementedException();
}
