/*
 * Renders the sound recipes into clips. Make reads them all and hands back finished clips, which
 * Run registers and stores as output, while Measure only prints their figures.
 */
namespace Ostrel.Pack;

/// <summary>Each recipe in "sounds" becomes a clip of its name.</summary>
public sealed class SoundsPart : AssetPart
{
    private const string Folder = "sounds";

    /// <summary>Scenes are checked against the clips.</summary>
    public override int Order => -10;

    public override void Run(Workshop shop)
    {
        foreach (var clip in Make(shop))
        {
            SoundClip.Add(clip);
            shop.Output[clip.Name + ".wav"] = SoundFiles.Write(clip);
        }
    }

    /// <summary>Prints what one would otherwise need ears for.</summary>
    internal static void Measure(Workshop shop, TextWriter output)
    {
        output.WriteLine($"{"",-24}seconds   peak  loudness  centre  start/end");
        foreach (var clip in Make(shop))
        {
            output.WriteLine($"{clip.Name,-24}{new SoundMeasure(clip)}");
        }
    }

    private static SoundClip[] Make(Workshop shop)
    {
        var faults = new List<string>();
        // ToArray forces the reading now; a deferred query would leave the fault list empty when
        // it is copied and counted below. A single fault stops the rendering of all clips.
        // AsOrdered keeps the clips in the order of the list although they are rendered in
        // parallel.
        var recipes = shop.List(Folder, "*.sound").Select(file => (Name: Path.ChangeExtension(file, null), Recipe: Recipe.Read(file, shop.ReadText, faults))).ToArray();
        shop.Faults.AddRange(faults);
        return faults.Count > 0 ? [] : recipes.AsParallel().AsOrdered().Select(static entry =>
        {
            var clip = Synthesiser.Render(entry.Recipe);
            clip.Name = entry.Name;
            return clip;
        }).ToArray();
    }
}
