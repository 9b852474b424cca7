/*
 * Hands the battle rules their window onto the display: permission to build, what is in view,
 * moving fighters, the fate of a recording. The module initializer puts one instance into
 * IBattleView.Current, and from there the rules reach these methods, which pass each question on
 * and keep no state.
 */
using System.Runtime.CompilerServices;

namespace Ostrel.Game;

/// <summary>Answers the rules for the program that shows the battle.</summary>
internal sealed class BattleView : IBattleView
{
    public bool mayHealKings => TuMain.needHealKing;

    /// <summary>Whoever can show battles does so from the first one on.</summary>
#pragma warning disable CA2255 // tests and tools show battles without the application's start
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void attach()
    {
        IBattleView.Current = new BattleView();
        NetAddress.prefersIPv6 = NetResolution.isIPV6;
        // Looks up App.Instance when a routine starts, not here, since a module initializer can
        // run before the application exists.
        JsonLoader.startRoutine = static steps => App.Instance.StartRoutine(steps);
    }

    /// <summary>
    /// Only a plain false forbids: without a battle window the answer is null, which allows
    /// building.
    /// </summary>
    public bool mayBuild(string monsterName) => UI_PrefabMgr.isBattle()?.tuhook.preUIActionBuildAction(monsterName) != false;

    public bool shows(Monster monster) => monster.agent is Fighter;

    public bool isInVision(Vector3 place) => CameraHelper.isInVision(place, false);

    public void moveFighter(long playerID, Monster monster, V2 place) => FighterMoverManager.moveMonster(playerID, monster, place);

    public void refuseRecord(string message)
    {
        UI_TolvManager.IfAny?.EndRotate();
        UI_TolvManager.IfAny?.ToastInfo(Texts.Get(message));
    }

    public void keepRecord(RecordPack description, byte[] record) => OwnRecords.keep(description, record);
}
