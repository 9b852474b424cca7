namespace Ostrel.Game;

/// <summary>The fighters that a guild offers, the own one or another.</summary>
public class OstrelShopPage : Component
{
    public RecordList GridShop;

    private long ostrelID;
    private int CardNeedContribution;

    /// <param name="told">Hears of the rest of the answer.</param>
    public void Ask(long ostrel, Action<GetGuildFighters.Answer>? told = null)
    {
        ostrelID = ostrel;
        this.Ask(new GetGuildFighters(Lobby.Me, ostrel), answer =>
        {
            CardNeedContribution = answer.neededContribution;
            MosterCardSet(answer.fighters, answer.purchases, true);
            told?.Invoke(answer);
        });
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
}
