namespace Ostrel.Game;

/// <summary>
/// Lays square cells over the ground that its renderer marks, a few at a time, and can step onto the one under the pointer.
/// </summary>
public sealed class FighterRestGround : Component
{
    private const float CellSize = 1.5f, HalfCell = 0.75f;
    private const float SecondsPerCell = 0.06f;

    /// <summary>Moves the ground to the cell under the pointer, if there is one.</summary>
    [NoCaller("for a ground that follows the pointer; today's stay where they lie")]
    public void checkSelection()
    {
        if (CameraHelper.getPointerRay(out var ray) && Collider.Nearest(ray, float.MaxValue, out var hit))
        {
            Object.Position = hit.Collider.Object.Position;
        }
    }

    protected override void OnCreated()
    {
        var renderer = Get<MeshRenderer>();
        if (renderer != null)
        {
            renderer.Enabled = false;
            StartRoutine(layCells(renderer.WorldBounds));
        }
    }

    /// <summary>What is left over beside the columns is shared between both edges; rows begin at the edge.</summary>
    private IEnumerator layCells(Bounds area)
    {
        var size = area.Extents * 2;
        var columns = (int)(size.X / CellSize);
        var rows = (int)(size.Z / CellSize);
        var scale = Object.WorldScale;
        var first = area.Centre - area.Extents + new Vector3(HalfCell + size.X % CellSize / 2, 0, HalfCell);
        for (var cell = 0; cell < columns * rows; cell++)
        {
            yield return Wait.Seconds(SecondsPerCell);
            var node = new SceneObject("Node" + (cell + 1), Object)
            {
                Position = first + new Vector3(cell % columns * CellSize, 0, cell / columns * CellSize),
            };
            node.Add<BoxCollider>().Size = new Vector3(CellSize / scale.X, 0, CellSize / scale.Z);
        }
    }
}
