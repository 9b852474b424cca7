/*
 * Covers the interface with a plain ground and sets four labels with the same words on it. Each
 * label goes to another layout method of UI_Chat_Manager, so that the results can be compared at
 * one width of 420.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>One text with emoticons in four layouts: in lines, in lines with its codes, in one line, and in pieces.</summary>
public sealed class Emoticons : Exhibit
{
    /// <summary>
    /// Has a code in mid-sentence, two in a row and one at the very end, and is too long for one
    /// line of 420.
    /// </summary>
    private const string Words = "Well done #03 that was close! #07#12 Shall we try it again with more archers at the front? #01";

    public override string About => "a text with emoticons, laid out in the chat's four ways";

    public override void Show()
    {
        var ground = new SceneObject("Ground", InterfaceRoot.Main.Object).Add<Image>();
        (ground.Picture, ground.Size, ground.Colour) = ("plain", new Vector2(4000, 3000), Styles.Colour("paper"));
        UI_Chat_Manager.ProcessTextMulLine(Line(330), false, 420, null);
        UI_Chat_Manager.ProcessTextMulLineBBCode(Line(130), false, 420, null);
        UI_Chat_Manager.ProcessTextOneLine(Line(-70), 420);
        UI_Chat_Manager.ProcessText(Line(-170), false);
    }

    /// <summary>
    /// The pivot is the top left corner, so the height is that of the first line's top and further
    /// lines grow downwards. The text is set here because the layout methods get nothing but the
    /// label.
    /// </summary>
    private static Label Line(float height)
    {
        var label = new SceneObject("Line", InterfaceRoot.Main.Object) { LocalPosition = new Vector3(-500, height, 0) }.Add<Label>();
        (label.Pivot, label.Align, label.Size, label.FontSize, label.Colour) = (Pivot.TopLeft, TextAlign.Left, new Vector2(420, 28), 22, Styles.Colour("ink"));
        label.Text = Words;
        return label;
    }
}
