using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

namespace Ostrel.Game;

/// <summary>The fighters that a guild offers, the own one or another.</summary>
public class OstrelShopPage : Component
{
    public RecordList GridShop;

    private long ostrelID;
    private int CardNeedContribution;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    public void Ask(long ostrel)
    {
        ostrelID = ostrel;
        hub.Await(CmdId.OstrelMainOstrelMonsterCmdId, ref hub.isOstrelMonstersRes);
        OstrelAction.Instance.getOstrelMonsters(ostrel);
    }

    /// <param name="monsterNames">The offer.</param>
    /// <param name="purchaseFlag">A bit for each that the player has.</param>
    /// <param name="isEffect">They come one after another.</param>
    public void MosterCardSet(IEnumerable<string> monsterNames, int purchaseFlag, bool isEffect)
    {
        var offer = monsterNames.Select((name, i) => (place: i + 1, info: new OstrelMainMonsterInfo(name, CardNeedContribution, UI_TolvManager.GetNumberBit(purchaseFlag, i) == 1)));
        GridShop.Fill(offer.ToArray(), (OstrelMainMonsterBuyController card, (int place, OstrelMainMonsterInfo info) offered) =>
        {
            card.ShowUI(offered.info, ostrelID == PlayerManager.Instance.group?.id_);
            if (isEffect)
            {
                card.ShowUIEffect(offered.place);
            }
        }, static offered => offered.info.monsterName);

        // A card that comes into sight later is simply there.
        isEffect = false;
    }

    protected override void OnCreated() => Listen(() => ref OstrelDelegate.Instance.getOstrelMonstersResponse, getOstrelMonstersRes);

    private void getOstrelMonstersRes(LinkedList<string> monsterNames, long contribution, int needContribution, int needDiamond, int purchaseFlag, byte leftCount)
    {
        if (hub.Answered(CmdId.OstrelMainOstrelMonsterCmdId, ref hub.isOstrelMonstersRes))
        {
            CardNeedContribution = needContribution;
            MosterCardSet(monsterNames ?? [], purchaseFlag, true);
        }
    }
}
