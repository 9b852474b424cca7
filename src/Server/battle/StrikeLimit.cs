namespace Ostrel.Server;

/// <summary>What can have struck the kings since a fight began, whatever clients say: each unit only so often, and no more creeps than walk a lane.</summary>
/// <param name="pace">How many times as fast as people play the fight may go.</param>
internal sealed class StrikeLimit(double pace)
{
    /// <summary>Skills make units strike faster.</summary>
    private const int Haste = 2;

    private readonly DateTime began = Clock.Steady;
    private readonly Dictionary<int, int> strikes = [];
    private readonly Dictionary<byte, int> creeps = [];

    /// <summary>Whether one more strike is possible. It counts if it is.</summary>
    /// <param name="ofLane">How many creeps walk each lane.</param>
    public bool Allows(int unit, MonsterBasic kind, int ofLane)
    {
        if (!strikes.TryGetValue(unit, out var before) && Table.typeOf(unit) == Table.IDType.ComputeMonster)
        {
            var lane = Table.seatOf(unit);
            var known = creeps.GetValueOrDefault(lane);
            if (known >= ofLane)
            {
                return false;
            }

            creeps[lane] = known + 1;
        }

        var isInTime = before <= Haste * pace * (Clock.Steady - began).TotalMilliseconds / Math.Max(1, (int)kind.attackRate);
        strikes[unit] = before + (isInTime ? 1 : 0);
        return isInTime;
    }
}
