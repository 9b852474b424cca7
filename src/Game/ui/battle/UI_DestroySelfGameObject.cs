namespace Ostrel.Game;

/// <summary>Ends an effect that has been seen.</summary>
public class UI_DestroySelfGameObject : Component
{
    /// <summary>What a duel has brought; other effects have none.</summary>
    public Label? prize;

    [NoCaller("for templates: an effect that ends itself")]
    public void DestroySelfGameObject() => Object.ReleaseNow();

    public void OnBtlPkResultRet() =>
        UI_PrefabMgr.destroyWnd(WND.PK_FAILURE_EFFECT, WND.PK_VICTORY_EFFECT, WND.PK_DRAW_EFFECT, WND.EFFECT_GUIDE_DIS);
}
