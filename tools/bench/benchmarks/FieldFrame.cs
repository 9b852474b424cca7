namespace Ostrel.Bench;

/// <summary>
/// The first three show the same bodies and ground. Raylib's stand in this engine's light; MonoGame has only the plain one that it brings,
/// as others have to be compiled with a tool of its own.
/// </summary>
public sealed class FieldFrame : Benchmark
{
    private static IFieldPainter? working;
    private static string worker = "";

    public override string Title => "A frame of 600 animated units, 1280 x 720";

    public override IEnumerable<Way> Ways()
    {
        Display.Need();
        yield return Draw("Raylib-cs", static () => new RaylibPainter());
        yield return Draw("MonoGame, in a plain light", static () => new MonoGamePainter());
        yield return Draw("this engine, the same picture", static () => new OwnPainter(rich: false));
        yield return Draw("the same with the effects of a late fight", static () => new OwnPainter(rich: false, fights: true));
        yield return Draw("this engine, soft shadows, smooth edges", static () => new OwnPainter(rich: true));
        yield return Draw("the same with the effects of a late fight", static () => new OwnPainter(rich: true, fights: true));
        working?.Dispose();
        working = null;
    }

    /// <summary>Each way has the display for itself.</summary>
    private static Way Draw(string name, Func<IFieldPainter> open) => new(name, 1, () =>
    {
        if (worker != name)
        {
            working?.Dispose();
            (worker, working) = (name, open());
        }

        working!.DrawFrame();
        return null;
    });
}
