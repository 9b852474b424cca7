/*
 * Builds a battle with units on eight lanes and advances it one logic frame at a time. The
 * constructor sets up the static battle state and the ground before it makes the path finder and
 * the units. Frame then runs the path finder, lets units end their fights, and raises the frame
 * count. The units steer themselves through the callbacks Arrived and See, which set a new target
 * and mark that a way was begun. WaysBegun collects and clears those marks, so it belongs after
 * each frame whose ways are wanted.
 */
using V2 = Ostrel.AstarDef.V2;

namespace Ostrel.Bench;

/// <summary>
/// Units of both sides on the big map's ground. On half of the lanes they march to the king and back,
/// on the others creeps meet the fighters of the lane.
/// </summary>
internal sealed class Crowd
{
    /// <summary>
    /// In thousandths of a scene unit, as the points of the ways are; LayGround divides by 1000.
    /// </summary>
    private const int MapWidth = 440500;
    private readonly List<Unit> units = [];
    private readonly AstarPathBehaviour path;

    public Crowd(int unitsPerLane)
    {
        // This state is static, so a second Crowd replaces the manager and table of the first.
        SceneSwitcher.change(SceneSwitcher.k4V4, null, null);
        Ostrel.Battle.startAnew();
        ComputeContext.battleManager = new BattleManager { table = new Table() };
        ComputeContext.battleManager.table.roundInfo.step_ = AstarPathBehaviour.BattleState;
        LayGround(false);
        LayGround(true);
        path = new AstarPathBehaviour();
        for (var lane = 0; lane < 8; lane++)
        {
            for (var i = 0; i < unitsPerLane; i++)
            {
                // The count before adding makes the ids consecutive from 1000, and WaysBegun looks
                // the units up by them.
                units.Add(new Unit(1000 + units.Count, lane, i, unitsPerLane));
            }
        }
    }

    /// <summary>
    /// The rectangles are written for one half of the map and mirrored for the other: the middle of
    /// lane1 at 48.5 becomes 392.
    /// </summary>
    private static void LayGround(bool east)
    {
        void Plane(string name, float fromX, float fromZ, float toX, float toZ)
        {
            var middle = (fromX + toX) / 2;
            var ground = new SceneObject(name)
            {
                Position = new Vector3(east ? MapWidth / 1000f - middle : middle, 0, (fromZ + toZ) / 2),
                LocalScale = new Vector3(toX - fromX, 1, toZ - fromZ),
            };
            ground.Add<AstarMoveRange>();
        }

        Plane("lane1", 35, 100, 62, 160);
        Plane("lane2", 35, 39, 62, 99);
        Plane("lane3", 161, 100, 188, 160);
        Plane("lane4", 161, 39, 188, 99);
        // Closes the gap between z 99 and 100 that lane1 and lane2, and lane3 and lane4, leave
        // between them, and touches PathToKing.
        Plane("MiddlePlane", 35, 87, 188, 112);
        Plane("ArmorPlane", 35, 87, 188, 112);
        Plane("PathToKing", 102, 99, 121, 212);
        Plane("plateau", 92, 200, 131, 240);
    }

    /// <summary>
    /// The count rises last, so Think compares the end of a fight with the same frame number that
    /// the path finder ran under.
    /// </summary>
    public void Frame()
    {
        path.fixedUpdate(ComputeContext.battleManager);
        Think();
        LogicTime.incFrameCount();
    }

    private void Think()
    {
        foreach (var unit in units)
        {
            unit.Think();
        }
    }

    /// <summary>The ways that units began in this frame: to the next place, to an enemy, or back.</summary>
    public List<PlainAstar.Request> WaysBegun()
    {
        var ways = new List<PlainAstar.Request>();
        foreach (var unit in units)
        {
            var obj = AstarPathBehaviour.objAdmin_.objs()[unit.Monster.monsterID]!;
            // TakeBegun is asked first, so the mark is cleared even when the object has no target
            // and nothing is added.
            if (unit.TakeBegun() && obj.target != null)
            {
                ways.Add(new PlainAstar.Request(obj.move.curCenterAt, AstarDef.pointToGrid(obj.target.targetMovedTo)));
            }
        }

        return ways;
    }

    /// <summary>A creep walks its way and then starts anew at its beginning; a fighter goes back to its place after each fight.</summary>
    private sealed class Unit
    {
        private readonly AstarCylinderObject handle = new();
        private readonly AstarDef.UserSetTarget target = new();
        private readonly AgentAndTransform point = new() { transformName = "point" };
        /// <summary>
        /// One point for a fighter, its place; four for a creep, from its start to the king.
        /// </summary>
        private readonly V2[] way;
        private readonly bool fights;
        /// <summary>
        /// Index of the point in the way that the unit is heading for.
        /// </summary>
        private int at;
        /// <summary>
        /// The frame in which the fight ends, or 0 while there is none.
        /// </summary>
        private int fightsUntil;
        private bool begun;

        public Monster Monster { get; }

