namespace Ostrel.Bench;

/// <summary>Draws the field of animated toys in a window of its own, frame by frame.</summary>
internal interface IFieldPainter : IDisposable
{
    void DrawFrame();
}
