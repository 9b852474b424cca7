namespace Ostrel.Game;

/// <summary>Shows the player's purse, wherever it is.</summary>
public class CommonTitleUI : Component
{
    /// <summary>Either may be missing.</summary>
    public Label numDiamond, numJingpo;

    private (long diamonds, long souls) shown = (-1, -1);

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
