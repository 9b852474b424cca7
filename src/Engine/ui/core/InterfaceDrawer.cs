/*
 * Each Draw empties the item list, and Collect walks every root, handing place, alpha, clip, depth
 * and grey down to the children. Widgets that can show are added in tree order; Arrange then sorts
 * them by depth, first inside each window and at the end over all, and the loop in Draw paints
 * them from back to front. The list stays filled until the next Draw, which is what Shown counts.
 */
using System.Runtime.InteropServices;

namespace Ostrel.Engine;

/// <summary>Collects the widgets that show in one walk down the tree, brings them in order and draws them.</summary>
internal sealed class InterfaceDrawer
{
    private readonly List<Item> items = new();
    /// <summary>
    /// Buffers of Arrange, kept between frames to save allocations; both are replaced together, so
    /// they have the same length.
    /// </summary>
    private Item[] spare = [];
    private long[] order = [];
    private ClipArea screen;

    internal int Shown => items.Count;

    internal void Draw(IQuadCanvas canvas, List<InterfaceRoot> roots)
    {
        items.Clear();
        screen = new ClipArea(0, 0, canvas.Width, canvas.Height);
        // The world is 2 units high with its origin in the middle: on 1920 x 1080 the point (0, 0)
        // lands on (960, 540) and y = 1 on 1080.
        var toPixels = new Matrix3x2(canvas.Height / 2f, 0, 0, canvas.Height / 2f, canvas.Width / 2f, canvas.Height / 2f);
        foreach (var root in roots)
        {
            Collect(root.Object, toPixels, 1, screen, 0, false);
        }

        Arrange(0);
        var unit = InterfaceRoot.PixelsPerUnit;
        for (var i = 0; i < items.Count; i++)
        {
            var item = items[i];
            var place = item.Place;
            // The root of the determinant is the pixels per widget unit, whatever the rotation or
            // mirroring; divided by unit it is 1 where only the root scales.
            var scale = MathF.Sqrt(MathF.Abs(place.M11 * place.M22 - place.M12 * place.M21)) / unit;
            if (place.M12 == 0 && place.M21 == 0)
            {
                (place.M31, place.M32) = (MathF.Round(place.M31), MathF.Round(place.M32));
            }

            try
            {
                // A widget that throws is logged, and the ones after it are still drawn.
                item.Widget.Drawn(scale).Draw(canvas, place, item.Alpha, item.Clip, item.Grey);
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure);
            }
        }
    }

    private void Collect(SceneObject thing, in Matrix3x2 above, float alpha, ClipArea clip, int depth, bool grey)
    {
        var place = FlatPlace.Of(thing) * above;
        var firstItem = items.Count;
        int? windowDepth = null;
        foreach (var component in thing.ComponentList)
        {
            switch (component)
            {
                case Panel { Working: true } panel:
                    alpha *= panel.Alpha;
                    depth += panel.Depth;
                    if (panel.IsWindow)
                    {
                        (windowDepth, depth) = (depth, 0);
                    }

                    if (panel.Clips)
                    {
                        clip = clip.Within(Bounds(panel.Area, place));
                    }

                    break;
                case Widget widget:
                    // Alpha and grey count for the children even if this widget isn't Working and
                    // gets no item itself.
                    alpha *= widget.Alpha * widget.Light.W;
                    grey |= widget.Grey;
                    if (widget.Working)
                    {
                        items.Add(new Item(widget, place, 0, default, 0, false));
                    }

                    break;
            }
        }

        // Panels and alphas of the object itself count for its widgets, in whatever order they stand.
        var kept = firstItem;
        for (var i = firstItem; i < items.Count; i++)
        {
            var widget = items[i].Widget;
            if (alpha > 0.002f && Touches(widget, place, clip))
            {
                // Closes the gaps in place: kept never passes i, so no unread item is overwritten.
                items[kept++] = new Item(widget, place, alpha, clip, depth + widget.Depth, grey);
            }
        }

        items.RemoveRange(kept, items.Count - kept);
        if (alpha <= 0.002f || clip.Left >= clip.Right || clip.Bottom >= clip.Top)
        {
            return;
        }

        // Widgets may not change the tree while they are drawn, so the list stays as it is.
        foreach (var child in thing.ChildList)
        {
            if (child.Active)
            {
                Collect(child, place, alpha, clip, depth, grey);
            }
        }

        if (windowDepth != null)
        {
            // The window's items are sorted among themselves and then share one depth, so later
            // sorts move them as a block. With inner depths 0 and 90 in a window of depth 5, both
            // become 5, and a neighbour of depth 6 covers both.
            Arrange(firstItem);
            foreach (ref var item in CollectionsMarshal.AsSpan(items)[firstItem..])
            {
                item.Depth = windowDepth.Value;
            }
        }
    }

    /// <summary>Brings the last items in the order of their depths; equal ones stay as they stand in the tree.</summary>
    private void Arrange(int first)
    {
        var count = items.Count - first;
        if (order.Length < count)
        {
            (order, spare) = (new long[count * 2], new Item[count * 2]);
        }

        var sorted = true;
        for (var i = 0; i < count; i++)
        {
            // The depth fills the upper half and the index the lower, so equal depths keep their
            // order. Depths 2, 0, 2 come out as indices 1, 0, 2; the cast to uint below takes the
            // index back out.
            order[i] = (long)items[first + i].Depth << 32 | (uint)i;
            sorted &= i == 0 || order[i] > order[i - 1];
        }

        if (sorted)
        {
            return;
        }

        Array.Sort(order, 0, count);
        items.CopyTo(first, spare, 0, count);
        for (var i = 0; i < count; i++)
        {
            items[first + i] = spare[(int)(uint)order[i]];
        }

        // What is gone must not be held here.
        Array.Clear(spare, 0, count);
    }

    private static bool Touches(Widget widget, in Matrix3x2 place, in ClipArea clip)
    {
        var bounds = Bounds(widget.Area, place);
        // The margin is scaled to pixels like the area. One pixel more covers the rounding in
        // Draw, which moves a widget by up to half a pixel after this test.
        var margin = widget.Margin * Math.Max(Math.Abs(place.M11), Math.Abs(place.M12)) + 1;
        return bounds.Left - margin < clip.Right && bounds.Right + margin > clip.Left
            && bounds.Bottom - margin < clip.Top && bounds.Top + margin > clip.Bottom;
    }

    private static ClipArea Bounds(in Area area, in Matrix3x2 place)
    {
        var bounds = FlatPlace.Around(area, place);
        return new ClipArea(bounds.Left, bounds.Bottom, bounds.Right, bounds.Top);
    }

    private record struct Item(Widget Widget, Matrix3x2 Place, float Alpha, ClipArea Clip, int Depth, bool Grey);
}
