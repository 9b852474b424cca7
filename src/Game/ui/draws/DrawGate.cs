namespace Ostrel.Game;

/// <summary>A gate of the <see cref="BuildUpManager"/>: what may come out of it, what it costs, and when it is free.</summary>
public class DrawGate : Component
{
    /// <summary>Only creeps' names have it.</summary>
    private const string NoFighter = "smn";

    /// <summary>A fighter, a seed and a fruit that one could get.</summary>
    public ItemLotterySoliderManager fighter;
    public ItemLotteryGoodsManager seed, fruit;

    public Label once, ten, time;

    /// <summary>The single draw as it costs nothing, and as it costs something.</summary>
    public SceneObject free, paid;

    /// <summary>The free draw of the second gate while the first one has a free draw, too: only one thing calls at a time.</summary>
    public SceneObject? freeToo;

    /// <summary>What ten cost without a VIP level, and that they are cheaper now.</summary>
    public Label before;
    public SceneObject discount;

    /// <summary>How many are left today. Only diamonds are limited.</summary>
    public Label? left, leftTen;

    public bool isFree { get; private set; }

    public void ShowKinds()
    {
        var data = ComputeContext.scriptDataManager;
        fighter.MonsterName = oneOf(data.scriptData.playerMonsterBasics.Select(static kind => kind.name).Where(static name => !name.Contains(NoFighter)));
        fighter.ShowUI();
        show(seed, oneOf(data.goodsData.seeds.Select(static kind => kind.name)));
        show(fruit, oneOf(data.goodsData.fruits.Select(static kind => kind.name)));
    }

    public void ShowTime(int secondsToFree, bool standsBack = false)
    {
        isFree = secondsToFree < 1;
        (free.Active, paid.Active, time.Object.Active) = (isFree && !standsBack, !isFree, !isFree);
        freeToo?.Active = isFree && standsBack;
        time.Text = string.Format(Texts.Get("draw.freein"), TimeText.Hours(secondsToFree));
        if (left.Alive())
        {
            left.Object.Active = !isFree;
        }
    }

    /// <param name="full">What ten would cost others; 0 when it is the same.</param>
    public void ShowPrices(int single, int tens, int full)
    {
        (once.Text, ten.Text) = (UIManager.amount(single), UIManager.amount(tens));
        discount.Active = before.Object.Active = full > 0;
        before.Text = UIManager.amount(full);
    }

    /// <summary>None where nobody knows.</summary>
    public void ShowLeft(int? singles, int? tens)
    {
        left?.Text = textOf(singles);
        leftTen?.Text = textOf(tens);

        static string textOf(int? count) => count == null ? "" : string.Format(Texts.Get("LeftRemain"), count);
    }

    private static string oneOf(IEnumerable<string> names) => Random.Shared.GetItems(names.ToArray(), 1)[0];

    private static void show(ItemLotteryGoodsManager cell, string name)
    {
        cell.backpackInfo = new BackpackInfo(name, name + "selfName", 0);
        cell.ShowUI();
    }
}
