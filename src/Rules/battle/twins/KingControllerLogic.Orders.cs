using PlayerType = Ostrel.Player.PlayerType;

namespace Ostrel;

/// <summary>
/// Orders in a network battle: whoever gives one asks the server, and every client carries it out in the frame that the server
/// names, also who gave it. What the king does by himself he does everywhere at the same time anyway.
/// </summary>
public sealed partial class KingControllerLogic
{
    /// <summary>The same target isn't asked for again while the answer is on its way, nor does the computer ask more often.</summary>
    private const int AskAgainFrames = 16;

    private int askedTarget, askedFrame;

    /// <summary>Only the computer plays for his side. All clients compute what it has him do.</summary>
    private bool isOfComputers;

    private bool asksServer => !BattleMode.pvc && !isReplaying && !isOfComputers;

    /// <summary>An order with a frame is the same fight for everybody, whoever gave it.</summary>
    private void takeOrders()
    {
        while (KingBattle.Instance.takeOrder(kingPos_) is { } order)
        {
            if (order.attackLevel > myData_.curAttackLV)
            {
                var gains = ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo;
                myData_.syncFieldNoMP(myData_.residualHP, order.attackLevel, myData_.curHPLV, myData_.curHPRecoverLV, gains.upLVAddHPRecover, gains.upLVAddAttack, gains.upLVAddHP);
            }
            else if (order.target != 0)
            {
                // He turns on it as soon as he can, and on others of its kind when it is dead.
                KingBattle.Instance.saveSelectMonster(kingPos_, order.round, order.target, order.kind);
                selectMonsterID_ = 0;
            }
            else if (order.skill != null && order.skill == skillName_ && kingBattleRound_ == order.round && !skill_.isBusy && canCast())
            {
                cast(order.skill, order.direction, !order.isMine);
            }
        }
    }

    private void orderSkill(string skill, V2 direction)
    {
        if (asksServer)
        {
            KingBattle.Instance.requestHandler_?.performMagic(kingPos_, KingBattle.Instance.curround, skill, direction.x, direction.z, []);
        }
        else
        {
            cast(skill, direction, false);
        }
    }

    private void orderTarget(Monster target)
    {
        var now = LogicTime.frameCount;
        if (now - askedFrame < AskAgainFrames && (robotControl || target.monsterID == askedTarget))
        {
            return;
        }

        (askedTarget, askedFrame) = (target.monsterID, now);
        KingBattle.Instance.requestHandler_?.reportAttackTargetChange(kingPos_, kingBattleRound_, target.monsterID, target.basicName);
    }

    private bool canCast()
    {
        KingMananger.Instance.getSkillStatus(kingPos_, out var status);
        return status == KingMananger.KingSkillStatus.Enabled;
    }

    private void cast(string skill, V2 direction, bool fromNetwork)
    {
        switch (skill)
        {
            case KingMananger.king_ShockWave:
                skill_.rcvWaveFromNetworkOrUI(direction, fromNetwork);
                break;
            case KingMananger.King_QuakeGround:
                skill_.rcvQuakeGroundFromNetworkOrUI(this, fromNetwork, battlingMonsters_);
                break;
        }
    }

    /// <summary>In two against two an invisible player holds each second seat.</summary>
    private static bool hasOnlyComputers(Table table, KingBattle.KingPos side) =>
        !Array.Exists(table.players, player => player != null && player.eastOrWest == side && player.playerType is not (PlayerType.Robot or PlayerType.Invisible));
}
