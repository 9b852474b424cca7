namespace Ostrel;

/// <summary>
/// Two against two: each player builds in one lane and has to guard the next one, too. Both lead round the corner behind his lane and on
/// through the aisle, so his fighters stand there.
/// </summary>
public partial class BuildPositionCompute
{
    private const int CornerZ = 99500;
    private const int CornerRows = 3;
    private const int AisleColumns = 10;

    /// <summary>Between corner and aisle.</summary>
    private const int AisleGap = 4500;

    /// <summary>Columns on the way of the creeps, by the wish for the front, the second row, the middle or the back.</summary>
    private static readonly int[] cornerColumns = [3, 5, 8, 11];

    /// <summary>The free place that is nearest to the wished column; false when there is none.</summary>
    private static bool computeCorner(OstrelDef.RobotPlayer p, byte preferPosition, OstrelDef.XAndZ result)
    {
        var taken = new HashSet<(int, int)>();
        for (var i = 0; i < p.monsters.count(); i++)
        {
            taken.Add((p.monsters.get(i).posX, p.monsters.get(i).posZ));
        }

        var wanted = cornerColumns[Math.Min((int)preferPosition, 3)];
        foreach (var column in Enumerable.Range(0, XCount + AisleColumns).OrderBy(column => Math.Abs(column - wanted)))
        {
            for (var row = 0; row < CornerRows; row++)
            {
                var (x, z) = (cornerX(p, column), CornerZ + MonsterExtend + row * MonsterSize);
                if (!taken.Contains((x, z)))
                {
                    (result.x, result.z) = (x, z);
                    return true;
                }
            }
        }

        return false;
    }

    /// <summary>The lanes of each side bend towards each other.</summary>
    private static int cornerX(OstrelDef.RobotPlayer p, int column)
    {
        var x = MonsterExtend + column * MonsterSize + (column < XCount ? 0 : AisleGap);
        var border = p.XBorders[p.position - 1];
        return p.position % 4 == 1 ? border + x : border + XWide - x;
    }
}
