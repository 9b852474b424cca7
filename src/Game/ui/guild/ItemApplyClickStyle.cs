namespace Ostrel.Game;

/// <summary>Marks an applicant in a list.</summary>
public class ItemApplyClickStyle : ChosenRow
{
    public void onItemApplyClickSetStyle() => choose();
}
