/*
 * Turns a unit's move to its next cell into one position for each frame, together with the turn
 * that goes with it. The caller sets curCenterAt and nextCenterAt first. saveMoveStepPosition then
 * measures the step, or takes it from a static table, and leaves the result in the unit's
 * AstarMoveInfo. moveOneFrame later uses up those positions one by one, so the planning and the
 * walking meet only in that object.
 */
using System.Text;

namespace Ostrel.Game;

/// <summary>A step from cell to cell, turned into one position for each frame.</summary>
public partial class AstarObjAdmin
{
    /// <summary>
    /// The table is indexed by offset minus MinMoveCells, so MaxMoveCells - MinMoveCells may be at
    /// most 7.
    /// </summary>
    private const int ArrLen = 8;
    /// <summary>
    /// Reaches only the log text of saveRotationStep; no decision depends on it.
    /// </summary>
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
            // The casts come before the products: 50000 * 50000 is 2500000000, more than an int
            // holds.
            len = AstarMath.sqrt((long)x * x + (long)z * z);
            AstarMath.computeRotationY(AstarDef.v2Zero, new V2(x, z), out targetAngle);
        }
    }

    /// <summary>Steps by cell offset. They follow from the offset alone: the process may have played other battles before.</summary>
    internal static readonly MoveStepInfo[,] stepInfoBak_ = new MoveStepInfo[ArrLen, ArrLen];

    public static void saveMoveStepPosition(AstarObjInPath obj, V2 nextPosition, bool incSpeed)
    {
        AstarMoveInfo move = obj.move;
        AstarMonsterInGrid m = obj.m;
        int dx = move.nextCenterAt.x - move.curCenterAt.x;
        int dz = move.nextCenterAt.z - move.curCenterAt.z;
        bool inTable = dx is >= AstarDef.MinMoveCells and <= AstarDef.MaxMoveCells && dz is >= AstarDef.MinMoveCells and <= AstarDef.MaxMoveCells;
        if (!inTable)
            Logger.Assert(false, obj);

        V2 from = m.monster.logicPosV2;
        // After its first step a unit stands in the middle of a cell.
        bool centerToCenter = inTable && m.reachState == AstarDef.ReachState.Going && move.curCenterAt != move.startCenterAt;
        MoveStepInfo step;
        if (centerToCenter)
        {
            if (dx == 0 && dz == 0)
            {
                if (m.logDetail)
                    Logger.LogFormat(MyFileName, 0, "xOffset == 0 && zOffset == 0, obj:{0}, nextPosition:{1}_{2}", obj.ToString(), nextPosition.x, nextPosition.z);
                return;
            }
            // A reference into the static table, so an entry filled here serves later steps with
            // the same offset. A len of 0 marks an empty entry; a filled one can't have it, since
            // the zero offset has already returned.
            ref MoveStepInfo shared = ref stepInfoBak_[dx - AstarDef.MinMoveCells, dz - AstarDef.MinMoveCells];
            if (shared.len == 0)
                shared = new MoveStepInfo(dx * AstarDef.GridCellSize, dz * AstarDef.GridCellSize);
            step = shared;
        }
        else
        {
            step = new MoveStepInfo(nextPosition.x - from.x, nextPosition.z - from.z);
            if (step.len < 1 && m.logDetail)
                Logger.LogFormat(MyFileName, 0, "nextPosition==position, obj:{0}, nextPosition:{1}_{2}", obj.ToString(), nextPosition.x, nextPosition.z);
        }

        // Cleared before the length test, so that a step of no length leaves the unit without
        // positions instead of walking old ones.
        move.frameArrI = 0;
        move.frameArrCount = 0;
        if (step.len < 1)
            return;

        // Rounds down, and throws when distancePerFrame is 0. A len of 1000 at 300 per frame gives
        // 3 frames of 333 each, then a fourth position for the last 1.
        int frames = step.len / m.distancePerFrame;
        if (incSpeed)
        {
            // At least one frame is saved, but a step of a single frame keeps it: saved is then 1,
            // and 1 < 1 fails.
            int saved = frames < AstarDef.IncSpeedPart ? 1 : frames / AstarDef.IncSpeedPart;
            if (saved < frames)
                frames -= saved;
        }
        // One slot more than frames, for the closing position that the division may call for.
        V2[] positions = move.roomForPositions(frames + 1);
        if (frames == 0)
        {
            positions[0] = nextPosition;
            move.frameArrCount = 1;
            return;
        }

        int perFrameX = step.x / frames;
        int perFrameZ = step.z / frames;
        for (int i = 1; i <= frames; i++)
            positions[i - 1] = new V2(from.x + i * perFrameX, from.z + i * perFrameZ);
        int count = frames;
        // The divisions drop remainders, and a table step doesn't know how far the unit stands
        // from the exact centre. Ending on nextPosition keeps such errors from adding up over many
        // steps.
        if (positions[count - 1] != nextPosition)
            positions[count++] = nextPosition;
        move.frameArrCount = count;
        move.saveRotationStep(m.monsterID, StepCaller, step.targetAngle, m.monster.eulerAngleY, true);
        if (m.logDetail)
            logSteps(obj, from, nextPosition, centerToCenter);
    }

    private static void logSteps(AstarObjInPath obj, V2 from, V2 nextPosition, bool centerToCenter)
    {
        var steps = new StringBuilder();
        for (int i = 0; i < obj.move.frameArrCount; i++)
            steps.Append(obj.move.framePosArr[i]).Append(',');
        Logger.LogFormat(MyFileName, 0,
            "SaveMoveStepPosition, obj:{0} moveSteps:{1} curPos:{2}_{3} nextPosition:{4}_{5} centerToCenter:{6} distancePerFrame:{7}",
            obj.ToString(), steps, from.x, from.z, nextPosition.x, nextPosition.z, centerToCenter, obj.m.distancePerFrame);
    }
}
