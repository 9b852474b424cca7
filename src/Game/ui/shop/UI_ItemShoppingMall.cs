/*
 * Shows one offer as a card, with its prices in diamonds and souls. UI_Controler_ShoppingMall
 * fills it through Show, and a click hands the offer kept from that call back to the same host.
 */
namespace Ostrel.Game;

/// <summary>One thing of the <see cref="UI_Controler_ShoppingMall"/>.</summary>
public class UI_ItemShoppingMall : Component
{
    public Image ico;
    public Label itemName, discription, price, priceJinPo;
    public SceneObject hot, souls;
    public GoodsEffect effect;

    private GoodsOffer offer;
    private UI_Controler_ShoppingMall? host;

    public void Show(GoodsOffer offer, bool isHot, UI_Controler_ShoppingMall host)
    {
        (this.offer, this.host) = (offer, host);
        ico.Picture = offer.name;
        effect.ShowGoods(offer.name);
        (itemName.Text, discription.Text) = (offer.title, offer.description);
        // Compares the price of a single one with what the player owns at this moment; the colour
        // doesn't follow later changes until Show is called again.
        show(price, offer.diamonds, UIManager.CheckDiamondEnough(offer.diamonds));
        show(priceJinPo, offer.spiritSouls, UIManager.CheckdSpiritsoulEnough(offer.spiritSouls));
        souls.Active = offer.spiritSouls > 0;
        hot.Active = isHot;
    }

    public void OnClick() => host?.OnItemClicked(offer);

    private static void show(Label label, int amount, bool canPay)
    {
        label.Text = UIManager.amount(amount);
        label.Colour = Styles.Colour(canPay ? "cream" : "bad_light");
    }
}
