namespace Ostrel.Game;

/// <summary>Whose row of a list is marked: <see cref="ChosenRow"/>.</summary>
public class ChosenRecord : Component
{
    public object? Chosen { get; private set; }

    /// <param name="record">None for nobody.</param>
    public void Choose(object? record)
    {
        Chosen = record;
        foreach (var row in Object.GetAllInTree<ChosenRow>(true))
        {
            row.Show();
        }
    }
}
