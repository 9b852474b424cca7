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
        Show();
    }

    internal void Show() => backGround.Active = record != null && record.Equals(list.Chosen);

    protected void choose() => list.Choose(record);

    private ChosenRecord list => Object.Parent!.Get<ChosenRecord>() ?? Object.Parent.Add<ChosenRecord>();
}
