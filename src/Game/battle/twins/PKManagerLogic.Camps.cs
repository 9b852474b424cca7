using KingPos = Ostrel.Game.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>The two camps and who stands where in them.</summary>
public sealed partial class PKManagerLogic
{
    /// <summary>The first units of a camp stand this many cells apart; later ones fill the gaps.</summary>
    private const int PreferXGrids = 6, PreferZGrids = 8;
    private const int NearColumns = 23;
    private const int RandomBound = 32767;
    private const int FaceWest = -90, FaceEast = 90;
    private const int EastSeed = 1, WestSeed = 2;

    /// <summary>Places as cells from the camp's middle, in the order in which they are taken. Both last for a map's life.</summary>
    private static GridIndex[] eastLineUpLocals_, westLineUpLocals_;
    private static int eastPosI_, westPosI_;

    /// <summary>The last line-up brought somebody to that camp.</summary>
    private static bool eastLineup_, westLineup_;

    /// <summary>The table has entered a PK step: both camps fill up from their first places.</summary>
    public static void resetPKPosition()
    {
        eastPosI_ = 0;
        westPosI_ = 0;
    }

    /// <summary>The next place in a side's camp, also for creeps that come when the others stand there already.</summary>
    public static V2 getLineupPosition(KingPos kingPos)
    {
        initLineupPositions();
        return kingPos == KingPos.East
            ? takePlace(PKManager.eastCampPos, eastLineUpLocals_, ref eastPosI_)
            : takePlace(PKManager.westCampPos, westLineUpLocals_, ref westPosI_);
    }

    private static void clearCamps()
    {
        eastLineUpLocals_ = null;
        westLineUpLocals_ = null;
        eastLineup_ = false;
        westLineup_ = false;
        resetPKPosition();
    }

    private void lineup()
    {
        Logger.Log("lineup start");
        if (PlayerManager.player == null)
        {
            Logger.LogError("player == null");
            return;
        }

        lineUpFrames_ = FrameManager.msToFixedFrames(LineUpMS);
        agents_ = [];
        PlayerControllerLogic._getAllAgents(ref agents_);
        Logger.Log($"_getAllAgents agents_:{agents_.Count}");
        foreach (var id in agents_.Keys)
        {
            AstarMonsterSearch.stopViewSearch(id, "PK");
        }

        Logger.Log("stopViewSearch");
        initLineupPositions();

        eastLineup_ = false;
        westLineup_ = false;
        foreach (var agent in agents_.Values)
        {
            if (agent.getMonsterData() is { } monster)
            {
                lineup(agent, monster);
            }
            else
            {
                Logger.LogError($"md == null:{agent.name()}");
            }
        }

        if (!eastLineup_ || !westLineup_)
        {
            lineUpFrames_ = ShortLineUpFrames;
        }

        if (getRound("lineup") is { } round)
        {
            Logger.Log($"lineup round:{round.curround_} step:{round.step_}");
        }
    }

    private static void lineup(IAgent agent, Monster monster)
    {
        var east = monster.kingPos == KingPos.East;
        var facing = east ? FaceWest : FaceEast;
        if (monster.isWoodMonster)
        {
            monster.eulerAngleY = facing;
            return;
        }

        var position = getLineupPosition(monster.kingPos);
        if (agent.getPathFinder() is { } pathFinder)
        {
            pathFinder.stopAt(monster, position, facing, "PK");
        }
        else
        {
            monster.setPosition(position, false);
            monster.eulerAngleY = facing;
        }

        eastLineup_ |= east;
        westLineup_ |= !east;
    }

    private static V2 takePlace(V2 camp, GridIndex[] places, ref int next)
    {
        var place = places[next];
        next = (next + 1) % places.Length;
        return camp + new V2(place.x * AstarDef.GridCellSize, place.z * AstarDef.GridCellSize);
    }

    private static void initLineupPositions()
    {
        if (eastLineUpLocals_ == null)
        {
            eastLineUpLocals_ = initLineupPosition(PKManager.eastCampRange.pgr, PKManager.eastCampPos, EastSeed);
            eastPosI_ = 0;
        }

        if (westLineUpLocals_ == null)
        {
            westLineUpLocals_ = initLineupPosition(PKManager.westCampRange.pgr, PKManager.westCampPos, WestSeed);
            westPosI_ = 0;
        }
    }

    /// <summary>All cells inside the camp's edge. Chance orders those that are equally good, the same way on every client.</summary>
    private static GridIndex[] initLineupPosition(AstarDef.PlaneGridRange range, V2 camp, int seed)
    {
        var middle = AstarDef.pointToGrid(camp);
        var random = new StableIRandom(seed);
        var places = new List<(long key, GridIndex place)>();
        for (var x = range.fromIndex.x + 1; x < range.toIndex.x; x++)
        {
            for (var z = range.fromIndex.z + 1; z < range.toIndex.z; z++)
            {
                var dx = x - middle.x;
                var dz = z - middle.z;
                var beside = Math.Abs(dx) % PreferXGrids + Math.Abs(dz) % PreferZGrids;
                long rank = 2 * beside + (Math.Abs(dx) > NearColumns ? 1 : 0);
                var key = (((rank << 16) + random.Next(RandomBound)) << 32) + dx * 65536L + dz;
                places.Add((key, new GridIndex(dx, dz)));
            }
        }

        return [.. places.OrderBy(entry => entry.key).Select(entry => entry.place)];
    }
}
