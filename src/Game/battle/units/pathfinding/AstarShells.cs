/*
 * Declares what the rest of the battle code compiles against for path finding and view search:
 * obstacles, walking units, targets, drawing and monster searches. The methods, properties and
 * explicit constructors throw NotImplementedException when called, so no control passes from one
 * to another. State lives only in the fields, such as the obstacle and target admins, the planes
 * to the king and the view result buffer.
 */
namespace Ostrel.Game;

public partial class AstarObstacles
{
    public enum CheckResult
    {
        /// <summary>
        /// NoBlock is 0, so a CheckResult that was never assigned reads as NoBlock.
        /// </summary>
        NoBlock, OutOfPlane, ByMoving, ByStatic,
    }

    public static List<AstarDef.PlaneGridRange> planes => throw new NotImplementedException();
    public static AstarDef.PlaneGridRange pathToKing1_, pathToKing2_;
    public static void registerPlane(AstarDef.PlaneGridRange pgr) => throw new NotImplementedException();
    public static void initPlaneRange() => throw new NotImplementedException();
    public static void clear() => throw new NotImplementedException();
    public static bool inXAlongPlane(GridIndex centerAt) => throw new NotImplementedException();
    public static bool inArmorPlane(GridIndex centerAt) => throw new NotImplementedException();
    public static bool inNoSummonPlane(GridIndex centerAt) => throw new NotImplementedException();
    public static void getRangePlanes(GridIndex centerAt, ref AstarDef.PlaneGridRange[] planes, out int count) => throw new NotImplementedException();
    public static int inPlaneTypes(GridIndex centerAt, AstarDef.PlaneType type1, AstarDef.PlaneType type2) => throw new NotImplementedException();
    public static GridIndex[] computeOccupyOffset(int radius) => throw new NotImplementedException();
    /// <summary>
    /// resetAll and endStep call this last, once curCenterAt and nextCenterAt hold the new cell,
    /// and pass that same cell as stopAt.
    /// </summary>
    public void saveObs(AstarObjInPath obj, GridIndex stopAt) => throw new NotImplementedException();
    /// <summary>
    /// Callers run this while curCenterAt and nextCenterAt still name the old cells and overwrite
    /// them only afterwards. In the reverse order the unit would no longer know which cells it
    /// held.
    /// </summary>
    public void removeObs(AstarObjInPath obj, bool toRemoveNext) => throw new NotImplementedException();
    public bool inPlaneRange(GridIndex centerAt, int attackRadius) => throw new NotImplementedException();
}

public partial class AstarObjAdmin
{
    /// <summary>
    /// This field and targetAdmin_ start as null. Stopping a walking unit goes through both, so
    /// they must be set before that.
    /// </summary>
    public AstarObstacles obs_;
    public AstarTargetAdmin targetAdmin_;
    public StableIKeyHash<AstarObjInPath> objs() => throw new NotImplementedException();
    public bool getObjByID(int oid, out AstarObjInPath obj) => throw new NotImplementedException();
    public void addObjInGrid(AstarMonsterInGrid monster, ref AstarObjInPath obj) => throw new NotImplementedException();
    public void compute() => throw new NotImplementedException();
    /// <summary>
    /// moveOneFrame calls this when a unit has used up its positions and is still Going;
    /// inRangeToReach calls it when the stop distance has changed and the unit must walk on.
    /// </summary>
    public void registerNoPathObj(AstarObjInPath obj) => throw new NotImplementedException();
}

public partial class AstarObjInPath
{
    /// <summary>
    /// inRangeToReach ignores the result, because its unit is in state Reached and not Going.
    /// </summary>
    public bool stop(AstarObjAdmin objAdmin) => throw new NotImplementedException();
}

public partial class AstarMoveInfo
{
    public void resetAll(AstarObstacles obs, AstarObjInPath obj) => throw new NotImplementedException();

    /// <summary>
    /// The turn is planned from curRotationY, so pass the angle the unit has now:
    /// saveMoveStepPosition reads eulerAngleY before the first frame of the new step runs.
    /// </summary>
    public void saveRotationStep(int monsterID, int caller, int targetAngle, int curRotationY, bool targetAngleFromAstarMath) =>
        throw new NotImplementedException();
}

public partial class AstarTargetInfo
{
    public AstarTargetInfo(AstarDef.UserSetTarget target, V2 myPosV2, int attackRange, int myRadius) => throw new NotImplementedException();
}

