namespace Ostrel.Game;

/// <summary>What the player has: gold, lumber and his army. Labels change only with their numbers.</summary>
public class UI_BtlPurse : Component
{
    public Label gold, lumber, army;

    /// <summary>As they are shown.</summary>
    public int shownGold = -1;
    private int shownLumber, shownArmy;

    public void Begin(Player player)
    {
        (shownGold, shownLumber, shownArmy) = (player.golds, player.lumbers, player.troops);
        (gold.Text, lumber.Text, army.Text) = (UIManager.amount(shownGold), UIManager.amount(shownLumber), UIManager.amount(shownArmy));
    }

    /// <returns>Whether the number has changed.</returns>
    public bool ShowGold(int number) => show(gold, ref shownGold, number);

    public bool ShowLumber(int number) => show(lumber, ref shownLumber, number);

    public bool ShowArmy(int number) => show(army, ref shownArmy, number);

    private static bool show(Label label, ref int shown, int number)
    {
        if (shown == number)
        {
            return false;
        }

        shown = number;
        label.Text = UIManager.amount(number);
        return true;
    }
}
