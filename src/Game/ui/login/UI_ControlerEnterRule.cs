namespace Ostrel.Game;

/// <summary>The rules of battles, or of races where it is opened there.</summary>
public class UI_ControlerEnterRule : UI_Window
{
    public Label lblTitle, ruleTxt;
    public ScrollView list;

    protected override void OnStarted()
    {
        var ofRaces = UI_PrefabMgr.getCurState() is UISTATE.RACE_TEAM_CREAT or UISTATE.RACE_MANAGE;
        lblTitle.Text = Texts.Get(ofRaces ? "WndRaceRuleTitle" : "WndEnterRuleTitle");
        ruleTxt.Text = ofRaces ? UIManager.getLobbyData().raceRules : Texts.LoadRuleTxt();
        list.Reset();
    }
}
