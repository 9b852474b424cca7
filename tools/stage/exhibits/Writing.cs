namespace Ostrel.Stage;

public sealed class Writing : Exhibit
{
    public override string About => "a text field while an input method composes";

    public override void Show()
    {
        var window = Templates.Load("ui/samples/widgets").Copy("Window", InterfaceRoot.Main.Object);
        var field = window.GetInTree<InputField>()!;
        field.HasFocus = true;
        field.Insert("Rowan the Builder of the nine lanes 月光");
        TextEntry.ReportComposing("shou hu");
    }
}
