namespace Ostrel.Game;

/// <summary>A hand taps on what it hangs on, and a text stands beside it: towards the middle of the screen, and never beyond its edge.</summary>
public class UI_GuideSign : Component
{
    private const float TextDistance = 92, TextBeyondHand = 140;
    private const float Margin = 40;

    /// <summary>So wide are windows and menus at the right edge.</summary>
    private const float RightColumn = 400;

    /// <summary>So near to the lower edge there is no room for the hand below: it comes from above.</summary>
    private const float LowerEdge = 110;

    /// <summary>So near to the right edge the hand comes from the left, or only its finger would be seen.</summary>
    private const float RightEdge = 120;

    /// <summary>Below the buttons of the upper edge stand lines that tell of gold: there the text is beside the hand, not below it.</summary>
    private const float UpperEdge = 150, BesideHand = 95, HandMiddle = 50;

    /// <summary>In a window or menu the next button lies right below: the hand taps on the meant one itself, aside of its word and price.</summary>
    private static readonly Vector3 onButton = new(36, -8, 0);

    public SceneObject Arrow, Bubble;

    /// <summary>How far from the middle the hand taps: at a card's edge, where it hides neither picture nor price.</summary>
    public float HandDistance = 52;

    /// <summary>The text stands left of the window or menu, and hides nothing in it.</summary>
    public bool Beside;

    private Label text;

    /// <summary>The hand comes when the text has been read.</summary>
    public void PointAfter(float seconds)
    {
        Arrow.Active = false;
        TaskManager.addTask(seconds, () =>
        {
            if (Arrow.Alive())
            {
                Arrow.Active = true;
            }
        });
    }

    /// <summary>Hand and text beside what it hangs on. Who moves it afterwards calls this, or it would jump with the next picture.</summary>
    public void Place()
    {
        var half = InterfaceRoot.ScreenSize / 2;
        var here = UI_Root.Instance.go.ToLocal(Object.Position);
        var isLowest = here.Y < LowerEdge - half.Y;
        var side = here.X > half.X - RightEdge ? -1 : 1;
        Arrow.LocalPosition = new Vector3(0, isLowest ? HandDistance : -HandDistance, 0);
        Arrow.LocalAngles = new Vector3(0, 0, isLowest ? 180 : 0);
        Arrow.LocalScale = new Vector3(side, 1, 1);
        if (Beside)
        {
            (Arrow.LocalPosition, Arrow.LocalAngles) = (onButton * new Vector3(side, 1, 1), default);
            Bubble.LocalPosition = new Vector3(half.X - RightColumn - text.Width / 2 - here.X, 0, 0);
            return;
        }

        if (here.Y > half.Y - UpperEdge)
        {
            Bubble.LocalPosition = new Vector3((BesideHand + text.Width / 2) * (here.X < 0 ? 1 : -1), -HandDistance - HandMiddle, 0);
            return;
        }

        var room = Math.Max(0, half.X - Margin - text.Width / 2);
        var aside = Math.Clamp(here.X, -room, room) - here.X;
        Bubble.LocalPosition = new Vector3(aside, isLowest ? TextBeyondHand + HandDistance : here.Y < 0 ? TextDistance : -TextBeyondHand - HandDistance, 0);
    }

    protected override void OnCreated() => text = Bubble.GetInTree<Label>(hiddenToo: true)!;

    protected override void OnEnabled() => Place();

    protected override void OnUpdate() => Place();
}
