namespace Ostrel;

/// <summary>Which way the fighters of a build area look.</summary>
public sealed class BarrackDir(BarrackDir.Type type)
{
    public enum Type
    {
        kUnk = 0,
        kLeft = 1,
        kRight = 2,
        kUp = 3,
        kDown = 4,
    }

    public readonly Type type = type;

    public bool alongAisle => type is Type.kLeft or Type.kRight;

    /// <summary>Degrees.</summary>
    public int eulerAngleY => type switch
    {
        Type.kLeft => -90,
        Type.kRight => 90,
        Type.kDown => 180,
        _ => 0,
    };

    /// <summary>Fighters of a lane look along it towards the creeps, those of the aisle along the aisle.</summary>
    public static BarrackDir ofSeat(byte position, bool aisle)
    {
        if (position is < 1 or > 8)
        {
            Logger.Assert(false, "no such seat:" + position);
            return new BarrackDir(Type.kUnk);
        }

        var place = (position - 1) % 4;
        if (aisle)
        {
            return new BarrackDir(place < 2 ? Type.kLeft : Type.kRight);
        }

        return new BarrackDir(place % 2 == 0 ? Type.kUp : Type.kDown);
    }
}
