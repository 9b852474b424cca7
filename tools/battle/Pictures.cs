namespace Ostrel.Battles;

/// <summary>The field from above as picture files, named by the frame.</summary>
public sealed class Pictures(string folder) : IDisposable
{
    private readonly FieldPicture field = new(Participant.getInstance.Object.Parent!);

    public void Write(SteppedBattle battle)
    {
        var time = TimeSpan.FromSeconds(battle.frame / FrameManager.kFixedFrameCount);
        field.save(Path.Combine(folder, $"{battle.frame:d6}.png"), $"{time:h\\:mm\\:ss}", battle.table);
    }

    public void Dispose() => field.Dispose();
}
