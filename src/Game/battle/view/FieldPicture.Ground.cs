/*
 * Paints the unchanging ground of the battlefield picture from the objects found in the scene.
 * drawGround lays one layer over another: meadow, rivers, pits, paved planes, stairs, build areas
 * and, last, trees, so the order of its calls decides what covers what. Sizes in the scene's units
 * are multiplied by scale to become picture sizes, while plain numbers such as a line width of 1
 * stay the same at any scale. Drawing methods that move, turn or clip the canvas restore it before
 * they return.
 */
using SkiaSharp;

namespace Ostrel.Game;

// What never changes during a battle: the land and where units may walk and stand.
public sealed partial class FieldPicture
{
    /// <summary>
    /// GridCellSize counts in thousandths of a scene unit, hence the division.
    /// </summary>
    private const float CellLinesEvery = 10 * AstarDef.GridCellSize / 1000f;

    private void drawGround(SKCanvas canvas)
    {
        drawMeadow(canvas);
        foreach (var river in sceneryOf("River"))
        {
            drawRiver(canvas, extentOf(river));
        }

        foreach (var floor in sceneryOf("WoodStageFloor"))
        {
            drawPit(canvas, extentOf(floor));
        }

        drawPlanes(canvas);
        foreach (var stairs in sceneryOf("Stairs"))
        {
            drawStairs(canvas, stairs);
        }

        foreach (var area in scene.GetAllInTree<Barrack>(true))
        {
            drawBuildArea(canvas, area);
        }

        foreach (var grove in sceneryOf("Grove"))
        {
            drawGrove(canvas, grove);
        }

        foreach (var forest in scene.GetAllInTree<FellerSpawner>(true))
        {
            foreach (var tree in forest.the_forest.Children)
            {
                drawTree(canvas, at(tree), 1.9f * scale, new SKColor(0x5f, 0x9a, 0x3c));
            }
        }
    }

    private void drawMeadow(SKCanvas canvas)
    {
        // Ends at groundHeight; the strip below it is where drawPlan writes its legend.
        var all = SKRect.Create(0, 0, Width, groundHeight);
        using SKPaint meadow = new()
        {
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, groundHeight), [new SKColor(0x5b, 0x7f, 0x48), new SKColor(0x47, 0x6b, 0x3c)],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(all, meadow);
        using var patches = noise(0.01f, 200);
        canvas.DrawRect(all, patches);
    }

    private void drawRiver(SKCanvas canvas, SKRect extent)
    {
        const int Bends = 24;
        // The left bank, from top to bottom in 25 points. The sine makes about one and three
        // quarter waves and shifts a point by up to 22% of the width: halfway down, sin(5.5) is
        // about -0.71, which moves it some 16% to the left.
        SKPoint[] left = [.. Enumerable.Range(0, Bends + 1).Select(i =>
        {
            var along = i / (float)Bends;
            return new SKPoint(extent.Left + MathF.Sin(along * 11) * extent.Width * 0.22f, extent.Top + along * extent.Height);
        })];
        // The right bank is the left one moved by the full width and taken backwards, so that the
        // outline runs down one side and up the other without crossing itself.
        using var banks = polygon([.. left, .. left.Reverse().Select(point => new SKPoint(point.X + extent.Width, point.Y))]);
        using var shore = line(new SKColor(0xb9, 0xa8, 0x78), 1.6f * scale);
        using var water = fill(new SKColor(0x3f, 0x86, 0xa6));
        // The shore must come first: the water then covers the inner half of its line and leaves a
        // rim outside.
        canvas.DrawPath(banks, shore);
        canvas.DrawPath(banks, water);
    }

    private void drawPit(SKCanvas canvas, SKRect extent)
    {
        using var edge = fill(new SKColor(0x33, 0x2b, 0x22));
        using var floor = fill(new SKColor(0x6a, 0x57, 0x41));
        canvas.DrawRoundRect(extent, 3 * scale, 3 * scale, edge);
        // Leaves a rim of 1.2 on the sides and the bottom and, with the next line, 2.2 at the top,
        // which gives the pit its depth. The rectangle is a copy, so the caller's stays as it was.
        extent.Inflate(-1.2f * scale, -1.2f * scale);
        extent.Top += scale;
        canvas.DrawRoundRect(extent, 2.4f * scale, 2.4f * scale, floor);
    }

    /// <summary>All planes as one piece of paved land, with a line every ten cells.</summary>
    private void drawPlanes(SKCanvas canvas)
    {
        // Two kinds of plane are left out by name, so renaming them in the scene would pave them.
        var planes = scene.GetAllInTree<AstarMoveRange>(true).Where(plane => plane.Object.Name is not ("ArmorPlane" or "no_summon")).ToArray();
        // Aggregate has no starting value and throws on an empty list: the scene needs at least
        // one plane that passes the filter.
        using var land = planes.Select(outlineOf).Aggregate((all, plane) => all.Op(plane, SKPathOp.Union));

        using (var shadow = fill(SKColors.Black.WithAlpha(110)))
        {
            shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.2f * scale);
            canvas.Save();
            canvas.Translate(0.5f * scale, 0.9f * scale);
            canvas.DrawPath(land, shadow);
            canvas.Restore();
        }

        // Drawn around the union, not around single planes, so no kerb runs where two of them
        // meet. The paving then hides its inner half.
        using var kerb = line(new SKColor(0x6e, 0x62, 0x4e), 1.1f * scale);
        canvas.DrawPath(land, kerb);

