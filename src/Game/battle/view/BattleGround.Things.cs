/*
 * Adds the scenery to a single mesh builder, on top of the land that the rest of the class
 * describes. placeThings first follows the scene, with groves, trees to fell, portals, gates and
 * the kings' rooms, and then fills the free space with growWilderness and sowFlowers. Models go
 * through place, while carpets, flags and flowers are built from single triangles. isPaved,
 * heightAt and meadowPoint keep things off the ways and on the ground, so planes, pits and land
 * must be known before.
 */
namespace Ostrel.Game;

// Trees, rocks, flowers and gates.
public sealed partial class BattleGround
{
    private const int Flowers = 1400;

    private static readonly Vector4[] petals = [new(0.98f, 0.93f, 0.62f, 1), new(0.96f, 0.62f, 0.62f, 1), new(0.94f, 0.94f, 0.98f, 1), new(0.72f, 0.66f, 0.93f, 1)];

    private static readonly Vector4 west = new(0.27f, 0.50f, 0.86f, 1);
    private static readonly Vector4 east = new(0.85f, 0.30f, 0.25f, 1);
    private static readonly Vector4 trim = new(0.93f, 0.76f, 0.30f, 1);

    private void placeThings(MeshBuilder things, SceneObject scene)
    {
        foreach (var grove in sceneryOf(scene, "Grove"))
        {
            // The grove's scale is its diameter, hence the half.
            plant(things, grove.Position, grove.LocalScale.X / 2);
        }
        foreach (var tree in scene.GetAllInTree<FellerSpawner>(true).SelectMany(static forest => forest.the_forest.Children))
        {
            // The lumberjack stands where the map has the tree, and fells it.
            place(things, "tree", tree.Position + tree.Forward * 1.7f, tree.Yaw, 0.62f);
        }
        foreach (var portal in scene.GetAllInTree<PortalMonitor>(true))
        {
            // It stands across the way to the king, on the small map at the foot of his stairs.
            Vector3 foot = portal.Object.Position;
            place(things, "portal", foot with { Y = heightAt(foot.X, foot.Z) }, SceneSwitcher.is1V1 ? 90 : 0, 1.3f);
        }
        foreach (var gate in scene.GetAllInTree<CreepSpawner>(true))
        {
            place(things, "portal", gate.Object.Position + new Vector3(0, 0, 3), 180, 1.1f);
        }
        if (scene.GetInTree<KingLoad>(true) is { } kings)
        {
            // The scene may name the kings in either order; the one with the smaller X gets the
            // western colour.
            bool firstIsWest = kings.m_kingPosition1.Position.X < kings.m_kingPosition2.Position.X;
            layThroneRoom(things, kings.m_kingPosition1.Position, firstIsWest ? west : east);
            layThroneRoom(things, kings.m_kingPosition2.Position, firstIsWest ? east : west);
        }
        growWilderness(things);
        sowFlowers(things);
    }

