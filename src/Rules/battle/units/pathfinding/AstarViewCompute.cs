/*
 * Keeps the monsters of a battle in a grid of stripes, segments and slots, with east and west
 * totals, and follows them as they come, move and go. addMonster makes or reuses a record, links
 * it into its slot and registers it in objHash_; without that entry monsterPosChange does nothing
 * and removeMonster leaves the grid alone. A record's ptInView tells where it is linked, so it may
 * change only once the old place has been found through it. Totals and slot ranges must stay in
 * step with the links. monsterPosChange also grants and takes back armour.
 */
using KingPos = Ostrel.KingBattle.KingPos;
using PointInView = Ostrel.AstarObjInView.PointInView;

namespace Ostrel;

/// <summary>
/// All units but the kings in a coarse index of the battlefield, so that every search visits only those near a point,
/// in an order that all clients share.
/// </summary>
public partial class AstarViewCompute
{
    /// <summary>How far a body can reach beyond its own column, in cells.</summary>
    private const int MaxCellDist = 4;

    /// <summary>Units may stand a little beside their plane.</summary>
    private const int AddMargin = 2;
    /// <summary>
    /// Length of each segment's slot array; a segmentPt masked with FullSegmentId must stay below
    /// it.
    /// </summary>
    private const int SlotCount = 8;
    private const int EnterArmorCaller = 4;
    private const int LeaveArmorCaller = 5;

    private SegRange[] segRanges_ = null!;
    private short maxStriptPtTo_;
    private StripeInfo[] stripes_ = null!;
    /// <summary>
    /// The monsters now taking part, by id. Kings are registered here too, although the grid leaves
    /// them out.
    /// </summary>
    private readonly StableIKeyHash<AstarObjInView> objHash_ = new();

    /// <summary>Records of units that were taken out for a while.</summary>
    private readonly StableIKeyHash<AstarObjInView> removedObjs_ = new();

    /// <summary>The current battle's armour bonus for creeps on the armour planes; 0 when there is none.</summary>
    public static int XAlongArmor => ComputeContext.battleManager.table?.xAlongArmor ?? 0;

    private static bool isKingId(int monsterID) => monsterID is 1 or 2;

    private void addMonsterInView(AstarObjInView obj, string desc)
    {
        if (isKingId(obj.id))
        {
            return;
        }

        if (!getSegment(obj.ptInView, true, obj.m.logDetail, out var segment, out var stripe))
        {
            return;
        }

        segment.objs ??= new AstarObjInView?[SlotCount];
        var slot = obj.ptInView.segmentPt & AstarDef.FullSegmentId;
        // A record that is already linked must not be counted again, so totals and range change
        // only after a new link.
        if (!link(ref segment.objs[slot], obj))
        {
            if (obj.m.logDetail)
            {
                Logger.Log($"addMonsterInView, already exists:{obj.ToString()} by {desc}");
            }

            return;
        }

        count(obj, stripe, segment, 1);
        segment.widen(slot);
        if (obj.m.logDetail)
        {
            Logger.Log($"addMonsterInView {obj.ToString()} by {desc}, stripe.eastTotal:{stripe.eastTotal} stripe.westTotal:{stripe.westTotal} segment.eastTotal{segment.eastTotal} segment.westTotal{segment.westTotal}");
        }
    }

    private void removeMonsterFromView(AstarObjInView obj, string desc)
    {
        if (isKingId(obj.id))
        {
            return;
        }

        if (!getSegment(obj.ptInView, false, obj.m.logDetail, out var segment, out var stripe) || segment.objs == null)
        {
            // A segment that exists but has no slot array yet passes this check and is left
            // silently; only a missing segment is reported.
            Logger.Assert(segment != null, "Logic error in removeMonsterFromView, segment == null");
            return;
        }

        var slot = obj.ptInView.segmentPt & AstarDef.FullSegmentId;
        // The search goes by id within the slot that ptInView names. If nothing is unlinked there,
        // the totals stay as they are.
        if (!unlink(ref segment.objs[slot], obj.id))
        {
            return;
        }

        count(obj, stripe, segment, -1);
        // The last unit leaves an inverted range, first above last, so that a walk from first to
        // last visits no slot.
        if (segment.eastTotal == 0 && segment.westTotal == 0)
        {
            segment.firstI = AstarDef.FullSegmentId;
            segment.lastI = 0;
        }
        else
        {
            segment.shrink(slot);
        }

        if (obj.m.logDetail)
        {
            Logger.Log($"removeMonsterFromView {obj.ToString()} by {desc}, stripe.eastTotal:{stripe.eastTotal} stripe.westTotal:{stripe.westTotal} segment.eastTotal{segment.eastTotal} segment.westTotal{segment.westTotal}");
        }
    }

