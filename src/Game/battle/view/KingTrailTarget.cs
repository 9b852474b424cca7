namespace Ostrel.Game;

/// <summary>Where a king aims. It also takes away what he has sent there, when its time is over.</summary>
public sealed class KingTrailTarget : Component
{
    private readonly List<(SceneObject thing, float left)> objCache_ = [];

    /// <summary>Lets the object go after some seconds.</summary>
    public void destroyTrailEffect(float time, SceneObject thing) => objCache_.Add((thing, time));

    protected override void OnUpdate()
    {
        for (var i = objCache_.Count - 1; i >= 0; i--)
        {
            var (thing, left) = objCache_[i];
            objCache_[i] = (thing, left -= Frame.Delta);
            if (left <= 0)
            {
                objCache_.RemoveAt(i);
                thing.Recycle();
            }
        }
    }

    protected override void OnDisabled()
    {
        foreach (var (thing, _) in objCache_)
        {
            thing.Recycle();
        }

        objCache_.Clear();
    }
}
