namespace Ostrel.Game;

/// <summary>Chooses one of the collected fighters for a battle.</summary>
public partial class UI_ControlerBtlCollectedMonster : UI_Window
{
    /// <summary>Where the player's own order is kept.</summary>
    public static string playerPrefsCollectedMonster = "";

    public static List<string> readFromLocalPlayerprefs() => [];

    public void OnLogicInitList(List<string> tryMonsters, List<string> collectedMonsters)
    {
    }

    public void OnLogicReplaySetSelItem(string selectedMonster)
    {
    }

    public void SetGuideAni(string mstName, string guideTxt, bool autoClose)
    {
    }

    public void CloseGuideAni()
    {
    }
}
