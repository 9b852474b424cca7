/*
 * Stores units by ground position in stripes of two rows, segments of eight columns and one chain
 * per column, the structure the searches walk over. The row ranges are worked out once from the
 * obstacle planes and fix how many stripes there are and how wide each one is. Stripes and
 * segments are only created when getSegment is asked to create them, so a missing one means that
 * nobody has been placed there. Chains, slot bounds and side totals describe the same units and
 * must change together, because the walk skips by totals and starts at the bounds.
 */
using System.Diagnostics.CodeAnalysis;
using KingPos = Ostrel.KingBattle.KingPos;
using PointInView = Ostrel.AstarObjInView.PointInView;

namespace Ostrel;

/// <summary>The ground in stripes and segments, with the units that stand in each.</summary>
public partial class AstarViewCompute
{
    /// <summary>First and last column that the ground covers in one row.</summary>
    private struct SegRange
    {
        public short from;
        public short to;
        public bool exists;
    }

    /// <summary>Two rows of the battlefield.</summary>
    private class StripeInfo
    {
        public SegmentInfo[] segments = null!;
        /// <summary>
        /// Segments are stored from the stripe's first one on, so segment id 5 in a stripe that
        /// begins at 3 is at index 2.
        /// </summary>
        public int segmentIdFrom;
        public int eastTotal;
        public int westTotal;
    }

    /// <summary>Eight columns of a stripe. Each has its units in a chain by ascending monster id.</summary>
    private class SegmentInfo
    {
        public AstarObjInView?[]? objs;
        public int eastTotal;
        public int westTotal;
        /// <summary>
        /// An empty segment has its bounds crossed, firstI at the top slot and lastI at 0. The
        /// first widen(3) therefore sets both to 3, and loops from firstI to lastI need no test for
        /// emptiness.
        /// </summary>
        public sbyte firstI = AstarDef.FullSegmentId;
        public sbyte lastI;

        public void widen(int slot)
        {
            lastI = (sbyte)Math.Max(lastI, slot);
            firstI = (sbyte)Math.Min(firstI, slot);
        }

        /// <summary>After a slot was emptied.</summary>
        public void shrink(int slot)
        {
            // Other units still stand in this slot, so the bounds hold.
            if (objs![slot] != null)
            {
                return;
            }

            // If the last unit left, firstI runs up to the top and lastI down to 0, which is the
            // crossed empty state again.
            if (slot == firstI)
            {
                while (firstI < AstarDef.FullSegmentId && objs[firstI] == null)
                {
                    firstI++;
                }
            }

            if (slot == lastI)
            {
                while (lastI > 0 && objs[lastI] == null)
                {
                    lastI--;
                }
            }
        }
    }

    private void initSegRange()
    {
        if (segRanges_ != null)
        {
            return;
        }

        foreach (var plane in AstarObstacles.planes)
        {
            maxStriptPtTo_ = (short)Math.Max(maxStriptPtTo_, plane.toIndex.z + AddMargin);
        }

        // Without ground segRanges_ stays null, so a later call tries again once there are planes.
        if (maxStriptPtTo_ < 1)
        {
            return;
        }

        segRanges_ = new SegRange[maxStriptPtTo_ + 1];
        foreach (var plane in AstarObstacles.planes)
        {
            var from = (short)Math.Max(plane.fromIndex.x - AddMargin, 0);
            var to = (short)(plane.toIndex.x + AddMargin);
            for (var row = Math.Max(plane.fromIndex.z - AddMargin, 0); row <= plane.toIndex.z + AddMargin; row++)
            {
                ref var range = ref segRanges_[row];
                // Planes that share a row are merged into one range, with the gap between them:
                // columns 5 to 20 and 30 to 40 become 5 to 40.
                range = range.exists
                    ? new SegRange { from = Math.Min(range.from, from), to = Math.Max(range.to, to), exists = true }
                    : new SegRange { from = from, to = to, exists = true };
            }
        }
    }

    private bool getSegmentPtRange_(int stripePt1, int stripePt2, bool debug, out int segPtFrom, out int segPtTo)
    {
        segPtFrom = int.MaxValue;
        segPtTo = int.MinValue;
        for (var row = stripePt1; row <= stripePt2; row++)
        {
            // The top stripe can reach past the last row: with 11 rows, stripe 5 asks for rows 10
            // and 11, and 11 is skipped.
            if (row >= segRanges_.Length || !segRanges_[row].exists)
            {
                continue;
            }

            segPtFrom = Math.Min(segPtFrom, segRanges_[row].from);
            segPtTo = Math.Max(segPtTo, segRanges_[row].to);
        }

        // If neither row has ground, the start values are left as they were and the test fails.
        if (segPtTo >= segPtFrom)
        {
            return true;
        }

        if (debug)
        {
            Logger.Log($"getSegmentPtRange_ segPtFrom >= segPtTo stripePt1:{stripePt1} stripePt2:{stripePt2}");
        }

        return false;
    }

