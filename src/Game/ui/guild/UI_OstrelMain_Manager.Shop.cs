using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

namespace Ostrel.Game;

// Fighters for points, and another offer for diamonds.
public partial class UI_OstrelMain_Manager
{
    public OstrelShopPage shop;
    public Label LabelFreshNeedDiamond, LabelRefreshLeftCount;

    private int DiaRefreshCount, LeftRefreshCount;

    private void listenToShop()
    {
        Listen(() => ref OstrelDelegate.Instance.getOstrelMonstersResponse, getOstrelMonstersRes);
        Listen(() => ref OstrelDelegate.Instance.buyOstrelMonstersResponse, buyOstrelMonstersRes);
        Listen(() => ref OstrelDelegate.Instance.freshOstrelMonstersResponse, freshOstrelMonstersRes);
    }

    private void getOstrelMonstersRes(LinkedList<string> monsterNames, long contribution, int needContribution, int needDiamond, int purchaseFlag, byte leftCount)
    {
        DiaRefreshCount = needDiamond;
        LabelFreshNeedDiamond.Text = UIManager.amount(needDiamond);
        showRefreshes(leftCount);
        showPoints(contribution);
    }

    private void showRefreshes(int left)
    {
        LeftRefreshCount = left;
        LabelRefreshLeftCount.Text = string.Format(Texts.Get("gameLeftUnit"), left);
    }

    private void buy(OstrelMainMonsterInfo fighter)
    {
        if (canPay(fighter.needContribution))
        {
            hub.Await(CmdId.OstrelMainBuyOstrelMonstershCmdId, ref hub.isOstrelBuyMonsterRes);
            OstrelAction.Instance.buyOstrelMonsters(fighter.monsterName);
        }
    }

    private void buyOstrelMonstersRes(string monsterName, LinkedList<string> monsterNames, long contribution, int purchaseFlag)
    {
        if (hub.Answered(CmdId.OstrelMainBuyOstrelMonstershCmdId, ref hub.isOstrelBuyMonsterRes))
        {
            UI_TolvManager.ShowEffectContent("MonsterIcon", monsterName, Texts.Get(monsterName), 0, null);
            showPoints(contribution);
            shop.MosterCardSet(monsterNames, purchaseFlag, false);
        }
    }

    private void freshFighters()
    {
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
            hub.Await(CmdId.OstrelMainFreshOstrelMonstersCmdId, ref hub.isFreshOstrelMonstersRes);
            OstrelAction.Instance.freshOstrelMonsters();
        }
    }

    private void freshOstrelMonstersRes(LinkedList<string> monsterNames, long diamond, int purchaseFlag, byte leftCount)
    {
        showRefreshes(leftCount);
        if (hub.Answered(CmdId.OstrelMainFreshOstrelMonstersCmdId, ref hub.isFreshOstrelMonstersRes))
        {
            shop.MosterCardSet(monsterNames, purchaseFlag, true);
        }
    }
}
