using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>What the local player may see of the seats: the dots of the mini-map and how far the fog is open.</summary>
public sealed partial class PlayerControllerLogic
{
    /// <summary>A unit on the mini-map.</summary>
    public struct MapInfo
    {
        public int monsterID;

        /// <summary><see cref="Own"/>, <see cref="Ally"/> or <see cref="Enemy"/>.</summary>
        public byte color;
        public MonsterPosition position;
        public V2 logicPosV2;

        /// <summary>A hero's level, else 0.</summary>
        public byte level;

        /// <summary>Of <see cref="MaxHPValue"/>.</summary>
        public byte hp;
    }

    public const int MaxMapItems = 2048;
    public const byte MaxHPValue = 200;
    /// <summary>The colours of the dots.</summary>
    internal const byte Own = 0, Ally = 1, Enemy = 2;

    /// <summary>How much of the enemy's ground is uncovered.</summary>
    public const byte FogAll = 0, FogPath = 1, FogKing = 2;

    // The logic fills one buffer, a finished one waits, the view holds the third; they are only ever exchanged.
    private MapInfo[]? mapInfoLogic_, mapInfoPublic_, mapInfoUI_;
    private int logicMapI_, publicMapI_;

    /// <summary>Grows with every finished pass.</summary>
    private int mapInfoSavedTimes_;
    private readonly Lock mapInfoLock = new();

    private byte fogType_;
    private bool fogOpen_;

    /// <summary>The local player's fighters on the map at the last pass; unknown until the first one of a round.</summary>
    private int myFighters_ = int.MaxValue;

    public bool enemyKingSelectable => fogOpen_ && fogType_ != FogPath;

    /// <summary>A creep got through the local player's lane in this round.</summary>
    public static bool iLeaked => mySeat?.hasLeaked == true;

    private bool hasLeaked => leakMonitorLogic_?.creepLeakedRound(seat) >= KingBattle.Instance.curround;

    /// <summary>Called while a battle against the computer is paused.</summary>
    public static void _initMiniMapDot() => mySeat?.initMiniMapDot();

    /// <summary>A creep got through a lane of the side in this round.</summary>
    public static bool ourTeamLeaked(KingPos kingPos)
    {
        foreach (var controller in seats)
        {
            if (controller?.player_?.eastOrWest == kingPos && controller.hasLeaked)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Enemies show in the PK phases and, during a battle, once creeps got through their lane or their fighters
    /// stand before their king.
    /// </summary>
    public override bool visibleToMe(out bool pk)
    {
        var step = KingBattle.Instance.step;
        pk = (RoundStep)step is RoundStep.PKBuilding or RoundStep.PKBuildEnd or RoundStep.PK;
        if (isReplaying || Battle.Current.showsAll)
        {
            return true;
        }

        if (player_ == null || leakMonitorLogic_ == null || PlayerManager.player is not { } me)
        {
            return false;
        }

        if (player_.eastOrWest == me.eastOrWest || pk)
        {
            return true;
        }

        return step == (byte)RoundStep.Battle
            && (hasLeaked || (portalMonitorLogic_?.fighterLeakedRound >= KingBattle.Instance.curround && ourTeamLeaked(player_.eastOrWest)));
    }

    protected override bool summoning() => false;

    /// <summary>For the view: the last finished pass.</summary>
    /// <param name="saved">The pass that the view has.</param>
    /// <returns>False when there is no newer one.</returns>
    public bool takeMapInfo(ref int saved, out ReadOnlySpan<MapInfo> dots)
    {
        dots = default;
        lock (mapInfoLock)
        {
            if (saved == mapInfoSavedTimes_)
            {
                return false;
            }

            saved = mapInfoSavedTimes_;
            (mapInfoUI_, mapInfoPublic_) = (mapInfoPublic_, mapInfoUI_);
            dots = new ReadOnlySpan<MapInfo>(mapInfoUI_, 0, publicMapI_);
            return true;
        }
    }

    private void initMiniMapDot()
    {
        var dots = mapInfoLogic_ ??= new MapInfo[MaxMapItems];
        logicMapI_ = 0;
        var (fogType, open) = (FogAll, false);
        var seesAll = isReplaying || Battle.Current.showsAll;
        foreach (var controller in seats)
        {
            if (controller?.player_ == null)
            {
                continue;
            }

            if (controller.visibleToMe(out var pk))
            {
                var highest = addDots(dots, controller, pk, seesAll, out var creeps);
                if (pk)
                {
                    open = true;
                }
                else if (!open && creeps > 0 && controller.player_.eastOrWest != player_.eastOrWest)
                {
                    fogType = highest < MonsterPosition.kingPlaneY ? FogPath : FogKing;
                    open = true;
                }
            }

            if (controller.summonerSpawnerLogic_ is { } spawner && spawner.visibleToMe(out _))
            {
                spawner.saveMapInfo(Enemy, MaxMapItems, dots, ref logicMapI_);
            }
        }

        publishFog(seesAll ? FogAll : fogType, open || seesAll);
        lock (mapInfoLock)
        {
            (mapInfoPublic_, mapInfoLogic_) = (mapInfoLogic_, mapInfoPublic_);
            publicMapI_ = logicMapI_;
            mapInfoSavedTimes_++;
        }
    }

    /// <returns>The greatest height on which one of the seat's creeps stands.</returns>
    private int addDots(MapInfo[] dots, PlayerControllerLogic controller, bool pk, bool seesAll, out int creeps)
    {
        var color = controller == this ? Own : controller.player_.eastOrWest == player_.eastOrWest ? Ally : Enemy;
        var onlyLeaked = color == Enemy && !pk && !seesAll;
        var before = logicMapI_;
        controller.fighter_manager_.saveMapInfo(onlyLeaked, color, 0, KingPos.Unk, MaxMapItems, dots, ref logicMapI_, out _);
        if (!pk && color == Own)
        {
            myFighters_ = logicMapI_ - before;
        }

        before = logicMapI_;
        controller.creeps_manager_.saveMapInfo(onlyLeaked, Enemy, pk ? seat : (byte)0, pk ? player_.eastOrWest : KingPos.Unk, MaxMapItems,
            dots, ref logicMapI_, out var highest);
        creeps = logicMapI_ - before;
        return highest;
    }

    private void publishFog(byte fogType, bool open)
    {
        if (fogType == fogType_ && open == fogOpen_)
        {
            return;
        }

        fogType_ = fogType;
        fogOpen_ = open;

        // Never in the place of an older one: a round's beginning between them closes the fog.
        player_.postMsg(MsgDir.Logic2UI, MsgID.FogState, MsgLevel.CannotDiscard, false, fogType, open);
        Logger.Log($"fogType:{fogType} fogOpen:{open}");
    }
}
