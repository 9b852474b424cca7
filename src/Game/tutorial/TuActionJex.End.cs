/*
 * Watches for the bonus of a won duel and lets the other side's fighters fall one after another
 * once the battle is decided. Both jobs run as coroutines on TaskManager's scheduler, so the
 * public methods return at once. enemyDead notes the round in initDeadRound_, and onEnemyDead goes
 * on only while isStillOn finds that round, the king and the guide itself unchanged. The loop
 * clears the round when it ends, which lets a later call start it again.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

// The first duel is won, and the battle too: the other side's fighters fall one by one.
public sealed partial class TuActionJex
{
    private const float DeathSeconds = 2, WatchSeconds = 0.1f;
    private const int RoundAfterPK = 11;

    /// <summary>The fewest of a duel that fall in any case.</summary>
    private const int PKVictims = 3;

    /// <summary>The round for which fighters fall; 0 while none does.</summary>
    private int initDeadRound_;

    /// <summary>
    /// Has to be called before the bonus is paid, because the coroutine takes the gold it finds at
    /// its start as the base.
    /// </summary>
    public void playPKResult() => TaskManager.scheduler().StartCoroutine(tryPlayPKSound());

    /// <summary>
    /// Calls repeated in the same round start nothing while the loop runs, since the round is noted
    /// before the coroutine starts.
    /// </summary>
    public void enemyDead()
    {
        Logger.Log("Tutorial enemyDead");
        var round = comm.getCurrentRound();
        if (round != initDeadRound_)
        {
            initDeadRound_ = round;
            TaskManager.scheduler().StartCoroutine(onEnemyDead());
        }
    }

    /// <summary>A won duel shows in the player's gold.</summary>
    private static IEnumerator tryPlayPKSound()
    {
        var player = PlayerManager.player;
        var golds = player.golds;
        var round11 = false;
        var para = paraOf(TuMain.jex.playPKResult);
        while (true)
        {
            // Read before the wait, so the gold is compared once more after round 11 is first
            // seen.
            round11 |= comm.getCurrentRound() == RoundAfterPK;
            yield return WatchSeconds;
            if (!TuMain.isRunning)
            {
                yield break;
            }

            // Only the exact sum counts: with 100 gold at the start and a bonus of 50, the sound
            // needs 150.
            if (player.golds == golds + TuMain.rules.pkBonus)
            {
                effect.playSound(para.audioID[0]);
                yield break;
            }

            if (round11 || player.golds < golds)
            {
                yield break;
            }
        }
    }

    private IEnumerator onEnemyDead()
    {
        Logger.Log("Tutorial onEnemyDead");
        var enemyKing = KingBattle.Instance.getKingMonster(KingPos.East);
        var (killed, total) = (0, 0);
        while (isStillOn(enemyKing))
        {
            yield return DeathSeconds;
            // The king, the round or the step may have changed during the two seconds.
            if (!isStillOn(enemyKing))
            {
                break;
            }

            var fighters = UIAction.Instance.getPlayerMonsters(false, false);
            // The first count that isn't zero stays the measure, even as the list shrinks.
            total = total == 0 ? fighters.Count : total;
            // Tested before the next one falls: of 10 fighters four fall, of 4 two, and of none
            // the loop ends at once.
            if (comm.isPK && (killed > PKVictims || killed >= total / 2))
            {
                Logger.Log($"killed:{killed} total:{total}");
                break;
            }

            if (!comm.isPK)
            {
                // Set anew in each pass, so that attackers who came later have it too.
                ComputeContext.battleManager.table!.getSideFromUI(KingPos.West).ForEach(static attacker => attacker.adjustDamage = assaultDamage);
            }

            Logger.Log($"sceneMonsters.Count:{fighters.Count} total:{total}");
            if (fighters.Find(static fighter => !fighter.isDead) is { } victim)
            {
                // The logic side carries out the death; killed counts the messages sent.
                PlayerManager.player.postMsg(LogicInfo.MsgDir.UI2Logic, LogicInfo.MsgID.TutorialDead, LogicInfo.MsgLevel.CannotDiscard, false, victim);
                killed++;
                Logger.Log($"killed:{killed} total:{total}");
            }
        }

        enemyKing?.adjustDamage = null;
        initDeadRound_ = 0;
    }

    /// <summary>
    /// Negative points are harm and are multiplied; zero and positive points pass unchanged.
    /// </summary>
    private static int assaultDamage(int point) => point < 0 ? point * TuMain.rules.assaultStrength : point;

    private bool isStillOn(King? enemyKing)
    {
        if (enemyKing is not { isDead: false, destroyed: false })
        {
            Logger.Log("Tutorial enemyKing.isDead || enemyKing.destroyed");
            return false;
        }

        // A guide started anew has another instance, and the loop of the old one must end.
        if (!TuMain.isRunning || TuMain.jex != this)
        {
            Logger.Log("Tutorial comm == null");
            return false;
        }

        if (comm.getCurrentRound() != initDeadRound_)
        {
            Logger.Log($"Tutorial comm.getCurrentRound():{comm.getCurrentRound()} != initDeadRound_:{initDeadRound_}");
            return false;
        }

        if (!comm.isBattleStep)
        {
            Logger.Log("Tutorial !TuMain.comm.isBattleStep()");
            return false;
        }

        return true;
    }
}
