namespace Ostrel.Battles;

/// <summary>
/// Finds units that stand deep inside each other in a fight, so that a player sees one where there are two. Those that pass
/// each other, or have just come to the field on one spot, get some seconds to part. Fighters who wait before their king stand
/// as close as the portal puts them.
/// </summary>
public sealed class Overlaps
{
    public const int LookFrames = FrameManager.kFixedFrameCount;

    /// <summary>Centres nearer to each other than this part of the way at which the units would stand side by side.</summary>
    private const int DeepPercent = 40;

    /// <summary>In a row.</summary>
    private const int PatienceLooks = 6;

    private Dictionary<(int, int), int> seen = [];
    private Dictionary<(int, int), int> before = [];
    private readonly List<(Monster Unit, AstarDef.V2 Place, int Radius)> units = [];

    /// <summary>One line for every pair that has just stood so for too long.</summary>
    public IEnumerable<string> Look(Table table, int frame)
    {
        (seen, before) = (before, seen);
        seen.Clear();
        if (!table.isFighting())
        {
            yield break;
        }

        units.Clear();
        foreach (var monster in table.monsters)
        {
            if (!monster.isDead && !monster.inStagingArea && monster.logicPosV2 != AstarDef.v2Zero && !waitsForTheKing(monster))
            {
                units.Add((monster, monster.logicPosV2, AstarDef.RadiusLen[monster.basicAttackRadius]));
            }
        }

        units.Sort((a, b) => a.Place.x.CompareTo(b.Place.x));
        for (var i = 0; i < units.Count; i++)
        {
            var (one, place, radius) = units[i];
            for (var k = i + 1; k < units.Count && units[k].Place.x - place.x < radius + AstarDef.RadiusLen[9]; k++)
            {
                var (other, otherPlace, otherRadius) = units[k];
                long near = (radius + otherRadius) * DeepPercent / 100;
                if (AstarDef.V2.distSquare(place, otherPlace) >= near * near)
                {
                    continue;
                }

                var pair = (Math.Min(one.monsterID, other.monsterID), Math.Max(one.monsterID, other.monsterID));
                seen[pair] = before.GetValueOrDefault(pair) + 1;
                if (seen[pair] == PatienceLooks)
                {
                    yield return $"{one.name} and {other.name} stand in each other at {place.x}, {place.z} in round {table.roundInfo.curround_}, frame {frame}: " +
                        $"{stateOf(one)}, {stateOf(other)}";
                }
            }
        }
    }

    private static bool waitsForTheKing(Monster monster) =>
        monster.isPlayerMonster && monster.leaked && stateOf(monster) == AgentStateID.Idle;

    private static AgentStateID stateOf(Monster monster) => monster.getLogicBehaviour<AgentLogic>()?.CurrentStateID ?? AgentStateID.None;
}
