/*
 * Turns the move from the current cell to the next into one position per frame, plus a turn
 * towards the step. Between cell centres, length and angle come from a table that all battles
 * share and that fills on first use; otherwise they are measured from where the unit stands. The
 * caller must set nextCenterAt first, and afterwards compares frameArrI with frameArrCount to see
 * whether the step takes any time.
 */
using System.Text;

namespace Ostrel;

/// <summary>A step from cell to cell, turned into one position for each frame.</summary>
public partial class AstarObjAdmin
{
    private const int ArrLen = 8;
    private const int StepCaller = 5;

    internal struct MoveStepInfo
    {
        public int x;
        public int z;
        public int len;
        public int targetAngle;

        public MoveStepInfo(int x, int z)
        {
            this.x = x;
            this.z = z;
            // Multiplied as long: an offset of 50,000 would already give 2,500,000,000, more than
            // an int holds.
            len = AstarMath.sqrt((long)x * x + (long)z * z);
            AstarMath.computeRotationY(AstarDef.v2Zero, new V2(x, z), out targetAngle);
        }
    }

    /// <summary>Steps by cell offset. They follow from the offset alone: the process may have played other battles before.</summary>
    internal static readonly MoveStepInfo[,] stepInfoBak_ = new MoveStepInfo[ArrLen, ArrLen];

    public static void saveMoveStepPosition(AstarObjInPath obj, V2 nextPosition, bool incSpeed)
    {
        var move = obj.move;
        var m = obj.m;
        var dx = move.nextCenterAt.x - move.curCenterAt.x;
        var dz = move.nextCenterAt.z - move.curCenterAt.z;
        var inTable = dx is >= AstarDef.MinMoveCells and <= AstarDef.MaxMoveCells && dz is >= AstarDef.MinMoveCells and <= AstarDef.MaxMoveCells;
        if (!inTable)
        {
            Logger.Assert(false, obj);
        }

        var from = m.monster.logicPosV2;
        // After its first step a unit stands in the middle of a cell.
        var centerToCenter = inTable && m.reachState == AstarDef.ReachState.Going && move.curCenterAt != move.startCenterAt;
        MoveStepInfo step;
        if (centerToCenter)
        {
            if (dx == 0 && dz == 0)
            {
                if (m.logDetail)
                {
                    Logger.Log($"xOffset == 0 && zOffset == 0, obj:{obj.ToString()}, nextPosition:{nextPosition.x}_{nextPosition.z}");
                }

                return;
            }

            // Taken by reference, so that a new entry lands in the table and not in a copy. Length
            // 0 marks an empty entry; the zero offset, whose length really is 0, has returned
            // above.
            ref var shared = ref stepInfoBak_[dx - AstarDef.MinMoveCells, dz - AstarDef.MinMoveCells];
            if (shared.len == 0)
            {
                shared = new MoveStepInfo(dx * AstarDef.GridCellSize, dz * AstarDef.GridCellSize);
            }

            step = shared;
        }
        else
        {
            step = new MoveStepInfo(nextPosition.x - from.x, nextPosition.z - from.z);
            if (step.len < 1 && m.logDetail)
            {
                Logger.Log($"nextPosition==position, obj:{obj.ToString()}, nextPosition:{nextPosition.x}_{nextPosition.z}");
            }
        }

        move.frameArrI = 0;
        move.frameArrCount = 0;
        if (step.len < 1)
        {
            return;
        }

        var frames = step.len / m.distancePerFrame;
        if (incSpeed)
        {
            // Short steps save one frame, longer ones one part in IncSpeedPart. A step of a single
            // frame keeps it, so this never brings the divisor below down to 0.
            var saved = frames < AstarDef.IncSpeedPart ? 1 : frames / AstarDef.IncSpeedPart;
            if (saved < frames)
            {
                frames -= saved;
            }
        }

        // One more than the frames, for the exact end that may be added after the loop.
        var positions = move.roomForPositions(frames + 1);
        // The step is shorter than one frame's distance, so the unit gets the end as its only
        // position, and no turn.
        if (frames == 0)
        {
            positions[0] = nextPosition;
            move.frameArrCount = 1;
            return;
        }

        // Integer division drops the rest: 100 over 3 frames gives 33 a frame, so the positions
        // lie at 33, 66 and 99, and the end at 100 is added as a fourth.
        var perFrameX = step.x / frames;
        var perFrameZ = step.z / frames;
        for (var i = 1; i <= frames; i++)
        {
            positions[i - 1] = new V2(from.x + i * perFrameX, from.z + i * perFrameZ);
        }

        var count = frames;
        if (positions[count - 1] != nextPosition)
        {
            positions[count++] = nextPosition;
        }

        move.frameArrCount = count;
        move.saveRotationStep(m.monsterID, StepCaller, step.targetAngle, m.monster.eulerAngleY, true);
        if (m.logDetail)
        {
            logSteps(obj, from, nextPosition, centerToCenter);
        }
    }

    private static void logSteps(AstarObjInPath obj, V2 from, V2 nextPosition, bool centerToCenter)
    {
        var steps = new StringBuilder();
        for (var i = 0; i < obj.move.frameArrCount; i++)
        {
            steps.Append(obj.move.framePosArr[i]).Append(',');
        }

        Logger.Log($"SaveMoveStepPosition, obj:{obj.ToString()} moveSteps:{steps} curPos:{from.x}_{from.z} nextPosition:{nextPosition.x}_{nextPosition.z} centerToCenter:{centerToCenter} distancePerFrame:{obj.m.distancePerFrame}");
    }
}
