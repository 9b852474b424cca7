namespace Ostrel.Game;

/// <summary>Stands where a list is empty, and says so.</summary>
public class NoContentController : Component
{
    public Label LabelToast;
}
