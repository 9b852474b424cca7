using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;
using OstrelRank = Ostrel.Game.OstrelAction.OstrelRank;

namespace Ostrel.Game;

// What the guild says of itself. Head and generals write it, soldiers read it.
public partial class UI_OstrelMain_Manager
{
    public InputField InputSlogan;
    public Label LabelSloganSolider;

    public void OnInputSubmit()
    {
        var slogan = InputSlogan.Text.Trim();
        if (slogan == (group.slogan_ ?? "") || hub.IsRefused(ref slogan, InputSlogan))
        {
            return;
        }

        hub.isOstrelMainModifySloganRes = false;
        hub.Await(CmdId.OstrelMainModifySloganCmdId);
        OstrelAction.Instance.modifySlogan(slogan);
    }

    private void showSlogan()
    {
        var isOfficer = palyerPos is OstrelRank.ArmyCommander or OstrelRank.General;
        (InputSlogan.Object.Active, LabelSloganSolider.Object.Active) = (isOfficer, !isOfficer);
        LabelSloganSolider.Text = Markup.Literal(group?.slogan_ ?? "");
        if (!InputSlogan.HasFocus)
        {
            InputSlogan.Text = group?.slogan_ ?? "";
        }
    }

    private void ModifySloganResponse(OstrelPack ostrel)
    {
        hub.Answered(CmdId.OstrelMainModifySloganCmdId);
        hub.isOstrelMainModifySloganRes = true;
    }
}
