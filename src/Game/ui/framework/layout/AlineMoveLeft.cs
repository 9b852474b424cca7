namespace Ostrel.Game;

/// <summary>Keeps what is being written at the right edge: long words move out at the left.</summary>
public class AlineMoveLeft : Component
{
    public SceneObject LeftPos, RightPos;
    public Label LabelShow;

    public void OnCharChange()
    {
        var place = LabelShow.Object.LocalPosition;
        var right = RightPos.LocalPosition.X;
        if (place.X + LabelShow.Width > right || place.X < LeftPos.LocalPosition.X)
        {
            LabelShow.Object.LocalPosition = new Vector3(right - LabelShow.Width, place.Y, 0);
        }
    }
}
