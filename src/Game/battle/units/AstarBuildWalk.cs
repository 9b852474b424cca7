/*
 * Builds the point list for a move inside the build areas. A short move is answered with the
 * target alone; otherwise findPath_i runs once from the walker and once from the target, and both
 * put their finds into one shared result list. Each run keeps its own Search, whose items are
 * keyed by block centre and linked to their parents. best then chooses one find, and
 * saveFindResult follows its parents back, puts the points into walking order, adds the exact
 * target and has right-angled corners cut.
 */
namespace Ostrel.Game;

/// <summary>
/// Plans the walk of a fighter that its player moves over the build areas, across as few blocks
/// of other fighters as it can. It searches from both ends and takes the better way.
/// </summary>
public class AstarBuildWalk
{
    private const int CellExt = 750;
    private const int StepDist = 1500;
    private const int DoubleStepDist = 3000;
    private const int QuadrupleStepDist = 6000;
    private const int MaxBlockCheckTimes = 500;
    private const int MaxRange = 30000;
    private const int MaxRoutePoints = 101;
    private const int LineShift = 75;

    private static readonly V2[] allDirs_ = [new(StepDist, 0), new(0, StepDist), new(-StepDist, 0), new(0, -StepDist)];
    private static AstarBuildWalk? ins_;

    public static AstarBuildWalk Instance => ins_ ??= new AstarBuildWalk();

    /// <summary>The ground of the walk: square blocks, each free or held by a fighter.</summary>
    internal interface Blocks
    {
        bool find(V2 point, out V2 center, out int usedBy);
    }

    private class BuildAreas(Barrack[] barracks) : Blocks
    {
        public bool find(V2 point, out V2 center, out int usedBy)
        {
            // The first area that holds the point answers, so the order of the array decides where
            // areas overlap. A usedBy of 0 means a free block; addBlock relies on that.
            foreach (var barrack in barracks)
            {
                var logic = barrack.logic;
                if (!logic.getBlockIndex(point.x, point.z, out var w, out var h))
                {
                    continue;
                }

                center = logic.getBlockCenter(w, h);
                usedBy = logic.blockUsedBy(w, h);
                return true;
            }

            center = default;
            usedBy = 0;
            return false;
        }
    }

    private class BlockInfo
    {
        /// <summary>The other fighters whose blocks lie under the walker.</summary>
        public readonly List<int> blockUsed = [];
        public bool inBarrack;
    }

    private class ItemInfo
    {
        /// <summary>
        /// Null for the item a search starts from. Following parents therefore ends there, and
        /// expand never gives the start a new parent.
        /// </summary>
        public ItemInfo? parent;
        public V2 point;

        /// <summary>The other fighters across whose blocks the way here leads.</summary>
        public List<int> pathBlocked = [];
        public BlockInfo? blockInfo;
        public long distToTarget;
        /// <summary>
        /// True while the item waits in the open list. It keeps expand from adding the same item
        /// twice when a better way to it turns up.
        /// </summary>
        public bool inOptionList;
        public byte steps;
    }

    private readonly record struct Result(ItemInfo item, bool reverse);

    /// <summary>One search: its ground, its end and what it has seen.</summary>
    private class Search
    {
        public required Blocks blocks;
        public int monsterID;
        public bool reverse;
        public V2 goal;
        public V2 min;
        public V2 max;
        public readonly List<ItemInfo> open = [];
        public readonly Dictionary<long, ItemInfo> visited = [];
        public required List<Result> results;
        public List<AstarDraw.DrawLineInfo>? lines;

        /// <summary>Both searches, and both colours of each, show beside each other.</summary>
        public void draw(ItemInfo? item, Vector4 colour)
        {
            // The start has no step that leads to it, and pick hands over null once the open list
            // is empty.
            if (lines == null || item?.parent == null)
            {
                return;
            }

            // The forward search draws green 75 and yellow 150 units to the positive side, the
            // reverse search the same distances to the negative side.
            var aside = reverse ? -LineShift : LineShift;
            var shift = colour == AstarDraw.Green ? new V2(aside, aside) : new V2(2 * aside, 2 * aside);
            lines.Add(new AstarDraw.DrawLineInfo(colour, item.parent.point + shift, item.point + shift));
        }
    }

    /// <summary>The points to walk in order; none when no way was found.</summary>
    /// <param name="lines">Takes what both searches have looked at: green the steps that they thought of, yellow those that they went on from.</param>
    public void findPath(PlayerController pc, int monsterID, V2 monsterPos, V2 targetPoint, out LinkedList<V2> routePoints, List<AstarDraw.DrawLineInfo>? lines = null) =>
        findPath(new BuildAreas(pc.getMyBarracks()), monsterID, monsterPos, targetPoint, out routePoints, lines);

