namespace Ostrel.Game;

/// <summary>
/// The PK ground of a map. Below it stand "Center", where the sides meet, the camps "East" and "West", each with an
/// <see cref="AstarMoveRange"/> as its area, and "WP1" to "WP4", between which the winners stroll.
/// </summary>
public sealed class PKManager : Component
{
    private const int WayPointCount = 4;

    private readonly V2[] wayPoints_ = new V2[WayPointCount];
    private V2 center_, east_, west_;
    private AstarMoveRange eastRange_, westRange_;
    private bool cameraToPKGround_;

    public static V2 pkGroundPos => ground?.center_ ?? default;
    public static V2 eastCampPos => ground.east_;
    public static V2 westCampPos => ground.west_;
    public static V2[] wayPoints => ground.wayPoints_;
    public static AstarMoveRange eastCampRange => ground.eastRange_;
    public static AstarMoveRange westCampRange => ground.westRange_;

    private static PKManager ground => Battle.Current.pkGround;

    protected override void OnCreated()
    {
        center_ = place("Center");
        east_ = place("East");
        eastRange_ = Object.Child("East").Get<AstarMoveRange>();
        west_ = place("West");
        westRange_ = Object.Child("West").Get<AstarMoveRange>();
        for (var i = 0; i < WayPointCount; i++)
        {
            wayPoints_[i] = place("WP" + (i + 1));
        }

        Battle.Current.pkGround = this;
    }

    /// <summary>The camera goes there once, when the sides line up, and watches the fight; the player may look around.</summary>
    protected override void OnUpdate()
    {
        if (cameraToPKGround_ != PKManagerLogic.cameraToPKGround)
        {
            cameraToPKGround_ = !cameraToPKGround_;
            if (cameraToPKGround_)
            {
                CameraHelper.mainCameraLookAt(Object.Child("Center").Position);
                PlayerController.watchFront();
                showArrivals();
            }
        }
    }

    private static void showArrivals()
    {
        foreach (var view in Agent.shown)
        {
            if (view.getMonsterData() is { isDead: false } monster)
            {
                BattleMoments.show(monster.kingPos == KingBattle.Instance.myKingPos ? BattleMoments.OurFighter : BattleMoments.TheirFighter, monster.transformPosition);
            }
        }
    }

    private V2 place(string name) => AstarDef.v3ToV2(Object.Child(name).Position);
}
