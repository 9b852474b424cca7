using KingPos = Ostrel.KingBattle.KingPos;
using PointInView = Ostrel.AstarObjInView.PointInView;

namespace Ostrel;

/// <summary>Who stands where the player points: kings at once, other units by way of the logic.</summary>
public partial class AstarViewCompute
{
    private const int VLimit = short.MaxValue * AstarDef.GridCellSize;
    private const int SelectionRange = 30000;
    private const float KingRayLength = 100;

    /// <summary>Main thread: a king under the pointer, or none after the logic was asked for the units there.</summary>
    public Monster mouseSelect(int curSelectMonsterID, V2 monsterPos) =>
        CameraHelper.getMouseSelectPos(out var headerPt) ? getClickMonster(headerPt, curSelectMonsterID, monsterPos) : null;

    public Monster getClickMonster(Vector3 headerPt, int curSelectMonsterID, V2 monsterPos)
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

        PlayerManager.player?.postMsg(LogicInfo.MsgDir.UI2Logic, LogicInfo.MsgID.MouseSelectRequest, LogicInfo.MsgLevel.CannotDiscard, true,
            [clicked, curSelectMonsterID, monsterPos]);
        return null;
    }

    private static Monster kingUnderPointer(KingPos side)
    {
        Monster king = KingBattle.Instance.getKingMonster(side);
        var body = KingBattle.Instance.getKingTransform(side);
        if (king == null || !body.Alive() || !CameraHelper.getPointerRay(out var ray))
        {
            return null;
        }

        var capsule = body.GetInTree<CapsuleCollider>();
        return capsule.Alive() && capsule.Hit(ray, KingRayLength, out _) ? king : null;
    }

    /// <summary>Answers with the units near a point: those of the east, then those of the west.</summary>
    public void mouseSelectLogic(V2 clickPos, int curSelectMonsterID, V2 monsterPos, out bool noZeroY)
    {
        noZeroY = false;
        var found = result_;
        found.count = 0;
        var clicked = PointInView.convert(AstarDef.pointToGrid(clickPos));
        searchMonsterInView(0, clicked, clickPos, KingPos.East, SelectionRange, found, null, false, true);
        searchMonsterInView(0, clicked, clickPos, KingPos.West, SelectionRange, found, null, false, true);
        if (PlayerManager.player is not { } player)
        {
            return;
        }

        List<Monster> monsters = null;
        if (found.count > 0)
        {
            monsters = new List<Monster>(found.count);
            for (var i = 0; i < found.count; i++)
            {
                monsters.Add(found.items[i].m.monster);
            }

            noZeroY = monsters[0].logicPosY > 0;
        }
        else if (curSelectMonsterID == 0 || ComputeContext.battleManager?.table?.isBuilding() != true)
        {
            // Only a selected fighter can be sent to empty ground, and only while building.
            return;
        }

        player.postMsg(LogicInfo.MsgDir.Logic2UI, LogicInfo.MsgID.MouseMonsterResult, LogicInfo.MsgLevel.UIMessage, true,
            [clickPos, curSelectMonsterID, monsterPos, monsters]);
    }
}
