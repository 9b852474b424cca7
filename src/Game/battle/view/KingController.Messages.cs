/*
 * Turns the messages that reach a king into effects, sounds and lines of text. One table serves
 * the normal fight; the other, for a lost network, keeps the end of the fight and drops the rest.
 * Most handlers fire an emitter by name and then tell the player in words chosen by isMine, which
 * is about whose king it is and not about who acted. endBattle undoes what the fight has left on
 * the king and on the screen.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

// What happens to the king, as one sees and reads it.
public sealed partial class KingController
{
    /// <summary>
    /// QuakeGround passes false because the logic has sent it: with true, handleQuakeGround would
    /// report the quake back to the logic. The prompt for a confirmation concerns no single king
    /// and goes on to KingBattle.
    /// </summary>
    private static readonly MsgTable<KingController, MsgID> messages = new MsgTable<KingController, MsgID>()
        .on(MsgID.EndBattle, king => king.endBattle())
        .on<bool>(MsgID.LowHpWarning, (king, warning) => king.showHPWarning(warning && isFighting))
        .on<KingMananger.StartOrStop>(MsgID.Immo, (king, state) => king.showSacrifice(state))
        .on<bool, V2>(MsgID.ShockWave, (king, fromNetwork, direction) => king.playWaveEffect(fromNetwork, direction))
        .on(MsgID.QuakeGround, king => king.handleQuakeGround(false))
        .on(MsgID.FreezeSkill, king => king.fire(AstarDbgStr.TurnEmitter, atOnce: true))
        .on<long, string>(MsgID.TreatKingEffect, (king, id, name) => king.showTreated(id, name))
        .on<byte, string, long>(MsgID.ShowUPKing, (king, type, name, id) => king.showStronger((KingMananger.UPKingType)type, name, id))
        .on<KingPos, int, long>(MsgID.NotifyUIPromptConfirmDialog, (_, side, round, asker) => KingBattle.Instance.handleUIPromptConfirmDialogNotify(side, round, asker))
        .on<int, long, string>(MsgID.KingController, (king, round, id, name) => king.showNewController(round, id, name));

    /// <summary>While the network is lost only the end of his fight counts. Everything else would be no news afterwards.</summary>
    private static readonly MsgTable<KingController, MsgID> lostMessages = forget(
        new MsgTable<KingController, MsgID>().on(MsgID.EndBattle, king => king.endBattle()),
        MsgID.LowHpWarning, MsgID.Immo, MsgID.ShockWave, MsgID.QuakeGround, MsgID.FreezeSkill, MsgID.TreatKingEffect, MsgID.ShowUPKing,
        MsgID.NotifyUIPromptConfirmDialog, MsgID.KingController);

    /// <summary>
    /// Gives each id a handler that does nothing and hands back the same table, so the field can be
    /// filled in one expression. A message added to the normal table has to be named in this list
    /// too if it is to be dropped while the network is lost.
    /// </summary>
    private static MsgTable<KingController, MsgID> forget(MsgTable<KingController, MsgID> table, params MsgID[] ids)
    {
        Array.ForEach(ids, id => table.on(id, static _ => { }));
        return table;
    }

    /// <summary>
    /// The parts are joined without a space, so the texts must bring their own. An empty name is
    /// allowed.
    /// </summary>
    private static void tell(string name, string key) => UIManager.ShowAlertMsg(Texts.Get("SystemMsgTitle") + name + Texts.Get(key));

    private void endBattle()
    {
        if (king_ == null)
        {
            return;
        }

        // Warning, request and message box belong to the local player's king alone; the end of the
        // other king's fight must not touch them.
        if (isMine)
        {
            showHPWarning(false);
            endRequest();

            // In the next round nobody commands him yet.
            if (handover.Alive())
            {
                handover.Object.ReleaseNow();
            }
        }

        shadow_?.unHit();
        // The screen is told only if somebody was known to command the king.
        if (kcInfo_ != null)
        {
            kcInfo_ = null;
            UIManager.SetKingControlerInfo(null);
        }

        stopAiming();
        // The sacrifice runs in a loop and would burn on if nobody closed it.
        showSacrifice(KingMananger.StartOrStop.Stop);
        if (myData_.isDead)
        {
            // KingAttacker may have shown the fall already from the state of the logic; its own
            // flag keeps it from playing twice.
            attacker_.playDeadAnimation();
        }
    }

    private void showTreated(long playerID, string name)
    {
        fire(AstarDbgStr.TreatEmitter);
        // Only the one who healed hears the sound; the line of text below doesn't depend on who it
        // was.
        if (playerID == KingBattle.Instance.myPlayerID)
        {
            UIManager.PlayAudioByName("treat_king_success");
        }

        tell(name, isMine ? "OurKingHeal" : "EnemyKingHeal");
        UIManager.OnTeammatesTreatingKing(playerID);
    }

    private void showStronger(KingMananger.UPKingType type, string name, long playerID)
    {
        if (playerID == KingBattle.Instance.myPlayerID)
        {
            UIManager.PlayAudioByName("up_king_success");
        }

        // The sound above needs no battle screen, but everything from here on does.
        if (UI_PrefabMgr.isBattle() is not { } screen)
        {
            return;
        }

        // The player's own purchase has been answered on the screen by upgrade, at the click.
        if (isMine && playerID != KingBattle.Instance.myPlayerID)
        {
            screen.OnTeamMateUpKing(type);
        }

        fire(type switch
        {
            KingMananger.UPKingType.UpHP => AstarDbgStr.UpHPEmitter,
            KingMananger.UPKingType.UpAttack => AstarDbgStr.UpAttackEmitter,
            _ => AstarDbgStr.UpRecoverEmitter,
        });
        // The effect is shown for each purchase, the text once a round for each player's name and
        // type.
        if (isFirstThisRound(type, name))
        {
            tell(name, type switch
            {
                KingMananger.UPKingType.UpHP => isMine ? "AddKingHP" : "AddEnemyKingHP",
                KingMananger.UPKingType.UpAttack => isMine ? "AddKingAttack" : "AddEnemyKingAttack",
                _ => isMine ? "AddKingRecovery" : "AddEnemyKingRecovery",
            });
        }
    }

    /// <summary>
    /// The set is emptied at the first question in a new round, not when the round begins. If a
    /// mate raises the king's life twice in round 3, the first is told and the second isn't; in
    /// round 4 it is told again.
    /// </summary>
    private bool isFirstThisRound(KingMananger.UPKingType type, string name)
    {
        if (strengthRound != KingBattle.Instance.curround)
        {
            strengthRound = KingBattle.Instance.curround;
            strengthTold.Clear();
        }

        return strengthTold.Add((type, name));
    }

    private void showNewController(int round, long playerID, string name)
    {
        // News of another round is out of date and would name the wrong commander.
        if (round != KingBattle.Instance.curround)
        {
            return;
        }

        kcInfo_ = new UIManager.KingControlerInfo { playerId = playerID, playerNick = name };
        // Told once: the flag is set here, and later takeovers stay silent. A record that is
        // replayed doesn't count.
        if (!knowsCommand && playerID == KingBattle.Instance.myPlayerID && !ComputeContext.battleManager._replay)
        {
            knowsCommand = true;
            tell("", "AlreadyControl");
        }
    }
}
