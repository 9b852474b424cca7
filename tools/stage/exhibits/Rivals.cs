/*
 * Lines up two rows of heroes in front of a forest, with the number on a side given by the derived
 * classes. Show moves the camera back as the rows grow, and Stand places one hero and starts its
 * idle animation.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>Heroes of both sides face each other: "assets/ui/photos/mode_1v1.jpg" and its like, on the cards of the modes. Take them at 680x420.</summary>
public abstract class Rivals(int each) : Exhibit
{
    /// <summary>
    /// Both lists hold four names, so each may be 4 at most; a fifth hero would index past the end.
    /// </summary>
    private static readonly string[] west = ["h_shengqishi", "h_dafashi", "h_yueguangnvjisi", "h_zhongshenzhiwang"];
    private static readonly string[] east = ["h_siwangqishi", "h_anyemowang", "h_heianyouxia", "h_fengbaozhiling"];

    public override string About => $"{each} against {each}, on the card of that mode";

    public override float BestMoment => 0.2f;

    public override void Show()
    {
        // With one on a side the camera is at height 2.3 and depth -6.4, with four at 3.05 and
        // -10.9.
        var back = each - 1;
        var camera = Studio.Build(new Vector3(0, 2.3f + back * 0.25f, -6.4f - back * 1.5f), 5, 34);
        Scenes.Any<Daylight>()!.Object.Angles = new Vector3(38, 25, 0);
        camera.Background = new Vector4(0.7f, 0.85f, 0.95f, 1);
        new SceneObject("Forest").Add<CampPlants>();
        for (var i = 0; i < each; i++)
        {
            // Heroes go outwards in steps of 1.35, and those with an odd index stand 1.5 further
            // back. The yaws 150 and 210 mirror each other around 180.
            Stand(west[i], -1.25f - i * 1.35f, i % 2 * 1.5f, 150);
            Stand(east[i], 1.25f + i * 1.35f, i % 2 * 1.5f, 210);
        }
    }

    private static void Stand(string hero, float x, float z, float yaw)
    {
        var place = new SceneObject(hero) { Position = new Vector3(x, 0, z), Angles = new Vector3(0, yaw, 0) };
        HeroLobbyController.makeHero(hero, place)!.GetInTree<ModelAnimation>()!.Play("idle");
    }
}

/// <summary>Two players.</summary>
public sealed class RivalsTwo() : Rivals(1);

/// <summary>Four players.</summary>
public sealed class RivalsFour() : Rivals(2);

/// <summary>Eight players.</summary>
public sealed class RivalsEight() : Rivals(4);
