namespace Ostrel.Game;

/// <summary>Shows again and again how a card is dragged into the field: a hand goes the whole way, and dots mark it.</summary>
public class UI_GuideDrag : Component
{
    private const float WaySeconds = 1.3f, PeriodSeconds = 2;

    /// <summary>On the screen, a little below its middle: there the camera shows where he is to stand.</summary>
    private static readonly Vector3 goal_ = new(0, -40, 0);

    /// <summary>The way bends upwards by this share of its length.</summary>
    private const float Bend = 0.16f;

    private const float BesideHand = 110, Margin = 40;

    public SceneObject Hand, Fighter, Bubble, Dots;

    private Label text_;
    private float seconds_;

    /// <summary>Where he is to stand, in the world of the interface.</summary>
    public Vector3 Goal => UI_Root.Instance.go.ToWorld(goal_);

    protected override void OnCreated() => text_ = Bubble.GetInTree<Label>(hiddenToo: true);

    protected override void OnEnabled()
    {
        seconds_ = 0;
        if (Object.GetInAncestors<UI_BattlefieldBtn>() is { } card)
        {
            Fighter.GetInTree<Image>().Picture = card.Sprite.Picture;
        }

        place();
    }

    protected override void OnUpdate()
    {
        seconds_ = (seconds_ + Frame.RealDelta) % PeriodSeconds;
        place();
    }

    private void place()
    {
        var end = Object.ToLocal(Goal);
        var room = InterfaceRoot.ScreenSize.X / 2 - text_.Width / 2 - Margin;
        var done = Math.Min(1, seconds_ / WaySeconds);
        Hand.LocalPosition = Fighter.LocalPosition = onWay(done * done * (3 - 2 * done));
        Bubble.Position = UI_Root.Instance.go.ToWorld(goal_ + new Vector3(Math.Min(BesideHand + text_.Width / 2, room), 24, 0));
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
