/*
 * Draws a battle's living units with their hit points on the map, the kings' remaining life in the
 * caption line, and a legend of kinds below. save calls groupsOf before it has a canvas, because
 * the number of groups decides how tall the picture is, and hands the same groups to drawGroups.
 * drawUnit serves both map and legend, so a kind looks alike in both. Units on the map are placed
 * through at and scale, while legend and captions are set in plain pixels from groundHeight.
 */
using SkiaSharp;
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

// Units: the side shows in the rim, the kind in the colour inside, what sort of unit it is in the shape.
public sealed partial class FieldPicture
{
    /// <summary>
    /// In pixels, so that small units can still be seen where the scale is low.
    /// </summary>
    private const float SmallestRadius = 4;
    /// <summary>
    /// For each side. save reckons the picture's height from this and LegendLine, so drawGroups has
    /// to break its rows by the same numbers.
    /// </summary>
    private const int LegendColumns = 4;
    private const float LegendLine = 20;

    /// <summary>Units of one kind on one side.</summary>
    private readonly record struct Group(KingPos side, MonsterBasic kind, int count);

    /// <summary>
    /// Leaves out the dead and the kings. Equal counts go by ordinal name, so the legend's order
    /// doesn't hang on that of the monsters.
    /// </summary>
    private static Group[] groupsOf(Table table)
    {
        List<Monster> units = [];
        foreach (var monster in table.monsters)
        {
            if (!monster.isDead && !monster.isKing)
            {
                units.Add(monster);
            }
        }

        return [.. units.GroupBy(unit => (unit.kingPos, unit.basicName)).Select(group => new Group(group.Key.kingPos, group.First().monsterBasic, group.Count()))
            .OrderByDescending(group => group.count).ThenBy(group => group.kind.name, StringComparer.Ordinal)];
    }

    private void drawUnits(SKCanvas canvas, Table table)
    {
        List<(Monster unit, SKPoint middle, float radius)> units = [];
        foreach (var monster in table.monsters)
        {
            // A unit at exactly zero isn't drawn, though groupsOf still counts it.
            if (!monster.isDead && monster.logicPosV2 != AstarDef.v2Zero)
            {
                // Lengths come in thousandths: 1500 at a scale of 10 gives 15 pixels, while 300
                // gives 3 and is raised to 4.
                var radius = Math.Max(SmallestRadius, AstarDef.RadiusLen[monster.basicAttackRadius] / 1000f * scale);
                units.Add((monster, at(monster.logicPosV2.x / 1000f, monster.logicPosV2.z / 1000f), radius));
            }
        }

        foreach ((var unit, var middle, var radius) in units)
        {
            if (unit.isKing)
            {
                drawCrown(canvas, middle, radius * 1.3f, unit.kingPos);
            }
            else
            {
                drawUnit(canvas, unit.monsterBasic, unit.kingPos, middle, radius);
            }
        }

        // A second pass, so that no unit covers another's bar.
        foreach ((var unit, var middle, var radius) in units)
        {
            drawHitPoints(canvas, unit, middle, unit.isKing ? radius * 2 : radius, unit.isKing ? 5 : 3);
        }
    }

    private static void drawUnit(SKCanvas canvas, MonsterBasic kind, KingPos side, SKPoint middle, float radius)
    {
        using var shape = shapeOf(kind.type);
        using var body = fill(colourOf(kind.name));
        using var rim = line(colourOf(side), 0.6f);
        using var edge = line(new SKColor(0x18, 0x18, 0x18), 0.16f);
        canvas.Save();
        canvas.Translate(middle);
        canvas.Scale(radius);
        // Half of each stroke lies inside the outline, and the body, painted last, covers it. At
        // radius 10 the rim reaches 3 pixels outwards, and the dark edge takes the inner 0.8 of
        // them.
        canvas.DrawPath(shape, rim);
        canvas.DrawPath(shape, edge);
        canvas.DrawPath(shape, body);
        canvas.Restore();
    }

