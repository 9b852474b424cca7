using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>The choice of the unit that the king fights.</summary>
public sealed partial class KingControllerLogic
{
    private const int ViewDist1v1 = 15000, ViewDist = 24000;

    /// <summary>A target may step back a little before the king gives it up.</summary>
    private const int FightMargin = 1800;
    private const int TargetSearch = 1325;

    /// <summary>The last choice of the king's controller that was taken over, 0 for none.</summary>
    private int selectMonsterID_;

    /// <summary>What a played record has him fight next, 0 for nothing new.</summary>
    private int recordedTarget;

    public static int kingViewDist => BattleMode.is1V1 ? ViewDist1v1 : ViewDist;

    public static long maxFightingDistSquare => (long)(kingViewDist + FightMargin) * (kingViewDist + FightMargin);

    public static bool monsterInRangeUI(Monster m, Monster king) => V2.distSquare(m.uiPosV2, king.uiPosV2) <= maxFightingDistSquare;

    public static bool monsterInRangeLogic(Monster m, Monster king) => V2.distSquare(m.logicPosV2, king.logicPosV2) <= maxFightingDistSquare;

    /// <summary>A choice from a record; the king takes it when it is his turn in the frame, as he did then.</summary>
    public static void saveRecordTarget(KingPos kingPos, int targetId)
    {
        if (Battle.Current.side(kingPos).king is { } king)
        {
            king.recordedTarget = targetId;
        }
        else
        {
            Logger.Log($"{kingPos} saveRecordTarget:{targetId} kingLogic == null");
        }
    }

    /// <summary>
    /// Proposes a target. A player's choice, from the main thread, goes through the king's messages; so does ours against the
    /// computer when the local player controls his king.
    /// </summary>
    public bool changeAttackTarget(Monster attackingMonster, bool userSelect)
    {
        if (attackingMonster is not { isDead: false, residualHP: >= 1 } || isReplaying || skill_.isBusy || kingBattleRound_ < 1)
        {
            return false;
        }

        var battle = KingBattle.Instance;
        var hasCtrl = BattleMode.pvc && battle.hasKingControl(battle.myKingPos, battle.curround);
        if (hasCtrl || userSelect)
        {
            myData_.postMsg(MsgDir.UI2Logic, MsgID.KingAttackTarget, MsgLevel.CannotDiscard, true, attackingMonster, userSelect);
        }
        else
        {
            attack(attackingMonster);
        }

        Logger.Log($"{myData_.name} find a new attack target:{attackingMonster.name} userSelect:{userSelect} hasCtrl:{hasCtrl}");
        return true;
    }

    /// <summary>The king turns on a target; in a network battle when the server has told all.</summary>
    /// <param name="saveToKingBattle">He also prefers its kind from now on.</param>
    public void handleTargetChange(Monster attackingMonster, bool saveToKingBattle)
    {
        if (asksServer)
        {
            orderTarget(attackingMonster);
            return;
        }

        if (saveToKingBattle)
        {
            KingBattle.Instance.saveSelectMonster(kingPos_, kingBattleRound_, attackingMonster.monsterID, attackingMonster.basicName);
        }

        // Both may have been ordered since the last frame. While he casts he fights nobody.
        if (!skill_.isBusy)
        {
            attack(attackingMonster);
        }
    }

    private void attack(Monster target)
    {
        needToSyncHPFromServer_ = true;
        attacker_.startAttack(myData_, target, kingPos_);
    }

    /// <summary>Whoever controls the king has chosen a target.</summary>
    private void followController()
    {
        var battle = KingBattle.Instance;
        if (isReplaying || (BattleMode.pvc && battle.hasKingControl(kingPos_, kingBattleRound_)))
        {
            return;
        }

        var selected = battle.getSelectMonsterID(kingPos_, kingBattleRound_);
        if (selected == 0 || selected == selectMonsterID_)
        {
            return;
        }

        selectMonsterID_ = selected;
        if (battlingMonsters_.TryGetValue(selected, out var info) && info.ak.getMonsterData() is { isDead: false } monster)
        {
            changeAttackTarget(monster, false);
        }
    }

    private void takeRecordedTarget()
    {
        var target = recordedTarget;
        recordedTarget = 0;
        if (target == 0)
        {
            return;
        }

        // A player can also set his king on somebody who only passes him.
        var monster = ComputeContext.battleManager.runningTable.getMonsterFromLogic(target);
        if (monster != null)
        {
            attacker_.startAttack(myData_, monster, kingPos_);
        }

        Logger.Log($"{myData_.name} saveRecordTarget:{target} monster==null:{monster == null}");
    }

    /// <summary>True when the king has somebody to fight.</summary>
    private bool findTarget()
    {
        var enemy = attacker_.enemy;
        if (enemy is { isDead: false } && monsterInRangeLogic(enemy, myData_))
        {
            return true;
        }

        if (battlingMonsters_.Count > 0)
        {
            if (enemy != null)
            {
                attacker_.stopRotation();
            }

            if (!isReplaying && chooseTarget())
            {
                return true;
            }
        }

        if (enemy != null)
        {
            attacker_.endAttack(KingAttackerLogic.Status.NONE);
        }

        return false;
    }

    /// <summary>First a unit of the kind that the controller chose last, then any other; always the one with the smallest id.</summary>
    private bool chooseTarget()
    {
        AstarMonsterSearch.searchSurroundings(myData_, kingViewDist, true, TargetSearch, out var candidates);
        addNuches(candidates);
        var preferredKind = KingBattle.Instance.getSelectMonsterName(kingPos_);
        Monster? preferred = null;
        Monster? other = null;
        foreach (var monster in candidates)
        {
            ref var best = ref monster.basicName == preferredKind ? ref preferred : ref other;
            if (best == null || monster.monsterID < best.monsterID)
            {
                best = monster;
            }
        }

        return take(preferred) || take(other);

        bool take(Monster? candidate) =>
            candidate != null && battlingMonsters_.TryGetValue(candidate.monsterID, out var info) && changeAttackTarget(info.monster, false);
    }

    private void addNuches(List<Monster> candidates)
    {
        for (var node = battlingNuche_.First; node != null;)
        {
            var next = node.Next;
            if (node.Value.isDead || node.Value.destroyed)
            {
                battlingNuche_.Remove(node);
            }
            else if (node.Value.imFighting == myData_)
            {
                candidates.Add(node.Value);
            }

            node = next;
        }
    }
}
