using Ostrel.Stage;

namespace Ostrel.Bench;

/// <summary>
/// Ways to draw many units. What they cost differs less than what a busy machine does to them, so each gets several turns.
/// </summary>
public sealed class UnitsTogether : Benchmark
{
    private const float FrameSeconds = 1 / 60f;
    private const int Turns = 3;

    private readonly List<SkinnedRenderer> toys = [];
    private string shown = "";

    public override string Title => "A frame of 600 units of one kind";

    public override IEnumerable<Way> Ways()
    {
        Display.Need();
        using var field = new OwnPainter(rich: false);
        toys.AddRange(Scenes.All<SkinnedRenderer>());
        var paint = new Material { Name = "toy" };
        toys.ForEach(toy => toy.SharedMaterial = paint);
        CombinerManager.initManager();
        MeshBatcherManager.initManager();
        for (var turn = 1; turn <= Turns; turn++)
        {
            yield return Draw($"each by itself, {turn}", static toy => toy.Enabled = true, static toy => toy.Enabled = false);
            yield return Draw($"together, one mesh for all, {turn}", static toy => CombinerManager.addRenderer(toy), CombinerManager.removeRenderer);
            yield return Draw($"merged into large meshes, {turn}", static toy => MeshBatcherManager.addRenderer(toy), MeshBatcherManager.removeRenderer);
        }

        MeshBatcherManager.finiManager();
        CombinerManager.finiManager();
    }

    private Way Draw(string name, Action<SkinnedRenderer> show, Action<SkinnedRenderer> hide) => new(name, 1, () =>
    {
        if (shown != name)
        {
            hideLast?.Invoke();
            (shown, hideLast) = (name, () => toys.ForEach(hide));
            toys.ForEach(show);
        }

        Frame.Step(FrameSeconds);
        return null;
    });

    private Action? hideLast;
}
