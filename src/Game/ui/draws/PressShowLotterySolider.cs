namespace Ostrel.Game;

/// <summary>Explains the fighter of a cell.</summary>
public class PressShowLotterySolider : Component
{
    public void OnPress() => UIManager.OnShowBuildupMonsterHint(Need<ItemLotterySoliderManager>().MonsterName);
}
