namespace Ostrel.Game;

/// <summary>Shows again and again how a card is dragged into the field: a hand goes the whole way, and dots mark it.</summary>
public class UI_GuideDrag : Component
{
    private const float WaySeconds = 1.3f, PeriodSeconds = 2;

    /// <summary>On the screen, a little below its middle: about there the camera shows where he is to stand.</summary>
    private static readonly Vector3 aim = new(0, -40, 0);

    /// <summary>The way bends upwards by this share of its length.</summary>
    private const float Bend = 0.16f;

    /// <summary>The text stands between the cards and the field, beside the way.</summary>
    private const float AboveCards = 112, BesideWay = 100, Margin = 40;

    /// <summary>To each side of a fighter, in world units.</summary>
    private const float HidingWidth = 3;

    /// <summary>Of the pictures with a kind's name the one that shows its whole figure.</summary>
    private const string Figures = "MonsterIcon";

    public SceneObject Hand, Fighter, Bubble, Dots;

    private Label text;
    private float seconds;

    /// <summary>The free ground near a point of the field.</summary>
    private (V2 Point, V2? Room) found;

    /// <summary>Where the hand lets go so that he finds room, in the world of the interface.</summary>
    public Vector3 Goal { get; private set; }

    protected override void OnCreated() => text = Bubble.GetInTree<Label>(hiddenToo: true)!;

    protected override void OnEnabled()
    {
        (seconds, found) = (0, default);
        if (Object.GetInAncestors<UI_BattlefieldBtn>() is { } card)
        {
            var figure = Fighter.GetInTree<Image>()!;
            (figure.Atlas, figure.Picture) = (Atlas.Find(Figures), card.strName);
        }

        place();
    }

    protected override void OnUpdate()
    {
        seconds += Frame.RealDelta;
        if (seconds >= PeriodSeconds)
        {
            seconds %= PeriodSeconds;
            found = default;
        }

        place();
    }

    /// <summary>Only free ground takes a fighter.</summary>
    /// <param name="place">On the screen, for who is helped without a guide.</param>
    private Vector3 nearestRoom(Vector3 place)
    {
        if (CameraHelper.MainCamera is not { } camera || View.PlayerManager.Instance.CurrentPlayer is not { } player)
        {
            return place;
        }

        var ray = camera.ScreenRay(InterfaceRoot.ToPixel(place));
        new Plane3(Vector3.UnitY, default).Hit(ray, out var distance);

        // The whole field is searched only when the camera has moved, and once each time that the hand sets out.
        var point = AstarDef.v3ToV2((TuMain.isRunning ? TuMain.comm.placeToBuild : null) ?? ray.At(distance));
        if (found.Room == null || found.Point != point)
        {
            var finder = new BlockFinder(player.barracks);
            found = (point, finder.findNearest(point, 1, isInTheOpen) ?? finder.findNearest(point, 1) ?? finder.findNearest(point, 0));
        }

        if (found.Room is not { } room)
        {
            return place;
        }

        var pixel = camera.WorldToScreen(AstarDef.v2ToV3(room, 0));
        return InterfaceRoot.ToWorld(new Vector2(pixel.X, pixel.Y));
    }

    /// <summary>Nobody is hidden behind another one, who may be large or fly: he is to be tapped later.</summary>
    private static bool isInTheOpen(V2 place)
    {
        var here = AstarDef.v2ToV3(place, 0);
        var eye = CameraHelper.MainCamera!.Object.Position;
        return UIAction.Instance.getPlayerMonsters(true, false).TrueForAll(fighter =>
        {
            var feet = fighter.transformPosition;

            // Where the look over his head meets the ground: further behind him the further away he stands.
            var hidden = feet.Z + (feet.Z - eye.Z) * fighter.headerYOffset / (eye.Y - fighter.headerYOffset);
            return Math.Abs(here.X - feet.X) > HidingWidth || here.Z < feet.Z || here.Z > hidden;
        });
    }

    private void place()
    {
        Goal = nearestRoom(UI_Root.Instance.go.ToWorld(aim));
        var end = Object.ToLocal(Goal);
        var done = Math.Min(1, seconds / WaySeconds);
        Hand.LocalPosition = Fighter.LocalPosition = onWay(done * done * (3 - 2 * done));

        // Towards the middle of the screen, and never beyond its edge.
        var card = UI_Root.Instance.go.ToLocal(Object.Position).X;
        var side = card < 0 ? 1 : -1;
        var room = InterfaceRoot.ScreenSize.X / 2 - text.Width / 2 - Margin;
        var passes = onWay(Math.Clamp(AboveCards / end.Y, 0, 1)).X;
        Bubble.LocalPosition = new Vector3(Math.Clamp(card + passes + side * (BesideWay + text.Width / 2), -room, room) - card, AboveCards, 0);
        for (var i = 0; i < Dots.Children.Count; i++)
        {
            Dots.Children[i].LocalPosition = onWay((i + 1f) / (Dots.Children.Count + 2));
        }

        Vector3 onWay(float share)
        {
            var aside = new Vector3(-end.Y, end.X, 0) * (end.X >= 0 ? Bend : -Bend);
            return end * share + aside * 4 * share * (1 - share);
        }
    }
}