    internal static void findPath(Blocks blocks, int monsterID, V2 monsterPos, V2 targetPoint, out LinkedList<V2> routePoints, List<AstarDraw.DrawLineInfo>? lines = null)
    {
        routePoints = new LinkedList<V2>();
        var dx = Math.Abs(targetPoint.x - monsterPos.x);
        var dz = Math.Abs(targetPoint.z - monsterPos.z);
        // Near targets are walked to directly, whatever stands between. Offsets of 3000 and 1500
        // qualify; 3000 and 3000 don't, because their sum reaches 6000.
        if (dx <= DoubleStepDist && dz <= DoubleStepDist && dx + dz < QuadrupleStepDist)
        {
            routePoints.AddLast(targetPoint);
            return;
        }

        var results = new List<Result>();
        // The forward search goes first, so its find wins a tie in best. Swapping the two calls
        // would change routes.
        findPath_i(blocks, monsterID, false, monsterPos, targetPoint, lines, results);
        findPath_i(blocks, monsterID, true, targetPoint, monsterPos, lines, results);
        if (best(results) is { } found)
        {
            saveFindResult(monsterPos, targetPoint, found, routePoints);
        }
    }

    private static void findPath_i(Blocks blocks, int monsterID, bool reverse, V2 from, V2 to, List<AstarDraw.DrawLineInfo>? lines, List<Result> results)
    {
        // A start outside the areas ends only this search; the other one can still find a way.
        if (!blocks.find(from, out var startBlock, out _))
        {
            Logger.Assert(false, "monsterPos:" + from);
            return;
        }

        // The search may leave the rectangle between its two ends by up to 30000 units, or 20
        // steps, on each side.
        var search = new Search
        {
            blocks = blocks,
            monsterID = monsterID,
            reverse = reverse,
            goal = to,
            min = new V2(Math.Min(from.x, to.x) - MaxRange, Math.Min(from.z, to.z) - MaxRange),
            max = new V2(Math.Max(from.x, to.x) + MaxRange, Math.Max(from.z, to.z) + MaxRange),
            results = results,
            lines = lines,
        };
        // The list may already hold finds of the first search, so only growth beyond this count
        // means success here.
        var found = results.Count;
        var inHand = new ItemInfo { point = from, distToTarget = V2.distSquare(from, to), inOptionList = true };
        search.visited[keyOf(startBlock)] = inHand;
        for (var picks = 0; inHand != null; picks++)
        {
            expand(search, inHand);
            // Checked after all four directions, so one expansion can add several finds for best
            // to compare. Counting the start, at most 501 items are expanded before the search
            // gives up.
            if (results.Count > found || picks == MaxBlockCheckTimes)
            {
                return;
            }

            inHand = pick(search.open);
            search.draw(inHand, AstarDraw.Yellow);
        }
    }

    /// <summary>
    /// The centre's z fills the upper half and x the lower. The cast to uint matters for a negative
    /// x: -750 sign-extended to 64 bits would set every upper bit and wipe out z.
    /// </summary>
    private static long keyOf(V2 blockCenter) => ((long)blockCenter.z << 32) | (uint)blockCenter.x;

    private static void expand(Search search, ItemInfo item)
    {
        foreach (var dir in allDirs_)
        {
            // Steps are taken from the item's own point, not from the block's centre, so all
            // points of a search lie whole steps away from its start.
            var point = item.point + dir;
            if (point.x < search.min.x || point.x > search.max.x || point.z < search.min.z || point.z > search.max.z ||
                !search.blocks.find(point, out var block, out _))
            {
                continue;
            }

            var isNew = !search.visited.TryGetValue(keyOf(block), out var known);
            // The item is stored before its ground is judged. A block that is turned down
            // therefore stays known, with its BlockInfo kept, and its corners aren't looked up
            // again.
            var next = known ?? (search.visited[keyOf(block)] = new ItemInfo());
            var ground = next.blockInfo ??= blockUsed(search, point);
            if (!ground.inBarrack)
            {
                continue;
            }

            if (isNew)
            {
                reach(search, next, ground, item, point);
                next.distToTarget = V2.distSquare(point, search.goal);
                next.inOptionList = true;
                search.open.Add(next);
            }
            else if (next.parent != null && isBetter(item, next.parent))
            {
                reach(search, next, ground, item, point);
                if (!next.inOptionList)
                {
                    next.inOptionList = true;
                    search.open.Add(next);
                }
            }

            // Near is enough, since saveFindResult adds the exact end itself.
            if (isNear(next.point, search.goal))
            {
                search.results.Add(new Result(next, search.reverse));
            }
        }
    }

    /// <summary>
    /// The number of fighters crossed outweighs length: 1 fighter in 20 steps beats 2 fighters in
    /// 5. Equal ways are not better, which keeps the earlier one.
    /// </summary>
    private static bool isBetter(ItemInfo a, ItemInfo b) => a.pathBlocked.Count != b.pathBlocked.Count
        ? a.pathBlocked.Count < b.pathBlocked.Count
        : a.steps < b.steps;

    private static bool isNear(V2 point, V2 goal)
    {
        var x = Math.Abs(point.x - goal.x);
        var z = Math.Abs(point.z - goal.z);
        // An offset of 1500 and 0 is near, but 1500 and 1500 is a full diagonal and is not.
        return x <= StepDist && z <= StepDist && x + z < DoubleStepDist;
    }

