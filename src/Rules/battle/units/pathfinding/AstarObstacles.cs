using System.Diagnostics.CodeAnalysis;

namespace Ostrel;

/// <summary>Where units may walk: the ground of the battle's scene, and the cells on it that the units themselves hold.</summary>
public partial class AstarObstacles
{
    private static AstarGround ground => Battle.Current.ground;

    internal static AstarDef.PlaneGridRange? pathToKing1_ => ground.pathToKing1;
    internal static AstarDef.PlaneGridRange? pathToKing2_ => ground.pathToKing2;
    internal static bool planesIndexed => ground.isIndexed;

    public static List<AstarDef.PlaneGridRange> planes => ground.planes;

    public static void registerPlane(AstarDef.PlaneGridRange pgr) => ground.register(pgr);

    internal static int nextPlaneID() => ++ground.lastPlaneID;

    public static void initPlaneRange() => ground.index();

    public static bool inXAlongPlane(GridIndex centerAt) =>
        inPlaneTypes(centerAt, AstarDef.PlaneType.MiddlePlane, AstarDef.PlaneType.MiddlePlane) == 1;

    public static bool inArmorPlane(GridIndex centerAt) => ground.inArmorPlane(centerAt);

    public static bool inNoSummonPlane(GridIndex centerAt) => ground.inNoSummonPlane(centerAt);

    public static void getRangePlanes(GridIndex centerAt, [NotNull] ref AstarDef.PlaneGridRange[]? planes, out int count) =>
        ground.getRangePlanes(centerAt, ref planes, out count);

    public static int inPlaneTypes(GridIndex centerAt, AstarDef.PlaneType type1, AstarDef.PlaneType type2) =>
        ground.inPlaneTypes(centerAt, type1, type2);

    public static bool isOnPlane(GridIndex cell) => ground.holds(cell.x, cell.z);

    /// <summary>Whether a unit of that radius value fits on the ground there. Two opposite corners decide.</summary>
    public bool inPlaneRange(GridIndex centerAt, int attackRadius)
    {
        var half = (attackRadius + 1) / 2;
        return ground.holds(centerAt.x + half, centerAt.z + half) && (half == 0 || ground.holds(centerAt.x - half, centerAt.z - half));
    }
}
