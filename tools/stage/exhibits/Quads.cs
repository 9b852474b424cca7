/*
 * Draws four quads whenever Drawing.Interface runs the handler that Show adds. The chequered
 * texture is made once, outside the handler, which keeps hold of it. Square supplies the same unit
 * square for all four, and a matrix gives it size and place. The backdrop comes first because it
 * covers the whole canvas.
 */
namespace Ostrel.Stage;

public sealed class Quads : Exhibit
{
    public override string About => "flat quads: colours, a turned picture, clipping, see-through";

    public override void Show()
    {
        var picture = Chequered();
        Drawing.Interface += canvas =>
        {
            var size = new Vector2(canvas.Width, canvas.Height);
            canvas.Draw(null, Square(0xff503828, 0xff906848), Matrix3x2.CreateScale(size), 1, ClipArea.None);
            // Factors apply from left to right: the square is centred on the origin, then scaled
            // to corners at -150 and 150, so a rotation that follows turns it about its own
            // centre.
            var middle = Matrix3x2.CreateTranslation(-0.5f, -0.5f) * Matrix3x2.CreateScale(300);
            canvas.Draw(picture, Square(~0u, ~0u), middle * Matrix3x2.CreateRotation(Frame.Time * 0.5f) * Matrix3x2.CreateTranslation(size / 2), 1, ClipArea.None);
            canvas.Draw(null, Square(0xff20c0ff, 0xff2060ff), middle * Matrix3x2.CreateTranslation(250, 250), 0.5f, ClipArea.None);
            // The quad reaches from size.X - 350 to size.X - 50 and from 50 to 350; the clip area
            // cuts 50 off at all four sides.
            canvas.Draw(picture, Square(~0u, 0xff40ff40), middle * Matrix3x2.CreateTranslation(size.X - 200, 200), 1,
                new ClipArea(size.X - 300, 100, size.X - 100, 300));
        };
    }

    private static QuadVertex[] Square(uint below, uint above) =>
    [
        new(new Vector2(0, 0), new Vector2(0, 0), below),
        new(new Vector2(0, 1), new Vector2(0, 1), above),
        new(new Vector2(1, 1), new Vector2(1, 1), above),
        new(new Vector2(1, 0), new Vector2(1, 0), below),
    ];

    /// <summary>Eight by eight fields; the one in the upper left corner is red.</summary>
    private static Texture Chequered()
    {
        var texture = new Texture(8, 8) { Smooth = false };
        for (var y = 0; y < 8; y++)
        {
            for (var x = 0; x < 8; x++)
            {
                texture.Write(x, y, 1, 1, (x + y) % 2 == 0 ? [255, 255, 255, 255] : [30, 60, 90, 255]);
            }
        }

        // Has to follow the loop, which writes white here, as (0 + 0) % 2 is 0.
        texture.Write(0, 0, 1, 1, [255, 0, 0, 255]);
        return texture;
    }
}
