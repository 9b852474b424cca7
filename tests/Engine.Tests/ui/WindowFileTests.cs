/*
 * Checks that template files can name calls for events, and that wrong names in them are reported.
 * Each test writes a template into a temporary asset folder, then loads and copies it through
 * Templates or has SceneReader check it. Taps on the copy run the calls that the file lists, and
 * Shop records those that reach it. The asset folder, templates, atlases and texts are shared by
 * the whole process, so Dispose puts back the folder and forgets the rest.
 */
namespace Ostrel.Engine.Tests;

public class Shop : Component
{
    /// <summary>
    /// Shared by all instances, because the test doesn't create the component itself. The
    /// constructor of the tests empties it.
    /// </summary>
    public static readonly List<string> Seen = new();
    public string Currency { set => Seen.Add(value); }
    public void Buy(int count, string name) => Seen.Add($"{count} {name}");
}

public sealed class WindowFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly string oldFolder = Device.AssetFolder;

    public WindowFileTests()
    {
        Device.AssetFolder = folder;
        ComponentTypes.Register(typeof(Shop).Assembly);
        // "coin" is the picture that exists here, which makes "coim" a wrong name in the templates
        // below.
        Atlas.Add(new Atlas("common", [1], new() { ["coin"] = new AtlasPicture(Vector2.One, default, []) }));
        Shop.Seen.Clear();
    }

    public void Dispose()
    {
        Device.AssetFolder = oldFolder;
        // Two tests write a shop.template with different content. If the loaded one were kept, the
        // second would get the first one's window.
        Templates.Forget();
        Atlas.Forget();
        Texts.Forget();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void EventsCallWhatTheFileNamesAlsoInCopies()
    {
        // Each call begins with the path to its object, seen from the button's: ".." is its
        // parent, "/" the top of the window and "." the object itself. The constants follow the
        // name, and quotes keep "red apples" one value.
        File.WriteAllText(Path.Combine(folder, "shop.template"), """
            object Window
                Shop
                object Buy
                    Button
                        Tapped
                            .. Shop.Currency gold
                            / Shop.Buy 3 "red apples"
                            . Object.Active no
            """);
        var window = Templates.Load("shop").Copy();
        var button = window.Child("Buy").Found();
        button.Need<Button>().Tap();
        Assert.Equal(["gold", "3 red apples"], Shop.Seen);
        Assert.False(button.Active);
        // The call hid the copy's button, not the one in the loaded template.
        Assert.True(Templates.Load("shop").Child("Buy").Found().Active);

        // Code reads and changes the list.
        var calls = button.Need<Button>().Tapped.Calls;
        Assert.Equal("Shop.Buy", calls[1].Operation);
        calls.RemoveAt(1);
        button.Need<Button>().Tap();
        // Two entries from the first tap and "gold" from the second, as the purchase is no longer
        // in the list.
        Assert.Equal(3, Shop.Seen.Count);
        window.ReleaseNow();
    }

    [Fact]
    public void EventsReachEachOfSeveralTweensAndWholeGroups()
    {
        // PlaysAtOnce is off so that a playing tween can only come from a tap. TweenScale[2]
        // reaches the second tween on Box, the plain name the first, and Tweens.Play 2 those of
        // group 2.
        File.WriteAllText(Path.Combine(folder, "shop.template"), """
            object Window
                object Box
                    TweenScale
                        PlaysAtOnce no
                    TweenScale
                        Group 2
                        PlaysAtOnce no
                object Second
                    TouchArea
                        Tapped ../Box TweenScale[2].PlayForward
                object Group
                    TouchArea
                        Tapped / Tweens.Play 2
                object First
                    TouchArea
                        Tapped ../Box TweenScale.PlayForward
            """);
        var window = Templates.Load("shop").Copy();
        var tweens = window.GetAllInTree<TweenScale>();
        foreach (var (name, playing) in new[] { ("Second", "False True"), ("Group", "False True"), ("First", "True False") })
        {
            // Without this the tweens started in the pass before would still count as playing.
            tweens.ForEach(static tween => tween.Stop());
            window.Child(name).Found().Need<TouchArea>().Tap();
            Assert.Equal(playing, string.Join(' ', tweens.Select(static tween => tween.Playing)));
        }

        Assert.Same(tweens[1], window.Child("Second").Found().Need<TouchArea>().Tapped.Calls[0].Component);
        window.ReleaseNow();
    }

    [Fact]
    public void EveryWrongNameIsToldWithItsLine()
    {
        File.WriteAllText(Path.Combine(folder, "bad.template"), """
            object Window
                Shop
                Image
                    Picture coim
                Button
                    Tapped
                        . Shop.Sell 1
                        . Shop.Buy 3
                        . Shop.Buy many apples
                        . Store.Buy 3 apples
                        Nowhere Shop.Buy 3 apples
                        . Object.Parent Shop
                        . Image.Picture coim
                Label
                    Key shop.title
            """);
        Directory.CreateDirectory(Path.Combine(folder, "text"));
        foreach (var language in new[] { "en", "zh" })
        {
            // Both languages get an empty table, so shop.title is missing in each.
            File.WriteAllText(Path.Combine(folder, "text", language + ".json"), "{}");
        }

        var problems = SceneReader.Check("bad.template");
        Assert.Equal([4, 7, 8, 9, 10, 11, 12, 13, 15], problems.Select(problem => int.Parse(problem.Split(':')[1])).Order());
        Assert.All(new[] { "coim", "Sell", "2 constants", "many", "Store", "Nowhere", "shop.title" }, word => Assert.Contains(problems, problem => problem.Contains(word)));

        // A missing text or picture doesn't keep a window shut.
        File.WriteAllText(Path.Combine(folder, "bare.template"), "object Window\n    Image\n        Picture coim\n");
        Assert.Single(SceneReader.Check("bare.template"));
        Templates.Load("bare").Copy().ReleaseNow();
    }
}
