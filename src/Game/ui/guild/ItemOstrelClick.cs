namespace Ostrel.Game;

/// <summary>Marks a guild in a list.</summary>
public class ItemOstrelClick : ChosenRow
{
    public void OnItemClick() => choose();
}
