namespace Ostrel.Game;

/// <summary>Announces a round and who comes.</summary>
public class UI_Controler_RoundAlert : Component
{
    public Label lblTitle, lblName, lblTroops, lblCharacter;

    /// <summary>What a duel has no use for.</summary>
    public SceneObject goPinNotPK;
    public SceneObject pin;

    public void OnFeadoutFinished() => UI_PrefabMgr.destroyWnd(WND.ROUND_ALERT);
}
