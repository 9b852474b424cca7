namespace Ostrel;

/// <summary>The cells of the window, and which of them comes next.</summary>
public partial class AstarPathSearch
{
    /// <summary>
    /// A node. What a stamp says holds only while it equals the running search's, so nothing is cleared between searches.
    /// </summary>
    private class ItemInfo
    {
        public ItemInfo? parent;
        public GridIndex index;
        public V2 point;
        public long distToTarget;
        public int updateOp;
        public int blockCheckOp;
        public int parentBlockByMonster;
        public int childBlockByMonster;
        public int optionOp;
        public byte steps;
    }

    /// <summary>The window's cell that stands for a cell: an even number of cells from the centre.</summary>
    private GridIndex align(GridIndex cell) => new(center.x + ((cell.x - center.x) & ~1), center.z + ((cell.z - center.z) & ~1));

    /// <summary>The node of a cell, or none outside the window.</summary>
    private ItemInfo? nodeAt(GridIndex cell)
    {
        var x = ((cell.x - center.x) >> SearchUnitShift) + SearchStepOffset;
        var z = ((cell.z - center.z) >> SearchUnitShift) + SearchStepOffset;
        if ((uint)x >= MaxArraySize || (uint)z >= MaxArraySize)
        {
            return null;
        }

        return itemCache_[x * MaxArraySize + z] ??= new ItemInfo();
    }

    private void reach(ItemInfo node, ItemInfo? parent, int steps, GridIndex index, V2 point)
    {
        node.updateOp = op;
        node.parent = parent;
        node.steps = (byte)steps;
        node.index = index;
        node.point = point;
    }

    private void push(ItemInfo node)
    {
        node.optionOp = op;
        openList.Add(node);
    }

    /// <summary>
    /// Takes the best node: first of all one beside a unit that was in the way, so that the search keeps to that unit's edge;
    /// then the nearest to the goal, the one with fewer steps, the latest.
    /// </summary>
    private ItemInfo? pick()
    {
        ItemInfo? best = null;
        var bestPreferred = false;
        var kept = 0;
        for (var i = 0; i < openList.Count; i++)
        {
            var node = openList[i];
            if (node.blockCheckOp == op)
            {
                continue;
            }

            openList[kept++] = node;
            var preferred = node.parent != null && node.parent.parentBlockByMonster == op;
            if (best != null)
            {
                if (preferred != bestPreferred)
                {
                    if (!preferred)
                    {
                        continue;
                    }
                }
                else if (node.distToTarget > best.distToTarget || (node.distToTarget == best.distToTarget && node.steps > best.steps))
                {
                    continue;
                }
            }

            best = node;
            bestPreferred = preferred;
        }

        openList.RemoveRange(kept, openList.Count - kept);
        return best;
    }
}
