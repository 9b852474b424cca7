/*
 * Measures the things placed in a map against the figures that the battle computes with, and
 * reports what doesn't fit. CheckSeat takes one seat at a time and hands its way and heights to
 * CheckWay and CheckHeight; CheckDistances compares seats with each other. CheckBigMap and
 * CheckSmallMap hold the rules for two different layouts, and CheckKings and CheckArena look at
 * the kings and the duelling ground. They share the fields scene, seats and planes, which must be
 * filled before. Positions are compared partly in world units and partly in thousandths of them,
 * so mind the factor of 1000.
 */
using V2 = Ostrel.AstarDef.V2;

namespace Ostrel.Pack;

// What stands on the ground: seats, ways, kings and the arena.
public sealed partial class MapRules
{
    /// <summary>Farther than any unit sees, in world units: enemies are looked for across lanes.</summary>
    private const float SightOfUnits = 21;

    /// <summary>A point counts as reached from so far away, in thousandths of a world unit.</summary>
    private const int ReachOfPoints = 5400;

    /// <summary>A corner is cut from so many cells before the waypoint.</summary>
    private const int CornerCells = 9;

    /// <summary>More than one side can have in a battle.</summary>
    private const int UnitsOfASide = 400;

    /// <summary>
    /// Takes the seat's number besides the seat itself, because the build area and the ground's
    /// height are computed from the number.
    /// </summary>
    private void CheckSeat(PlayerController seat, byte number)
    {
        var (from, to) = BuildPositionCompute.areaOf(number, SceneSwitcher.is1V1);
        var area = seat.barracks[0];
        // Only the first barrack is held against the computer's area, and its corners must match
        // exactly, to the thousandth.
        V2 least = AstarDef.v3ToV2(area.bounds.Min), most = AstarDef.v3ToV2(area.bounds.Max);
        if (least != from || most != to)
        {
            Report(area.Object, $"spans {least} to {most}, but the computer builds from {from} to {to}");
        }

        foreach (var place in seat.barracks)
        {
            // A fighter covers two by two blocks and stands in their middle.
            int x = (int)(place.bounds.Extents.X * 1000) - BarrackLogic.kSegmentLength, z = (int)(place.bounds.Extents.Z * 1000) - BarrackLogic.kSegmentLength;
            var middle = PointOf(place.Object);
            // Tests the four outermost spots where a fighter's middle can stand, one segment
            // inside the barrack's edges. If one of these is off the plane, fighters could be
            // placed beyond the ground.
            if (new[] { (-x, -z), (-x, z), (x, -z), (x, z) }.Any(corner => !AstarObstacles.isOnPlane(AstarDef.pointToGrid(new(middle.x + corner.Item1, middle.z + corner.Item2)))))
            {
                Report(place.Object, "reaches beyond the ground");
            }
        }

        var gate = seat.creep_spawner.Object;
        var gathering = seat.portal_monitor.teleporter;
        NeedRoom(gate, CreepSpawnerLogic.kRangeX, CreepSpawnerLogic.kRangeZ, "where creeps come in");
        NeedRoom(gathering, SceneSwitcher.is1V1 ? 7000 : 14000, SceneSwitcher.is1V1 ? 5000 : 9000, "where fighters gather");
        // The cells that a unit can walk to from the gate are gathered once and serve for all the
        // places below.
        var reached = ReachedFrom(PointOf(gate));
        foreach (var place in seat.creep_spawner.waypoints.Append(seat.portal_monitor.Object).Append(seat.leak_monster_monitor.Object).Append(gathering))
        {
            if (!reached.Contains(AstarDef.pointToGrid(PointOf(place))))
            {
                Report(place, $"is out of reach for a unit of radius {LargestRadius} from {seat.Name}'s {gate.Name}");
            }
        }

        CheckWay(seat.creep_spawner);
        CheckHeight(area.Object, number);
        CheckHeight(gathering, number);
        CheckHeight(seat.creep_spawner.waypoints[^1], number);
        // A seat without a spawner or a forest counts as having no trees.
        var trees = seat.Object.GetInTree<FellerSpawner>()?.the_forest?.Children.Count ?? 0;
        if (trees < lumberjacks)
        {
            Report(seat.Object, $"has {trees} trees for {lumberjacks} lumberjacks");
        }
    }

    /// <summary>
    /// Follows the way leg by leg, beginning at the gate, and compares each waypoint with the place
    /// before it.
    /// </summary>
    private void CheckWay(CreepSpawner gate)
    {
        var before = gate.Object;
        foreach (var waypoint in gate.waypoints)
        {
            V2 a = PointOf(before), b = PointOf(waypoint);
            // Both axes must be within reach, so the zone is a square and not a circle: 5000 off
            // in x and 5400 in z counts as reached, 6000 in z doesn't.
            if (Math.Abs(a.x - b.x) <= ReachOfPoints && Math.Abs(a.z - b.z) <= ReachOfPoints)
            {
                Report(waypoint, $"counts as reached already at {before.Name}");
            }

            // Only the distance in z counts here. LongestLeg is in world units, the points are in
            // thousandths.
            if (Math.Abs(a.z - b.z) > LongestLeg * 1000)
            {
                Report(waypoint, $"stands more than {LongestLeg} from {before.Name}");
            }

            // The next leg starts here.
            before = waypoint;
        }
    }

