namespace Ostrel.Game.Tests;

/// <summary>
/// Has never played anything like it. He does what a hand on the screen shows and what a note asks for, after the time that it takes to
/// read, and nothing else. He knows neither the rules nor the guide's steps.
/// </summary>
internal sealed class Beginner(Hand hand, Window window)
{
    private const float ReadingSeconds = 1.5f, LookingSeconds = 3;

    /// <summary>What he has done, for whoever wants to know how he got there.</summary>
    internal readonly List<string> did = [];

    /// <summary>A folder for what he sees before each thing that he does; may be none.</summary>
    internal readonly string? Pictures = Environment.GetEnvironmentVariable("PICTURES");

    private static UI_Controler_BattleField? screen => UI_PrefabMgr.isBattle();

    /// <summary>What he is going to do next; none while nothing is asked of him.</summary>
    internal string? Plan => wanted()?.what;

    /// <returns>False when nothing on the screen asks for anything.</returns>
    internal bool ActOnce()
    {
        if (wanted() == null)
        {
            return false;
        }

        PlayedByHandTests.wait(ReadingSeconds);

        // Things find their places when they are drawn. And the guide may have gone on meanwhile.
        window.Draws = true;
        PlayedByHandTests.wait(0.1f);
        if (wanted() is not var (what, act))
        {
            window.Draws = false;
            return false;
        }

        did.Add($"{screen.Found().waveIdx}/{screen.roundCountDown}: {what}");
        if (Pictures != null)
        {
            File.WriteAllBytes(Path.Combine(Pictures, $"{Texts.Language}-{did.Count:D3}.png"), PictureFiles.WritePng(window.Capture()));
            File.AppendAllText(Path.Combine(Pictures, $"{Texts.Language}.txt"), $"{did.Count:D3} {did[^1]}\n");
        }

        act();
        window.Draws = false;
        PlayedByHandTests.wait(0.5f);
        return true;
    }

    private (string what, Action act)? wanted()
    {
        if (screen == null)
        {
            return null;
        }

        if (Scenes.All<UI_GuideDrag>().FirstOrDefault() is { } way)
        {
            return ($"drags {way.Object.GetInAncestors<UI_BattlefieldBtn>().Found().strName}", () => build(way));
        }

        if (Scenes.All<UI_GuideSign>().FirstOrDefault(static sign => sign.Arrow.ActiveInTree) is { } sign)
        {
            var text = sign.Bubble.GetInTree<Label>(hiddenToo: true).Found().Text;
            var at = InterfaceRoot.ToPixel(sign.Object.Position);
            return text == Texts.Get("guide.hold") ? ("moves a fighter", () => hand.Carry(at, at + new Vector2(Screen.Width * (at.X < Screen.Width / 2f ? 0.12f : -0.12f), 0)))
                : text == Texts.Get("guide_txt_58") ? ("holds a card", () => hand.Hold(at, LookingSeconds))
                : text.Length == 0 && Texts.Language == UIManager.EnLang ? ("closes a window by the back key", hand.GoBack)
                : ($"taps where it says: {text}", () => hand.Tap(at));
        }

        return screen.infoPanVisable ? ("has seen the players", () => hand.Tap(screen.goInfoBtn.Object)) : null;
    }

    private void build(UI_GuideDrag way)
    {
        var card = way.Object.GetInAncestors<UI_BattlefieldBtn>().Found().Object;
        hand.Drag(card, InterfaceRoot.ToPixel(way.Goal));
    }
}
