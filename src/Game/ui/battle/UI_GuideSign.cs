namespace Ostrel.Game;

/// <summary>Stands above or below what it points at, towards the middle of the screen, and keeps its bubble on the screen.</summary>
public class UI_GuideSign : Component
{
    private const float ArrowDistance = 24;
    private const float BubbleDistance = 150;
    private const float Margin = 40;

    public SceneObject Arrow, Bubble;

    private Label text_;

    protected override void OnCreated() => text_ = Bubble.GetInTree<Label>(hiddenToo: true);

    protected override void OnEnabled() => place();

    protected override void OnUpdate() => place();

    private void place()
    {
        var here = UI_Root.Instance.go.ToLocal(Object.Position);
        var up = here.Y < 0 ? 1 : -1;
        Arrow.LocalPosition = new Vector3(0, up * ArrowDistance, 0);
        Arrow.LocalScale = new Vector3(1, up, 1);
        var room = Math.Max(0, InterfaceRoot.ScreenSize.X / 2 - Margin - text_.Width / 2);
        Bubble.LocalPosition = new Vector3(Math.Clamp(here.X, -room, room) - here.X, up * BubbleDistance, 0);
    }
}
