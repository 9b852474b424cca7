namespace Ostrel;

/// <summary>
/// The orders of a battle and the questions that its screens ask. An order is checked against the local table,
/// applied at once, and reported through the request listener of the moment, if there is one.
/// </summary>
public partial class UIAction
{
    private static UIAction? ins_;

    public static UIAction Instance => ins_ ??= new UIAction();

    private static Table? table => ComputeContext.battleManager.table;

    private static ScriptDataManager gameData => ComputeContext.scriptDataManager;

    private static CommandLayer.RequestListener? listener => CommandLayer.Instance.getRequestListener();
}