    /// <summary>A carpet in the side's colour, and posts with its flags around.</summary>
    private void layThroneRoom(MeshBuilder things, Vector3 king, Vector4 colour)
    {
        const float Radius = 5, Inner = 4.3f, Reach = 10.5f;
        // The carpet lies 0.03 above the pavement, which is itself raised by Kerb; at equal height
        // the two would flicker.
        Vector3 middle = king + new Vector3(0, Kerb + 0.03f, 0);
        const int Corners = 16;
        for (int i = 0; i < Corners; i++)
        {
            Vector3 from = onCircle(i, Corners), to = onCircle(i + 1, Corners);
            things.Triangle(middle, middle + from * Inner, middle + to * Inner, colour);
            things.Quad(middle + from * Inner, middle + from * Radius, middle + to * Radius, middle + to * Inner, trim);
        }
        foreach (var (x, z) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
        {
            Vector3 foot = king + new Vector3(x * Reach, 0, z * Reach);
            // A corner without pavement at about the king's height gets no flag, as its post would
            // hang in the air or stand on the stairs.
            if (isPaved(foot.X, foot.Z) && Math.Abs(heightAt(foot.X, foot.Z) - king.Y) < 0.5f)
            {
                raiseFlag(things, foot, colour);
            }
        }
    }

    private static void raiseFlag(MeshBuilder things, Vector3 foot, Vector4 colour)
    {
        const float Height = 5.2f;
        addBox(things, foot + new Vector3(0, 0.35f, 0), new Vector3(1.1f, 0.7f, 1.1f), stone);
        addBox(things, foot + new Vector3(0, Height / 2, 0), new Vector3(0.22f, Height, 0.22f), trim);
        Vector3 top = foot + new Vector3(0.1f, Height - 0.2f, 0), low = top - new Vector3(0, 1.5f, 0), tip = (top + low) / 2 + new Vector3(2.4f, -0.1f, 0.3f);
        // The cloth is drawn once in each winding, so that it is seen from both sides.
        things.Triangle(top, tip, low, colour);
        things.Triangle(low, tip, top, colour);
    }

    private static void addBox(MeshBuilder things, Vector3 middle, Vector3 size, Vector4 colour)
    {
        // Stretches the shared box by size around middle. raiseFlag passes half the height as the
        // middle's Y and so counts on a box one unit high, centred on its origin.
        Mesh box = Mesh.Box;
        for (int i = 0; i < box.Triangles.Length; i += 3)
        {
            things.Triangle(corner(i), corner(i + 1), corner(i + 2), colour);
        }

        Vector3 corner(int i) => middle + box.Positions[box.Triangles[i]] * size;
    }

    private void place(MeshBuilder things, string model, Vector3 position, float yaw, float scale)
    {
        // A model that yields nothing is left out, and the rest of the scenery is still built.
        if (Model.Load(model) is { } figure)
        {
            things.Add(figure.Mesh, position, yaw, scale);
        }
    }

    private void plant(MeshBuilder things, Vector3 middle, float radius)
    {
        const int Trees = 7;
        for (int i = 0; i < Trees; i++)
        {
            // A sunflower's seeds spread as evenly as trees do.
            float turn = i * 2.4f + middle.X, reach = radius * MathF.Sqrt(i / (float)Trees) * 1.2f;
            // The root spreads the trees evenly over the area: the first stands in the middle, the
            // last at about 1.11 times the radius. Since middle.X is part of the angle, groves are
            // turned differently.
            Vector3 spot = middle + new Vector3(MathF.Cos(turn) * reach, 0, MathF.Sin(turn) * reach);
            if (!isPaved(spot.X, spot.Z))
            {
                place(things, kindOfTree((int)spot.X, (int)spot.Z), spot, turn * 57, 0.6f + 0.4f * chance((int)spot.X, (int)spot.Z, 3));
            }
        }
    }

    /// <summary>
    /// The division drops the remainder, so trees of one kind stand together in patches: x from 24
    /// to 47 counts as 1 throughout.
    /// </summary>
    private static string kindOfTree(int x, int z) => chance(x / 24, z / 24, 4) < 0.5f ? "pine" : "tree";

    /// <summary>The further from the field, the denser the wood.</summary>
    private void growWilderness(MeshBuilder things)
    {
        const int Raster = 9;
        for (int x = (int)(land.West - Margin); x < land.East + Margin; x += Raster)
        {
            for (int z = (int)(land.South - Margin); z < land.North + Margin; z += Raster)
            {
                // Each spot is shifted within its cell of 9 units, which hides the raster, and
                // meadowPoint puts it on the hill.
                Vector3 spot = meadowPoint(x + 8 * chance(x, z, 5), z + 8 * chance(x, z, 6));
                float outside = Math.Max(Math.Max(land.West - spot.X, spot.X - land.East), Math.Max(land.South - spot.Z, spot.Z - land.North));
                float luck = chance(x, z, 7);
                // The first 6 units around the land stay free. Beyond them the limit for luck
                // grows with the distance, from 0.35 at 9 units to 0.75 at 45, so ever fewer spots
                // are skipped.
                if (outside < 6 || luck > 0.25f + outside / 90)
                {
                    continue;
                }
                // The same luck that passed the limit picks the model. The limit is above 0.3
                // everywhere here, so distance never thins out the rocks, only the trees.
                string model = luck < 0.06f ? "rock" : kindOfTree(x, z);
                place(things, model, spot, 360 * luck, 0.7f + 0.6f * chance(x, z, 8));
            }
        }
    }

    private void sowFlowers(MeshBuilder things)
    {
        Area field = land.Wider(16);
        // The field reaches 2 units beyond the level part of the meadow, so flowers also need
        // their height from meadowPoint.
        for (int i = 0; i < Flowers; i++)
        {
            float x = field.West + (field.East - field.West) * chance(i, 1, 9), z = field.South + (field.North - field.South) * chance(i, 2, 10);
            // Spots on pavement or in a pit are dropped without replacement, so Flowers is an
            // upper limit. The extra 0.5 keeps them out of the stones around a pit, which reach
            // 0.32 outwards.
            if (isPaved(x, z) || pits.Exists(pit => pit.Wider(0.5f).Contains(x, z)))
            {
                continue;
            }
            Vector3 spot = meadowPoint(x, z);
            bool blooms = chance(i, 3, 11) < 0.35f;
            tuft(things, spot, blooms ? 0.16f : 0.3f, blooms ? petals[i % petals.Length] : lit(grass, 0.8f));
        }
    }

    /// <summary>Three blades, or petals, around a point.</summary>
    private static void tuft(MeshBuilder things, Vector3 spot, float size, Vector4 colour)
    {
        for (int i = 0; i < 3; i++)
        {
            // A step of 2.1 radians is about a third of a turn, so three blades go once around the
            // spot.
            float turn = i * 2.1f + spot.X;
            Vector3 aside = new(MathF.Cos(turn) * size, 0, MathF.Sin(turn) * size), forward = new(-aside.Z, 0, aside.X);
            Vector3 tip = spot + forward * 0.8f + new Vector3(0, size * 1.3f, 0);
            // Both windings are needed for a flat blade to show from either side.
            things.Triangle(spot - aside * 0.5f, tip, spot + aside * 0.5f, colour);
            things.Triangle(spot + aside * 0.5f, tip, spot - aside * 0.5f, colour);
        }
    }
}
