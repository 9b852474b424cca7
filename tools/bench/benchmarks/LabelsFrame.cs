/*
 * Compares the cost of laying out 2,000 changing texts in SkiaSharp and in this engine, and then
 * of a whole interface pass with new texts and with mere movement. The ways come from an iterator
 * and share its frame counter, font, window and labels. Each has to be run before the next one is
 * asked for, because the iterator releases what they use when it ends.
 */
using SkiaSharp;

namespace Ostrel.Bench;

/// <summary>Counters, names and chat: each label has another text in each frame. Nothing is drawn, so the layout counts.</summary>
public sealed class LabelsFrame : Benchmark
{
    private const int Labels = 2000;

    public override string Title => "2,000 labels that change in each frame";

    public override IEnumerable<Way> Ways()
    {
        // Shared by all four ways and never reset, so the texts keep changing from run to run.
        var frame = 0;
        using var font = new SKFont(SKTypeface.Default, 16);
        yield return new Way("SkiaSharp, letters placed", 1, () =>
        {
            frame++;
            var end = 0f;
            for (var i = 0; i < Labels; i++)
            {
                // The text has at least one digit, so there is a last letter to read.
                end += font.GetGlyphPositions(font.GetGlyphs(TextOf(i, frame)), new SKPoint(i % 20 * 64, 16 + i / 20 * 7))[^1].X;
            }

            return end;
        });

        // Reached only when the second way is asked for, so the first is measured without a
        // window.
        using var window = Window.OpenHidden();
        var labels = Enumerable.Range(0, Labels).Select(MakeLabel).ToArray();
        var canvas = new BlindCanvas();
        yield return new Way("this engine, letters placed", 1, () =>
        {
            frame++;
            var width = 0f;
            for (var i = 0; i < Labels; i++)
            {
                labels[i].Text = TextOf(i, frame);
                // The size is read after each new text, and the sum is returned so that it counts
                // as used.
                width += labels[i].PrintedSize.X;
            }

            return width;
        });
        yield return new Way("placed, brought in order and made into quads", 1, () =>
        {
            frame++;
            for (var i = 0; i < Labels; i++)
            {
                labels[i].Text = TextOf(i, frame);
            }

            InterfaceRoot.Draw(canvas);
            return canvas;
        });
        yield return new Way("labels that only move", 1, () =>
        {
            frame++;
            foreach (var label in labels)
            {
                // Alternates between -1 and +1, so the labels swing in place and do not drift away
                // over many runs.
                label.Object.LocalPosition += new Vector3(frame % 2 * 2 - 1, 0, 0);
            }

            InterfaceRoot.Draw(canvas);
            return canvas;
        });
        // Runs once the last way has been measured, and before the window is disposed.
        InterfaceRoot.Main.Object.ReleaseNow();
    }

    /// <summary>
    /// The mask applies to the whole sum and keeps it between 0 and 65535, one to five digits.
    /// Label 3 in frame 2 shows 47, and 60 in the next.
    /// </summary>
    private static string TextOf(int label, int frame) => (label * 7 + frame * 13 & 0xffff).ToString();

    private static Label MakeLabel(int place)
    {
        var thing = new SceneObject("Label");
        thing.SetParent(InterfaceRoot.Main.Object, keepWorldPlacement: false);
        // Twenty columns from -665 to 665 and a hundred rows from -396 to 396, centred on the
        // parent.
        thing.LocalPosition = new Vector3(place % 20 * 70 - 665, place / 20 * 8 - 396, 0);
        var label = thing.Add<Label>();
        (label.FontSize, label.Size) = (16, new Vector2(66, 24));
        return label;
    }

    /// <summary>Takes the quads and counts them.</summary>
    private sealed class BlindCanvas : IQuadCanvas
    {
        private int drawn;

        public int Width => 1280;
        public int Height => 720;

        /// <summary>
        /// Only the length is read, so drawing costs next to nothing here.
        /// </summary>
        public void Draw(Texture? texture, ReadOnlySpan<QuadVertex> vertices, in Matrix3x2 place, float alpha, in ClipArea clip, bool grey = false) => drawn += vertices.Length;
        public override string ToString() => $"{drawn} vertices";
    }
}
