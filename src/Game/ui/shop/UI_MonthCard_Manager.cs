using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

namespace Ostrel.Game;

/// <summary>The cards that bring diamonds every day, for a month or a year. A page of the shops.</summary>
public class UI_MonthCard_Manager : UI_Window
{
    private const int kCardProductType = 2, kMonthCardID = 98, kYearCardID = 99;

    /// <summary>Month and year, as the server's card types 1 and 2.</summary>
    public ItemMonthCardController[] CtlMonthCards = [];

    /// <summary>The type of the card whose diamonds were asked for; 0 for none.</summary>
    private int ClickMonthCardType;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    /// <summary>None for other products.</summary>
    public static string NameOf(int productID) => productID switch
    {
        kMonthCardID => Texts.Get("MonthCard"),
        kYearCardID => Texts.Get("YearCard"),
        _ => null,
    };

    public void Buy(ItemMonthCardController card) => UI_Controler_DiamondMall.onBuyItemClicked(card.productPack,
        card.productPack.id_ == kYearCardID ? UI_Controler_DiamondMall.ProductOrderType.kYear : UI_Controler_DiamondMall.ProductOrderType.kMonth);

    public void Claim(ItemMonthCardController card)
    {
        ClickMonthCardType = card.info.type_;
        hub.Await(CmdId.cashDailyTaskCmdID, ref hub.isCashTaskRes);
        PlayerAction.Instance.cashDailyTask((byte)ClickMonthCardType);
    }

    protected override void OnCreated()
    {
        foreach (var product in UI_Controler_DiamondMall.productlist().Where(static product => product.type_ == kCardProductType))
        {
            if (product.id_ is kMonthCardID or kYearCardID)
            {
                CtlMonthCards[product.id_ - kMonthCardID].ShowChargeUI(product);
            }
        }

        Listen(() => ref PlayerDelegate.Instance.getDaliyTasksResponse, showDaliyTasks);
        Listen(() => ref PlayerDelegate.Instance.cashDaliyTaskResponse, showCashDaliyTask);
        // Another day has begun, or it was claimed among the tasks.
        WhenRefused(ask, CashDailyTask.ID);
        ask();
    }

    protected override void OnDestroyed() => hub?.EndRotate();

    private static void ask()
    {
        hub.Await(CmdId.DailyTasksCmdID);
        PlayerAction.Instance.getDailyTasks(1);
    }

    private void showDaliyTasks(LinkedList<DailyQuestPack> daliyTasks, int score)
    {
        hub.Answered(CmdId.DailyTasksCmdID);
        show(daliyTasks);
    }

    private void showCashDaliyTask(LinkedList<DailyQuestPack> daliyTasks, int score, long spiritSoul, long diamond)
    {
        if (!hub.Answered(CmdId.cashDailyTaskCmdID, ref hub.isCashTaskRes))
        {
            return;
        }

        show(daliyTasks);
        if (daliyTasks?.FirstOrDefault(card => card.type_ == ClickMonthCardType) is { } claimed)
        {
            UI_TolvManager.ShowEffectContent("UsrAtlas_1", "zuanshitubiao", Texts.Get("zuanshitubiaoselfName"), claimed.senddiamond_, claimed.name_);
        }

        ClickMonthCardType = 0;
    }

    private void show(LinkedList<DailyQuestPack> daliyTasks)
    {
        foreach (var card in (daliyTasks ?? []).Select(ItemTaskInfo.of).Where(static task => task.isCard))
        {
            CtlMonthCards[card.type_ - 1].ShowTaskUI(card);
        }
    }
}
