/*
 * Carries what a seat's logic reports to the screen, in two ways. Messages go through one static
 * table, which picks the handler by id and passes it the seat's controller with the arguments;
 * what concerns the whole screen is dropped there unless this seat has the user interface. Counts,
 * countdown and map dots are instead polled once a frame by tellScreen, which remembers the
 * numbers it told last and speaks up only when they differ. A new round resets the creep counts,
 * so both ways share these fields.
 */
using LabelId = Ostrel.Game.UIManager.EM_BATTLEFIELD_LABEL_ID;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game;

// What the seat's logic has to show, and what the local player's screen hears of it.
public sealed partial class PlayerController
{
    /// <summary>So long after a round's beginning nobody minds a short halt for its creeps' model.</summary>
    private const float PrewarmSeconds = 0.5f;

    /// <summary>
    /// The type arguments must match in order and type what the logic sends with that id.
    /// PortalEffect takes the raw message because its second argument, the place, is read only if
    /// the first is above 0; otherwise null clears the effect.
    /// </summary>
    private static readonly MsgTable<PlayerController, MsgID> viewMessages = new MsgTable<PlayerController, MsgID>()
        .on<LevelInfo, byte>(MsgID.RoundBegin, (seat, round, step) => seat.onNetworkRoundBeginEvent(round, step))
        .on<bool>(MsgID.BuildAvailable, (seat, value) => seat.setBuildMonsterAvailable(value))
        .on<V2, int, V2, List<Monster>>(MsgID.MouseMonsterResult, (seat, place, _, _, monsters) => seat.takeTouched(place, monsters))
        .onMsg(MsgID.PortalEffect, (seat, msg) => seat.showPortal((int)msg.args[0]! > 0 ? (V2)msg.args[1]! : null))
        .on<Monster, byte>(MsgID.UIDestroyMonster, (_, monster, step) => removeView(monster, step))
        .on<Monster, int>(MsgID.ShowGold, (_, monster, gold) => showGold(monster, gold))
        .on<List<Monster>>(MsgID.Respawn, (_, monsters) => monsters.ForEach(static monster => monster.agent?.respawn()))
        .on<Monster>(MsgID.ViewFollow, (seat, monster) => seat.saveCameraFollowMonster(monster))
        .on<LinkedList<Monster>>(MsgID.ViewFollows, (seat, monsters) => seat.followOneOf(monsters))
        .on(MsgID.TeamBuildWood, _ => UIManager.OnTeammatesSendWoodMonster())
        .on<Monster>(MsgID.PrewarmModel, (_, monster) => ModelPrefabs.prewarm(monster.basicName))
        .on<byte, bool>(MsgID.FogState, (seat, type, open) => seat._updateFogState(type, open))
        .on<byte>(MsgID.WoodWindow, (_, visible) => replayWoodWindow(visible != 0))
        .on<string, Vector3, int, bool, int>(MsgID.RepCreateMonster, (seat, name, place, frames, isHero, windowFrames) =>
            seat.replayCreate(name, place, frames, isHero, windowFrames))
        .on<Monster, int>(MsgID.RepUpgradeMonster, (seat, monster, frames) => seat.replayMenu(monster, frames, true))
        .on<Monster, int>(MsgID.RepDestoryMonster, (seat, monster, frames) => seat.replayMenu(monster, frames, false))
        .on<string>(MsgID.RepCreateWoodMonster, (seat, name) => seat.replayWoodMonster(name))
        .on(MsgID.RepKingView, seat => seat.replayKingView())
        .on<int>(MsgID.RepClick, (_, button) => UI_PrefabMgr.isBattle()?.BtnAniForReplay(button))
        .on<Monster, V2>(MsgID.MoveFighter, (seat, monster, place) => FighterMoverManager.moveMonster(seat.ID, monster, place))
        .on<Monster, V2>(MsgID.RepMovePlayerMonster, (seat, monster, place) => seat.replayMove(monster, place))
        .on<string, List<string>>(MsgID.RepSelectMonster, (_, selected, monsters) => UIManager.OnShowSelectCollectedMonster(monsters, selected));

    /// <summary>
    /// No count of creeps is -1, so the first one is told even if it is 0.
    /// </summary>
    private int last_count_down_ = -1, eastAmountMonster_ = -1, westAmountMonster_ = -1;

    /// <summary>Creeps that go for each king, as the small map has told it.</summary>
    private int eastLeaks, westLeaks;

    /// <summary>The place from which the first wave comes has been shown.</summary>
    private bool wave_tip_showed_;

    public void setBuildMonsterAvailable(bool value)
    {
        if (ui_controller_)
        {
            UIManager.SetBtnActive(UIManager.EM_BATTLEFIELD_BTN_ID.BTN_DRAG_CHOOSE_HERO, value, 0);
        }
    }

    /// <summary>How much of the other side the local player sees now. A king's fall ends every fight, and still has to be seen.</summary>
    private void _updateFogState(byte fogType, bool open)
    {
        // What comes while the camera turns around a king is dropped and not kept for later.
        if (!ui_controller_ || KingBattle.Instance.kingCamRotating_)
        {
            return;
        }

        // The logic says what is open, the fog what is hidden, hence the negation. Only FogAll
        // changes the air as well; path and king leave it alone.
        switch (fogType)
        {
            case PlayerControllerLogic.FogAll:
                FoWManager.hideAll(!open);
                showAir(open);
                break;
            case PlayerControllerLogic.FogPath:
                FoWManager.hidePath(!open);
                break;
            case PlayerControllerLogic.FogKing:
                FoWManager.hideKing(!open);
                break;
        }
    }

    private void showAir(bool everywhere)
    {
        if (everywhere)
        {
            EnvironmentManager.openAll();
        }
        else
        {
            EnvironmentManager.openEffect(seat.player.eastOrWest);
        }
    }

