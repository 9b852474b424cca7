/*
 * Loads the guild's techs and raises one of them for the player's points. upgrade rules out what
 * can't be raised before canPay looks at the price.
 */
namespace Ostrel.Game;

// What the guild learns. A member pays for the next step with his points.
public partial class UI_OstrelMain_Manager
{
    public OstrelTechPage techs;

    private void askStudies() => techs.Ask(guildID, answer =>
    {
        showPoints(answer.contribution);
        OstrelGlobalInfo();
    });

    private void upgrade(OstrelTechPack tech)
    {
        // Must come before the next test: at level 0 of 0 that one would hold too and show its own
        // message instead.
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
            this.Ask(new UpgradeGuildTech(Lobby.Me, guildID, tech.type_), answer =>
            {
                showPoints(answer.contribution);
                techs.ShowUI(answer.techs);
                techs.CardOf(tech.type_)?.PlayEffectUpgradeComplete();
            });
        }
    }
}
