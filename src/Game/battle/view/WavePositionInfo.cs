namespace Ostrel.Game;

/// <summary>The ground around a king on which his wave can be aimed.</summary>
public sealed class WavePositionInfo(Vector3 kingPosition)
{
    private const float PlaneCircleR = 40;

    /// <summary>The point below the pointer; the zero point and false when it is too far from the king.</summary>
    public bool inRange(out Vector3 pos)
    {
        pos = default;
        if (!CameraHelper.getPointerRay(out var ray) || !new Plane3(Vector3.UnitY, kingPosition).Hit(ray, out var distance))
        {
            return false;
        }

        var point = ray.At(distance);
        if (VectorHelper.DistanceIgnoreY(point, kingPosition) > PlaneCircleR)
        {
            return false;
        }

        pos = point;
        return true;
    }
}
