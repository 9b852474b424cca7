/*
 * Shows one diamond product and offers it for payment on a click. UI_Controler_DiamondMall calls
 * Show on a fresh copy, and ShowDouble again after a payment, when the player's flags may have
 * changed.
 */
namespace Ostrel.Game;

/// <summary>So many diamonds for so much money.</summary>
public class UI_Item_DiamondMall : Component
{
    private const int FlagBits = 64;

    public Label lbl, lblDiamondNum, lblDiamondGift;
    public SceneObject goDouble;

    private ProductPack? productPK;

    /// <summary>
    /// Product n has bit n - 1, so id 3 looks at bit 2, and a bit of 0 means that the double is
    /// still to be had. Without a player the result is null, which isn't 0, so nothing is marked.
    /// </summary>
    private bool isDouble => productPK?.id_ is >= 1 and <= FlagBits && (PlayerManager.myPlayer?.payDoubleFlag >> (productPK.id_ - 1) & 1) == 0;

    public void Show(ProductPack product)
    {
        productPK = product;
        lbl.Text = ProductManager.Instance.getProduct(product).CurrencyPrice;
        lblDiamondNum.Text = UIManager.amount(product.number_);
        lblDiamondGift.Text = product.extnumber_ > 0 ? $"+ {UIManager.amount(product.extnumber_)}" : "";
        ShowDouble();
    }

    public void ShowDouble() => goDouble.Active = isDouble;

    public void OnClick()
    {
        if (productPK != null)
        {
            UI_ControlerSelfBuyConfirm.Offer(productPK,
                isDouble ? UI_Controler_DiamondMall.ProductOrderType.kDouble : UI_Controler_DiamondMall.ProductOrderType.kNone);
        }
    }
}
