namespace Ostrel.Engine;

/// <summary>A ribbon along the way that its object has come, newest point first.</summary>
public sealed class TrailRenderer : LineRenderer
{
    private static readonly List<TrailRenderer> working = new();
    private readonly List<float> ages = new();

    /// <summary>Seconds until a point of the way is forgotten.</summary>
    public float Life = 0.5f;

    /// <summary>The way is kept in steps of this length.</summary>
    public float Step = 0.1f;

    /// <summary>Releases the object when it has come to rest and its trail has gone.</summary>
    public bool ReleasesObject;

    private bool travelled;

    static TrailRenderer() => Frame.Animating += static () =>
    {
        for (var i = working.Count - 1; i >= 0; i--)
        {
            working[i].Follow(Frame.Delta);
        }
    };

    public override void Clear()
    {
        Points.Clear();
        ages.Clear();
        travelled = false;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        working.Add(this);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        working.Remove(this);
        Clear();
    }

    private void Follow(float seconds)
    {
        for (var i = 0; i < ages.Count; i++)
        {
            ages[i] += seconds;
        }

        while (ages.Count > 0 && ages[^1] > Life)
        {
            ages.RemoveAt(ages.Count - 1);
            Points.RemoveAt(Points.Count - 1);
        }

        // The first point is the object itself; it becomes a fixed one when it is far enough from the next.
        var here = Object.Position;
        if (Points.Count < 2 || Vector3.Distance(Points[1], here) >= Step)
        {
            Points.Insert(0, here);
            ages.Insert(0, 0);
        }

        Points[0] = here;
        ages[0] = 0;
        travelled |= Points.Count > 2;
        if (ReleasesObject && travelled && Points.Count <= 2)
        {
            Object.Release();
        }
    }
}
