/*
 * Shows path finding lines in the running battle by turning them into one mesh. OnUpdate waits for
 * a table and a participant, creates the PathLines on first use and then rebuilds the mesh once
 * for each logic frame, however often the screen is drawn. AstarDraw hands back a colour and then
 * segments, so the colour field carries the last one into add.
 */
namespace Ostrel.Game;

/// <summary>Draws the lines of path finding over the field, as flat ribbons in one mesh.</summary>
public sealed class PathLinesView : Component
{
    private const float HalfWidth = 0.04f;

    private static readonly Material surface = new() { Name = "Path lines", Shader = "Unlit", Culling = false };

    private readonly MeshBuilder builder_ = new();
    private PathLines? lines_;
    private MeshRenderer renderer_;
    private Vector4 colour;
    private int frame_;

    protected override void OnCreated()
    {
        // Whoever asks for the lines may stand among the windows.
        renderer_ = new SceneObject("Path lines").Add<MeshRenderer>();
        renderer_.CastsShadow = false;
        renderer_.Material = surface;
    }

    protected override void OnUpdate()
    {
        if (ComputeContext.battleManager.table is not { } table || Participant.getInstance is not { } scene || frame_ == LogicTime.frameCount)
        {
            return;
        }

        frame_ = LogicTime.frameCount;
        lines_ ??= new PathLines(scene.Object.Parent!);
        builder_.Clear();
        AstarDraw.drawGizmos(lines_.now(table), colour => this.colour = colour, add);
        renderer_.Mesh = builder_.Build("Path lines");
    }

    protected override void OnDestroyed()
    {
        lines_?.Dispose();
        renderer_.Object.ReleaseNow();
    }

    private void add(Vector3 from, Vector3 to)
    {
        var along = to - from;
        if (along.LengthSquared() > 0)
        {
            // The side lies flat on the ground at a right angle to the line: along (3, 0, 0) gives
            // (0, 0, -0.04), so the ribbon is 0.08 wide.
            var side = Vector3.Normalize(new Vector3(along.Z, 0, -along.X)) * HalfWidth;
            builder_.Quad(from - side, to - side, to + side, from + side, colour);
        }
    }
}
