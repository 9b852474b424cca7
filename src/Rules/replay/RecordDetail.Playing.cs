/*
 * Plays the events of one step back, one logic frame per call. For each list, play either follows
 * a cursor that only moves forward or scans the whole list, because some events must also be
 * announced to the view a few frames early. What is due goes to a method of Replay, and isNotified
 * makes sure that an announcement is given once. The ends of the build time and of the round are
 * not applied here but handed to the caller by the two take methods. Cursors and flags are not
 * reset, so an instance serves for one playback with rising frames.
 */
namespace Ostrel;

// Picks what is due in a logic frame. The lists are in the order of their frames.
public sealed partial class RecordDetail
{
    /// <summary>
    /// The cursors into rbes and rres, apart from played because the take methods move them and
    /// play doesn't.
    /// </summary>
    private int buildEnds, roundEnds;

    /// <summary>How far each list has been played, in the order in which <see cref="play"/> asks.</summary>
    private readonly int[] played = new int[14];

    /// <summary>
    /// Hands an entry out only in its exact frame, and once. The cursor doesn't pass an entry whose
    /// frame has gone by, so the caller must ask in each frame; takeRoundEnd works the same way.
    /// </summary>
    public RecBuildEnd? takeBuildEnd(short frame) => buildEnds < rbes.Count && rbes[buildEnds].frame == frame ? rbes[buildEnds++] : null;

    public RecRoundEnd? takeRoundEnd(short frame) => roundEnds < rres.Count && rres[roundEnds].frame == frame ? rres[roundEnds++] : null;

    /// <summary>Brings everything of a frame into the battle, and tells the view what its own player is about to do.</summary>
    public void play(short frame)
    {
        var me = Replay.myPlayer.position;
        // The slot in played for the next list with a cursor; lists given to playAndTell take
        // none. Fourteen calls use slots 0 to 13, so another one needs a longer array, and no call
        // may depend on a condition, or the slots would shift.
        var list = 0;
        play(rgs, frame, list++, Replay.changeGold);
        play(rls, frame, list++, Replay.changeLumber);
        play(ris, frame, list++, Replay.changeIncomes);
        play(rfs, frame, list++, Replay.changeFood);
        playAndTell(rmfs, frame, static (_, _) => true, Replay.changeMaxFood, static _ => Replay.uiClickEvent(Record.ClickItem.MaxFood));
        playAndTell(rts, frame, static (tech, me) => tech.playerPos == me, Replay.changeTechs, static _ => Replay.uiClickEvent(Record.ClickItem.Tech));
        play(rtList, frame, list++, Replay.changeTroops);
        play(rlpts, frame, list++, Replay.changeCutLumberPerTimes);
        play(rmes, frame, list++, Replay.changeMilitaryExploit);
        // Creations come before removals, so that a fighter built and sold within one frame can be
        // found when playDestroyed looks for it.
        playCreated(frame, me);
        tellSelection(frame);
        play(rmpms, frame, list++, Replay.uiMovePlayerMonster);
        play(rsmps, frame, list++, Replay.setMonsterPosition);
        playDestroyed(frame, me);
        playAndTell(cwmList, frame, static (sent, me) => sent.playerPos == me, Replay.createWoodMonster, Replay.uiCreateWoodMonster);
        play(rwmList, frame, list++, Replay.removeWoodMonster);
        play(rwmps, frame, list++, Replay.changeBattleToPos);
        playAndTell(rfList, frame, static (feller, me) => feller.playerPos == me, Replay.buildFeller, static _ => Replay.uiClickEvent(Record.ClickItem.BuildFeller));
        play(dms, frame, list++, Replay.deadFromNetwork);
        play(rwws, frame, list++, Replay.showWoodWindow);
        play(rrbs, frame, list, Replay.notifyRoundBegin);
        playAndTell(rps, frame, static (_, _) => true, Replay.prophesy, static _ => Replay.uiClickEvent(Record.ClickItem.Prophsy));
    }

