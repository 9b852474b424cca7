namespace Ostrel.Game.Tests;

/// <summary>Letters, and what is taken out of them.</summary>
public sealed class MailTests : LobbyScreenTest
{
    [Fact]
    public void The_fighter_centre_calls_for_a_fighter_who_came_with_a_letter_once_he_is_taken()
    {
        var fighter = ComputeContext.scriptDataManager.scriptData.playerMonsterBasics[0];
        LinkedList<GoodsPack> gifts = new([new GoodsPack { type_ = (byte)Goods.GoodsType.VipMonster, id_ = fighter.mID, addedquantity_ = 1 }]);
        open(UISTATE.MAIL);
        PlayerDelegate.Instance.getMailsRes(new([new MailPack { mailid_ = 1, readed_ = 1, sendgoods_ = gifts }]));
        TestInterface.Wait(0.1f);
        Assert.Empty(UI_TolvManager._instance.RewardMonsterList);

        tap(UI_PrefabMgr.getWndComponent<UI_Mail_Manager>(WND.MAIL).GoCash);
        Assert.Contains("cashMailGoods", sent.names);
        PlayerDelegate.Instance.cashMailGoodsRes(gifts, null);
        Assert.Equal(fighter, Assert.Single(UI_TolvManager._instance.RewardMonsterList).monster);
    }
}