        canvas.Save();
        // Holds until the Restore at the end, and keeps the paving, the grain and the cell lines
        // on the land.
        canvas.ClipPath(land, antialias: true);
        using var path = fill(new SKColor(0xc4, 0xb1, 0x8a));
        canvas.DrawPaint(path);
        foreach (var plane in planes)
        {
            using var piece = outlineOf(plane);
            // For names without a colour of their own this is transparent, and the common paving
            // shows through. Where planes overlap, the later one wins.
            using var surface = fill(surfaceOf(plane.Object));
            canvas.DrawPath(piece, surface);
        }

        using var grain = noise(0.08f, 120);
        canvas.DrawPaint(grain);
        using var cells = line(SKColors.Black.WithAlpha(22), 1);
        // Starts at the first multiple of the distance inside the picture, so the lines keep to
        // the scene's origin and not to the picture's edge. With a distance of 2 and an edge at
        // -7, Ceiling(-3.5) is -3 and the first line lies at -6.
        for (var x = MathF.Ceiling(from.X / CellLinesEvery) * CellLinesEvery; x < to.X; x += CellLinesEvery)
        {
            canvas.DrawLine(at(x, from.Y), at(x, to.Y), cells);
        }

        for (var z = MathF.Ceiling(from.Y / CellLinesEvery) * CellLinesEvery; z < to.Y; z += CellLinesEvery)
        {
            canvas.DrawLine(at(from.X, z), at(to.X, z), cells);
        }

        canvas.Restore();
    }

    private SKPath outlineOf(AstarMoveRange plane)
    {
        var extent = extentOf(plane.Object);
        // A round plane takes the shorter side as its diameter.
        return plane.m_circle ? circle(extent.MidX, extent.MidY, Math.Min(extent.Width, extent.Height) / 2) : rectangle(extent);
    }

    private static SKColor surfaceOf(SceneObject plane) => plane.Name switch
    {
        "KingPlateau" or "king_battle_room" => new SKColor(0xd8, 0xd2, 0xc2),
        "Arena" => new SKColor(0xd9, 0xb7, 0x7c),
        "East" or "West" => new SKColor(0xcf, 0xa6, 0x69),
        _ => SKColor.Empty,
    };

    private void drawStairs(SKCanvas canvas, SceneObject stairs)
    {
        const int Steps = 9;
        float width = stairs.LocalScale.X * scale, length = stairs.LocalScale.Z * scale;
        var middle = at(stairs);
        canvas.Save();
        // With the origin in the middle of the stairs, the steps can be drawn upright and the
        // canvas does the turning.
        canvas.Translate(middle.X, middle.Y);
        canvas.RotateDegrees(stairs.Yaw);
        for (var i = 0; i < Steps; i++)
        {
            // From the foot to the top, brighter with every step.
            var top = length / 2 - (i + 1) * length / Steps;
            // Goes from 150 to 214 over the nine steps. With more than 14 steps it would pass 255
            // and no longer fit into a byte.
            var light = (byte)(0x96 + i * 8);
            using var step = fill(new SKColor(light, (byte)(light - 6), (byte)(light - 24)));
            using var edge = line(SKColors.Black.WithAlpha(90), 1);
            canvas.DrawRect(-width / 2, top, width, length / Steps, step);
            canvas.DrawLine(-width / 2, top, width / 2, top, edge);
        }

        canvas.Restore();
    }

    private void drawBuildArea(SKCanvas canvas, Barrack area)
    {
        const float Block = BarrackLogic.kSegmentLength / 1000f;
        var extent = extentOf(area.Object);
        var colour = colourOf(sideOf(area.Object));
        using var tint = fill(colour.WithAlpha(46));
        using var grid = line(colour.WithAlpha(90), 0.8f);
        using var border = line(colour, 2);
        canvas.DrawRect(extent, tint);
        // The half pixel lets the last line, on the right edge, be drawn even if the added steps
        // have rounded to slightly more than the edge.
        for (var x = extent.Left; x < extent.Right + 0.5f; x += Block * scale)
        {
            canvas.DrawLine(x, extent.Top, x, extent.Bottom, grid);
        }

        for (var y = extent.Top; y < extent.Bottom + 0.5f; y += Block * scale)
        {
            canvas.DrawLine(extent.Left, y, extent.Right, y, grid);
        }

        canvas.DrawRect(extent, border);
    }

    private void drawGrove(SKCanvas canvas, SceneObject grove)
    {
        const int Trees = 7;
        var radius = grove.LocalScale.X / 2 * scale;
        var middle = at(grove);
        for (var i = 0; i < Trees; i++)
        {
            // A sunflower's seeds spread as evenly as trees do.
            float turn = i * 2.4f + middle.X, reach = radius * MathF.Sqrt(i / (float)Trees);
            // The root keeps the density even: tree 0 stands in the middle and tree 6 at about
            // 0.93 of the radius, so its crown reaches beyond the grove. Starting the turn at
            // middle.X makes groves differ, yet each looks the same whenever it is drawn.
            drawTree(canvas, new SKPoint(middle.X + MathF.Cos(turn) * reach, middle.Y + MathF.Sin(turn) * reach), radius * 0.42f, new SKColor(0x3d, 0x6b, 0x33));
        }
    }

    private static void drawTree(SKCanvas canvas, SKPoint middle, float radius, SKColor leaves)
    {
        using var shadow = fill(SKColors.Black.WithAlpha(70));
        using var dark = fill(leaves);
        using var bright = fill(SKColors.White.WithAlpha(38));
        // Shadow to the lower right and highlight to the upper left suggest light from the upper
        // left. The shadow has to be drawn before the crown that covers most of it.
        canvas.DrawCircle(middle.X + radius * 0.25f, middle.Y + radius * 0.4f, radius, shadow);
        canvas.DrawCircle(middle, radius, dark);
        canvas.DrawCircle(middle.X - radius * 0.25f, middle.Y - radius * 0.3f, radius * 0.55f, bright);
    }
}