public partial class AstarTargetAdmin
{
    public AstarTargetAdmin(AstarObjAdmin objAdmin) => throw new NotImplementedException();
    public void removeTargetInfo(long targetKey, int oid) => throw new NotImplementedException();
}

public class AstarBuildWalk
{
    public static AstarBuildWalk Instance => throw new NotImplementedException();

    public void findPath(PlayerController pc, int monsterID, V2 monsterPos, V2 targetPoint, out LinkedList<V2> routePoints) =>
        throw new NotImplementedException();
}

public static class AstarDraw
{
    public static readonly Vector4 GridLineColor = new(0.64444447f, 0.74509805f, 0.9843137f, 1);

    /// <summary>
    /// Has no fields, so a list of these carries nothing but its length.
    /// </summary>
    public struct DrawLineInfo
    {
    }

    public static void drawCircle(V2 centerPos, int radiusLen, float y, Vector4 color, List<DrawLineInfo> lines) => throw new NotImplementedException();
    public static void drawGridLines(AstarDef.PlaneGridRange plane, List<DrawLineInfo> lines) => throw new NotImplementedException();
}

public class AstartYRef : Component
{
    /// <summary>
    /// Null until assigned, as is m_stagingArea.
    /// </summary>
    public SceneObject[] m_refPoints;
    public SceneObject m_stagingArea;
    public static int kingPlaneY => throw new NotImplementedException();
    public static float yFor1v1(byte sendToPlayerPos, bool inStagingArea, V2 pos) => throw new NotImplementedException();
}

public partial class AstarViewCompute
{
    public class ViewResultList
    {
        /// <summary>
        /// Each instance allocates all 2048 slots at once, which makes a list worth keeping between
        /// searches.
        /// </summary>
        public AstarObjInView[] items = new AstarObjInView[2048];
        /// <summary>
        /// Starts at 0 while items.Length is 2048 from the beginning, so loop up to count and not
        /// to the array's length. Nothing in this class keeps the two in step.
        /// </summary>
        public int count;
    }

    public static int XAlongArmor => throw new NotImplementedException();
    public void addMonster(AstarMonsterInGrid m, string desc) => throw new NotImplementedException();
    public void removeMonster(AstarMonsterInGrid monster, bool toDestroy, string desc) => throw new NotImplementedException();
    public void stopMonster(int monsterID, string desc) => throw new NotImplementedException();
    public void monsterPosChange(Monster m) => throw new NotImplementedException();
    public void registerViewSearch(int monsterID, int walkTargetMonsterID, AstarMonsterSearch.MonsterInView callback, string desc) => throw new NotImplementedException();
    public void viewSearch() => throw new NotImplementedException();
    public void monsterFightedByChange(Monster m) => throw new NotImplementedException();
    public void battleStart() => throw new NotImplementedException();
    /// <summary>
    /// result is a ref: the caller must set it first, if only to null, and may hold a different
    /// object afterwards.
    /// </summary>
    public void searchSurroundings(Monster fromMonster, int distance, bool searchEnemy, int caller, ref ViewResultList result) => throw new NotImplementedException();
    public void searchMonsterInFanShapedArea(Monster fromMonster, int distance, bool searchEnemy, V2 dir, int angle, bool sweep, int caller, out List<Monster> monsters) => throw new NotImplementedException();
    public void searchFrontMonsters(Monster fromMonster, int distance, int wide, bool searchEnemy, V2 dir, int caller, out List<Monster> monsters) => throw new NotImplementedException();
    public AstarObjInView searchOneMonsterInRange(int monsterID, int distance, bool searchEnemy, int caller, ViewSearchFilter filter) => throw new NotImplementedException();
    public Monster searchMonsterInPosition(KingBattle.KingPos kingPos, byte builderPos, V2 v) => throw new NotImplementedException();
    public Monster mouseSelect(int curSelectMonsterID, V2 monsterPos) => throw new NotImplementedException();
    public void mouseSelectLogic(V2 clickPos, int curSelectMonsterID, V2 monsterPos, out bool noZeroY) => throw new NotImplementedException();
    /// <summary>
    /// attackRadiusOfNewMonster is a short, so an int needs a cast, and an unchecked one wraps
    /// above 32767: 40000 becomes -25536.
    /// </summary>
    public bool searchFreeSpace(Monster fromMonster, int perferredDistance, int maxDistance, short attackRadiusOfNewMonster, bool front, int needCount, out LinkedList<V2> result) => throw new NotImplementedException();
}
