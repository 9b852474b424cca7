using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>The two camps and who stands where in them.</summary>
public sealed partial class PKManagerLogic
{
    /// <summary>The first units of a camp stand this many cells apart; later ones fill the gaps.</summary>
    private const int PreferXGrids = 6, PreferZGrids = 8;
    private const int NearColumns = 23;
    private const int RandomBound = 32767;
    private const int FaceWest = -90, FaceEast = 90;
    private const int EastSeed = 1, WestSeed = 2;

    /// <summary>The table has entered a PK step: both camps fill up from their first places.</summary>
    public static void resetPKPosition()
    {
        Battle.Current.side(KingPos.East).nextCampPlace = 0;
        Battle.Current.side(KingPos.West).nextCampPlace = 0;
    }

    /// <summary>The next place in a side's camp, also for creeps that come when the others stand there already.</summary>
    public static V2 getLineupPosition(KingPos kingPos)
    {
        // Whoever has no side stands with the west.
        var isEast = kingPos == KingPos.East;
        var side = Battle.Current.side(isEast ? KingPos.East : KingPos.West);
        var camp = isEast ? ground.east : ground.west;
        side.campPlaces ??= isEast
            ? initLineupPosition(ground.eastRange(), camp, EastSeed)
            : initLineupPosition(ground.westRange(), camp, WestSeed);
        var place = side.campPlaces[side.nextCampPlace];
        side.nextCampPlace = (side.nextCampPlace + 1) % side.campPlaces.Length;
        return camp + new V2(place.x * AstarDef.GridCellSize, place.z * AstarDef.GridCellSize);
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

        bool isEastThere = false, isWestThere = false;
        foreach (var agent in agents_.Values)
        {
            if (agent.getMonsterData() is not { } monster)
            {
                Logger.LogError($"md == null:{agent.name()}");
            }
            else if (lineup(agent, monster))
            {
                isEastThere |= monster.kingPos == KingPos.East;
                isWestThere |= monster.kingPos != KingPos.East;
            }
        }

        if (!isEastThere || !isWestThere)
        {
            lineUpFrames_ = ShortLineUpFrames;
        }

        if (getRound("lineup") is { } round)
        {
            Logger.Log($"lineup round:{round.curround_} step:{round.step_}");
        }
    }

    /// <summary>False for a unit that has no place in the camp.</summary>
    private static bool lineup(IAgent agent, Monster monster)
    {
        var facing = monster.kingPos == KingPos.East ? FaceWest : FaceEast;
        if (monster.isWoodMonster)
        {
            monster.eulerAngleY = facing;
            return false;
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

        return true;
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
