namespace Ostrel.Game;

/// <summary>Marks a member in a list.</summary>
public class ItemMemberClickStyle : ChosenRow
{
    public void onItemMemberClickSetStyle() => choose();
}
