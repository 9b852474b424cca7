/*
 * Fills a text field, leaves it in the middle of composing, and copies its text to a sign on each
 * change.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class Writing : Exhibit
{
    public override string About => "a text field while an input method composes, and a narrow sign that repeats what is written";

    public override void Show()
    {
        var window = Templates.Load("ui/samples/widgets").Copy("Window", InterfaceRoot.Main.Object);
        var field = window.GetInTree<InputField>()!;
        var sign = Templates.Load("ui/samples/sign").Copy("Sign", InterfaceRoot.Main.Object).Get<AlineMoveLeft>()!;
        // Added before Insert, so that the sign can follow that first text, too.
        field.Changed.Add(() =>
        {
            sign.LabelShow.Text = field.Text;
            sign.OnCharChange();
        });
        field.HasFocus = true;
        field.Insert("Rowan the Builder of the nine lanes 月光");
        // Comes last, when the field has the focus and its text; the composed letters are reported
        // apart from what Insert wrote.
        TextEntry.ReportComposing("shou hu");
    }
}
