/*
 * Visits each map in MapsPart.Maps and writes a JSON plan of its planes, sides, arena and seats.
 * PlanOf puts the plan together from the scene, while SideOf and ArenaOf read Battle.Current,
 * which must therefore belong to the map being visited.
 */
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Ostrel.Pack;

/// <summary>Takes out of the battle maps what a battle's result depends on, for the server's referees, who load no scenes.</summary>
public sealed class MapPlansPart : AssetPart
{
    /// <summary>
    /// System.Text.Json leaves public fields out unless told otherwise; properties without a setter
    /// are skipped.
    /// </summary>
    private static readonly JsonSerializerOptions plain = new() { IncludeFields = true, IgnoreReadOnlyProperties = true };

    public override void Run(Workshop shop)
    {
        foreach (var (name, type) in MapsPart.Maps)
        {
            // The plan is built and serialized inside the callback, while the scene is being
            // visited.
            MapsPart.Visit(name, type, scene => shop.Write(MapPlan.fileOf(name), JsonSerializer.Serialize(PlanOf(scene), plain)));
        }
    }

    private static MapPlan PlanOf(SceneObject scene)
    {
        // The order by pid fixes each plane's place in the plan. The arena's areas are stored as
        // indexes into this same order, so both must come from this array.
        var planes = scene.GetAllInTree<AstarMoveRange>(true).Select(static range => (Thing: range.Object, Plane: range.pgr)).OrderBy(static range => range.Plane.pid).ToArray();
        return new MapPlan
        {
            planes = [.. planes.Select(static range => new MapPlan.Plane
            {
                name = range.Thing.Name, from = range.Plane.fromIndex, to = range.Plane.toIndex, centre = range.Plane.centerAt, radius = range.Plane.radius,
            })],
            west = SideOf(KingBattle.KingPos.West),
            east = SideOf(KingBattle.KingPos.East),
            arena = ArenaOf([.. planes.Select(static range => range.Plane)]),
            seats = [.. scene.GetInTree<Participant>()!.players.Select(static seat => seat.plan())],
        };
    }

    /// <summary>
    /// A side without slopes gets an empty list and a staging height of 0.
    /// </summary>
    private static MapPlan.Side SideOf(KingBattle.KingPos pos)
    {
        var side = Battle.Current.side(pos);
        return new MapPlan.Side
        {
            king = side.kingPlace,
            slopes = [.. (side.slopes?.points ?? []).Select(static point => new MapPlan.Slope { at = point.pt, height = point.y, alongX = point.xExtend })],
            stagingHeight = side.slopes?.stagingHeight ?? 0,
        };
    }

    /// <summary>
    /// The two areas are positions in planes; IndexOf gives -1 for a range that isn't among them.
    /// </summary>
    private static MapPlan.Arena ArenaOf(AstarDef.PlaneGridRange[] planes)
    {
        var ground = Battle.Current.pkGround;
        return new MapPlan.Arena
        {
            centre = ground.center, east = ground.east, west = ground.west, way = ground.wayPoints,
            eastArea = Array.IndexOf(planes, ground.eastRange()), westArea = Array.IndexOf(planes, ground.westRange()),
        };
    }
}
