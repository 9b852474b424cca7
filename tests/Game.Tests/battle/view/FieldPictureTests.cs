/*
 * Finds out where a saved field picture shows a unit by comparing the pixels before and after the
 * unit is moved. The mean of the changed pixels at two places then gives the scale and direction
 * of the picture's axes.
 */
using SkiaSharp;

namespace Ostrel.Game.Tests;

public sealed class FieldPictureTests : IDisposable
{
    private readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    [Fact]
    public void A_unit_shows_where_it_stands()
    {
        using ShippedMap map = new(SceneSwitcher.k1V1);
        using FieldPicture picture = new(map.scene);
        var kind = map.battle.kind("fighter");
        kind.attackRadius = 4;
        var unit = map.battle.put(kind);

        var west = changeWhenMovedTo(new V2(60_000, 100_000));
        // From west to east the unit goes 150,000 in x and 75,000 in z, hence the ratio of 2.
        // Pixel rows count downwards, so the northern place has the smaller Y and the divisor is
        // positive.
        var east = changeWhenMovedTo(new V2(210_000, 175_000));

        // Twice as far apart in x as in z, and the north is up.
        Assert.Equal(2, (east.X - west.X) / (west.Y - east.Y), 0.05);

        SKPoint changeWhenMovedTo(V2 place)
        {
            unit.setPosition(AstarDef.v2Zero, false);
            using var before = draw();
            unit.setPosition(place, false);
            using var after = draw();
            List<SKPoint> changed = [];
            for (var x = 0; x < before.Width; x += 2)
            {
                for (var y = 0; y < before.Height; y += 2)
                {
                    if (before.GetPixel(x, y) != after.GetPixel(x, y))
                    {
                        changed.Add(new SKPoint(x, y));
                    }
                }
            }

            // Average throws on an empty list, so a unit that leaves no mark in the picture fails
            // here.
            return new SKPoint(changed.Average(point => point.X), changed.Average(point => point.Y));
        }

        SKBitmap draw()
        {
            picture.save(file, "test", map.battle.table);
            return SKBitmap.Decode(file);
        }
    }
}