    /// <summary>Late entries are passed over: their time is gone.</summary>
    private void play<T>(List<T> events, short frame, int list, Action<T> apply)
        where T : RecEvent
    {
        // Taken by ref, so the loop moves the stored cursor itself. With frames 5, 8, 8 and 12,
        // the cursor at 0 and a call for frame 8, the 5 is skipped, both 8s are applied and the
        // cursor rests at 3.
        ref var next = ref played[list];
        for (; next < events.Count && events[next].frame <= frame; next++)
        {
            if (events[next].frame == frame)
            {
                apply(events[next]);
            }
        }
    }

    /// <summary>
    /// Scans the whole list, since an announcement concerns entries ahead of the current frame.
    /// Only the announcement is guarded against repetition: a second call for the same frame would
    /// apply the entry again.
    /// </summary>
    private static void playAndTell<T>(List<T> events, short frame, Func<T, byte, bool> isMine, Action<T> apply, Action<T> tell)
        where T : RecEvent
    {
        foreach (var item in events)
        {
            if (item.frame == frame)
            {
                apply(item);
            }
            else if (comesWithin(item, frame, Record.ClickFrames) && isMine(item, Replay.myPlayer.position))
            {
                item.isNotified = true;
                tell(item);
            }
        }
    }

    /// <summary>
    /// With frames at 10, an entry of frame 50 qualifies from frame 40 to 49, but no longer at 50,
    /// where it is applied. The sum is an int, so it can't wrap at the limit of a short.
    /// </summary>
    private static bool comesWithin(RecEvent item, short frame, int frames) => !item.isNotified && item.frame > frame && item.frame <= frame + frames;

    private void playCreated(short frame, byte me)
    {
        foreach (var created in cmList)
        {
            if (created.frame == frame)
            {
                Replay.createMonster(created);
                continue;
            }

            if (created.playerPos != me || created.basic is not { isPlayerMonster: true })
            {
                continue;
            }

            var isHero = created.basic.type == MonsterBasic.Type.HERO;
            // An upgrade shows in different places: for a hero in the recorded level, for other
            // fighters in a level of 0 in the data of their kind. A hero recorded with level 1 is
            // therefore a new one.
            if (isHero ? created.level > 1 : created.basic.level == 0)
            {
                // While no unit is found at that place, isNotified stays false and the search is
                // repeated in the next frame, until the creation is due.
                if (comesWithin(created, frame, Record.UpgradeFrames) && Replay.findUpgraded(created) is { } upgraded)
                {
                    created.isNotified = true;
                    Replay.uiUpgradeMonster(upgraded, created.frame - frame);
                }
            }
            else if (comesWithin(created, frame, isHero ? Record.CreateHeroFrames : Record.CreateFrames))
            {
                created.isNotified = true;
                Replay.uiCreateMonster(created, created.frame - frame);
            }
        }
    }

    private void playDestroyed(short frame, byte me)
    {
        foreach (var destroyed in dmList)
        {
            if (destroyed.frame == frame)
            {
                Replay.destoryMonster(destroyed);
            }
            else if (destroyed.isUpgrade != 1 && comesWithin(destroyed, frame, Record.DestroyFrames) && Replay.isOf(destroyed.monsterID, me, out var monster))
            {
                // Set even if the monster turns out not to be a player monster, so it isn't looked
                // up again in the frames that follow.
                destroyed.isNotified = true;
                if (monster.isPlayerMonster)
                {
                    Replay.uiDestoryMonster(monster, destroyed.frame - frame);
                }
            }
        }
    }

    /// <summary>
    /// A selection is announced only while it still lies ahead; one of the current frame or an
    /// earlier one is not.
    /// </summary>
    private void tellSelection(short frame)
    {
        if (rsm != null && comesWithin(rsm, frame, Record.SelectCollectedMonsterFrames))
        {
            rsm.isNotified = true;
            Replay.selectCollectedMonster(rsm);
        }
    }
}
