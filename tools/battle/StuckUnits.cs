namespace Ostrel.Battles;

/// <summary>
/// Finds units that have something to do and don't get there: for a minute of a fight they have hardly moved and struck
/// nobody, so they keep the step from ending. Those that wait on purpose are left out: fighters that guard their lane or
/// stand at the portal, whoever is frozen or hidden, and whom others who fight leave no way to where he wants to go.
/// </summary>
public sealed class StuckUnits
{
    public const int LookFrames = FrameManager.kFixedFrameCount;

    private const int PatienceFrames = 60 * FrameManager.kFixedFrameCount;

    /// <summary>A unit that is only pushed about by its neighbours doesn't get on either.</summary>
    private const int HardlyMoved = 3 * AstarDef.GridCellSize;

    /// <summary>Cells from which a unit that has no way to go can get anywhere.</summary>
    private const int WideGround = 400;

    /// <summary>As far as a unit's search for a way looks at a time.</summary>
    private const int StepCells = 2;

    private const long AtPoint = (long)AstarDef.PortalStopDist * AstarDef.PortalStopDist;

    private readonly record struct Rest(AstarDef.V2 Place, int Attacks, int Since);

    private readonly Dictionary<int, Rest> resting = [];
    private (int Round, byte Step) fight;

    /// <summary>One line for every unit that has just run out of patience.</summary>
    public IEnumerable<string> Look(Table table, int frame)
    {
        var now = (table.roundInfo.curround_, table.roundInfo.step_);
        if (now != fight)
        {
            fight = now;
            resting.Clear();
        }

        if (fight.Step is not ((byte)CommandLayer.RoundStep.Battle or (byte)CommandLayer.RoundStep.PK))
        {
            yield break;
        }

        foreach (var monster in table.monsters)
        {
            var place = monster.logicPosV2;
            if (monster.isDead || !IsBusy(monster, out var state))
            {
                resting.Remove(monster.monsterID);
            }
            else if (!resting.TryGetValue(monster.monsterID, out var rest) || rest.Attacks != monster.attackCount || IsFar(place, rest.Place))
            {
                resting[monster.monsterID] = new Rest(place, monster.attackCount, frame);
            }
            else if (frame - rest.Since == PatienceFrames && !IsShutIn(monster))
            {
                yield return $"{monster.name} is stuck at {place.x}, {place.z} in round {fight.Round}, frame {frame}: {state}";
            }
        }
    }

    private static bool IsFar(AstarDef.V2 a, AstarDef.V2 b) => Math.Abs(a.x - b.x) > HardlyMoved || Math.Abs(a.z - b.z) > HardlyMoved;

    /// <summary>Whether no steps lead to its target, or, without one, out of the few cells between its neighbours.</summary>
    private static bool IsShutIn(Monster monster)
    {
        var admin = AstarPathBehaviour.objAdmin_;
        if (monster.moveSpeed < AstarDef.MinMoveSpeed || !admin.getObjByID(monster.monsterID, out var unit))
        {
            return false;
        }

        var start = unit.move.curCenterAt;
        HashSet<(int X, int Z)> reached = [(start.x, start.z)];
        Queue<AstarDef.GridIndex> waiting = new([start]);
        while (waiting.TryDequeue(out var cell))
        {
            if (unit.path == null ? reached.Count >= WideGround : IsAtTarget(unit, AstarDef.getCenterPointPos(cell)))
            {
                return false;
            }

            for (var i = 0; i < 9; i++)
            {
                AstarDef.GridIndex next = new(cell.x + StepCells * (i / 3 - 1), cell.z + StepCells * (i % 3 - 1));
                if (!reached.Contains((next.x, next.z)) && admin.obs_.checkBlock(unit, cell, AstarDef.getCenterPointPos(cell), next, AstarDef.getCenterPointPos(next),
                    [], false, out _) == AstarObstacles.CheckResult.NoBlock)
                {
                    reached.Add((next.x, next.z));
                    waiting.Enqueue(next);
                }
            }
        }

        return true;
    }

    private static bool IsAtTarget(AstarObjInPath unit, AstarDef.V2 place) => AstarDef.V2.distSquare(place, unit.path!.targetCenter) <=
        (unit.target?.targetType == AstarDef.TargetType.Monster ? unit.path.targetDistSquare : AtPoint);

    private static bool IsBusy(Monster monster, out AgentStateID state)
    {
        var agent = monster.getLogicBehaviour<AgentLogic>();
        state = agent?.CurrentStateID ?? AgentStateID.None;
        return state switch
        {
            AgentStateID.Walk or AgentStateID.Attack or AgentStateID.Leak or AgentStateID.WalkToPKPoint or AgentStateID.kTravel => true,
            AgentStateID.WalkToPortal => agent!.reachedTargetWhenLeakedCreepAlive_ == null,
            AgentStateID.Idle => monster.isSystemMonster,
            _ => false,
        };
    }
}
