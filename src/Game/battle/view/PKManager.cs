namespace Ostrel.Game;

/// <summary>
/// The PK ground of a map. Below it stand "Center", where the sides meet, the camps "East" and "West", each with an
/// <see cref="AstarMoveRange"/> as its area, and "WP1" to "WP4", between which the winners stroll.
/// </summary>
public sealed class PKManager : Component
{
    private const int WayPointCount = 4;

    public static V2 pkGroundPos, eastCampPos, westCampPos;
    public static V2[] wayPoints = new V2[WayPointCount];
    public static AstarMoveRange eastCampRange, westCampRange;

    protected override void OnCreated()
    {
        PKManagerLogic.clearStatic();
        pkGroundPos = place("Center");
        eastCampPos = place("East");
        eastCampRange = Object.Child("East").Get<AstarMoveRange>();
        westCampPos = place("West");
        westCampRange = Object.Child("West").Get<AstarMoveRange>();
        for (var i = 0; i < WayPointCount; i++)
        {
            wayPoints[i] = place("WP" + (i + 1));
        }
    }

    private V2 place(string name) => AstarDef.v3ToV2(Object.Child(name).Position);
}
