/*
 * Plays recorded king actions back into the running battle. fixedUpdate first hands over the skill
 * sets that are due, then finds the detail for the round and step and runs its entries for the
 * frame, kind by kind and east before west. It needs one call for each frame: entries match
 * exactly and stay in the record, so a skipped frame loses its actions and a repeated one does
 * them twice.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

// Lets the kings do again what they did.
public sealed partial class KingRec
{
    private static readonly KingPos[] sides = [KingPos.East, KingPos.West];

    public void fixedUpdate(int round, byte step, short frame)
    {
        var kings = KingBattle.Instance;
        if (kings.isNeedRecord)
        {
            return;
        }

        // Also where the kings did nothing else: their skills begin with a round.
        while (skillInfos_.First is { } first && first.Value.saveRound <= round)
        {
            // Removing a set makes sure it is handed over once. A set saved for round 3 still
            // arrives if the first call comes in round 5, since its round only has to be reached.
            KingMananger.Instance.addKingSkill(first.Value.eSkillNames, first.Value.wSkillNames, first.Value.startRounds);
            skillInfos_.RemoveFirst();
        }

        if (details_.Find(detail => detail.round == round && detail.step == step) is not { } detail)
        {
            return;
        }

        each(static side => side.ctrls, (side, e) =>
        {
            showMine(e.player);
            kings.saveKingControl(side, round, e.player);
        });
        each(static side => side.ups, (side, e) =>
        {
            kings.doKingLvUp(e.player, side, e.type, e.curLv, 0);
            showMine(e.player);
        });
        each(static side => side.targets, static (side, e) => KingControllerLogic.saveRecordTarget(side, e.targetId));
        // Stands after the upgrades, so that the recorded hit points and levels are applied on top
        // of them. Without a king monster the entry is passed over.
        each(static side => side.hps, (side, e) =>
        {
            if (kings.getKingMonster(side) is { } king)
            {
                king.syncFieldNoMP(e.kinghp, e.kingattacklv, e.kinghplv, e.kinghprecoverlv, e.upLVAddHPRecover, e.upLVAddAttack, e.upLVAddHP);
                // Also true when there is no Record at all.
                if (Record.Instance is not { isOfLocalServer: true })
                {
                    kings.updateSyncRound(round);
                }
            }
        });
        each(static side => side.skills, (side, e) => kings.doPerformMagic(side, round, getSkillName(e.type), e.dirX, e.dirZ, null));
        each(static side => side.treats, (side, e) =>
        {
            showMine(e.player);
            if (Record.Instance is { isOfLocalServer: true })
            {
                PvcResponseHandler.Instance.treatKing(side, e.player);
            }
            else
            {
                kings.doTreatment(e.player, side, 1);
            }
        });

        // entries picks the list of one kind from a side, so the same loop over sides and frame
        // serves each kind.
        void each<T>(Func<DetailInStep.Side, List<T>> entries, Action<KingPos, T> play)
            where T : DetailInStep.Entry
        {
            foreach (var side in sides)
            {
                foreach (var entry in DetailInStep.at(entries(detail.side(side)), frame))
                {
                    play(side, entry);
                }
            }
        }
    }

    private static void showMine(long playerID)
    {
        if (playerID == Replay.myPlayer.playerID)
        {
            Replay.myPlayer.postMsg(MsgDir.Logic2UI, MsgID.RepKingView, MsgLevel.Effect, true);
        }
    }
}