    private bool getSegment(PointInView index, bool createIfNoExist, bool debug, [NotNullWhen(true)] out SegmentInfo? segment, [NotNullWhen(true)] out StripeInfo? stripe)
    {
        (segment, stripe) = (null, null);
        var segmentId = index.segmentPt >> AstarDef.SegmentIdShift;
        if (stripes_ == null)
        {
            if (!createIfNoExist)
            {
                return false;
            }

            initSegRange();
            if (maxStriptPtTo_ < 1)
            {
                return false;
            }

            stripes_ = new StripeInfo[(maxStriptPtTo_ >> AstarDef.StripeIdShift) + 1];
        }

        var stripeIndex = index.stripePt >> AstarDef.StripeIdShift;
        // The unsigned comparison also catches negative indexes, since -1 turns into a huge
        // number.
        if ((uint)stripeIndex >= (uint)stripes_.Length)
        {
            Logger.Assert(false, "monster out of plane, stripeIndex:" + stripeIndex);
            return false;
        }

        stripe = stripes_[stripeIndex];
        if (stripe == null)
        {
            // Stripes are made on first use, and none is made where both rows lack ground.
            if (!createIfNoExist || !getSegmentPtRange_(2 * stripeIndex, 2 * stripeIndex + 1, debug, out var from, out var to))
            {
                return false;
            }

            var first = from >> AstarDef.SegmentIdShift;
            stripe = new StripeInfo
            {
                segmentIdFrom = first,
                segments = new SegmentInfo[((to - 1) >> AstarDef.SegmentIdShift) - first + 1],
            };
            stripes_[stripeIndex] = stripe;
        }

        var at = segmentId - stripe.segmentIdFrom;
        if ((uint)at >= (uint)stripe.segments.Length)
        {
            Logger.Assert(false, $"monster out of plane, segmentId:{segmentId} segmentIdFrom:{stripe.segmentIdFrom} segments.Length:{stripe.segments.Length}");
            return false;
        }

        segment = createIfNoExist ? stripe.segments[at] ??= new SegmentInfo() : stripe.segments[at];
        return segment != null;
    }

    /// <summary>
    /// Must be called with the opposite change when a unit leaves, while its kingPos is still the
    /// one it was counted under. A unit that isn't counted is passed over by the walk, and a total
    /// left too high sends the walk to an empty end slot.
    /// </summary>
    private static void count(AstarObjInView obj, StripeInfo stripe, SegmentInfo segment, int change)
    {
        if (obj.m.kingPos == KingPos.East)
        {
            stripe.eastTotal += change;
            segment.eastTotal += change;
        }
        else
        {
            stripe.westTotal += change;
            segment.westTotal += change;
        }
    }

    /// <summary>Links a record into its slot's chain; false when the unit is there already.</summary>
    private static bool link(ref AstarObjInView? head, AstarObjInView obj)
    {
        AstarObjInView? before = null;
        var after = head;
        // Keeps ids ascending whatever order the units arrive in: 5 goes between 3 and 7. In a
        // nearest search the walk takes the first unit of a slot that passes, so the order decides
        // who is found.
        while (after != null && after.id < obj.id)
        {
            before = after;
            after = after.next;
        }

        if (after != null && after.id == obj.id)
        {
            return false;
        }

        obj.next = after;
        if (before == null)
        {
            head = obj;
        }
        else
        {
            before.next = obj;
        }

        return true;
    }

    /// <summary>
    /// Returns false and leaves the chain alone when the id isn't in it. The caller's slot itself
    /// is passed by reference, so taking out the first unit updates the slot, to null if it was the
    /// only one.
    /// </summary>
    private static bool unlink(ref AstarObjInView? head, int monsterID)
    {
        AstarObjInView? before = null;
        for (var found = head; found != null; before = found, found = found.next)
        {
            if (found.id != monsterID)
            {
                continue;
            }

            if (before == null)
            {
                head = found.next;
            }
            else
            {
                before.next = found.next;
            }

            found.next = null;
            return true;
        }

        return false;
    }
}
