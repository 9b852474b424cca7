/*
 * Gives each line the object's position and then the whole list, so three positions make four
 * points; an empty list leaves the lines cleared.
 */
namespace Ostrel.Game;

/// <summary>Draws the lines below its object from there through a list of points.</summary>
public sealed class addline4 : Component
{
    private List<LineRenderer> lines_ = [];

    public void initComponent(List<Vector3> positions)
    {
        resetComponent();
        if (positions.Count == 0)
        {
            return;
        }

        foreach (var line in lines_)
        {
            line.Points.Add(Object.Position);
            line.Points.AddRange(positions);
        }
    }

    public void resetComponent()
    {
        foreach (var line in lines_)
        {
            line.Clear();
        }
    }

    /// <summary>
    /// Looked up here only, so a line added below later isn't drawn.
    /// </summary>
    protected override void OnCreated() => lines_ = Object.GetAllInTree<LineRenderer>(true);
}
