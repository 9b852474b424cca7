namespace Ostrel.Game;

/// <summary>The choice of what to play.</summary>
public partial class UI_Controler_Enter : UI_Window
{
    public static int ruleID, prevOperation;
    public static TeamAction.ModelType saveTypeID;

    /// <summary>Plays what was played last once more.</summary>
    public static void ReTriger()
    {
        Logger.Log($"UI Retriger: {prevOperation}");
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
    }

    public void On1v1_Fast_Clicked()
    {
    }

    public void On2v2_Fast_Clicked()
    {
    }

    public void On4v4_Fast_Clicked()
    {
    }
}
