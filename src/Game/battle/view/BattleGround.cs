namespace Ostrel.Game;

/// <summary>
/// The land on which a battle takes place. It is made from what the map says about it: where units walk, build and gather,
/// and where trees stand. Without a window nobody needs it.
/// </summary>
public sealed partial class BattleGround : Component
{
    /// <summary>How far the land goes on behind the last path.</summary>
    private const float Margin = 110;

    private readonly record struct Area(float West, float South, float East, float North)
    {
        public static Area Of(SceneObject thing)
        {
            Vector3 middle = thing.Position, half = thing.LocalScale / 2;
            return new Area(middle.X - half.X, middle.Z - half.Z, middle.X + half.X, middle.Z + half.Z);
        }

        public bool Contains(float x, float z) => x > West && x < East && z > South && z < North;

        public Area Wider(float by) => new(West - by, South - by, East + by, North + by);
    }

    /// <param name="Circle">The largest circle in the area, instead of all of it.</param>
    private readonly record struct Plane(string Name, Area Area, bool Circle)
    {
        public bool Contains(float x, float z)
        {
            if (!Area.Contains(x, z) || !Circle)
            {
                return Area.Contains(x, z);
            }
            float radius = (Area.East - Area.West) / 2, dx = x - Area.West - radius, dz = z - Area.South - radius;
            return dx * dx + dz * dz < radius * radius;
        }
    }

    private readonly List<Plane> planes = [];
    private readonly List<Area> buildAreas = [];
    private readonly List<Area> pits = [];
    private Area land;

    protected override void OnStarted()
    {
        if (Window.Current != null)
        {
            StartRoutine(build());
        }
    }

    private IEnumerator build()
    {
        // The map knows its heights only when all of it has started.
        yield return null;
        SceneObject scene = Object.Parent;
        collect(scene);
        MeshBuilder meadow = new(), paths = new(), things = new();
        layMeadow(meadow);
        layPaths(paths);
        placeThings(things, scene);
        show("Meadow", meadow, false);
        show("Paths", paths, false);
        show("Things", things, true);
    }

    private void show(string name, MeshBuilder surface, bool castsShadow)
    {
        if (surface.Empty)
        {
            return;
        }
        var renderer = new SceneObject(name, Object).Add<MeshRenderer>();
        renderer.Mesh = surface.Build(name);
        renderer.CastsShadow = castsShadow;
    }

    private void collect(SceneObject scene)
    {
        foreach (var range in scene.GetAllInTree<AstarMoveRange>(true))
        {
            // The two cover ground that others have laid.
            if (range.Object.Name is not ("ArmorPlane" or "no_summon"))
            {
                planes.Add(new Plane(range.Object.Name, Area.Of(range.Object), range.m_circle));
            }
        }
        buildAreas.AddRange(scene.GetAllInTree<Barrack>(true).Select(static area => Area.Of(area.Object)));
        pits.AddRange(sceneryOf(scene, "WoodStageFloor").Select(Area.Of));
        land = planes.Select(static plane => plane.Area).Aggregate(static (all, area) => new Area(
            Math.Min(all.West, area.West), Math.Min(all.South, area.South), Math.Max(all.East, area.East), Math.Max(all.North, area.North)));
    }

    private bool isPaved(float x, float z) => planes.Exists(plane => plane.Contains(x, z));

    /// <summary>World height of where a unit stands.</summary>
    private float heightAt(float x, float z)
    {
        const byte WestSeat = 1, EastSeat = 5;
        byte seat = x < (land.West + land.East) / 2 ? WestSeat : EastSeat;
        return MonsterPosition.computeY(seat, false, new V2((int)(x * 1000), (int)(z * 1000))) / 1000f;
    }

    private static IEnumerable<SceneObject> sceneryOf(SceneObject top, string name) => top.Children.SelectMany(child =>
        child.Parent.Name == "Scenery" && child.Name.StartsWith(name) ? [child] : sceneryOf(child, name));

    /// <summary>A corner of a regular polygon around the origin, clockwise from the north.</summary>
    private static Vector3 onCircle(int corner, int corners) => new(MathF.Sin(corner * MathF.Tau / corners), 0, MathF.Cos(corner * MathF.Tau / corners));

    /// <summary>Evenly spread between 0 and 1, and the same for the same place in every battle.</summary>
    private static float chance(int x, int z, int purpose)
    {
        uint mixed = (uint)(x * 73856093 ^ z * 19349663 ^ purpose * 83492791);
        mixed = (mixed ^ mixed >> 13) * 0x5bd1e995;
        return (mixed ^ mixed >> 15) % 10007 / 10007f;
    }

    private static Vector4 lit(Vector4 colour, float light) => new(colour.X * light, colour.Y * light, colour.Z * light, 1);
}
