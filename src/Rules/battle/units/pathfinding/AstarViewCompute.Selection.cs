using KingPos = Ostrel.KingBattle.KingPos;
using PointInView = Ostrel.AstarObjInView.PointInView;

namespace Ostrel;

/// <summary>Who stands where the player points.</summary>
public partial class AstarViewCompute
{
    private const int SelectionRange = 30000;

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

        List<Monster>? monsters = null;
        if (found.count > 0)
        {
            monsters = new List<Monster>(found.count);
            for (var i = 0; i < found.count; i++)
            {
                monsters.Add(found.items[i].m.monster);
            }

            noZeroY = monsters[0].logicPosY > 0;
        }
        else if (curSelectMonsterID == 0 || ComputeContext.battleManager.table?.isBuilding() != true)
        {
            // Only a selected fighter can be sent to empty ground, and only while building.
            return;
        }

        player.postMsg(LogicInfo.MsgDir.Logic2UI, LogicInfo.MsgID.MouseMonsterResult, LogicInfo.MsgLevel.UIMessage, true,
            [clickPos, curSelectMonsterID, monsterPos, monsters]);
    }
}
