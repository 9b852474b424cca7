/*
 * Takes the fog of a four against four scene through the static FoWManager calls and compares the
 * looks of the three east covers after them. The constructor gives the manager its six covers and
 * changes the scene before initManager names West as the player's side. The steps build on each
 * other, so their order matters: an expected look depends on what was opened before.
 */
namespace Ostrel.Game.Tests;

public sealed class FogTests : IDisposable
{
    private readonly TestBattle battle = new(TestBattle.FightStep);
    private readonly SceneObject scene = new("Sight");
    private readonly FoWManager fog;

    public FogTests()
    {
        fog = scene.Add<FoWManager>();
        (fog.east_king_fog_, fog.east_path_fog_, fog.east_other_fog_) = (cover(), cover(), cover());
        (fog.west_king_fog_, fog.west_path_fog_, fog.west_other_fog_) = (cover(), cover(), cover());
        SceneSwitcher.change(SceneSwitcher.k4V4, null, null);
        FoWManager.initManager(KingPos.West);
    }

    /// <summary>
    /// The covers go first, so the hideAll below runs without them and an exception there would
    /// fail the test. The chosen scene is static, hence the return to k1V1 for whoever runs next.
    /// </summary>
    public void Dispose()
    {
        scene.ReleaseNow();
        battle.Dispose();

        // Between battles nobody minds.
        FoWManager.hideAll(true);
        SceneSwitcher.change(SceneSwitcher.k1V1, null, null);
    }

    [Fact]
    public void Only_the_other_side_lies_in_fog_which_opens_as_far_as_somebody_has_come()
    {
        Assert.False(fog.west_king_fog_.Object.Active);
        Assert.Equal((FogCover.Look.Closed, FogCover.Look.Closed, FogCover.Look.Closed), looks());

        FoWManager.hidePath(false);
        Assert.Equal((FogCover.Look.Closed, FogCover.Look.Torn, FogCover.Look.Closed), looks());
        // Reaching the king opens the path cover too, from Torn to Open, while the third cover
        // stays closed.
        FoWManager.hideKing(false);
        Assert.Equal((FogCover.Look.Open, FogCover.Look.Open, FogCover.Look.Closed), looks());

        // Who has come to the king has left the ways open behind him, until all of it closes.
        FoWManager.hidePath(false);
        FoWManager.hideKing(true);
        // Neither call changes anything: an open path isn't torn again, and hideKing(true) doesn't
        // close what is open.
        Assert.Equal((FogCover.Look.Open, FogCover.Look.Open, FogCover.Look.Closed), looks());
        FoWManager.resumeAll();
        Assert.Equal((FogCover.Look.Closed, FogCover.Look.Closed, FogCover.Look.Closed), looks());

        // The next ones who come so far are seen as well.
        FoWManager.hideKing(false);
        FoWManager.hideAll(true);
        FoWManager.hidePath(false);
        // The path is Torn and not Open, which shows that hideAll(true) has also forgotten the
        // earlier visit to the king.
        Assert.Equal((FogCover.Look.Closed, FogCover.Look.Torn, FogCover.Look.Closed), looks());
        FoWManager.hideKing(false);
        Assert.Equal((FogCover.Look.Open, FogCover.Look.Open, FogCover.Look.Closed), looks());

        (FogCover.Look, FogCover.Look, FogCover.Look) looks() => (fog.east_king_fog_.look, fog.east_path_fog_.look, fog.east_other_fog_.look);
    }

    private FogCover cover() => new SceneObject("Fog", scene).Add<FogCover>();
}
