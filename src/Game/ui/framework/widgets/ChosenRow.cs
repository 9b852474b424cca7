namespace Ostrel.Game;

/// <summary>Marks the row of a list that was tapped last. Rows serve other records when one scrolls: the mark stays with its record.</summary>
public abstract class ChosenRow : Component
{
    public SceneObject backGround;

    private object? record;

    /// <param name="record">What tells whose row it is now.</param>
    public void Follow(object record)
    {
        this.record = record;
        show();
    }

    protected void choose()
    {
        list.Chosen = record;
        foreach (var row in Object.Parent!.GetAllInTree<ChosenRow>())
        {
            row.show();
        }
    }

    private ChosenRecord list => Object.Parent!.Get<ChosenRecord>() ?? Object.Parent.Add<ChosenRecord>();

    private void show() => backGround.Active = record != null && record.Equals(list.Chosen);
}
