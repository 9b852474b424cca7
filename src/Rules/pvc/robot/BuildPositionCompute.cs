namespace Ostrel;

/// <summary>
/// Finds the place of the robot's next fighter. Lengths are thousandths of a world unit; the search works in the seat's
/// own coordinates, x across the build area and z away from the enemy.
/// </summary>
public partial class BuildPositionCompute
{
    /// <summary>Each fighter has ground of its own, so wide and so deep.</summary>
    public const int MonsterSize = 3000;

    private const int MonsterExtend = 1500;
    private const int QuarterSize = 750;
    private const int XCount = 9;
    private const int XWide = 27000;
    private const int XCountHalf1 = 5;
    private const int XCountHalf2 = 4;
    private const int ZCount44 = 16;
    private const int ZCount11 = 17;
    private const int MaxX = 25500;
    private const int MaxZ44 = 46500;
    private const int MaxZ11 = 49500;

    /// <summary>The first row for each wish: front, second, middle, back.</summary>
    private static readonly int[] zOffsets_ = [0, 1, 3, 4];

    /// <summary>True with the world position in <paramref name="result"/>.</summary>
    public bool compute(OstrelTableIF ltable, OstrelDef.RobotPlayer p, byte preferPosition, bool indentedPos, bool xueren, bool xueshanfeihu,
        bool forHero, OstrelDef.XAndZ? preferI, OstrelDef.XAndZ result)
    {
        prepare(ltable, p);
        return (p.ruleID == OstrelTable.TwoAgainstTwo && computeCorner(p, preferPosition, result))
            || (p.difficultyLevel < OstrelDef.DifficultyLevel.Normal && computeSimple(ltable, p, preferPosition, result))
            || compute_i(ltable, p, preferPosition, indentedPos, xueren, xueshanfeihu, forHero, preferI, result);
    }

    public void worldToLocal(OstrelDef.RobotPlayer p, int referX, int x, int z, OstrelDef.XAndZ result)
    {
        var seat = p.position - 1;
        result.x = referX != 0 ? p.XBorders[seat] - x + XWide : x - p.XBorders[seat];
        result.z = p.position % 2 == 1 ? p.ZBorders[seat] - z : z - p.ZBorders[seat];
    }

    public void localToWorld(OstrelTableIF ltable, OstrelDef.RobotPlayer p, int referX, int localX, int localZ, OstrelDef.XAndZ result)
    {
        ltable.check(localX > 0 && localZ >= 0);
        var seat = p.position - 1;
        result.x = p.XBorders[seat] + (referX != 0 ? XWide - localX : localX);
        result.z = p.position % 2 == 1 ? p.ZBorders[seat] - localZ : p.ZBorders[seat] + localZ;
    }

    /// <summary>Where the robot takes a seat's build area to be: its least and greatest corner. The maps lay it out there.</summary>
    public static (AstarDef.V2 from, AstarDef.V2 to) areaOf(byte seat, bool smallMap)
    {
        var (xBorders, zBorders) = bordersOf(smallMap);
        var (x, z) = (xBorders[seat - 1], zBorders[seat - 1]);
        var depth = (smallMap ? ZCount11 : ZCount44) * MonsterSize;
        return seat % 2 == 1 ? (new(x, z - depth), new(x + XWide, z)) : (new(x, z), new(x + XWide, z + depth));
    }

    /// <summary>By seat: the area's western edge, and the edge at which its rows begin.</summary>
    private static (int[] x, int[] z) bordersOf(bool smallMap) => smallMap
        ? ([49449, 49449, 49449, 49449, 198930, 198930, 198930, 198930], [148210, 148210, 148210, 148210, 148210, 148210, 148210, 148210])
        : ([35350, 35350, 161350, 161350, 252150, 252150, 378150, 378150], [158000, 41000, 158000, 41000, 158000, 41000, 158000, 41000]);

    /// <summary>The seat's place on the map and the player's own first row and side, kept for the battle.</summary>
    private static void prepare(OstrelTableIF ltable, OstrelDef.RobotPlayer p)
    {
        var alone = p.ruleID == OstrelTable.OneAgainstOne;
        if (p.XBorders == null)
        {
            (p.XBorders, p.ZBorders) = bordersOf(alone && p.logicVersion >= 7);
        }

        if (p.referZ.re < 0)
        {
            p.referZ.re = (int)(ltable.nowMS() % (rows(p.ruleID) - 8)) * MonsterSize + MonsterExtend;
        }

        if (p.referX.re < 0)
        {
            p.referX.re = (int)(ltable.nowMS() % 2);
        }
    }

    /// <summary>The weaker players take a free cell of the first row that has one.</summary>
    private bool computeSimple(OstrelTableIF ltable, OstrelDef.RobotPlayer p, byte preferPosition, OstrelDef.XAndZ result)
    {
        var taken = new HashSet<(int, int)>();
        for (var i = 0; i < p.monsters.count(); i++)
        {
            worldToLocal(p, p.referX.re, p.monsters.get(i).posX, p.monsters.get(i).posZ, result);
            taken.Add((result.x, result.z));
        }

        var free = new List<(int x, int z)>();
        var row = p.referZ.re / MonsterSize + (p.difficultyLevel == OstrelDef.DifficultyLevel.Easy ? preferPosition : 0);
        for (; row < rows(p.ruleID); row++)
        {
            for (var i = 0; i < XCount; i++)
            {
                if ((i + row + p.referZ.re + p.referX.re) % 3 == 0)
                {
                    continue;
                }

                var x = MonsterExtend + MonsterSize * i;
                for (var z = MonsterSize * row; z <= MonsterSize * (row + 1); z += MonsterSize)
                {
                    if (!taken.Contains((x, z)))
                    {
                        free.Add((x, z));
                    }
                }
            }

            if (free.Count > 0)
            {
                // The last one is never drawn.
                var (x, z) = free[free.Count == 1 ? 0 : (int)(ltable.nowMS() % (free.Count - 1))];
                localToWorld(ltable, p, p.referX.re, x, z, result);
                return true;
            }
        }

        return false;
    }

    private static int rows(int ruleID) => ruleID == OstrelTable.OneAgainstOne ? ZCount11 : ZCount44;

    private static int maxZ(int ruleID) => ruleID == OstrelTable.OneAgainstOne ? MaxZ11 : MaxZ44;
}
