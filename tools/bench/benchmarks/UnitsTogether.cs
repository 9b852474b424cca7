/*
 * Times a frame of the toy field with its units drawn singly, through CombinerManager or through
 * MeshBatcherManager, first without a fight and then with one. The private Ways is an iterator
 * that opens the field and starts the managers at its first way and closes them after its last, so
 * a way has to run before the enumeration leaves its group. Draw switches the toys over in the
 * first frame of a way, with shown and hideLast telling it what to undo.
 */
using Ostrel.Stage;

namespace Ostrel.Bench;

/// <summary>
/// Ways to draw many units. What they cost differs less than what a busy machine does to them, so each gets several turns.
/// </summary>
public sealed class UnitsTogether : Benchmark
{
    private const int Turns = 2;

    private readonly List<SkinnedRenderer> toys = [];
    private string shown = "";
    private Action? hideLast;

    public override string Title => "A frame of 600 units of one kind";

    public override IEnumerable<Way> Ways()
    {
        Display.Need();
        return Ways(fights: false).Concat(Ways(fights: true));
    }

    private IEnumerable<Way> Ways(bool fights)
    {
        using var field = new OwnPainter(rich: false, fights);
        // A step left from the field before would hide the toys gathered below, which were never
        // shown in that way.
        hideLast = null;
        toys.Clear();
        toys.AddRange(Scenes.All<SkinnedRenderer>());
        var paint = new Material { Name = "toy" };
        toys.ForEach(toy => toy.SharedMaterial = paint);
        CombinerManager.initManager();
        MeshBatcherManager.initManager();
        for (var turn = 1; turn <= Turns; turn++)
        {
            // Draw tells ways apart by name alone, so turn and fight must make each name
            // different: ", 1" here, ", late fight 2" there.
            var when = (fights ? ", late fight " : ", ") + turn;
            yield return Draw(field, "each by itself" + when, static toy => toy.Enabled = true, static toy => toy.Enabled = false);
            yield return Draw(field, "together, one mesh for all" + when, static toy => CombinerManager.addRenderer(toy), CombinerManager.removeRenderer);
            yield return Draw(field, "merged into large meshes" + when, static toy => MeshBatcherManager.addRenderer(toy), MeshBatcherManager.removeRenderer);
        }

        MeshBatcherManager.finiManager();
        CombinerManager.finiManager();
    }

    private Way Draw(OwnPainter field, string name, Action<SkinnedRenderer> show, Action<SkinnedRenderer> hide) => new(name, 1, () =>
    {
        if (shown != name)
        {
            hideLast?.Invoke();
            (shown, hideLast) = (name, () => toys.ForEach(hide));
            toys.ForEach(show);
        }

        field.DrawFrame();
        return null;
    });
}
