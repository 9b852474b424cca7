namespace Ostrel;

/// <summary>Gives each lumberjack of a player a tree of his own, at which he stays until the battle ends.</summary>
public sealed class FellerSpawnerLogic
{
    /// <summary>The placed lumberjacks in the order of their creation. The main thread builds some and the logic others, so it is also the lock.</summary>
    private readonly List<Sprite> logicFellers_ = [];
    private Vector3[] treePositions_ = [], treeAngles_ = [];

    /// <summary>The next free tree; none is ever handed out twice.</summary>
    private int forest_i_ = -1;

    public int totalFellingMachine => logicFellers_.Count;

    public void init(Vector3[] treePositions, Vector3[] treeAngles)
    {
        if (treePositions is not { Length: > 0 } || treePositions.Length != treeAngles?.Length)
        {
            Logger.Assert(false, "a place and an angle for each tree are needed");
            return;
        }

        treePositions_ = treePositions;
        treeAngles_ = treeAngles;
        forest_i_ = 0;
    }

    /// <summary>Places a lumberjack and builds him first if there is none yet.</summary>
    /// <returns>None when the player may not have one more, or no tree is left.</returns>
    public Sprite? spawn(long playerID, Sprite? lumberjackData)
    {
        lumberjackData ??= UIAction.Instance.createSprite(playerID);
        if (lumberjackData == null)
        {
            return null;
        }

        lock (logicFellers_)
        {
            if (!getTree(out var position, out var angles))
            {
                Logger.Assert(false, "getTree failed");
                return null;
            }

            lumberjackData.position = position;
            lumberjackData.angles = angles;
            logicFellers_.Add(lumberjackData);
            return lumberjackData;
        }
    }

    /// <summary>Refills the lists with every placed lumberjack.</summary>
    public void getFellers(List<int> ids, List<Vector3> positions, List<Vector3> angles)
    {
        ids.Clear();
        positions.Clear();
        angles.Clear();
        lock (logicFellers_)
        {
            foreach (var feller in logicFellers_)
            {
                ids.Add(feller.spriteID);
                positions.Add(feller.position);
                angles.Add(feller.angles);
            }
        }
    }

    public void logicDestroy()
    {
        lock (logicFellers_)
        {
            logicFellers_.Clear();
            treePositions_ = treeAngles_ = [];
            forest_i_ = -1;
        }
    }

    private bool getTree(out Vector3 position, out Vector3 angles)
    {
        var isFree = (uint)forest_i_ < treePositions_.Length;
        position = isFree ? treePositions_[forest_i_] : default;
        angles = isFree ? treeAngles_[forest_i_++] : default;
        return isFree;
    }
}