    /// <summary>The battle computes heights by itself; the scene must show things where units will stand.</summary>
    private void CheckHeight(SceneObject place, byte seat)
    {
        var height = MonsterPosition.computeY(seat, false, PointOf(place)) / 1000f;
        // Leaves room for rounding: at a computed height of 2, a place at 2.005 passes and one at
        // 2.02 is reported.
        if (Math.Abs(height - place.Position.Y) > 0.01f)
        {
            Report(place, $"lies at height {place.Position.Y}, but units stand there at {height}");
        }
    }

    /// <summary>Where units of a seat fight before they mix with others: from the creeps' entry to the end of its build area.</summary>
    private void CheckDistances()
    {
        var lanes = seats.Select(seat => seat.barracks[0].bounds.With(new Bounds(seat.creep_spawner.Object.Position, new Vector3(CreepSpawnerLogic.kRangeX / 1000f, 0, 0)))).ToArray();
        for (var i = 0; i < lanes.Length; i++)
        {
            // With j below i each pair is compared once, and no lane with itself.
            for (var j = 0; j < i; j++)
            {
                // The small allowance lets a gap meant to be exactly 21 pass despite rounding.
                if (Distance(lanes[i], lanes[j]) < SightOfUnits - 0.01f)
                {
                    Report(seats[i].Object, $"lies so close to {seats[j].Name} that units see each other across their lanes");
                }
            }
        }
    }

    /// <summary>
    /// Gives the larger of the gaps along x and z, not the diagonal: gaps of 10 and 12 give 12.
    /// Centres 30 apart with extents of 4 and 5 leave 21. The result is negative only when the
    /// boxes overlap on both axes.
    /// </summary>
    private static float Distance(Bounds a, Bounds b) =>
        Math.Max(Math.Abs(a.Centre.X - b.Centre.X) - a.Extents.X - b.Extents.X, Math.Abs(a.Centre.Z - b.Centre.Z) - a.Extents.Z - b.Extents.Z);

    private void CheckBigMap()
    {
        var toKing = PlanesNamed("PathToKing", 2);
        var bars = PlanesNamed("MiddlePlane", 2);
        // A square path is reported here, while a square bar passes below.
        foreach (var path in toKing.Where(path => path.Object.LocalScale.X >= path.Object.LocalScale.Z))
        {
            Report(path.Object, "must be longer in z than in x");
        }

        foreach (var bar in bars.Where(bar => bar.Object.LocalScale.X < bar.Object.LocalScale.Z))
        {
            Report(bar.Object, "must be at least as long in x as in z");
        }

        foreach (var armour in PlanesNamed("ArmorPlane", 2))
        {
            // Both ends must lie on the same bar. As ranges are rectangles, the rest of the armour
            // plane then lies on it too.
            if (!bars.Any(bar => bar.pgr.containsWithEnds(armour.pgr.fromIndex) && bar.pgr.containsWithEnds(armour.pgr.toIndex)))
            {
                Report(armour.Object, "counts only on a MiddlePlane");
            }
        }

        foreach (var area in seats.SelectMany(seat => seat.barracks))
        {
            // Compares only x, so an area counts as beside a path however far off it is in z. With
            // a path 10 wide and an area reaching 8 to each side, centres less than 13 apart are
            // reported; at 13 they merely touch.
            if (toKing.Any(path => Math.Abs(path.Object.Position.X - area.bounds.Centre.X) < path.Object.LocalScale.X / 2 + area.bounds.Extents.X))
            {
                Report(area.Object, "lies beside a PathToKing: whoever fights there gives up his enemies");
            }
        }

        // The first two waypoints are corners, and the second needs a third to lead on to, so each
        // way must have at least three.
        foreach (var gate in seats.Select(seat => seat.creep_spawner))
        {
            CheckCorner(gate.Object, gate.waypoints[0], gate.waypoints[1]);
            CheckCorner(gate.waypoints[0], gate.waypoints[1], gate.waypoints[2]);
        }
    }

    /// <summary>
    /// Reports a wrong count but still returns what it found, so callers must cope with any number
    /// of planes. A count of 0 demands that there is none.
    /// </summary>
    private AstarMoveRange[] PlanesNamed(string name, int count)
    {
        var found = Array.FindAll(planes, plane => plane.Name == name);
        if (found.Length != count)
        {
            fault(name, $"exists {found.Length} times instead of {count}");
        }

        return found;
    }

