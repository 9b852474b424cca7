/*
 * Moves two points along crossing loops and draws their trails as one mesh. Both trails compute
 * their own data in OnUpdate, which merges it and hands the result to the first trail alone. While
 * F4 is held, OnUpdate calls makeView instead and leaves the trails as they are.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class Ribbons : Exhibit
{
    public override string About => "two ribbons along the ways of two points, drawn as one; F4 shows their material on a square";
    public override float BestMoment => 2.5f;

    public override void Show()
    {
        Studio.Build(new Vector3(0, 9, -9), 45, 45);
        new SceneObject("Ribbons").Add<TwoWays>();
    }

    private sealed class TwoWays : Component
    {
        /// <summary>
        /// Points and counts go to the trails by reference and carry the state of the ribbons from
        /// one frame to the next, so they must outlive OnUpdate.
        /// </summary>
        private readonly PathTrailRenderer.Point[][] points = [new PathTrailRenderer.Point[2], new PathTrailRenderer.Point[2]];
        private readonly int[] counts = new int[2];
        private PathTrailRenderer[] trails = [];

        protected override void OnCreated()
        {
            trails = [Object.Add<PathTrailRenderer>(), new SceneObject("Other", Object).Add<PathTrailRenderer>()];
            (trails[0].colors, trails[0].widths, trails[0].lifeTime) = ([new(1, 0.9f, 0.4f, 1), new(1, 0.4f, 0.1f, 0.8f), new(0.8f, 0.1f, 0.3f, 0)], [0.7f, 0.4f, 0], 1.4f);
            // Comes after the colours, widths and lifetime are set; the second trail is given none
            // of its own, only the cloneWithData call.
            trails[0].initRenderer();
            trails[0].cloneWithData(trails[1]);
        }

        protected override void OnUpdate()
        {
            if (Input.IsHeld(Key.F4))
            {
                trails[0].makeView();
                return;
            }

            var ribbon = PathTrailRenderer.MeshData.Create();
            for (var i = 0; i < trails.Length; i++)
            {
                var turn = Frame.Time * (2.2f + i * 0.6f) + i * MathF.PI;
                // One swing in x goes with two in z, which makes a figure of eight 6.4 wide and
                // 3.6 deep. The ribbons lie at heights 0.2 and 0.7.
                var place = new Vector3(MathF.Sin(turn) * 3.2f, 0.2f + i * 0.5f, MathF.Sin(turn * 2) * 1.8f);
                PathTrailRenderer.MeshData.Merge(trails[i].updateTrailRendererData(place, Space.Turn(0, turn * 57, 0), ref points[i], ref counts[i]), ref ribbon);
            }

            trails[0].setMeshDatas(ribbon);
        }
    }
}
