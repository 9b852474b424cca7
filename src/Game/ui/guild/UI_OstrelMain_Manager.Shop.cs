/*
 * Sells fighters for contribution points and renews the offer for diamonds. askShop loads the
 * price of a refresh, the refreshes left and the points; buy and freshFighters check those loaded
 * numbers before they send anything, and then show what the answer brings.
 */
namespace Ostrel.Game;

// Fighters for points, and another offer for diamonds.
public partial class UI_OstrelMain_Manager
{
    public OstrelShopPage shop;
    public Label LabelFreshNeedDiamond, LabelRefreshLeftCount;

    /// <summary>
    /// Both are 0 until askShop is answered, and a refresh is then refused at the latest for having
    /// none left.
    /// </summary>
    private int DiaRefreshCount, LeftRefreshCount;

    private void askShop() => shop.Ask(guildID, answer =>
    {
        DiaRefreshCount = answer.neededDiamonds;
        LabelFreshNeedDiamond.Text = UIManager.amount(answer.neededDiamonds);
        showRefreshes(answer.leftCount);
        showPoints(answer.contribution);
    });

    private void showRefreshes(int left)
    {
        LeftRefreshCount = left;
        LabelRefreshLeftCount.Text = string.Format(Texts.Get("gameLeftUnit"), left);
    }

    private void buy(OstrelMainMonsterInfo fighter)
    {
        // canPay tells the player itself when his points are short, so there is no else.
        if (canPay(fighter.needContribution))
        {
            this.Ask(new BuyGuildFighter(Lobby.Me, guildID, fighter.monsterName), answer =>
            {
                UI_TolvManager.ShowEffectContent("MonsterIcon", answer.fighter, Texts.Get(answer.fighter), 0, null);
                showPoints(answer.contribution);
                shop.MosterCardSet(answer.fighters, answer.purchases, false);
            });
        }
    }

    private void freshFighters()
    {
        // Diamonds are checked first: who lacks them and also has 0 refreshes left gets the offer
        // of diamonds, not the toast.
        if (!UIManager.CheckDiamondEnough(DiaRefreshCount))
        {
            UI_ShoppingCenter_Manager.offerDiamonds(GoodsOffer.tooDear("AccountCanNotAffordDiamond", DiaRefreshCount));
        }
        else if (LeftRefreshCount < 1)
        {
            hub.ToastRemainNotEnough();
        }
        else
        {
            this.Ask(new RefreshGuildFighters(Lobby.Me, guildID), answer =>
            {
                showRefreshes(answer.leftCount);
                shop.MosterCardSet(answer.fighters, answer.purchases, true);
            });
        }
    }
}
