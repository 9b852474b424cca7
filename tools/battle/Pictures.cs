/*
 * Draws the battle's field into one PNG for each call of Write; the drawing objects are made once,
 * under the participant's parent object, and kept until Dispose.
 */
namespace Ostrel.Battles;

/// <summary>The field from above as picture files, named by the frame.</summary>
public sealed class Pictures(string folder, bool withLines) : IDisposable
{
    private readonly FieldPicture field = new(Participant.getInstance!.Object.Parent!);
    private readonly PathLines? lines = withLines ? new(Participant.getInstance!.Object.Parent!) : null;

    public void Write(SteppedBattle battle)
    {
        var time = TimeSpan.FromSeconds(battle.frame / FrameManager.kFixedFrameCount);
        // Padded to six digits, frame 42 becomes 000042.png, so names sort by time.
        field.save(Path.Combine(folder, $"{battle.frame:d6}.png"), $"{time:h\\:mm\\:ss}", battle.table, lines?.now(battle.table));
    }

    public void Dispose()
    {
        lines?.Dispose();
        field.Dispose();
    }
}
