/*
 * Draws a coloured square on the blocks of a build area that are in use. OnUpdate reads the state
 * of the blocks from the area in each frame and compares it with what is shown; paint builds a new
 * mesh only when they differ. The area must be set before the first update.
 */
namespace Ostrel.Game;

/// <summary>Marks the blocks of a build area on which fighters stand, while somebody places another one.</summary>
public sealed class TakenBlocks : Component
{
    private const float Block = BarrackLogic.kSegmentLength / 1000f, Above = 0.07f, Gap = 0.05f;

    private static readonly Vector4 taken = new(0.66f, 0.27f, 0.23f, 0.45f);

    public BarrackLogic area;

    private MeshRenderer renderer_;

    /// <summary>The blocks that are shown as taken, column by column.</summary>
    private bool[] shown = [];

    protected override void OnCreated()
    {
        renderer_ = Object.Add<MeshRenderer>();
        renderer_.SharedMaterial = BarrackManager.getChassisMaterial();
        renderer_.CastsShadow = false;
    }

    protected override void OnUpdate()
    {
        // Blocks lie in one array, column after column: with a height of 4, index 6 is column 1,
        // row 2. paint uses the same order.
        var now = new bool[area.width_segment * area.height_segment];
        for (var i = 0; i < now.Length; i++)
        {
            // Whoever is in hand may be put back.
            now[i] = area.blockUsedBy(i / area.height_segment, i % area.height_segment) is not 0 and var holder && holder != AgentMoveController.movingID;
        }

        // Compares the contents, not the arrays. At first shown is empty, so an area with blocks
        // is painted on its first update.
        if (!now.AsSpan().SequenceEqual(shown))
        {
            shown = now;
            paint();
        }
    }

    private void paint()
    {
        MeshBuilder marks = new();
        for (var i = 0; i < shown.Length; i++)
        {
            if (shown[i])
            {
                // The gap is taken off at both edges, which leaves 0.1 between the squares of
                // neighbouring blocks.
                const float Half = Block / 2 - Gap;
                var middle = AstarDef.v2ToV3(area.getBlockCenter(i / area.height_segment, i % area.height_segment), 0) with { Y = Above };
                marks.Quad(middle + new Vector3(-Half, 0, -Half), middle + new Vector3(-Half, 0, Half), middle + new Vector3(Half, 0, Half),
                    middle + new Vector3(Half, 0, -Half), taken);
            }
        }

        // Replaces the whole mesh, so squares of blocks that became free vanish without being
        // removed one by one.
        renderer_.Mesh = marks.Build("Taken blocks");
    }
}
