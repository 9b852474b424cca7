namespace Ostrel.Game;

/// <summary>Founds a race team: its name and its area.</summary>
public class UI_RaceCreateControler : UI_Window
{
    private const string Badge = "0";

    /// <summary>What the name may take where it is shown, drawn as here. Wide letters take more of it.</summary>
    private const int WidestName = 551;

    public InputField _edit;

    /// <summary>Draws the name.</summary>
    public Label _editLbl;

    /// <summary>The badge, over which the light of a new team shines as soon as it has come.</summary>
    public SceneObject _goLogo;
    public Label _areaLbl;

    private RaceAreaPack? area;

    /// <summary>None before the player has chosen.</summary>
    public int? areaCode => area?.areacode_;

    private static UI_Data_Lobby lbData => UIManager.getLobbyData();

    public void ChooseArea(RaceAreaPack area)
    {
        this.area = area;
        _areaLbl.Text = area.areaname_;
    }

    public void onEditChange()
    {
        while (_editLbl.PrintedSize.X >= WidestName)
        {
            _edit.Text = _edit.Text.Replace("\n", "").Replace("\r", "")[..^1];
        }
    }

    public void OnLogoAniFinish() => UI_PrefabMgr.showWnd(WND.EFFECT_RACE_CREATE_LOGO, _goLogo);

    public void onOkClicked()
    {
        if (lbData.raceTeamID != 0)
        {
            UI_PrefabMgr.setState(UISTATE.RACE_MANAGE, false);
            return;
        }

        var hub = UI_TolvManager._instance;
        if (area == null)
        {
            hub.ToastInfo(Texts.Get("raceAreaEmpty"));
            return;
        }

        var name = _edit.Text;
        if (hub.IsRefused(ref name, _edit))
        {
            return;
        }

        if (name.Length == 0)
        {
            hub.ToastInfo(Texts.Get("imageToastUnInputName"));
            return;
        }

        lbData.CreateRaceTeam(name, Badge, area.areacode_);
    }

    public void onAreaChooseClicked() => lbData.openWhenKnown(WND.RACE_AREA_LIST);

    public void onRuleBtnClicked() => lbData.openWhenKnown(WND.ENTER_RULE);

    public void onTopNClicked() => UI_PrefabMgr.showWnd(WND.WND_RACE_TOPN);

    public void onCloseClicked() => UI_PrefabMgr.setState(UISTATE.LOBBY, false);

    protected override void OnCreated() => lbData.GetRuleData();
}
