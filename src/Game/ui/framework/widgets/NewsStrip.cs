namespace Ostrel.Game;

/// <summary>The strip in which the hub's news pass. It waits until the player has looked around.</summary>
public class NewsStrip : Component
{
    private const float WaitSeconds = 3;

    public Label label;
    public SceneObject left, right, ground;

    private float waited;

    protected override void OnCreated() => ground.Active = false;

    /// <summary>Whoever comes back reads the text from its beginning.</summary>
    protected override void OnDisabled()
    {
        if (waited >= WaitSeconds)
        {
            label.Object.LocalPosition = right.LocalPosition;
        }

        waited = 0;
        ground.Active = false;
    }

    protected override void OnUpdate()
    {
        if (waited < WaitSeconds)
        {
            waited += Frame.Delta;
        }
        else
        {
            UI_TolvManager._instance.LabelSetScrollRecycle(label, left, right, ground);
        }
    }
}
