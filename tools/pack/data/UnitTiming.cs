namespace Ostrel.Pack;

/// <summary>When a kind's blow lands and how fast its missile flies; what one sees and what the battle reckons with are the same.</summary>
public sealed class UnitTiming(Workshop shop)
{
    private const int LongestSwingMS = 450;

    private readonly KindSmith smith = shop.Shared<KindSmith>();
    private readonly Balance balance = shop.Shared<Balance>();

    public int SwingMS(Kind kind) => Math.Min(LongestSwingMS, kind.Packed.Whole("attackRate") * 35 / 100);

    /// <summary>World units a second; 0 for a unit that strikes by hand.</summary>
    public int MissileSpeed(Kind kind) => kind.Type == MonsterBasic.Type.KING
        ? balance["missiles"].Whole(balance["king"].Text("missile"))
        : smith.MissileSpeed(kind);
}
