using KingPos = Ostrel.Game.KingBattle.KingPos;

namespace Ostrel.Game;

// What happens to the king, as one sees and reads it.
public sealed partial class KingController
{
    private static readonly MsgTable<KingController, MsgID> messages = new MsgTable<KingController, MsgID>()
        .on(MsgID.EndBattle, king => king.endBattle())
        .on<bool>(MsgID.LowHpWarning, (king, warning) => king.showHPWarning(warning))
        .on<bool, V2>(MsgID.ShockWave, (king, _, _) => king.playWaveEffect())
        .on(MsgID.QuakeGround, king => king.playQuake())
        .on<long, string>(MsgID.TreatKingEffect, (king, id, name) => king.showTreated(id, name))
        .on<byte, string, long>(MsgID.ShowUPKing, (king, type, name, id) => king.showStronger((KingMananger.UPKingType)type, name, id))
        .on<KingPos, int, long>(MsgID.NotifyUIPromptConfirmDialog, (_, side, round, asker) => KingBattle.Instance.handleUIPromptConfirmDialogNotify(side, round, asker))
        .on<int, long, string>(MsgID.KingController, (king, round, id, name) => king.showNewController(round, id, name));

    private static readonly int skillSound = AudioElement.idOf("event_king_skill");

    private static void tell(string name, string key) => UIManager.ShowAlertMsg(Texts.Get("SystemMsgTitle") + name + Texts.Get(key));

    private void endBattle()
    {
        if (myData_ == null)
        {
            return;
        }

        if (isMine)
        {
            showHPWarning(false);
            UIManager.SetCatchKingControlNotice(false);
            KingBattle.Instance.confirmBtnFlashing_ = false;
        }

        shadow_?.unHit();
        if (kcInfo_ != null)
        {
            kcInfo_ = null;
            UIManager.SetKingControlerInfo(null);
        }

        stopAiming();
        if (myData_.isDead)
        {
            attacker_.playDeadAnimation();
        }
    }

    private void playWaveEffect()
    {
        stopAiming();
        cast("wave");
    }

    private void playQuake() => cast("shake");

    private void cast(string clip)
    {
        animation_.emitSkill(clip);
        AudioManager.playAudioAt(skillSound, Object.Position, 0);
    }

    private void showTreated(long playerID, string name)
    {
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

        if (UI_PrefabMgr.isBattle() is not { } screen)
        {
            return;
        }

        screen.OnTeamMateUpKing(type);
        tell(name, type switch
        {
            KingMananger.UPKingType.UpHP => "AddKingHP",
            KingMananger.UPKingType.UpAttack => "AddKingAttack",
            _ => "AddKingRecovery",
        });
    }

    private void showNewController(int round, long playerID, string name)
    {
        if (round == KingBattle.Instance.curround)
        {
            kcInfo_ = new UIManager.KingControlerInfo { playerId = playerID, playerNick = name };
        }
    }
}