    private void moveMonsterInView(AstarObjInView obj, PointInView ptInView, string desc)
    {
        // Kings leave before ptInView is written, so their record keeps the place it had.
        if (isKingId(obj.id))
        {
            return;
        }

        var old = obj.ptInView;
        // XOR shows which bits differ. Stripe points 6 and 7 give 1 and can share the short way
        // below; 7 and 8 give 15 and need a full removal and insertion. For segment points, only
        // the bits that choose the slot may differ.
        if ((ushort)(old.stripePt ^ ptInView.stripePt) > 1 || (ushort)(old.segmentPt ^ ptInView.segmentPt) > AstarDef.FullSegmentId)
        {
            // Removal finds the old segment through obj.ptInView and insertion the new one, so the
            // assignment has to stand between them.
            removeMonsterFromView(obj, AstarDbgStr.monsterInView);
            obj.ptInView = ptInView;
            addMonsterInView(obj, AstarDbgStr.monsterInView);
            return;
        }

        if (!getSegment(old, false, obj.m.logDetail, out var segment, out var stripe))
        {
            Logger.Assert(false, "Logic error in moveMonsterInView, segment == null");
            return;
        }

        segment.objs ??= new AstarObjInView?[SlotCount];
        var oldSlot = old.segmentPt & AstarDef.FullSegmentId;
        var newSlot = ptInView.segmentPt & AstarDef.FullSegmentId;
        // Within one segment a unit changes slots without changing the totals. Only when it was
        // not found in the old slot, yet is newly linked in the new one, is it counted. With equal
        // slots nothing is unlinked, and a unit already there is not linked twice.
        var found = oldSlot != newSlot && unlink(ref segment.objs[oldSlot], obj.id);
        if (link(ref segment.objs[newSlot], obj) && !found)
        {
            count(obj, stripe, segment, 1);
        }

        // The range takes in the new slot first, so that shrinking at the old one starts from a
        // range that already covers the unit.
        segment.widen(newSlot);
        if (found)
        {
            segment.shrink(oldSlot);
        }

        obj.ptInView = ptInView;
        if (obj.m.logDetail)
        {
            Logger.Log($"moveMonsterInView {obj.ToString()} by {desc}");
        }
    }

    public void addMonster(AstarMonsterInGrid m, string desc)
    {
        // A second add under a live id is logged and dropped; the first record stays.
        if (objHash_.ContainsKey(m.monsterID))
        {
            Logger.Log($"{desc} try to addMonster:{m.name}, but objHash_ ContainsKey");
            return;
        }

        // A kept record has its old place until the monster's next position change. A server that takes an upgrade back makes
        // the old fighter anew, under the same id: his record must not speak of the one who is gone.
        if (!removedObjs_.TryGetValue(m.monsterID, out var obj) || obj.m != m)
        {
            obj = new AstarObjInView(m);
        }

        Logger.Log($"{desc} addMonster:{m.name}");
        addMonsterInView(obj, desc);
        objHash_[m.monsterID] = obj;
    }

    public void removeMonster(AstarMonsterInGrid monster, bool toDestroy, string desc)
    {
        Logger.Log($"{desc} removeMonster:{monster.name} toDestroy:{toDestroy}");
        // This comes before the lookup because a unit taken out earlier is no longer in objHash_,
        // yet its kept record must still go when it is destroyed.
        if (toDestroy)
        {
            removedObjs_.Remove(monster.monsterID);
        }

        if (!objHash_.TryGetValue(monster.monsterID, out var obj))
        {
            return;
        }

        removeMonsterFromView(obj, desc);
        searchingQueue_.remove(obj);
        objHash_.Remove(monster.monsterID);
        if (!toDestroy)
        {
            // The kept record holds its armour flag as well, so a unit that returns on the armour
            // planes is not given the bonus twice.
            removedObjs_[monster.monsterID] = obj;
        }
    }

    /// <summary>The unit looks for nobody any more; others still find it.</summary>
    public void stopMonster(int monsterID, string desc)
    {
        if (objHash_.TryGetValue(monsterID, out var obj))
        {
            searchingQueue_.remove(obj);
        }
    }

    public void monsterPosChange(Monster m)
    {
        if (!objHash_.TryGetValue(m.monsterID, out var obj))
        {
            return;
        }

        var position = m.logicPosV2;
        PointInView ptInView = default;
        ptInView.convert(position, out var cell);
        // Movement that leaves the view point unchanged ends here, so the plane flags below are
        // renewed only when that point changes.
        if (ptInView == obj.ptInView)
        {
            return;
        }

        if (obj.m.logDetail)
        {
            var inView = obj.logicPosV2InView;
            Logger.Log($"syncFromUI for {m.name} from {position.x}_{position.z} to {inView.x}_{inView.z}");
        }

        moveMonsterInView(obj, ptInView, AstarDbgStr.syncMonsterInfo);

        // The old flag is read before it is overwritten, since armour changes only on crossing the
        // border. With a bonus of 5, entering adds 5, further steps inside add nothing, and
        // leaving adds -5. Both flags are kept for other monsters too, but only system monsters
        // get armour.
        var wasInArmorPlane = obj.inArmorPlane;
        obj.inXAlongPlane = AstarObstacles.inXAlongPlane(cell);
        obj.inArmorPlane = obj.inXAlongPlane && AstarObstacles.inArmorPlane(cell);
        if (obj.inArmorPlane == wasInArmorPlane || !m.isSystemMonster)
        {
            return;
        }

        if (obj.inArmorPlane)
        {
            m.addArmorPoint(XAlongArmor, EnterArmorCaller);
        }
        else
        {
            m.addArmorPoint(-XAlongArmor, LeaveArmorCaller);
        }
    }
}
