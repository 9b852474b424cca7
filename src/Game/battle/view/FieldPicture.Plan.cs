/*
 * Draws the plan over the field: for each seat its creeps' route, its places and its number, then
 * a crown for each king and a legend below the ground. Positions come from the seat's own
 * components, and sides from which half of the field a thing stands in. The colours shared by the
 * drawing methods and the legend keep the two in agreement.
 */
using SkiaSharp;
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

// What a map's designer wants to see: who enters where, walks which way and leaks or gathers at which place.
public sealed partial class FieldPicture
{
    private const float LeakReach = 10;

    private static readonly SKColor routeColour = new(0xff, 0xf0, 0xa0), leakColour = new(0xd0, 0x30, 0x30), portalColour = new(0xa0, 0x60, 0xf0);

    private void drawPlan(SKCanvas canvas)
    {
        var seats = scene.GetInTree<Participant>(true)!.players;
        for (var i = 0; i < seats.Length; i++)
        {
            drawRoute(canvas, seats[i]);
            drawPlaces(canvas, seats[i]);
            // On a small field the seats are written as 1 and 5, elsewhere as 1, 2, 3 and so on.
            var seat = small && i > 0 ? 5 : i + 1;
            var middle = at(seats[i].barracks[0].Object);
            write(canvas, seat.ToString(), middle.X, middle.Y + 16, 46, colourOf(sideOf(seats[i].Object)).WithAlpha(200), SKTextAlign.Center);
        }

        foreach (var side in new[] { KingPos.West, KingPos.East })
        {
            drawCrown(canvas, at(kingOf(side)), 3 * scale, side);
        }

        var x = Width - 12;
        foreach ((var word, var colour) in new[] { ("gathering", SKColors.White), ("leaks", leakColour), ("portal", portalColour), ("way of the creeps", routeColour) })
        {
            write(canvas, word, x, groundHeight + 21, 15, colour, SKTextAlign.Right);
            // The legend grows from right to left, so the first word stands rightmost. Its width
            // is estimated at 9 a letter and a gap of 20: "gathering" moves the next word 101 to
            // the left.
            x -= 9 * word.Length + 20;
        }
    }

    private void drawRoute(SKCanvas canvas, PlayerController seat)
    {
        var way = seat.creep_spawner.waypoints;
        // Begins at the spawner and ends at the king of the seat's own side, so even without
        // waypoints there is one stretch to draw.
        SKPoint[] points = [at(seat.creep_spawner.Object), .. way.Select(at), at(kingOf(sideOf(seat.Object)))];
        using var route = line(routeColour.WithAlpha(210), 2.5f, 9, 7);
        using var head = fill(routeColour);
        for (var i = 1; i < points.Length; i++)
        {
            canvas.DrawLine(points[i - 1], points[i], route);
            drawArrow(canvas, points[i - 1], points[i], head);
        }

        using var entry = line(routeColour, 2);
        // Dividing by 500 doubles the range and turns thousandths into scene units at once: a
        // range of 3000 gives a side of 6.
        canvas.DrawRect(around(seat.creep_spawner.Object.Position, CreepSpawnerLogic.kRangeX / 500f, CreepSpawnerLogic.kRangeZ / 500f), entry);
    }

    private static void drawArrow(SKCanvas canvas, SKPoint start, SKPoint end, SKPaint paint)
    {
        const float Size = 9;
        canvas.Save();
        canvas.Translate((start.X + end.X) / 2, (start.Y + end.Y) / 2);
        // The head is drawn pointing along the x axis, and the turn brings it into the direction
        // of walking.
        canvas.RotateRadians(MathF.Atan2(end.Y - start.Y, end.X - start.X));
        using var head = polygon(new(Size, 0), new(-Size, Size * 0.7f), new(-Size * 0.5f, 0), new(-Size, -Size * 0.7f));
        canvas.DrawPath(head, paint);
        canvas.Restore();
    }

    private void drawPlaces(SKCanvas canvas, PlayerController seat)
    {
        using var leak = line(leakColour, 2, 6, 5);
        using var portal = line(portalColour, 4);
        using var gathering = line(SKColors.White.WithAlpha(190), 2, 3, 5);
        canvas.DrawRect(around(seat.leak_monster_monitor.Object.Position, 2 * LeakReach, 2 * LeakReach), leak);
        canvas.DrawCircle(at(seat.portal_monitor.Object), 1.8f * scale, portal);
        canvas.DrawRect(around(seat.portal_monitor.teleporter.Position, small ? 14 : 28, small ? 10 : 18), gathering);
        canvas.DrawRect(around(seat.summoner_spawner.Object.Position, small ? 10 : 20, small ? 10 : 34), gathering);
    }

    private static void drawCrown(SKCanvas canvas, SKPoint middle, float size, KingPos side)
    {
        using var crown = polygon(new(-1, 0.7f), new(-1.1f, -0.6f), new(-0.5f, 0), new(0, -0.95f), new(0.5f, 0), new(1.1f, -0.6f), new(1, 0.7f));
        canvas.Save();
        canvas.Translate(middle);
        // Scales the line width as well, so the edge of 0.22 is a share of the crown's size.
        canvas.Scale(size);
        using var gold = fill(new SKColor(0xff, 0xd2, 0x4a));
        using var edge = line(colourOf(side), 0.22f);
        canvas.DrawPath(crown, edge);
        canvas.DrawPath(crown, gold);
        canvas.Restore();
    }

    /// <summary>
    /// Found by name: the scene needs a "Kings" object with children called exactly like the
    /// members of KingPos, otherwise First throws.
    /// </summary>
    private SceneObject kingOf(KingPos side) => thingsBelow(scene).First(thing => thing.Parent!.Name == "Kings" && thing.Name == side.ToString());

    /// <summary>
    /// A thing exactly on the middle line counts as East.
    /// </summary>
    private KingPos sideOf(SceneObject thing) => thing.Position.X < (from.X + to.X) / 2 ? KingPos.West : KingPos.East;
}
