/*
 * Looks through a scene tree and yields one sentence for each fault it can measure in labels, in
 * buttons and in the sliced images on a window's paper. What is hidden or lies in a clipping panel
 * is passed over first. Sizes are then compared in units of the interface root, so that scaled
 * objects are judged as they appear. Everything is read from the live scene while the result is
 * enumerated, so the window has to stay open until then.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>What can be seen to be wrong with a window without looking at it: too small to read, beyond the screen, without a text.</summary>
public static class Remarks
{
    /// <summary>
    /// Compared after scaling, as is the smallest button below.
    /// </summary>
    private const float SmallestFont = 14;

    private const float SmallestButton = 44;

    /// <summary>A text that shrinks further to fit in wants fewer words.</summary>
    private const float MostSqueezed = 0.88f;

    /// <summary>Between a window's frame and what stands on its paper.</summary>
    private const float LeastBorder = 10;

    /// <summary>What the parts say until somebody fills them.</summary>
    private static readonly Lazy<HashSet<string>> fillers = new(static () => Directory.GetFiles(Path.Combine(Sources.Folder, "ui", "parts"), "*.template")
        .SelectMany(File.ReadLines)
        .Select(static line => line.Trim())
        .Where(static line => line.StartsWith("Text ", StringComparison.Ordinal))
        .Select(static line => line["Text ".Length..].Trim('"'))
        .Where(static text => text.Length > 0 && text.All(static letter => !char.IsDigit(letter)))
        .ToHashSet());

    /// <summary>How far something may reach over the screen's edge, in units.</summary>
    private const float Margin = 4;

    /// <summary>
    /// One label or button can yield several remarks, since its checks don't exclude each other.
    /// </summary>
    public static IEnumerable<string> On(SceneObject tree)
    {
        if (UI_PrefabMgr.getWndVisable(UI_PrefabMgr.WND.CACHEROTATE))
        {
            yield return "the sign of waiting stands: the sample lacks an answer";
        }

        foreach (var label in tree.GetAllInTree<Label>())
        {
            if (label is not { Working: true, Text.Length: > 0 } || !Shows(label.Object))
            {
                continue;
            }

            if (label.Key.Length > 0 && !Texts.Has(label.Key))
            {
                yield return $"{PathOf(label.Object, tree)} has no text for '{label.Key}'";
            }

            // A label with a key is judged by the check above instead. Fillers with digits were
            // left out of the set, so a plain number is never reported here.
            if (label.Key.Length == 0 && fillers.Value.Contains(label.Text))
            {
                yield return $"{PathOf(label.Object, tree)} hasn't been filled: \"{label.Text}\"";
            }

            // A font of 20 under a scale of 0.6 appears as 12 and is reported. The half unit lets
            // through what would still be printed as 14.
            var size = label.PrintedFontSize * ScaleOf(label.Object).X;
            if (size < SmallestFont - 0.5f)
            {
                yield return $"{PathOf(label.Object, tree)} is too small to read, {size:0}: \"{label.Text}\"";
            }

            // Scale plays no part here, only how far the label shrank its own font: 17 instead of
            // 20 is reported, 18 is not, as the limit is 17.6.
            if (label.PrintedFontSize < label.FontSize * MostSqueezed)
            {
                yield return $"{PathOf(label.Object, tree)} is too long for its place, {label.PrintedFontSize:0} instead of {label.FontSize:0}: \"{label.Text}\"";
            }

            if (IsBeyond(label.Object, label.PrintedArea))
            {
                yield return $"{PathOf(label.Object, tree)} reaches beyond the screen: \"{label.Text}\"";
            }
        }

        foreach (var button in tree.GetAllInTree<Button>())
        {
            if (!button.Working || !Shows(button.Object))
            {
                continue;
            }

            if (IsBeyond(button.Object, button.Area))
            {
                yield return $"{PathOf(button.Object, tree)} can't be reached: it lies beyond the screen";
            }

            // The shorter side decides: 200 x 40 is reported although it is wide.
            var size = new Vector2(button.Area.Width, button.Area.Height) * ScaleOf(button.Object);
            if (Math.Min(size.X, size.Y) < SmallestButton)
            {
                yield return $"{PathOf(button.Object, tree)} is hard to hit, {size.X:0} x {size.Y:0}";
            }
        }

        // Windows without a living Content child drop out before their borders are measured.
        foreach (var remark in tree.GetAllInTree<EffectBkgInAndOut>().Select(static window => window.Object.Child("Content")).Where(static paper => paper.Alive()).SelectMany(paper => OnBorders(paper!, tree)))
        {
            yield return remark;
        }
    }

    /// <summary>What stands on a window's paper keeps away from its frame, on all sides.</summary>
    private static IEnumerable<string> OnBorders(SceneObject content, SceneObject tree)
    {
        // Without a panel, or with one that has no width, there is no paper to measure against.
        if (content.Get<Panel>()?.Area is not { Width: > 0 } paper)
        {
            yield break;
        }

        foreach (var image in content.GetAllInTree<Image>())
        {
            // Only sliced images are measured; other forms may reach up to the frame.
            if (image is not { Working: true, Form: ImageForm.Sliced } || !Shows(image.Object))
            {
                continue;
            }

            // Corners go through the world into the paper's own space, so images that are scaled,
            // turned or nested deeper are measured in the same units as the paper. The outermost
            // corners count, and a distance turns negative where an image sticks out.
            var corners = Enumerable.Range(0, 4).Select(corner => content.ToLocal(image.Object.ToWorld(new Vector3(image.Area.Corner(corner), 0)))).ToList();
            var (left, right) = (corners.Min(static corner => corner.X) - paper.Left, paper.Right - corners.Max(static corner => corner.X));
            var (bottom, top) = (corners.Min(static corner => corner.Y) - paper.Bottom, paper.Top - corners.Max(static corner => corner.Y));
            if (Math.Min(Math.Min(left, right), Math.Min(bottom, top)) < LeastBorder)
            {
                yield return $"{PathOf(image.Object, tree)} leaves too little paper around it: left {left:0}, right {right:0}, above {top:0}, below {bottom:0}";
            }
        }
    }

    /// <summary>Lists hide what doesn't fit, and what is invisible disturbs nobody.</summary>
    private static bool Shows(SceneObject thing)
    {
        // The walk starts at the thing itself, since its own widget or panel can hide it as well
        // as any parent.
        for (var here = thing; here != null; here = here.Parent)
        {
            // A panel counts only while it works, a widget's alpha always. Whatever lies below a
            // clipping panel is skipped whole, even the part that can be seen.
            if (here.Get<Panel>() is { Working: true } panel && (panel.Clips || panel.Alpha <= 0) || here.Get<Widget>() is { Alpha: <= 0 })
            {
                return false;
            }
        }

        return true;
    }

    private static Vector2 ScaleOf(SceneObject thing)
    {
        // Dividing by the root's scale leaves 1 for what is as large as on the root itself.
        var scale = thing.WorldScale / InterfaceRoot.Main.Object.WorldScale;
        return new Vector2(scale.X, scale.Y);
    }

    private static bool IsBeyond(SceneObject thing, in Area area)
    {
        var half = InterfaceRoot.ScreenSize / 2 + new Vector2(Margin);
        for (var corner = 0; corner < 4; corner++)
        {
            // Half the screen's height turns world lengths into units, with the origin in the
            // middle: on a screen 720 high, y = 1 is the upper edge at 360, and 1.02 gives 367,
            // beyond the 364 allowed. One corner outside is enough.
            var place = thing.ToWorld(new Vector3(area.Corner(corner), 0)) * (InterfaceRoot.ScreenSize.Y / 2);
            if (Math.Abs(place.X) > half.X || Math.Abs(place.Y) > half.Y)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>From the window on, as samples name it.</summary>
    private static string PathOf(SceneObject thing, SceneObject tree)
    {
        var path = thing.Name;
        // Stops before the tree's direct child, whose name is left out: Title in
        // tree/Shop/Content/Title becomes Content/Title.
        for (var here = thing.Parent; here != null && here.Parent != tree; here = here.Parent)
        {
            path = here.Name + "/" + path;
        }

        return path;
    }
}
