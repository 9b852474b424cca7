namespace Ostrel.Engine;

/// <summary>Moves its object to a place, fast at first, and rests there.</summary>
internal sealed class Glide : Component
{
    private const float Speed = 14;

    private Vector3 target;

    internal void To(Vector3 place)
    {
        target = place;
        Enabled = true;
    }

    protected internal override void OnUpdate()
    {
        var left = target - Object.LocalPosition;
        if (left.LengthSquared() < 0.05f)
        {
            Object.LocalPosition = target;
            Enabled = false;
            return;
        }

        Object.LocalPosition += left * (1 - MathF.Exp(-Speed * Frame.RealDelta));
    }
}
