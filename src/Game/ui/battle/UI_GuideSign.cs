namespace Ostrel.Game;

/// <summary>A hand taps on what it hangs on, and a text stands beside it: towards the middle of the screen, and never beyond its edge.</summary>
public class UI_GuideSign : Component
{
    private const float HandDistance = 10, TextDistance = 92, TextBeyondHand = 150;
    private const float Margin = 40;

    /// <summary>So near to the lower edge there is no room for the hand below: it comes from above.</summary>
    private const float LowerEdge = 110;

    public SceneObject Arrow, Bubble;

    private Label text_;

    protected override void OnCreated() => text_ = Bubble.GetInTree<Label>(hiddenToo: true);

    protected override void OnEnabled() => place();

    protected override void OnUpdate() => place();

    private void place()
    {
        var half = InterfaceRoot.ScreenSize / 2;
        var here = UI_Root.Instance.go.ToLocal(Object.Position);
        var isLowest = here.Y < LowerEdge - half.Y;
        Arrow.LocalPosition = new Vector3(0, isLowest ? HandDistance : -HandDistance, 0);
        Arrow.LocalAngles = new Vector3(0, 0, isLowest ? 180 : 0);
        var room = Math.Max(0, half.X - Margin - text_.Width / 2);
        var aside = Math.Clamp(here.X, -room, room) - here.X;
        Bubble.LocalPosition = new Vector3(aside, isLowest ? TextBeyondHand : here.Y < 0 ? TextDistance : -TextBeyondHand, 0);
    }
}
