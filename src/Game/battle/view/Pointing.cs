using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>Who stands where the player points: kings at once, other units by way of the logic.</summary>
public static class Pointing
{
    private const int VLimit = short.MaxValue * AstarDef.GridCellSize;
    private const float KingRayLength = 100;

    extension(AstarMonsterSearch)
    {
        /// <summary>A king under the pointer, or none after the logic was asked for the units there.</summary>
        public static Monster? monsterSelect(int curSelectMonsterID, V2 monsterPos) =>
            CameraHelper.getMouseSelectPos(out var headerPt) ? getClickMonster(headerPt, curSelectMonsterID, monsterPos) : null;
    }

    extension(AttackKing)
    {
        /// <summary>The local player touched a unit: his king turns on it, if he controls the king and it is in reach.</summary>
        public static bool setKingAttackTarget(Monster monster)
        {
            var battle = KingBattle.Instance;
            var side = battle.myKingPos;
            if (monster.isCountMonster || monster.isKing || monster.kingPos == side || !battle.hasKingControl(side, battle.curround))
            {
                return false;
            }

            monster.agent?.syncPositionFromLogic();
            Monster? king = battle.getKingMonster(side);
            return king is not null && KingControllerLogic.monsterInRangeUI(monster, king)
                && king.getLogicBehaviour<KingControllerLogic>() is { } controller && controller.changeAttackTarget(monster, true);
        }
    }

    private static Monster? getClickMonster(Vector3 headerPt, int curSelectMonsterID, V2 monsterPos)
    {
        var clicked = AstarDef.v3ToV2(headerPt);
        if ((uint)clicked.x >= VLimit || (uint)clicked.z >= VLimit)
        {
            return null;
        }

        // Kings stand on high ground.
        if (headerPt.Y > 0 && (kingUnderPointer(KingPos.East) ?? kingUnderPointer(KingPos.West)) is { } king)
        {
            return king;
        }

        PlayerManager.player?.postMsg(MsgDir.UI2Logic, MsgID.MouseSelectRequest, MsgLevel.CannotDiscard, true, [clicked, curSelectMonsterID, monsterPos]);
        return null;
    }

    private static Monster? kingUnderPointer(KingPos side)
    {
        Monster? king = KingBattle.Instance.getKingMonster(side);
        var body = KingBattle.getKingTransform(side);
        if (king == null || !body.Alive() || !CameraHelper.getPointerRay(out var ray))
        {
            return null;
        }

        var capsule = body.GetInTree<CapsuleCollider>();
        return capsule.Alive() && capsule.Hit(ray, KingRayLength, out _) ? king : null;
    }
}