    /// <summary>Units turn at a waypoint where the plane that they come from crosses the one that leads on.</summary>
    private void CheckCorner(SceneObject before, SceneObject corner, SceneObject next)
    {
        V2 origin = PointOf(before), point = PointOf(corner);
        var cell = AstarDef.pointToGrid(point);
        var nextCell = AstarDef.pointToGrid(PointOf(next));
        // Armour planes lie on top of a MiddlePlane and would otherwise count as a third plane at
        // the crossing.
        var crossing = Array.FindAll(planes, plane => plane.Name != "ArmorPlane" && plane.pgr.contains(cell));
        if (crossing.Length != 2)
        {
            Report(corner, $"lies on {crossing.Length} planes instead of the two that cross there");
            return;
        }

        // The plane that also holds the next waypoint is the one that leads on; the other is the
        // one that units come from.
        var onward = Array.Find(crossing, plane => plane.pgr.contains(nextCell));
        if (onward == null)
        {
            Report(corner, $"shares no plane with {next.Name}");
            return;
        }

        var range = onward.pgr;
        var other = crossing[crossing[0] == onward ? 1 : 0].pgr;
        // The longer side of the onward plane tells its direction, and a square one counts as
        // running along x.
        var alongX = range.toIndex.x - range.fromIndex.x >= range.toIndex.z - range.fromIndex.z;
        // Counts cells from the corner back to the edge of the crossing on the side that units
        // come from, across the onward plane. Coming from lower z to a corner in cell 50, with
        // planes that begin at 40 and 10, the crossing begins at 40 and the room is 10, which
        // passes; a beginning at 41 leaves 9 and is reported.
        var room = alongX
            ? origin.z < point.z ? cell.z - Math.Max(range.fromIndex.z, other.fromIndex.z) : Math.Min(range.toIndex.z, other.toIndex.z) - cell.z
            : origin.x < point.x ? cell.x - Math.Max(range.fromIndex.x, other.fromIndex.x) : Math.Min(range.toIndex.x, other.toIndex.x) - cell.x;
        if (room <= CornerCells)
        {
            Report(corner, $"stands {room} cells from the edge over which units come to the crossing; it takes more than {CornerCells}");
        }
    }

    private void CheckSmallMap()
    {
        PlanesNamed("PathToKing", 0);
        // The pattern matches only when exactly two rooms were found, so a wrong count is reported
        // once and the distance is skipped. The gap is the distance of the centres in x less half
        // of each width: 40 apart and 20 wide each leaves 20, which is too close.
        if (PlanesNamed("king_battle_room", 2) is [var west, var east]
            && Math.Abs(east.Object.Position.X - west.Object.Position.X) - (east.Object.LocalScale.X + west.Object.LocalScale.X) / 2 < SightOfUnits)
        {
            Report(east.Object, "lies so close to the other king that those who attack them see each other");
        }

        PlanesNamed("no_summon", 2);
        var waypoints = seats.SelectMany(seat => seat.creep_spawner.waypoints).ToArray();
        foreach (var way in planes.Where(plane => plane.Name.Contains("path_to_wp")))
        {
            // Path and waypoint are matched by the last character of their names alone, so
            // renaming either can break the pair.
            if (!waypoints.Any(waypoint => waypoint.Name[^1] == way.Name[^1]))
            {
                Report(way.Object, "leads to a waypoint that doesn't exist");
            }
        }

        if (MonsterPosition.kingPlaneY <= 0)
        {
            fault("Heights", "the kings' ground must lie above the lanes");
        }
    }

    /// <summary>
    /// Kings look south. They turn to the left more slowly than to the right once it is more than a quarter, so attackers behind
    /// one shoulder would cost one side more health than the other.
    /// </summary>
    private void CheckKings()
    {
        const float Before = 5;

        var kings = scene.GetInTree<KingLoad>()!;
        var ends = seats.Select(seat => seat.creep_spawner.waypoints[^1].Position).ToArray();
        foreach (var king in new[] { kings.m_kingPosition1, kings.m_kingPosition2 })
        {
            // Takes the end of a way that lies nearest to the king and wants it at least 5 lower
            // in z: for a king at 20, an end at 15 passes and one at 16 is reported.
            if (ends.MinBy(end => Vector3.Distance(end, king.Position)).Z > king.Position.Z - Before)
            {
                Report(king, "is attacked from the side, but must have the end of the way before him");
            }
        }
    }

    private void CheckArena()
    {
        var arena = scene.GetInTree<PKManager>()!.Object;
        foreach (var side in new[] { "East", "West" })
        {
            var camp = arena.Child(side)?.Get<AstarMoveRange>();
            if (camp == null)
            {
                Report(arena, $"has no camp '{side}'");
                // The remaining checks need the camp's plane.
                continue;
            }

            var range = camp.pgr;
            // The outermost cells don't count: a range from 0 to 21 on both axes has 20 by 20
            // inner cells, just enough for 400 units, while 0 to 20 has only 361.
            if ((range.toIndex.x - range.fromIndex.x - 1) * (range.toIndex.z - range.fromIndex.z - 1) < UnitsOfASide)
            {
                Report(camp.Object, $"has no room for {UnitsOfASide} units");
            }

            CheckHeight(camp.Object, 1);
            // Both camps must reach the centre, each by its own search; an arena without a child
            // named Center skips this.
            if (arena.Child("Center") is { } centre && !ReachedFrom(PointOf(camp.Object)).Contains(AstarDef.pointToGrid(PointOf(centre))))
            {
                Report(centre, $"is out of reach from the camp '{side}'");
            }
        }
    }
}
