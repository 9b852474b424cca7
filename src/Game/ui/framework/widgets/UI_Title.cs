namespace Ostrel.Game;

/// <summary>The bar above a screen, with the player's diamonds.</summary>
public class UI_Title : Component
{
    public Label diamond;

    private long num = -1;

    /// <summary>To where there are more.</summary>
    public void OnPlusClicked() => UI_ShoppingCenter_Manager.openDiamonds();

    protected override void OnCreated() => OnUpdate();

    protected override void OnUpdate()
    {
        if (PlayerManager.myPlayer is { } player && diamond.Alive() && player.diamonds != num)
        {
            num = player.diamonds;
            diamond.Text = UIManager.amount(num);
        }
    }
}
