using KingPos = Ostrel.KingBattle.KingPos;
using PlayerType = Ostrel.Player.PlayerType;

namespace Ostrel;

/// <summary>Who goes for the king, and who plays him against them.</summary>
public sealed partial class KingControllerLogic
{
    /// <summary>A kind that strikes from farther away than the king looks.</summary>
    private const string NucheName = "7_nuche";

    private readonly StableIKeyHash<AttackerInfo> battlingMonsters_ = new();
    private readonly LinkedList<Monster> battlingNuche_ = new();
    private readonly List<int> tmpIdList_ = [];

    /// <summary>Who fights the king now.</summary>
    private readonly List<Monster> attackingKingMonsters_ = [];

    /// <summary>This client buys the king's upgrades by the computer's rules.</summary>
    private bool robotUpKing_;

    /// <summary>The unit that fights that side's king nearest to a point; 0 for none.</summary>
    public static int nearbyAttackingKing(KingPos fighterKingPos, V2 fromPos)
    {
        if (Battle.Current.side(fighterKingPos).king is not { } king)
        {
            return 0;
        }

        var nearest = 0;
        var least = long.MaxValue;
        foreach (var monster in king.attackingKingMonsters_)
        {
            var distance = V2.distSquare(monster.logicPosV2, fromPos);
            if (distance < least)
            {
                least = distance;
                nearest = monster.monsterID;
            }
        }

        return nearest;
    }

    /// <summary>A unit sets out to attack this king. The first one of a round begins his fight.</summary>
    public void battleStart(Monster monster, AttackKing ak)
    {
        var round = KingBattle.Instance.curround;
        if (kingBattleRound_ < round)
        {
            if (pathFinding_ == null)
            {
                pathFinding_ = new AstarCylinderObject();
                pathFinding_.setMonster(null, myData_);
            }

            KingBattle.Instance.clearOldSyncInfo(kingPos_);
            needToSyncHPFromServer_ = false;
            skillName_ ??= KingMananger.Instance.getSkillName(kingPos_, round);
            forgetAttackers();
            kingBattleRound_ = round;
            chooseWhoPlays();
        }

        battlingMonsters_[monster.monsterID] = new AttackerInfo { monster = monster, ak = ak };
        if (monster.basicName == NucheName && !battlingNuche_.Contains(monster))
        {
            battlingNuche_.AddLast(monster);
        }
    }

    /// <summary>Forgets attackers that are gone, and lets the computer play where it is its turn.</summary>
    public void checkBattlingMonsters()
    {
        attackingKingMonsters_.Clear();
        var attacking = 0;
        for (var info = battlingMonsters_.GetEnumerator(); info.MoveNext();)
        {
            var monster = info.Current.Value.monster;
            if (monster is not { isDead: false, destroyed: false })
            {
                needToSyncHPFromServer_ = true;
                tmpIdList_.Add(info.Current.Key);
                continue;
            }

            if (monster.residualHP < 1)
            {
                needToSyncHPFromServer_ = true;
            }

            if (monster.imFighting == myData_)
            {
                // Whoever plays the king: his fighters come to his help by this list, and must do the same everywhere.
                attacking++;
                attackingKingMonsters_.Add(monster);
            }
        }

        foreach (var id in tmpIdList_)
        {
            battlingMonsters_.Remove(id);
        }

        tmpIdList_.Clear();

        if (battlingMonsters_.Count == 0 && myData_.eulerAngleY != RestAngle && !attacker_.attacking)
        {
            attacker_.resetRotationStep(RestAngle);
        }

        if (attacking > 0)
        {
            needToSyncHPFromServer_ = true;
        }

        KingBattle.Instance.setKingAttackerCount(kingPos_, attacking, battlingMonsters_.Count);
        playByComputer();
    }

    private void playByComputer()
    {
        if (robotControl && attackingKingMonsters_.Count > 0 && KingRobotControl.selectMonsterToAttack(attackingKingMonsters_, myData_) is { } target
            && target != attacker_.enemy)
        {
            handleTargetChange(target, true);
        }

        // The server's own computer players buy what they need.
        if (((robotControl && !isOfComputers) || robotUpKing_) && battlingMonsters_.Count > 0)
        {
            KingRobotControl.upgradeKing(myData_, battlingMonsters_, skillName_);
        }
    }

    /// <summary>
    /// Everybody plays a king whose side has no humans, and all do the same. Of all clients the one of my side's human with the smallest
    /// id buys upgrades for a side that has more computer players than others. In a replay everything is in the record.
    /// </summary>
    private void chooseWhoPlays()
    {
        robotControl = false;
        robotUpKing_ = false;
        isOfComputers = false;
        var table = ComputeContext.battleManager.table;
        if (table == null || isReplaying)
        {
            return;
        }

        if (!BattleMode.pvc && hasOnlyComputers(table, kingPos_))
        {
            isOfComputers = robotControl = true;
            return;
        }

        var me = PlayerManager.player;
        var players = 0;
        var robots = 0;
        var firstHuman = long.MaxValue;
        foreach (var player in table.players)
        {
            if (player == null)
            {
                continue;
            }

            var isRobot = player.playerType == PlayerType.Robot;
            if (player.eastOrWest == kingPos_)
            {
                players++;
                robots += isRobot ? 1 : 0;
            }

            if (player.eastOrWest == me.eastOrWest && !isRobot)
            {
                firstHuman = Math.Min(firstHuman, player.playerID);
            }
        }

        var isMyTurn = firstHuman == me.playerID;
        if (kingPos_ != me.eastOrWest)
        {
            if (BattleMode.pvc && isMyTurn && robots == players)
            {
                KingBattle.Instance.requestHandler_?.requestKingControl(kingPos_, kingBattleRound_, KingBattle.KingOPType.Request);
                robotControl = true;
            }
        }
        else if (Battle.Current.isAmongComputers)
        {
            robotControl = true;
        }
        else
        {
            robotUpKing_ = isMyTurn && robots > players / 2;
        }
    }

    private void forgetAttackers()
    {
        battlingMonsters_.Clear();
        battlingNuche_.Clear();
        attackingKingMonsters_.Clear();
        tmpIdList_.Clear();
    }
}
