namespace Ostrel.Game;

/// <summary>
/// Shows what was drawn, or what a new player gets: up to ten things, one after another. A touch hurries it.
/// </summary>
public partial class EffectLotteryTenCtl : Component
{
    private const float CellSeconds = 0.12f, CardSeconds = 0.22f, FirstCardSeconds = 0.5f;

    public Label LabelTitle;

    /// <summary>In a draw the last one is for the best.</summary>
    public EffectLotteryTenEachCtl[] tenEffectLottery = [];

    /// <summary>What was drawn; no fighter when there are only goods.</summary>
    public MonsterBasic? basic;
    public List<Goods> goodsList = [];

    /// <summary>The goods are gifts, or it is about the fighters whom a new player may try. Both count only once.</summary>
    public bool userGuideMode, userGuideMonsterExperience;

    private bool isHurried;

    public void ShowUI(string Title)
    {
        LabelTitle.Text = Title;
        foreach (var cell in tenEffectLottery)
        {
            cell.Object.Active = false;
        }

        StopAllRoutines();
        isHurried = false;
        if (userGuideMode)
        {
            userGuideMode = false;
            deal(goodsList, static (card, goods) => card.ShowUI(goods));
        }
        else if (userGuideMonsterExperience)
        {
            userGuideMonsterExperience = false;
            deal(
                (UI_TolvManager._instance.allTryMonsterList ?? []).Select(static trial => ComputeContext.scriptDataManager.getMonsterBasic(trial.mid_)).OfType<MonsterBasic>(),
                static (card, fighter) => card.ShowUI(fighter));
        }
        else
        {
            showDrawn();
        }
    }

    /// <summary>Until all cards are turned there is no way out, and the back key would end the game.</summary>
    /// <returns>False when there are none.</returns>
    public static bool GoBack()
    {
        var shown = Scenes.All<EffectLotteryTenCtl>().LastOrDefault();
        shown?.Hurry();
        return shown != null;
    }

    public void Hurry() => isHurried = true;

    /// <summary>Cards lie face down, and turn over one after another.</summary>
    private void deal<T>(IEnumerable<T> gifts, Action<EffectLotteryTenEachCtl, T> show)
    {
        var cards = new List<EffectLotteryTenEachCtl>();
        foreach (var (card, gift) in tenEffectLottery.Zip(gifts))
        {
            show(card, gift);
            card.Object.Active = true;
            cards.Add(card);
        }

        // The few that there are stand in the middle.
        tenEffectLottery[0].Object.Parent!.Get<Arrangement>()?.LayOut();
        StartRoutine(turn());

        IEnumerator turn()
        {
            yield return pause(FirstCardSeconds);
            foreach (var card in cards)
            {
                card.Appear();
                yield return pause(CardSeconds);
            }
        }
    }

    private Wait pause(float seconds)
    {
        var end = Frame.Time + seconds;
        return Wait.Until(() => isHurried || Frame.Time >= end);
    }
}
