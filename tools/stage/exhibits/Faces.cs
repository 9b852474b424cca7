/*
 * Stands the heroes in a long row and gives each a camera of its own, with its own background. The
 * cameras share the screen as a grid of four columns and three rows, so that one picture holds all
 * the faces.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>The heroes' faces, as players wear them: "assets/ui/pictures/avatars". Take them at 1600x1200; each is 400 pixels wide and high.</summary>
public sealed class Faces : Exhibit
{
    private const int Columns = 4, Rows = 3;
    /// <summary>
    /// Keeps neighbours out of each other's pictures: at a distance of 4.6 and an angle of 21
    /// degrees, a square view is only about 1.7 wide.
    /// </summary>
    private const float Apart = 12;

    private static readonly (string Hero, Vector4 Back)[] faces =
    [
        ("h_anyemowang", new(0.94f, 0.63f, 0.50f, 1)),
        ("h_conglinshouhuzhe", new(0.77f, 0.86f, 0.53f, 1)),
        ("h_dafashi", new(0.69f, 0.62f, 0.95f, 1)),
        ("h_fengbaozhiling", new(0.62f, 0.70f, 0.91f, 1)),
        ("h_heianyouxia", new(0.56f, 0.76f, 0.54f, 1)),
        ("h_shefanvyao", new(0.62f, 0.88f, 0.80f, 1)),
        ("h_shengqishi", new(0.43f, 0.65f, 0.91f, 1)),
        ("h_siwangqishi", new(0.64f, 0.55f, 0.74f, 1)),
        ("h_yueguangnvjisi", new(0.78f, 0.69f, 0.94f, 1)),
        ("h_zhongshenzhiwang", new(0.55f, 0.81f, 0.94f, 1)),
    ];

    public override string About => "the heroes' faces, as players wear them";

    public override float BestMoment => 0.2f;

    public override void Show()
    {
        var light = new SceneObject("Daylight") { Angles = new Vector3(38, 25, 0) }.Add<Daylight>();
        (light.ShowsSky, light.ShadowDistance) = (false, 8);
        // The grid has room for twelve. Ten faces leave the last two cells empty, and a thirteenth
        // would lie below the screen.
        for (var i = 0; i < faces.Length; i++)
        {
            var (hero, back) = faces[i];
            var place = new SceneObject(hero) { Position = new Vector3(i * Apart, 0, 0), Angles = new Vector3(0, 160, 0) };
            HeroLobbyController.makeHero(hero, place)!.GetInTree<ModelAnimation>()!.Play("idle");

            var camera = new SceneObject("Camera") { Position = new Vector3(i * Apart, 2.31f, -4.6f) }.Add<Camera>();
            (camera.IsMain, camera.DrawOrder, camera.FieldOfView, camera.Background) = (i == 0, i, 21, back);
            // Left, bottom, width and height as shares of the screen. Height counts from below, so
            // the row is taken from 1: face 5 is in column 1 of row 1 and gets 0.25, 0.33, 0.25,
            // 0.33.
            camera.Part = new Vector4(i % Columns / (float)Columns, 1 - (1 + i / Columns) / (float)Rows, 1f / Columns, 1f / Rows);
        }
    }
}
