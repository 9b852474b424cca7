namespace Ostrel.Game;

/// <summary>The rules of battles, or of races or activities where it is opened there.</summary>
public class UI_ControlerEnterRule : UI_Window
{
    public Label lblTitle, ruleTxt;
    public ScrollView list;

    protected override void OnStarted()
    {
        (lblTitle.Text, ruleTxt.Text) = UI_PrefabMgr.getCurState() switch
        {
            UISTATE.RACE_TEAM_CREAT or UISTATE.RACE_MANAGE => (Texts.Get("WndRaceRuleTitle"), UIManager.getLobbyData().raceRules),
            UISTATE.ACITIVITYFORMNET => (Texts.Get("special.title"), Texts.Get("special.rules")),
            _ => (Texts.Get("WndEnterRuleTitle"), Texts.LoadRuleTxt()),
        };
        list.Reset();
    }
}
