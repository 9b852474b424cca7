using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

namespace Ostrel.Game;

// What the guild learns. A member pays for the next step with his points.
public partial class UI_OstrelMain_Manager
{
    public OstrelTechPage techs;

    private byte upgraded_;

    private void listenToStudies()
    {
        Listen(() => ref OstrelDelegate.Instance.getOstrelTechsResponse, getOstrelTechsRes);
        Listen(() => ref OstrelDelegate.Instance.upgradeOstrelTechResponse, upgradeOstrelTechRes);
    }

    private void getOstrelTechsRes(LinkedList<OstrelTechPack> ostreltechList, long contribution, OstrelPack ostrel)
    {
        showPoints(contribution);
        OstrelGlobalInfo();
    }

    private void upgrade(OstrelTechPack tech)
    {
        if (tech.maxlv_ < 1)
        {
            UIManager.CreatMessageBox(false, Texts.Get("OstrelLevelAsZero"), null, 1);
        }
        else if (tech.curlv_ >= tech.maxlv_)
        {
            UIManager.CreatMessageBox(false, Texts.Get("OstrelLevelConfirmBtn"), null, 1);
        }
        else if (canPay(tech.lvupneedspiritsoul_))
        {
            upgraded_ = tech.type_;
            hub.Await(CmdId.OstrelMainUpgradeOstrelTechCmdId, ref hub.isOstrelUpgradeTechsRes);
            OstrelAction.Instance.upgradeOstrelTech(tech.type_);
        }
    }

    private void upgradeOstrelTechRes(LinkedList<OstrelTechPack> ostreltechList, long contribution)
    {
        if (hub.Answered(CmdId.OstrelMainUpgradeOstrelTechCmdId, ref hub.isOstrelUpgradeTechsRes))
        {
            showPoints(contribution);
            techs.ShowUI(ostreltechList);
            techs.CardOf(upgraded_)?.PlayEffectUpgradeComplete();
        }
    }
}
