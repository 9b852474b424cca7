using System.Runtime.CompilerServices;
using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>Where the monster stands, for the logic and for the view, and what the view keeps with it.</summary>
public partial class Monster
{
    public delegate void PosChangeCallback(Monster m, bool buildMoveEnd);

    public delegate void FightedByChangeCallback(Monster m);

    private readonly MonsterPosition position_;

    /// <summary>The view's object, if it shows the monster.</summary>
    internal object? body;

    /// <summary>A view shows this monster, so notices to the view have a reader.</summary>
    public bool agentSaved;

    /// <summary>No monster needs drawing.</summary>
    public static bool noNeedToShow_ { get => Battle.Current.hidesMonsters; set => Battle.Current.hidesMonsters = value; }

    public MonsterPosition position => position_;
    public V2 logicPosV2 => position_.logicPosV2;
    public int logicPosY => position_.logicPosY;
    public V2 uiPosV2 => position_.uiPosV2;
    public int uiPosY => position_.uiPosY;
    public bool inStagingArea => position_.inStagingArea;

    /// <summary>Whole degrees.</summary>
    public int eulerAngleY { get => position_.eulerAngleY; set => position_.eulerAngleY = value; }

    /// <summary>The view position in world units.</summary>
    public Vector3 transformPosition { get => position_.uiV3; set => position_.uiV3 = value; }

    public float centerYOffset => position_.boundsCenter.Y;

    /// <summary>The top of what is drawn, where effects on the head show.</summary>
    public float headerYOffset => position_.boundsCenter.Y + position_.boundsExtends.Y;
    [NoCaller("how large the figure is, for marks around it")]
    public Vector3 boundsCenter => position_.boundsCenter;
    [NoCaller("how large the figure is, for marks around it")]
    public Vector3 boundsExtends => position_.boundsExtends;

    /// <summary>
    /// Whether this client draws the monster: a player sees his own side's units and the creeps that attack his lanes,
    /// and everyone in the PK phases.
    /// </summary>
    public bool needRender => isAlwaysDrawn || (isOpenToPlayer && position_.needRender);

    /// <summary>Whether the player would see the monster if he looked there.</summary>
    public bool isOpenToPlayer
    {
        get
        {
            if (isAlwaysDrawn)
            {
                return true;
            }

            if (noNeedToShow_ || ComputeContext.battleManager.table is not { } table)
            {
                return false;
            }

            if ((leaked && (isSystemMonster || PlayerControllerLogic.ourTeamLeaked(kingPos))) || (RoundStep)table.roundInfo.step_ is >= RoundStep.PKBuilding and <= RoundStep.PK)
            {
                return true;
            }

            var ownSide = PlayerManager.player.eastOrWest == kingPos;
            var ownSideShows = isCountMonster || (inStagingArea && !BattleMode.pvc);
            return ownSide == ownSideShows;
        }
    }

    /// <summary>Nobody stands before a king who falls, in a record either.</summary>
    private bool isAlwaysDrawn => monsterID is (int)KingPos.East or (int)KingPos.West
        || (!noNeedToShow_ && (ComputeContext.battleManager._replay || Battle.Current.showsAll));

    /// <summary>Whether the view is to make the monster's view now: 1 yes, 0 as it likes, -1 never.</summary>
    public int toCreateUIComponent
    {
        get
        {
            if (destroyed)
            {
                return -1;
            }

            if (dead_)
            {
                return isPlayerMonster ? 0 : -1;
            }

            if (agentSaved || (inStagingArea && uiPosV2 != AstarDef.v2Zero))
            {
                return -1;
            }

            return position_.needRender ? 1 : 0;
        }
    }

    public static void regPosChangeCallback(PosChangeCallback callback) => Battle.Current.positionChanged += callback;

    public static void unregPosChangeCallback(PosChangeCallback callback) => Battle.Current.positionChanged -= callback;

    public static void regFightedByChangeCallback(FightedByChangeCallback callback) => Battle.Current.fightedByChanged += callback;

    public static void unregFightedByChangeCallback(FightedByChangeCallback callback) => Battle.Current.fightedByChanged -= callback;

    /// <summary>
    /// Places the monster. Path finding and the record hear of every move, but not of the first placement, when they don't
    /// know the monster yet.
    /// </summary>
    public void setPosition(V2 v, bool buildMoveEnd, [CallerFilePath] string fileName = "", [CallerLineNumber] int line = 0)
    {
        if (!position_.setLogicPosition(groundSeat(), v, out var old))
        {
            if (buildMoveEnd)
            {
                Battle.Current.positionChanged?.Invoke(this, true);
            }

            return;
        }

        if (debug || AstarPathBehaviour.pathDetailLog)
        {
            Logger.Log($"set monster:{name} position:{v.x}_{v.z} at {fileName}:{line}");
        }

        if (old != AstarDef.v2Zero)
        {
            Battle.Current.positionChanged?.Invoke(this, buildMoveEnd);
        }
    }

    public void removeFromStagingArea()
    {
        Logger.Assert(isWoodMonster, name);
        position_.removeFromStagingArea();
        Logger.Log($"removeFromStagingArea:{name} {monsterID} {inStagingArea}");
    }

    /// <summary>Moves the view position on; false when it stands still and the view knows it.</summary>
    public bool updateUIPosition(ref Vector3 v3)
    {
        if (logicPosV2 == uiPosV2 && isAtViewPosition(v3))
        {
            return false;
        }

        position_.updateUIPosition(out v3);
        return true;
    }

    public bool syncUIPosition(ref Vector3 v3)
    {
        if (isAtViewPosition(v3))
        {
            return false;
        }

        v3 = transformPosition;
        return true;
    }

    public bool updateUIAngle(ref Vector3 angles)
    {
        if (angles.Y == eulerAngleY)
        {
            return false;
        }

        angles.Y = eulerAngleY;
        return true;
    }

    private bool isAtViewPosition(Vector3 v3) => transformPosition.X == v3.X && transformPosition.Z == v3.Z;

    /// <summary>The seat on whose ground the monster stands, which decides its height. Kings have no seat of their own.</summary>
    private byte groundSeat()
    {
        if (sendToPlayerPos_ != 0 || inStagingArea)
        {
            return sendToPlayerPos_;
        }

        Logger.Assert(isKing, name);
        return !isKing ? (byte)0 : kingPos == KingPos.West ? (byte)1 : (byte)5;
    }
}
