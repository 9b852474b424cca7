namespace Ostrel.Game;

/// <summary>Destroys rows that are no longer needed, one in each frame.</summary>
public class GridDestroyUpdate : Component
{
    public SceneObject? whoTrans;

    protected override void OnUpdate()
    {
        if (whoTrans?.Children is [var first, ..])
        {
            first.ReleaseNow();
        }
    }
}
