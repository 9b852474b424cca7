/*
 * Shows the month and year cards, sells them and claims their daily diamonds. OnCreated hands each
 * card its product and then asks for the tasks; the answers to that and to a claim both pass
 * through show, which hands each card its task. The cards call back with themselves to be
 * detailed, bought or claimed. The static field open lets Renew reach the window after a payment,
 * and does nothing while there is none.
 */
namespace Ostrel.Game;

/// <summary>The cards that bring diamonds every day, for a month or a year. A page of the shops.</summary>
public class UI_MonthCard_Manager : UI_Window
{
    private const int kCardProductType = 2, kMonthCardID = 98, kYearCardID = 99;

    /// <summary>Month and year, as the server's card types 1 and 2.</summary>
    public ItemMonthCardController[] CtlMonthCards = [];

    /// <summary>A card alone, large and with all that it brings.</summary>
    public SceneObject ShowCardDetial, card_Btn;
    public Image ShowCardIcon;
    public GoodsEffect goDlgIcoEffect;
    public Label label_Title, label_Info1, label_Info2, label_Btn;

    /// <summary>
    /// Set by OpenCardDetailUI, which therefore has to come before BuyDetailed.
    /// </summary>
    private ItemMonthCardController detailed;

    /// <summary>The list of tasks that holds them.</summary>
    private const byte Cards = 1;

    private static UI_MonthCard_Manager? open;

    /// <summary>None for other products.</summary>
    public static string? NameOf(int productID) => productID switch
    {
        kMonthCardID => Texts.Get("MonthCard"),
        kYearCardID => Texts.Get("YearCard"),
        _ => null,
    };

    public void OpenCardDetailUI(ItemMonthCardController card)
    {
        // Before the first answer there is nothing to tell.
        if (card.info == null)
        {
            return;
        }

        detailed = card;
        // Relies on the year card being the last in CtlMonthCards.
        var isYear = card == CtlMonthCards[^1];
        ShowCardIcon.Picture = isYear ? "TaskAu" : "TaskAg";
        goDlgIcoEffect.Show(isYear ? "Effect_nianka" : "Effect_yueka");
        label_Title.Text = NameOf(isYear ? kYearCardID : kMonthCardID);
        label_Info2.Text = string.Format(Texts.Get("card.daily"), card.info.rewardDiamond);
        var product = card.productPack;
        // A card that the server doesn't sell has no product. Its details still open, but without
        // the first diamonds and the button.
        label_Info1.Object.Active = product != null;
        card_Btn.Active = product != null && card.info.cashstatus_ == ItemTaskInfo.Unfinished;
        if (product != null)
        {
            label_Info1.Text = string.Format(Texts.Get("card.first"), UIManager.amount(product.number_));
            label_Btn.Text = UI_Controler_DiamondMall.price(product.price_);
        }

        ShowCardDetial.Active = true;
    }

    public void CloseCardDetailUI() => ShowCardDetial.Need<EffectBkgInAndOut>().ShowEffectOut();

    public void BuyDetailed()
    {
        CloseCardDetailUI();
        Buy(detailed);
    }

    public void Buy(ItemMonthCardController card)
    {
        // Without a product there is no price to pay, so the click does nothing.
        if (card.productPack is { } product)
        {
            UI_ControlerSelfBuyConfirm.Offer(
                product, product.id_ == kYearCardID ? UI_Controler_DiamondMall.ProductOrderType.kYear : UI_Controler_DiamondMall.ProductOrderType.kMonth);
        }
    }

    public void Claim(ItemMonthCardController card)
    {
        // The type is taken out now, because show replaces card.info before the answer is searched
        // for it. A card without a task yet has nothing to claim.
        if (card.info is not { type_: var type })
        {
            return;
        }

        this.Ask(new CashDailyTask(Lobby.Me, (byte)type, App.version, App.systemLanguage), answer =>
        {
            show(answer.tasks);
            // The diamonds and the name come from the claimed task in the answer; if it isn't
            // among them, the cards are renewed but no reward is shown.
            if (answer.tasks.FirstOrDefault(task => task.type_ == type) is { } claimed)
            {
                UI_TolvManager.ShowEffectContent("UsrAtlas_1", "zuanshitubiao", Texts.Get("zuanshitubiaoselfName"), claimed.senddiamond_, claimed.name_);
            }
        });
    }

    /// <summary>A card was bought.</summary>
    public static void Renew() => open?.ask();

    protected override void OnCreated()
    {
        open = this;
        foreach (var product in UI_Controler_DiamondMall.productlist().Where(static product => product.type_ == kCardProductType))
        {
            if (product.id_ is kMonthCardID or kYearCardID)
            {
                // Id 98 gives place 0, the month card, and 99 gives place 1, the year card. The
                // array must hold both in this order, as show counts on it too.
                CtlMonthCards[product.id_ - kMonthCardID].ShowChargeUI(product);
            }
        }

        // Another day has begun, or it was claimed among the tasks.
        WhenRefused(ask, CashDailyTask.ID);
        ask();
    }

    protected override void OnDestroyed() => open = null;

    private void ask() => this.Ask(new GetDailyTasks(Lobby.Me, Cards, App.version, App.systemLanguage), answer => show(answer.tasks));

    private void show(LinkedList<DailyQuestPack> daliyTasks)
    {
        foreach (var card in daliyTasks.Select(ItemTaskInfo.of).Where(static task => task.isCard))
        {
            // Types start at 1 and places at 0, so type 2 goes to place 1. A further kind of card
            // would need a place in the array first.
            CtlMonthCards[card.type_ - 1].ShowTaskUI(card);
        }
    }
}
