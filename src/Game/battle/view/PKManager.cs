namespace Ostrel.Game;

/// <summary>
/// The PK ground of a map. Below it stand "Center", where the sides meet, the camps "East" and "West", each with an
/// <see cref="AstarMoveRange"/> as its area, and "WP1" to "WP4", between which the winners stroll.
/// </summary>
public sealed class PKManager : Component
{
    private const int WayPointCount = 4;

    private bool cameraToPKGround_;

    /// <summary>The frame in which it shows who has lined up; 0 before the first duel.</summary>
    private int arrivalFrame;

    [NoCaller("the duel's ground, for whoever looks at it")]
    public static V2 pkGroundPos => PKManagerLogic.pkGround;
    [NoCaller("the duel's ground, for whoever looks at it")]
    public static V2 eastCampPos => ground.east;
    [NoCaller("the duel's ground, for whoever looks at it")]
    public static V2 westCampPos => ground.west;
    [NoCaller("the duel's ground, for whoever looks at it")]
    public static V2[] wayPoints => ground.wayPoints;

    private static PKGround ground => Battle.Current.pkGround;

    protected override void OnCreated() => Battle.Current.pkGround = new PKGround(place("Center"), place("East"), place("West"), range("East"), range("West"),
        [.. Enumerable.Range(1, WayPointCount).Select(number => place("WP" + number))]);

    /// <summary>The camera goes there once, when the sides line up; the player may look around.</summary>
    protected override void OnUpdate()
    {
        if (cameraToPKGround_ != PKManagerLogic.cameraToPKGround)
        {
            cameraToPKGround_ = !cameraToPKGround_;
            if (cameraToPKGround_)
            {
                CameraHelper.mainCameraLookAt(Object.Child("Center")!.Position);
                arrivalFrame = Frame.Number + 1;
            }
        }
    }

    /// <summary>What the camera sees follows it only with the next frame, and nothing shows out of its sight.</summary>
    protected override void OnLateUpdate()
    {
        if (Frame.Number == arrivalFrame)
        {
            showArrivals();
        }
    }

    private static void showArrivals()
    {
        foreach (var view in Agent.shown)
        {
            if (view.getMonsterData() is { isDead: false } monster)
            {
                BattleMoments.show(monster.kingPos == KingBattle.Instance.myKingPos ? BattleMoments.OurFighter : BattleMoments.TheirFighter,
                    PlayerController.placeNow(monster));
            }
        }
    }

    /// <summary>The camps' areas come into being after their ground.</summary>
    private Func<AstarDef.PlaneGridRange> range(string name)
    {
        var area = Object.Child(name)!.Need<AstarMoveRange>();
        return () => area.pgr;
    }

    private V2 place(string name) => AstarDef.v3ToV2(Object.Child(name)!.Position);
}
