namespace Ostrel.Game;

public partial class AstarMoveInfo
{
    private const int NoTurnBelow = 6;
    private const int QuarterTurn = 90;

    /// <summary>The unit stands on the cell of its position and holds it.</summary>
    public void resetAll(AstarObstacles obs, AstarObjInPath obj)
    {
        GridIndex standsAt = AstarDef.pointToGrid(obj.m.monster.logicPosV2);
        bool elsewhere = curCenterAt != standsAt || nextCenterAt != standsAt;
        if (elsewhere)
        {
            obs.removeObs(obj, true);
            curCenterAt = standsAt;
            nextCenterAt = standsAt;
        }
        startCenterAt = standsAt;
        lastStopAt = default;
        resetMoveStepInfo();
        obsIgnoreCount = 0;
        if (elsewhere)
            obs.saveObs(obj, standsAt);
    }

    /// <summary>
    /// Plans a turn, one angle for each frame ahead. A wide turn begins in place; to the left it is made in place
    /// altogether, which is how units have always turned and what their pace depends on.
    /// </summary>
    /// <param name="targetAngleFromAstarMath">The target angle counts from +x as in <see cref="AstarMath"/>, not from +z.</param>
    public void saveRotationStep(int monsterID, int caller, int targetAngle, int curRotationY, bool targetAngleFromAstarMath)
    {
        int current = toCircle(curRotationY);
        int turn = toCircle(targetAngleFromAstarMath ? 90 - targetAngle : targetAngle) - current;
        if (turn > 180)
            turn -= 360;
        else if (turn < -180)
            turn += 360;
        if (turn is > -NoTurnBelow and < NoTurnBelow)
        {
            frameRotArrCount = 0;
            return;
        }

        int frames = Math.Abs(turn) / AstarDef.DefaultAngleSpeed;
        int lastInPlace = -1;
        int perFrame;
        if (Math.Abs(turn) > QuarterTurn)
        {
            frames /= 2;
            perFrame = turn / frames;
            lastInPlace = (turn - QuarterTurn) / perFrame;
        }
        else
        {
            perFrame = turn / frames;
        }

        int count = perFrame * frames == turn ? frames : frames + 1;
        makeRoom(ref frameRotationArr, count);
        for (int i = 0; i < count; i++)
        {
            frameRotationArr[i] = new AstarRotation
            {
                angleY = current + (i < frames ? perFrame * (i + 1) : turn),
                onlyR = i <= lastInPlace,
            };
        }
        frameRotArrI = 0;
        frameRotArrCount = count;
        if (AstarPathBehaviour.pathDetailLog)
        {
            Logger.LogFormat(MyFileName, 0,
                "{0} saveRotationStep, targetAngle:{1} curRotationY:{2} targetAngleFromAstarMath:{3} frameRotArrI:{4} frameRotArrCount:{5} caller:{6}",
                monsterID, targetAngle, curRotationY, targetAngleFromAstarMath, frameRotArrI, frameRotArrCount, caller);
        }
    }

    private static int toCircle(int degrees)
    {
        int angle = degrees % 360;
        return angle < 0 ? angle + 360 : angle;
    }

    internal V2[] roomForPositions(int count)
    {
        makeRoom(ref framePosArr, count);
        return framePosArr;
    }
}