    /// <summary>Fighters are round, heroes stars, creeps and bosses triangles, wood monsters squares, and the summoned are diamonds.</summary>
    private static SKPath shapeOf(int type) => type switch
    {
        MonsterBasic.Type.PLAYER_MONSTER => circle(0, 0, 0.95f),
        MonsterBasic.Type.HERO => star(5, 0.55f),
        MonsterBasic.Type.COMPUTER_MONSTER or MonsterBasic.Type.BOSS => star(3, 0.5f),
        MonsterBasic.Type.SUMMON_MONSTER => star(4, 0.62f),
        _ => rectangle(new SKRect(-0.85f, -0.85f, 0.85f, 0.85f)),
    };

    /// <summary>
    /// Corners alternate between tip and waist, beginning with a tip straight up. With three points
    /// and a waist of 0.5 the waist corners fall on the lines between the tips, which makes a plain
    /// triangle.
    /// </summary>
    private static SKPath star(int points, float waist)
    {
        const float Reach = 1.25f;
        return polygon([.. Enumerable.Range(0, points * 2).Select(i =>
        {
            float turn = i * MathF.PI / points, reach = i % 2 == 0 ? Reach : Reach * waist;
            return new SKPoint(MathF.Sin(turn) * reach, -MathF.Cos(turn) * reach);
        })]);
    }

    /// <summary>The same colour for a kind in every picture.</summary>
    private static SKColor colourOf(string kind)
    {
        // A hash of its own, since string.GetHashCode differs from one run to the next.
        var mixed = 2166136261;
        foreach (var letter in kind)
        {
            mixed = (mixed ^ letter) * 16777619;
        }

        // Hue, saturation and lightness each take another part of the hash: 1000 gives hue 280,
        // saturation 55 + 2 * 12 = 79 and lightness 45.
        return SKColor.FromHsl(mixed % 360, 55 + mixed / 360 % 4 * 12, 45 + mixed / 1440 % 4 * 11);
    }

    private static void drawHitPoints(SKCanvas canvas, Monster monster, SKPoint middle, float half, float height)
    {
        int most = monster.hp, left = monster.residualHP_;
        // The unhurt get no bar, and a maximum of zero never reaches the division.
        if (left >= most || most <= 0)
        {
            return;
        }

        var full = Math.Clamp(left / (float)most, 0, 1);
        var bar = SKRect.Create(middle.X - half, middle.Y - half - height - 3, half * 2, height);
        using var lost = fill(new SKColor(0x30, 0x10, 0x10));
        using var life = fill(SKColor.FromHsl(full * 115, 85, 50));
        canvas.DrawRect(bar, lost);
        // The width on the right is still the whole one: with 30 of 120 left, a bar of 20 pixels
        // shrinks to 5.
        bar.Right = bar.Left + bar.Width * full;
        canvas.DrawRect(bar, life);
    }

    /// <summary>How much life the kings have left, at the right end of the caption.</summary>
    private void drawKings(SKCanvas canvas)
    {
        // Goes from right to left, so the east comes first to stand on the right.
        var x = Width - 12;
        foreach (var side in new[] { KingPos.East, KingPos.West })
        {
            if (KingBattle.Instance.getKingMonster(side) is { } king)
            {
                // Multiplied as long so that large hit points don't overflow; the fraction is cut
                // off, so 1 of 300 shows as 0%.
                var percent = (int)(100L * king.residualHP_ / Math.Max(1, (int)king.hp));
                write(canvas, $"{side} {percent}%", x, groundHeight + 21, 17, colourOf(side), SKTextAlign.Right);
                x -= 110;
            }
        }
    }

    /// <summary>Below the ground: every kind with its number, the west on the left.</summary>
    private void drawGroups(SKCanvas canvas, Group[] groups)
    {
        const float ColumnWidth = Width / 2 / LegendColumns;
        foreach (var side in new[] { KingPos.West, KingPos.East })
        {
            var i = 0;
            foreach (var group in groups.Where(group => group.side == side))
            {
                // Fills row by row: the sixth group of the west, i = 5, stands in the second
                // column at 220 + 18 = 238, one line down.
                var x = (side == KingPos.West ? 0 : Width / 2) + i % LegendColumns * ColumnWidth + 18;
                var y = groundHeight + CaptionHeight + i / LegendColumns * LegendLine + 8;
                drawUnit(canvas, group.kind, side, new SKPoint(x, y), 6);
                write(canvas, $"{group.count} {Texts.Get(group.kind.name)}", x + 13, y + 5, 13, SKColors.White);
                i++;
            }
        }
    }
}