        public Unit(int id, int lane, int index, int count)
        {
            // Odd lanes fight. Every second unit there is a fighter: of 125 units 63 are fighters
            // and 62 creeps.
            fights = lane % 2 == 1;
            var fighter = fights && index % 2 == 0;
            var x = lane % 4 < 2 ? 48500 : 174500;
            // Five columns, from -5400 to 5400 in steps of 2700.
            var aside = (index % 5 - 2) * 2700;
            V2[] toKing = [new V2(x + aside, fights ? 44000 : 155000), new V2(x, fights ? 93000 : 106000), new V2(111500, 105500), new V2(111500, 206000)];
            way = fighter ? [new V2(x + 2 * aside, fights ? 50000 + index * 350 : 150000 - index * 350)] : toKing;
            if (lane >= 4)
            {
                // Mirrors the way just as LayGround mirrors the ground, so it stays on the planes.
                way = Array.ConvertAll(way, point => new V2(MapWidth - point.x, point.z));
            }

            var kind = new MonsterBasic
            {
                name = fighter ? "fighter" : "creep",
                type = fighter ? MonsterBasic.Type.PLAYER_MONSTER : MonsterBasic.Type.COMPUTER_MONSTER,
                hp = 100,
                mp = 100,
                attackRange = 100 + index % 4 * 60,
                attackRadius = 2 + index % 3,
                skillNames = [],
            };
            Monster = new Monster(id, kind, KingBattle.KingPos.Unk, (byte)(lane + 1));
            // PlaceOnWay moves the index to the leg on which the creep stands, so it has to run
            // after the way is set and before GoOn.
            Monster.setPosition(fighter ? way[0] : PlaceOnWay(index, count, aside), false);
            handle.setMonster(null, Monster);
            GoOn();
        }

        /// <summary>Creeps are under way from the first frame on, one behind the other.</summary>
        private V2 PlaceOnWay(int index, int count, int aside)
        {
            static int Length(V2 a, V2 b) => Math.Abs(a.x - b.x) + Math.Abs(a.z - b.z);
            var left = 0;
            for (var i = 1; i < way.Length; i++)
            {
                left += Length(way[i - 1], way[i]);
            }

            // The index is below the count, so the rest is shorter than the way and the loop ends
            // on a leg. Unit 52 of 125 in lane 0 gets 88608 of 213000; the first leg takes 49000,
            // and it stands 39608 into the second.
            left = (int)((long)left * index / count);
            while (left >= Length(way[at], way[at + 1]))
            {
                // Arguments are evaluated from left to right: the first is the old point, the
                // second the one after it.
                left -= Length(way[at], way[++at]);
            }

            var from = way[at];
            var to = way[at + 1];
            var length = Length(from, to);
            var place = new V2(from.x + (int)((long)(to.x - from.x) * left / length), from.z + (int)((long)(to.z - from.z) * left / length));
            // The middle leg runs mainly along x, the others along z; the shift goes across the
            // direction of march.
            return at == 1 ? place + new V2(0, aside) : place + new V2(aside, 0);
        }

        /// <summary>Whether it began a way since it was last asked.</summary>
        public bool TakeBegun()
        {
            var taken = begun;
            begun = false;
            return taken;
        }

        public void Think()
        {
            if (fightsUntil == 0 || LogicTime.frameCount < fightsUntil)
            {
                return;
            }

            // Cleared before GoOn, because See ignores enemies as long as this is not 0.
            fightsUntil = 0;
            Monster.exitFight();
            GoOn();
        }

        /// <summary>
        /// Aims at the next point, or again at the last one, which sends a fighter back to its only
        /// place. The view search is started anew each time on lanes that fight.
        /// </summary>
        private void GoOn()
        {
            if (fights)
            {
                AstarMonsterSearch.startViewSearch(Monster.monsterID, 0, See, "bench");
            }

            if (at + 1 < way.Length)
            {
                at++;
            }

            point.transformPos_ = way[at];
            // See points this same object at an enemy, so type and target are both set again here.
            target.type = AstarDef.TargetType.WayPoint;
            target.target = point;
            target.nextWayPoint = at + 1 < way.Length ? way[at + 1] : default;
            handle.setTarget(target, Arrived, "bench");
            begun = true;
        }

        private void See(AgentAndTransform enemy)
        {
            if (fightsUntil != 0)
            {
                return;
            }

            target.type = AstarDef.TargetType.Monster;
            target.target = enemy;
            handle.setTarget(target, Arrived, "bench");
            begun = true;
        }

        private void Arrived(AgentAndTransform reached, AstarDef.ReachState state)
        {
            if (reached.monster != null)
            {
                Monster.enterFight(reached.monster);
                // A fight lasts 100 to 199 frames depending on the id, so they do not all end
                // together: unit 1057 fights for 157.
                fightsUntil = LogicTime.frameCount + 100 + Monster.monsterID % 100;
                return;
            }

            if (at == way.Length - 1)
            {
                // A way of one point: the fighter is back at its place and waits there for See.
                if (at == 0)
                {
                    return;
                }

                // The creep is set at the first point, and GoOn then aims at the second.
                at = 0;
                handle.stopAt(Monster, way[0], 0, "bench");
            }

            GoOn();
        }
    }
}
