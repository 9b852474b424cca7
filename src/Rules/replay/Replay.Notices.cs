/*
 * Sends the view messages about what a player in the record does, mostly some frames before it
 * happens. RecordDetail decides when a notice is due and marks the event as notified before
 * calling, so a notice dropped here isn't tried again. The methods gather what the view needs and
 * post it through tell; findUpgraded and isOf only help RecordDetail to find the unit concerned.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ostrel;

// Tells the view what the record's own player does, so that it can show the touches that led to it.
public static partial class Replay
{
    public static void uiClickEvent(Record.ClickItem clickItem) => tell(myPlayer, MsgID.RepClick, clickItem);

    /// <summary>A hero is chosen in a window first, which takes a second of the time that is left.</summary>
    public static void uiCreateMonster(RecordDetail.CreateMonster cm, int durationFrames)
    {
        if (cm.basic == null)
        {
            return;
        }

        var isHero = cm.basic.type == MonsterBasic.Type.HERO;
        var inWindow = isHero ? Record.HeroWndFrames : 0;
        // If HeroWndFrames were 30, a hero due in 50 frames would be told with 20 frames before
        // the window and 30 in it. One due in 30 or fewer isn't told at all, since no time would
        // be left outside the window.
        if (durationFrames > inWindow)
        {
            tell(myPlayer, MsgID.RepCreateMonster, cm.basic.name, AstarDef.v2ToV3(new V2(cm.xPoint, cm.zPoint), 0), durationFrames - inWindow, isHero, inWindow);
        }
    }

    public static void uiUpgradeMonster(Monster upgraded, int durationFrames) => tell(myPlayer, MsgID.RepUpgradeMonster, upgraded, durationFrames);

    public static void uiDestoryMonster(Monster monster, int durationFrames) => tell(myPlayer, MsgID.RepDestoryMonster, monster, durationFrames);

    /// <summary>
    /// For an unknown kind the message still goes out, with null as the name.
    /// </summary>
    public static void uiCreateWoodMonster(RecordDetail.CreateWoodMonster cwm) =>
        tell(myPlayer, MsgID.RepCreateWoodMonster, gameData.getMonsterBasic(cwm.mID)?.name);

    public static void showWoodWindow(RecordDetail.RecWoodWindow e) => tell(myPlayer, MsgID.WoodWindow, e.openOrClose);

    public static void uiMovePlayerMonster(RecordDetail.RecMovePalyerMonster e)
    {
        // The message goes to the player who built the monster, who need not be myPlayer. The
        // place stays a logic V2, while uiCreateMonster converts its own.
        if (table.getMonsterFromUI(e.monsterID) is { } monster && table.getPlayerByPos(monster.builderPos) is { } builder)
        {
            tell(builder, MsgID.RepMovePlayerMonster, monster, new V2(e.xPoint, e.zPoint));
        }
    }

    public static void selectCollectedMonster(RecordDetail.RecSelectMonster rsm)
    {
        if (Record.Instance is { } record && gameData.getMonsterBasic(rsm.mID) is { } chosen)
        {
            // Kinds that the game data doesn't know drop out of the list. ToList below runs the
            // query at once, so the message holds finished names.
            var collected = record.startInfo.collectedMonsters.Select(gameData.getMonsterBasic).OfType<MonsterBasic>();
            tell(myPlayer, MsgID.RepSelectMonster, chosen.name, collected.Select(static kind => kind.name).ToList());
        }
    }

    /// <summary>The unit that an upgrade will replace; none when it isn't there yet.</summary>
    internal static Monster? findUpgraded(RecordDetail.CreateMonster cm) =>
        AstarMonsterSearch.searchMonsterInPosition(myKingPos, cm.playerPos, new V2(cm.xPoint, cm.zPoint));

    /// <summary>
    /// False if the id has no player, if it belongs to another seat, or if the monster itself can't
    /// be found; monster is then null.
    /// </summary>
    internal static bool isOf(int monsterID, byte seat, [NotNullWhen(true)] out Monster? monster)
    {
        monster = table.getPlayerByMonsterID(monsterID)?.position == seat ? table.getMonsterFromUI(monsterID) : null;
        return monster != null;
    }

    /// <summary>
    /// The values travel as a bare array, so their order and types are a contract with the receiver
    /// of each MsgID.
    /// </summary>
    private static void tell(Player player, MsgID what, params object?[] values) =>
        player.postMsg(MsgDir.Logic2UI, what, MsgLevel.CannotDiscard, false, values);
}
