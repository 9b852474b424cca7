namespace Ostrel;

public partial class AstarMoveInfo
{
    private const int NoTurnBelow = 6;
    private const int QuarterTurn = 90;

    /// <summary>The unit stands on the cell of its position and holds it.</summary>
    public void resetAll(AstarObstacles obs, AstarObjInPath obj)
    {
        var standsAt = AstarDef.pointToGrid(obj.m.monster.logicPosV2);
        var elsewhere = curCenterAt != standsAt || nextCenterAt != standsAt;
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
        {
            obs.saveObs(obj, standsAt);
        }
    }

    /// <summary>
    /// Plans a turn, one angle for each frame ahead. A wide turn begins in place; to the left it is made in place
    /// altogether, which is how units have always turned and what their pace depends on.
    /// </summary>
    /// <param name="targetAngleFromAstarMath">The target angle counts from +x as in <see cref="AstarMath"/>, not from +z.</param>
    public void saveRotationStep(int monsterID, int caller, int targetAngle, int curRotationY, bool targetAngleFromAstarMath)
    {
        var current = toCircle(curRotationY);
        var turn = toCircle(targetAngleFromAstarMath ? 90 - targetAngle : targetAngle) - current;
        if (turn > 180)
        {
            turn -= 360;
        }
        else if (turn < -180)
        {
            turn += 360;
        }

        if (turn is > -NoTurnBelow and < NoTurnBelow)
        {
            frameRotArrCount = 0;
            return;
        }

        var frames = Math.Abs(turn) / AstarDef.DefaultAngleSpeed;
        var lastInPlace = -1;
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

        var count = perFrame * frames == turn ? frames : frames + 1;
        makeRoom(ref frameRotationArr, count);
        for (var i = 0; i < count; i++)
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
            Logger.Log($"{monsterID} saveRotationStep, targetAngle:{targetAngle} curRotationY:{curRotationY} targetAngleFromAstarMath:{targetAngleFromAstarMath} frameRotArrI:{frameRotArrI} frameRotArrCount:{frameRotArrCount} caller:{caller}");
        }
    }

    private static int toCircle(int degrees)
    {
        var angle = degrees % 360;
        return angle < 0 ? angle + 360 : angle;
    }

    internal V2[] roomForPositions(int count)
    {
        makeRoom(ref framePosArr, count);
        return framePosArr;
    }
}
