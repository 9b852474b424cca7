using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>The king's hit points: when the server hears of them, and when the player is warned.</summary>
public sealed partial class KingControllerLogic
{
    /// <summary>Half a second.</summary>
    private const int SyncFrames = 16;

    /// <summary>With so few attackers every single hit is sent.</summary>
    private const int FewAttackers = 5;
    private const int WarnPercent = 10;
    private const int WarnSeconds = 6;

    private static readonly object[] inDanger = [true], safe = [false];

    /// <summary>The king's hit points have changed, or are about to.</summary>
    private bool needToSyncHPFromServer_;

    /// <summary>What the king lost in each of the last three seconds in which he lost anything.</summary>
    private readonly int[] decHPPerSec_ = new int[3];
    private int decHPI_;
    private int lastDecCheckSec_;
    private int lastSecHP_;

    private void syncHP()
    {
        if (!needToSyncHPFromServer_)
        {
            return;
        }

        var battle = KingBattle.Instance;
        var other = (int)KingBattle.opposite(kingPos_);
        var isHit = KingAttackerLogic.rcvKingAttacked((int)kingPos_);
        var isOtherHit = KingAttackerLogic.rcvKingAttacked(other);
        var now = LogicTime.frameCount;
        if (battle.syncFrame == 0)
        {
            battle.syncFrame = now;
        }

        if (now - battle.syncFrame > SyncFrames
            || (isHit && battle.getAttackingKingCount((int)kingPos_) is >= 1 and <= FewAttackers)
            || (isOtherHit && battle.getAttackingKingCount(other) is >= 1 and <= FewAttackers
                && battle.getGoingToKingCountByKingPos((int)battle.myKingPos) < 1))
        {
            battle.sendSyncKingCmd(kingBattleRound_);
            battle.syncFrame = now;
        }
    }

    /// <summary>Only the local player's king, while he is attacked.</summary>
    private void warnOfLowHP()
    {
        if (!isMyKing || KingBattle.Instance.step != (byte)RoundStep.Battle || KingBattle.Instance.getAttackingKingCount((int)kingPos_) < 1)
        {
            return;
        }

        var hp = myData_.residualHP;
        var second = Logger.frameTime_.Second;
        if (second != lastDecCheckSec_)
        {
            if (hp < lastSecHP_)
            {
                decHPPerSec_[decHPI_] = lastSecHP_ - hp;
                decHPI_ = (decHPI_ + 1) % decHPPerSec_.Length;
            }

            lastDecCheckSec_ = second;
            lastSecHP_ = hp;
        }

        var warning = isDying(hp);
        myData_.postMsg(MsgDir.Logic2UI, MsgID.LowHpWarning, warning ? MsgLevel.Effect : MsgLevel.CannotDiscard, true, warning ? inDanger : safe);
    }

    private bool isDying(int hp)
    {
        if ((long)hp * 100 < (long)myData_.hp * WarnPercent)
        {
            return true;
        }

        var seconds = 0;
        var lost = 0;
        foreach (var loss in decHPPerSec_)
        {
            if (loss > 0)
            {
                seconds++;
                lost += loss;
            }
        }

        return seconds > 0 && hp < WarnSeconds * lost / seconds;
    }

    private void forgetLosses()
    {
        lastSecHP_ = 0;
        decHPI_ = 0;
        Array.Clear(decHPPerSec_);
    }
}
