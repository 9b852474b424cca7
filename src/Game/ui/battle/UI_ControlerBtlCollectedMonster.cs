namespace Ostrel.Game;

/// <summary>Chooses one of the collected fighters for a battle.</summary>
public partial class UI_ControlerBtlCollectedMonster : UI_Window
{
    public void OnLogicInitList(UI_Controler_BattleField host, List<string> collectedMonsters)
    {
    }

    public void OnLogicReplaySetSelItem(string selectedMonster)
    {
    }
}
