/*
 * Turns a loaded scene into PNG pictures. The constructor measures the scene once, which fixes
 * from, to and scale, and paints the unchanging ground into an image kept until Dispose. Each save
 * copies that image onto a new canvas, adds either the plan or the units, path lines, legend and
 * kings, writes the caption and encodes the result. The at methods turn places on the ground into
 * pixels, and the small helpers at the end make the paths and paints, which their callers dispose
 * of.
 */
using SkiaSharp;
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>
/// A battle map seen from above, as a picture file: its ground, build areas and ways, and, during a battle, everyone on it.
/// For looking at maps and at battles that run without a window.
/// </summary>
public sealed partial class FieldPicture : IDisposable
{
    private const float Margin = 6;
    private const float Width = 1760;
    private const float CaptionHeight = 30;

    /// <summary>A battle writes hundreds of pictures, so time counts for more than size.</summary>
    private const int FastCompression = 2;

    private readonly SceneObject scene;
    private readonly bool small;
    /// <summary>
    /// The least and greatest x and z of the map, margin included; Y stands for z here.
    /// </summary>
    private readonly Vector2 from, to;
    /// <summary>
    /// Pixels for each unit of ground, the same in both directions.
    /// </summary>
    private readonly float scale;
    private readonly SKImage ground;

    /// <param name="scene">A loaded battle scene, or the top object of one.</param>
    public FieldPicture(SceneObject scene)
    {
        this.scene = scene;
        small = scene.GetInTree<Participant>(true)!.players.Length == 2;
        // Starts inside out, so that the first thing measured sets both corners. The scene must
        // hold at least one.
        from = new Vector2(float.MaxValue);
        to = new Vector2(float.MinValue);
        foreach (var thing in scene.GetAllInTree<AstarMoveRange>(true).Select(plane => plane.Object).Concat(sceneryOf("Grove")))
        {
            var half = new Vector2(thing.LocalScale.X, thing.LocalScale.Z) / 2;
            var middle = new Vector2(thing.Position.X, thing.Position.Z);
            from = Vector2.Min(from, middle - half);
            to = Vector2.Max(to, middle + half);
        }

        from -= new Vector2(Margin);
        to += new Vector2(Margin);
        // The width of the picture is fixed and its height follows: a map 176 units wide gets 10
        // pixels to the unit.
        scale = Width / (to.X - from.X);
        // Has to come last, as painting needs from, to and scale.
        ground = paint(canvas => drawGround(canvas), 0);
    }

    public void Dispose() => ground.Dispose();