    private static void showGold(Monster monster, int gold)
    {
        // Coins start at the unit's head, and a unit that isn't rendered sends none.
        if (monster.needRender)
        {
            UIManager.FlyItem(UIManager.FlyItemType.Money, monster.transformPosition + new Vector3(0, monster.headerYOffset, 0), gold);
        }
    }

    private void showPortal(V2? place)
    {
        if (place is { } point)
        {
            portal_monitor.emitEffect(AstarDef.v2ToV3(point, 0));
        }
        else
        {
            portal_monitor.clearEffect();
        }
    }

    private void onNetworkRoundBeginEvent(LevelInfo roundInfo, byte step)
    {
        Logger.Log($"start new round!Info[buildSec:{(int)roundInfo.bulidSec},level:{(int)roundInfo.level},monster:{roundInfo.monsterName},number:{(int)roundInfo.number},player:{ID},playerName:{seat.player.playerName}, position:{seat.player.position}]");
        // This runs for each seat that gets the message, before the local player's part below.
        TaskManager.addTask(PrewarmSeconds, () => ModelPrefabs.prewarm(roundInfo.monsterName));
        if (!ui_controller_)
        {
            return;
        }

        setBuildMonsterAvailable(true);
        // The counts told go back to 0 together with the display. A side that still has 5 creeps
        // is thus told again in the next tellScreen, while one without any isn't.
        UIUpdateMaster.Instance.resetData();
        (eastAmountMonster_, westAmountMonster_) = (0, 0);
        CombinerManager.recombine();
        FoWManager.resumeAll();
        showAir(ComputeContext.battleManager._replay || App.allVisible);
        // The height comes first: home, to which the camera then turns, measures the rows of the
        // picture through the camera as it stands.
        CameraHelper.restoreHeight();
        resetCameraLookAt();
        UIManager.SetUIModeGoHome();
        // The label gets -1 instead of a level while a duel is being prepared.
        UIManager.SetLabel(LabelId.WAVE_OF_ATTACKS, step == (byte)RoundStep.PKBuilding ? -1 : roundInfo.level);
        // Only level 1 goes on to the start of the game below; later ones are just announced.
        if (roundInfo.level != 1)
        {
            App.notifyRoundStart(roundInfo, step);
            return;
        }

        View.PlayerManager.Instance.CurrentPlayer = this;
        UIAdapter.notifyGameStart();
        showWaveTip();
    }

    private void showWaveTip()
    {
        // Shown once at most for each controller, and only in the first round.
        if (wave_tip_showed_ || App.robotTest || seat.table.roundInfo.curround_ != 1)
        {
            return;
        }

        wave_tip_showed_ = true;
        showWay();
    }

    /// <summary>A mark on the lane that points to its end, where the portal is. Who guards the next lane as well has one from either side.</summary>
    public void showWay()
    {
        const float FromEnd = 0.8f, NearEnd = 0.4f, AtEnd = -0.05f;
        // The way runs from the lane's end to the player's place, so a factor of 0 is the end and
        // 1 is home. With the end at Z 50 and home at 0, the single mark stands at 10 and points
        // to the end. For two against two, one stands at 30 and points there too, the other at
        // 52.5, just beyond the end, and points back.
        var (end, home) = ((creep_spawner.waypoints.FirstOrDefault() ?? portal_monitor.Object).Position, Object.Position);
        var way = home - end;
        if (seat.table.is2V2)
        {
            PlayersHelper.showWaveEffectAt((end + way * NearEnd, -way), (end + way * AtEnd, way));
        }
        else
        {
            PlayersHelper.showWaveEffectAt((end + way * FromEnd, -way));
        }
    }

    /// <summary>Once a frame, for the local player: what the screen shows of the whole battle.</summary>
    private void tellScreen()
    {
        // The camera stands still as well until the connection is back.
        if (ComputeContext.battleManager.networkDisconnected_)
        {
            return;
        }

        cameraFollow();
        // Must come before the small map is drawn, as it fills the dots and their count. Without a
        // new pass of the logic it leaves both as they are, and the last dots are shown again.
        takeMapInfo();
        UIManager.ShowMonstersOnMiniMap(dotInfos_, dotInfoCount_);
        // Read once into a variable, so that the number compared is also the one shown and
        // remembered.
        if (PlayerControllerLogic.timeCountDown is var seconds && seconds != last_count_down_)
        {
            last_count_down_ = seconds;
            UIManager.SetLabel(LabelId.ATTACK_COUNT_DOWN, seconds);
        }

        tellCreeps(KingBattle.KingPos.West, seat.table.westMonsterCount, ref westAmountMonster_);
        tellCreeps(KingBattle.KingPos.East, seat.table.eastMonsterCount, ref eastAmountMonster_);
        tellLeaks(KingBattle.KingPos.West, ref westLeaks);
        tellLeaks(KingBattle.KingPos.East, ref eastLeaks);
    }

    private static void tellLeaks(KingBattle.KingPos side, ref int told)
    {
        // Only a rise gives the alarm, and one alarm however big it is: from 0 to 3 calls once. A
        // fall to 1 is silent but remembered, so the next rise to 2 calls again.
        var going = KingBattle.Instance.getGoingToKingCountByKingPos((int)side);
        if (going > told)
        {
            UIManager.OnLeakMonster(side);
        }

        told = going;
    }

    private static void tellCreeps(KingBattle.KingPos side, int count, ref int told)
    {
        // Unlike leaks, a fall is told as well as a rise. The caller's field is updated through
        // the reference, which keeps both sides apart.
        if (count != told)
        {
            told = count;
            UIUpdateMaster.Instance.updateCreepsData(side, count);
        }
    }
}
