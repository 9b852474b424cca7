/*
 * Holds the widgets of one card together with the two halves of its data: the product to be bought
 * and the task that pays out. UI_MonthCard_Manager fills in the halves separately, and the click
 * handlers go back to it with this card as their argument.
 */
namespace Ostrel.Game;

/// <summary>One of the cards: what it brings, what it costs, and today's diamonds once it is owned.</summary>
public class ItemMonthCardController : Component
{
    public Label firstGetDiamond, getPerDayDiamond, remainTime, LabelBuy;
    public SceneObject GoBtnBuy, GoBtnUnCash, GoBtnCashed;

    public ProductPack? productPack { get; private set; }

    public ItemTaskInfo? info { get; private set; }

    private UI_MonthCard_Manager? host => Object.GetInAncestors<UI_MonthCard_Manager>();

    public void ShowChargeUI(ProductPack product)
    {
        productPack = product;
        LabelBuy.Text = ProductManager.Instance.getProduct(product).CurrencyPrice;
        firstGetDiamond.Text = UIManager.amount(product.number_);
    }

    public void ShowTaskUI(ItemTaskInfo task)
    {
        info = task;
        getPerDayDiamond.Text = UIManager.amount(task.rewardDiamond);
        remainTime.Text = string.Format(Texts.Get("TaskRemainDay"), task.remainingdays_);
        GoBtnUnCash.Active = task.cashstatus_ == ItemTaskInfo.Claimable;
        // The button needs a product as well as an unfinished task. It is set only here, so
        // ShowChargeUI has to run before ShowTaskUI; a product that came later would leave it
        // hidden until the next task.
        GoBtnBuy.Active = task.cashstatus_ == ItemTaskInfo.Unfinished && productPack != null;
        GoBtnCashed.Active = task.cashstatus_ == ItemTaskInfo.Claimed;
        remainTime.Object.Active = task.cashstatus_ != ItemTaskInfo.Unfinished;
    }

    public void ShowDetail() => host?.OpenCardDetailUI(this);

    public void Buy() => host?.Buy(this);

    public void Claim() => host?.Claim(this);
}
