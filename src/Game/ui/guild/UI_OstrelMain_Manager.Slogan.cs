using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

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

        InputSlogan.HasFocus = false;
        hub.Await(CmdId.OstrelMainModifySloganCmdId);
        OstrelAction.Instance.modifySlogan(slogan);
    }

    private void showSlogan()
    {
        LabelSloganSolider.Text = Markup.Literal(group.slogan_);
        if (!InputSlogan.HasFocus)
        {
            InputSlogan.Text = group.slogan_ ?? "";
        }
    }

    private static void ModifySloganResponse(OstrelPack? ostrel) => hub.Answered(CmdId.OstrelMainModifySloganCmdId);
}