    /// <summary>Writes a PNG. With a table it shows the units and names round and step, without one it explains the map.</summary>
    /// <param name="lines">Of path finding; none for a picture without.</param>
    public void save(string file, string caption, Table? table = null, List<AstarDraw.DrawLineInfo>? lines = null)
    {
        var groups = table == null ? [] : groupsOf(table);
        // The side with more kinds decides the rows, rounded up: five kinds in four columns take
        // (5 + 3) / 4 = 2, so 30 + 2 * 20 = 70 pixels are added below the ground.
        var kinds = Math.Max(groups.Count(group => group.side == KingPos.West), groups.Count(group => group.side != KingPos.West));
        using var picture = paint(canvas =>
        {
            canvas.DrawImage(ground, 0, 0, SKSamplingOptions.Default);
            if (table == null)
            {
                drawPlan(canvas);
            }
            else
            {
                drawUnits(canvas, table);
                drawLines(canvas, lines ?? []);
                drawGroups(canvas, groups);
                drawKings(canvas);
                caption += $"   round {table.roundInfo.curround_}, {(CommandLayer.RoundStep)table.roundInfo.step_}";
            }

            // Stays after the branch above, which may still lengthen the caption.
            write(canvas, caption, 12, groundHeight + 21, 17, SKColors.White);
        }, table == null ? CaptionHeight : CaptionHeight + (kinds + LegendColumns - 1) / LegendColumns * LegendLine);
        using var pixels = picture.PeekPixels();
        // One fixed row filter spares the encoder trying several for each row.
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, FastCompression))!;
        Files.Replace(file, data.AsSpan());
    }

    /// <summary>
    /// Rounded to whole pixels, so that captions and legend begin at a pixel's edge.
    /// </summary>
    private float groundHeight => MathF.Round((to.Y - from.Y) * scale);

    /// <summary>
    /// Runs draw at once, before the surface is disposed of. The snapshot outlives the surface and
    /// belongs to the caller.
    /// </summary>
    private SKImage paint(Action<SKCanvas> draw, float below)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)Width, (int)(groundHeight + below)));
        surface.Canvas.Clear(new SKColor(0x1d, 0x22, 0x26));
        draw(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>
    /// Pixels count downwards while z grows upwards on the map, so z is taken from the top edge:
    /// with to.Y = 50 and a scale of 10, z = 44 lies 60 pixels down.
    /// </summary>
    private SKPoint at(float x, float z) => new((x - from.X) * scale, (to.Y - z) * scale);

    private SKPoint at(SceneObject thing) => at(thing.Position.X, thing.Position.Z);

    private SKRect around(Vector3 middle, float width, float depth)
    {
        // The upper left corner in the picture is the one with the least x and the greatest z.
        var corner = at(middle.X - width / 2, middle.Z + depth / 2);
        return SKRect.Create(corner.X, corner.Y, width * scale, depth * scale);
    }

    private SKRect extentOf(SceneObject thing) => around(thing.Position, thing.LocalScale.X, thing.LocalScale.Z);

    /// <summary>
    /// Takes direct children of "Scenery" whose names begin with the given one. Parent can't be
    /// null, because thingsBelow leaves out the top itself.
    /// </summary>
    private IEnumerable<SceneObject> sceneryOf(string name) =>
        thingsBelow(scene).Where(thing => thing.Parent!.Name == "Scenery" && thing.Name.StartsWith(name));

    /// <summary>
    /// Goes through the whole tree, each thing before its children.
    /// </summary>
    private static IEnumerable<SceneObject> thingsBelow(SceneObject top) =>
        top.Children.SelectMany(thing => thingsBelow(thing).Prepend(thing));

    private void drawLines(SKCanvas canvas, List<AstarDraw.DrawLineInfo> lines)
    {
        // One pen for all lines: a colour set by the first callback holds for the lines drawn
        // after it.
        using var pen = line(SKColors.White, 1);
        AstarDraw.drawGizmos(lines, colour => pen.ColorF = new SKColorF(colour.X, colour.Y, colour.Z, colour.W),
            (start, end) => canvas.DrawLine(at(start.X, start.Z), at(end.X, end.Z), pen));
    }

    private static void write(SKCanvas canvas, string text, float x, float y, float size, SKColor colour, SKTextAlign align = SKTextAlign.Left)
    {
        using SKFont font = new(SKTypeface.Default, size);
        using SKPaint paint = new() { Color = colour, IsAntialias = true };
        canvas.DrawText(text, x, y, align, font, paint);
    }

    /// <summary>
    /// Closes the outline, so strokes run round it without a gap.
    /// </summary>
    private static SKPath polygon(params SKPoint[] corners)
    {
        using SKPathBuilder path = new();
        path.AddPoly(corners, true);
        return path.Detach();
    }

    private static SKPath circle(float x, float y, float radius)
    {
        using SKPathBuilder path = new();
        path.AddCircle(x, y, radius, SKPathDirection.Clockwise);
        return path.Detach();
    }

    private static SKPath rectangle(SKRect extent) =>
        polygon(new(extent.Left, extent.Top), new(extent.Right, extent.Top), new(extent.Right, extent.Bottom), new(extent.Left, extent.Bottom));

    /// <summary>Makes a surface uneven, lighter here and darker there.</summary>
    private static SKPaint noise(float frequency, byte strength)
    {
        // The matrix turns the noise's colours into their mean, a grey, and sets alpha to strength
        // / 255 throughout: 51 gives 0.2. Soft light then brightens where the grey is light and
        // darkens where it is dark. The fixed seed repeats the same pattern each time.
        const float Part = 1 / 3f;
        return new SKPaint
        {
            Shader = SKShader.CreatePerlinNoiseFractalNoise(frequency, frequency, 4, 7),
            ColorFilter = SKColorFilter.CreateColorMatrix([Part, Part, Part, 0, 0, Part, Part, Part, 0, 0, Part, Part, Part, 0, 0, 0, 0, 0, 0, strength / 255f]),
            BlendMode = SKBlendMode.SoftLight,
        };
    }

    private static SKPaint fill(SKColor colour) => new() { Color = colour, IsAntialias = true };

    /// <summary>
    /// Dashes alternate between drawn and empty lengths; without them the line is solid. Round caps
    /// add half the width at both ends, so 6 and 4 at width 2 look like 8 and 2.
    /// </summary>
    private static SKPaint line(SKColor colour, float width, params float[] dashes) => new()
    {
        Color = colour,
        IsAntialias = true,
        IsStroke = true,
        StrokeWidth = width,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
        PathEffect = dashes.Length > 0 ? SKPathEffect.CreateDash(dashes, 0) : null,
    };

    /// <summary>
    /// Each side that isn't West gets the red.
    /// </summary>
    private static SKColor colourOf(KingPos side) => side == KingPos.West ? new SKColor(0x4a, 0x9d, 0xf0) : new SKColor(0xee, 0x5a, 0x48);
}
