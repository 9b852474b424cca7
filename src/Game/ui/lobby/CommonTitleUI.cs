namespace Ostrel.Game;

/// <summary>Shows the player's purse, wherever it is.</summary>
public class CommonTitleUI : Component
{
    /// <summary>Either may be missing.</summary>
    public Label numDiamond, numJingpo;

    private (long diamonds, long souls) shown = (-1, -1);

    /// <summary>Where the player reads how much of a currency he has; none for other goods, and where no purse is in sight.</summary>
    public static Label? NumberOf(string picture) => Scenes.All<CommonTitleUI>().LastOrDefault() is not { } purse ? null : picture switch
    {
        "zuanshitubiao" => purse.numDiamond,
        "jingpo" => purse.numJingpo,
        _ => null,
    };

    public void OnPlusClicked() => UI_ShoppingCenter_Manager.openDiamonds();

    protected override void OnCreated() => OnUpdate();

    protected override void OnUpdate()
    {
        if (PlayerManager.myPlayer is not { } player || (player.diamonds, player.jinPo) == shown)
        {
            return;
        }

        shown = (player.diamonds, player.jinPo);
        show(numDiamond, player.diamonds);
        show(numJingpo, player.jinPo);
    }

    private static void show(Label label, long amount)
    {
        if (label.Alive())
        {
            label.Text = UIManager.amount(amount);
        }
    }
}
