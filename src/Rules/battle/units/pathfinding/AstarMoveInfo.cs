namespace Ostrel;

/// <summary>A facing for one frame.</summary>
public struct AstarRotation
{
    public int angleY;

    /// <summary>The unit turns in place in this frame.</summary>
    public bool onlyR;
}

/// <summary>The step that a unit is taking: from cell to cell, with its place and facing for each frame ahead.</summary>
public partial class AstarMoveInfo
{
    /// <summary>The cell on which the unit stands, or that it leaves; and the one to which it walks, the same while it stands.</summary>
    public GridIndex curCenterAt;
    public GridIndex nextCenterAt;

    /// <summary>The cell at the latest reset: there the unit may stand off the centre.</summary>
    public GridIndex startCenterAt;
    public GridIndex lastStopAt;
    public V2[] framePosArr = new V2[64];
    public AstarRotation[] frameRotationArr = new AstarRotation[64];
    public int frameArrI;
    public int frameArrCount;
    public int frameRotArrI;
    public int frameRotArrCount;
    public bool checkReachPerFrame;

    /// <summary>How many units that already overlap this one don't block it.</summary>
    public int obsIgnoreCount;

    public void resetMoveStepInfo()
    {
        checkReachPerFrame = false;
        frameArrI = 0;
        frameArrCount = 0;
        frameRotArrI = 0;
        frameRotArrCount = 0;
    }

    /// <summary>
    /// The step goes on, whatever else the unit does meanwhile: it no longer turns for it, and from the step's end it sets
    /// off as from a new place.
    /// </summary>
    public void finishStep()
    {
        checkReachPerFrame = false;
        frameRotArrI = 0;
        frameRotArrCount = 0;
        startCenterAt = nextCenterAt;
    }

    private static void makeRoom<T>(ref T[] array, int count)
    {
        if (array.Length < count)
        {
            array = new T[(count + 64) & ~63];
        }
    }
}