    private static void reach(Search search, ItemInfo item, BlockInfo ground, ItemInfo parent, V2 point)
    {
        item.parent = parent;
        item.point = point;
        item.steps = (byte)(parent.steps + 1);
        // Joins both lists without duplicates: a parent with 7 and 9 on ground held by 9 and 4
        // gives 7, 9, 4. FindAll makes a new list, so the parent's own stays as it was.
        item.pathBlocked = parent.pathBlocked.FindAll(id => !ground.blockUsed.Contains(id));
        item.pathBlocked.AddRange(ground.blockUsed);
        search.draw(item, AstarDraw.Green);
    }

    /// <summary>Fewest blocks of others, then nearest, then fewest steps, then the latest.</summary>
    private static ItemInfo? pick(List<ItemInfo> open)
    {
        var bestAt = -1;
        for (var i = 0; i < open.Count; i++)
        {
            // An equal item replaces the earlier one, so ties go to whichever entered the list
            // last. RemoveAt keeps the order of the rest, on which this depends.
            if (bestAt < 0 || !isWorse(open[i], open[bestAt]))
            {
                bestAt = i;
            }
        }

        if (bestAt < 0)
        {
            return null;
        }

        var item = open[bestAt];
        open.RemoveAt(bestAt);
        item.inOptionList = false;
        return item;
    }

    /// <summary>
    /// Distance to the goal counts before steps, so the search heads for its goal and its first
    /// find needn't be the shortest way.
    /// </summary>
    private static bool isWorse(ItemInfo a, ItemInfo b)
    {
        if (a.pathBlocked.Count != b.pathBlocked.Count)
        {
            return a.pathBlocked.Count > b.pathBlocked.Count;
        }

        return a.distToTarget != b.distToTarget ? a.distToTarget > b.distToTarget : a.steps > b.steps;
    }

    /// <summary>What lies under the four corners of a walker at a point.</summary>
    private static BlockInfo blockUsed(Search search, V2 point)
    {
        var info = new BlockInfo { inBarrack = true };
        // The corners lie 750 units out, so the walker covers a square 1500 wide. At (3000, 3000)
        // they run from 2250 to 3750 on both axes.
        addBlock(search, point + new V2(-CellExt, -CellExt), info);
        addBlock(search, point + new V2(CellExt, CellExt), info);
        addBlock(search, point + new V2(-CellExt, CellExt), info);
        addBlock(search, point + new V2(CellExt, -CellExt), info);
        return info;
    }

    private static void addBlock(Search search, V2 corner, BlockInfo info)
    {
        // One corner outside the areas is enough to rule the point out. The walker's own blocks
        // don't count, and a fighter under several corners counts once.
        if (!search.blocks.find(corner, out _, out var usedBy))
        {
            info.inBarrack = false;
        }
        else if (usedBy != 0 && usedBy != search.monsterID && !info.blockUsed.Contains(usedBy))
        {
            info.blockUsed.Add(usedBy);
        }
    }

    /// <summary>Among equals the first one found, which all clients must share.</summary>
    private static Result? best(List<Result> results)
    {
        Result? found = null;
        foreach (var result in results)
        {
            if (found is not { } before || isBetter(result.item, before.item))
            {
                found = result;
            }
        }

        return found;
    }

    private static void saveFindResult(V2 monsterPos, V2 target, Result result, LinkedList<V2> routePoints)
    {
        var item = result.item;
        if (item.parent == null || item.steps == 0)
        {
            return;
        }

        // The start of the search has no parent and is left out. A forward chain runs from target
        // to walker and must be turned round; a reverse chain already begins beside the walker.
        for (; item.parent != null && routePoints.Count < MaxRoutePoints; item = item.parent)
        {
            if (result.reverse)
            {
                routePoints.AddLast(item.point);
            }
            else
            {
                routePoints.AddFirst(item.point);
            }
        }

        // The item had a parent, so at least one point was added and First can't be null. Removing
        // it may empty the list, hence the null test that follows.
        if (routePoints.First!.Value == monsterPos)
        {
            routePoints.RemoveFirst();
        }

        if (routePoints.Last == null || routePoints.Last.Value != target)
        {
            routePoints.AddLast(target);
        }

        cutCorners(monsterPos, routePoints);
    }

    /// <summary>Right-angled corners are left out, so that the fighter walks across them.</summary>
    internal static void cutCorners(V2 monsterPos, LinkedList<V2> routePoints)
    {
        var before = monsterPos;
        // From (0, 0) the points (1500, 0), (1500, 1500), (3000, 1500), (3000, 3000) become (1500,
        // 1500), (3000, 3000). The last point is never a corner, so the target survives.
        for (var node = routePoints.First; node?.Next != null; node = node.Next)
        {
            var into = before - node.Value;
            var outOf = node.Next.Value - node.Value;
            before = node.Value;
            var corner = (into.x == 0 && into.z != 0 && outOf.x != 0 && outOf.z == 0) ||
                (into.z == 0 && into.x != 0 && outOf.z != 0 && outOf.x == 0);
            if (!corner)
            {
                continue;
            }
            // The next point is now reached at a slant, so it stays.
            node = node.Next;
            routePoints.Remove(node.Previous!);
            before = node.Value;
        }
    }
}
