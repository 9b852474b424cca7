/*
 * Turns elapsed time into an index into the sorted matching names and sets that name on the
 * object's Image. The names are collected again when the image's atlas or the prefix differs from
 * the last ones.
 */
namespace Ostrel.Engine;

/// <summary>Shows the atlas's pictures whose names start alike, in the order of their names.</summary>
public sealed class ImageAnimation : Component
{
    private string[] frames = [];
    private float time;
    private (Atlas?, string) found;

    public string Prefix = "";
    public float PicturesPerSecond = 12;
    public bool Loop = true;

    public Handlers Finished = new();

    public void Restart()
    {
        time = 0;
        Enabled = true;
    }

    protected internal override void OnUpdate()
    {
        if (Get<Image>() is not { } image)
        {
            return;
        }

        if (found != (image.Atlas, Prefix))
        {
            found = (image.Atlas, Prefix);
            // Ordinal order puts "walk10" before "walk2", so numbers need leading zeros.
            frames = image.Atlas?.Names.Where(name => name.StartsWith(Prefix, StringComparison.Ordinal)).Order(StringComparer.Ordinal).ToArray() ?? [];
        }

        if (frames.Length == 0)
        {
            return;
        }

        time += Frame.Delta;
        var frame = (int)(time * PicturesPerSecond);
        image.Picture = frames[Loop ? frame % frames.Length : Math.Min(frame, frames.Length - 1)];
        // With 6 frames, index 6 shows frame 0 in a loop; otherwise frame 5 stays and the run
        // ends.
        if (Loop || frame < frames.Length)
        {
            return;
        }

        Enabled = false;
        Finished.Run(Object);
    }
}
