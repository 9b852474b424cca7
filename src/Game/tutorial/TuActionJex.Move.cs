namespace Ostrel.Game;

// A fighter goes to another place.
public sealed partial class TuActionJex
{
    private const int RepeatSeconds = 6;

    /// <summary>None while no move is shown.</summary>
    private Monster? monsterToMove_;

    public void moveMonster()
    {
        if (monsterToMove_ != null)
        {
            Logger.LogError($"Tutorial moveMonster already exist:{monsterToMove_.name}");
            return;
        }

        var para = paraOf(moveMonster);
        var fighters = UIAction.Instance.getPlayerMonsters(true, false);
        monsterToMove_ = para.monsterName != null
            ? fighters.Find(fighter => fighter.basicName == para.monsterName)
            : fighters.MinBy(static fighter => fighter.transformPosition.Z);
        if (monsterToMove_ == null)
        {
            return;
        }

        para.monsterName = monsterToMove_.basicName;
        Logger.Log("Tutorial moveMonster");
        hook.moveStateStart += moveStateStart;
        hook.moveStateEnd += moveStateEnd;
        comm.regStepFiniCallback(closeMonsterMoveEffect);
        lookAtMonster(monsterToMove_, para.monsterName, para.blockUI, true, 0);
        if (para.blockUI)
        {
            comm.blockUI(BlockForWhat.MoveMonster, para.monsterName, monsterToMove_, 3);
        }

        hook.preMonsterOpMenuOpen += preMonsterOpMenuOpenForMove;
        comm.invite(closeMonsterMoveEffect);
        effect.moveEffect(monsterToMove_);
        effect.playSound(para.audioID[0]);
    }

    /// <summary>No menu opens during the lesson: the fighter is held and goes where he is let go.</summary>
    public ItemsOnOpMenu preMonsterOpMenuOpenForMove(Monster mst) =>
        monsterToMove_ == null ? TuHook.opMenuOpenWithoutDelete(mst) : new(ItemsOnOpMenu.NoUpgrade, false, false, false);

    public void moveStateStart(Monster? mst)
    {
        Logger.Log("Tutorial moveStateStart");
        if (mst?.monsterID != monsterToMove_?.monsterID)
        {
            closeMonsterMoveEffect();
            return;
        }

        // Who has him in hand is given the time to choose a place.
        comm.invite(null);
        var para = paraOf(moveMonster);
        effect.showNote(para.txtID[1], true, true);
        effect.playSound(para.audioID[1]);
        comm.showNoteRepeatedly(para.txtID[2], para.audioID[2], RepeatSeconds, false);
        effect.closeMoveEffect(monsterToMove_);
        hook.moveStateStart -= moveStateStart;
        hook.removePreMonsterSelect();
    }

    /// <summary>Wherever he went, and also when the player gave it up.</summary>
    public void moveStateEnd(Monster? mst)
    {
        Logger.Log("Tutorial moveStateEnd");
        var para = paraOf(moveMonster);
        var isNotePending = !comm.noteRepeatShowed(para.txtID[2]);
        closeMonsterMoveEffect();
        if (para.blockUI)
        {
            comm.unblockUI(3);
        }

        if (isNotePending)
        {
            effect.showNote(para.txtID[2], true, true);
            effect.playSound(para.audioID[2]);
        }
    }

    /// <summary>Something else has to be done first; only one thing is asked at a time.</summary>
    public void giveUpMove()
    {
        if (monsterToMove_ != null)
        {
            closeMonsterMoveEffect();
        }
    }

    public void closeMonsterMoveEffect()
    {
        comm.endInvitation();
        hook.removePreMonsterSelect();
        comm.closeNoteRepeat();
        effect.closeNote(paraOf(moveMonster).txtID[1]);
        if (monsterToMove_ != null)
        {
            effect.closeMoveEffect(monsterToMove_);
            monsterToMove_ = null;
        }

        hook.moveStateStart -= moveStateStart;
        hook.moveStateEnd -= moveStateEnd;
    }
}
