/*
 * Opens the windows that Sources lists, in the states of their samples, steps the game's frames by
 * hand and checks that a player can get out of them again. Three ways are tried: tapping through
 * whatever can be touched, choosing the first row of a list, and pressing the back key. Screen
 * size and language are static and shared with other tests, so they are remembered before a test
 * and put back after it. Waiting goes through one polling method, which fails with the name of the
 * window and its state.
 */
using Ostrel.Stage;

namespace Ostrel.Game.Tests;

public sealed class WindowTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so this holds the values from before
    /// the test, and Dispose can assign the tuple straight back.
    /// </summary>
    private readonly (int, int, string) before_ = (Screen.Width, Screen.Height, Texts.Language);

    /// <summary>
    /// Has to come before Sources is asked for a window or a sample, which the tests do at once.
    /// </summary>
    public WindowTests() => Ground.KnowGame();

    public void Dispose()
    {
        // Closed before size and language are restored, so that the windows of this test don't
        // live through that change.
        OpenWindow.CloseAll();
        Ground.Clear();
        (Screen.Width, Screen.Height, Texts.Language) = before_;
    }

    /// <summary>In every state of its sample, and whatever is pressed in it. What has a cross closes by it.</summary>
    [Theory]
    [InlineData("en", 1280, 720)]
    [InlineData("zh", 960, 720)]
    public void EveryWindowOpensTakesAllTouchesAndCloses(string language, int width, int height)
    {
        (Screen.Width, Screen.Height, Texts.Language) = (width, height, language);
        // One test walks through the whole list, which is why the messages below carry window and
        // state: the test's own name wouldn't tell which one failed.
        foreach (var window in Sources.Windows(null))
        {
            var sample = Sources.SampleOf(window);
            foreach (var state in sample.States)
            {
                var opened = OpenWindow.Open(window, sample, state);
                wait(() => opened.Ready, $"{window}:{state} never opens");
                // Compared with an empty list, so that a failure prints the short bars with their
                // lengths. The limit is nine tenths along the bar: on a ground 200 wide, 170 is
                // listed and 190 is not.
                Assert.Equal([], InterfaceRoot.Main.Object.GetAllInTree<ProgressBar>().Where(isShort).Select(bar => $"{window}:{state} {bar.Object.Name} {bar.FullLength}"));
                // Taken before the first tap, because the taps below may close the very windows
                // that are to be watched. Only effects with an active "Close" count. Without one
                // the list is empty and the wait below passes at once.
                var open = Scenes.All<EffectBkgInAndOut>().FindAll(static effect => effect.Object.Below("Close") is { ActiveInTree: true });
                foreach (var effect in open.Where(static effect => effect.Closed.Any).ToArray())
                {
                    // An effect that reports its closing counts as left from then on, even if its
                    // object stays active afterwards.
                    effect.Closed.Add(() => open.Remove(effect));
                }

                foreach (var area in InterfaceRoot.Main.Object.GetAllInTree<TouchArea>())
                {
                    // A tap earlier in this loop may have removed this area together with its
                    // window.
                    if (area.Alive())
                    {
                        area.Tap();
                        Frame.Step(0.05f);
                    }
                }

                wait(() => !open.Exists(static effect => effect.Alive() && effect.Object.ActiveInTree), $"{window}:{state} can't be left");
                OpenWindow.CloseAll();
                Frame.Step(0.05f);
                // Asked after the closing and one more frame, so that faults from closing count as
                // well.
                Assert.False(Faults.Any, $"{window}:{state}");
            }
        }
    }

    /// <summary>Full, it would leave some of its ground dark.</summary>
    private static bool isShort(ProgressBar bar) => bar.Get<Image>() is { } ground && bar.Bar.Alive()
        && bar.FullLength < (bar.Upright ? ground.Height : ground.Width) * 0.9f;

    /// <summary>A ring that reaches out of its row makes room for itself, and all rows hop.</summary>
    [Theory]
    [InlineData("Wnd_Ostrel_Main", "head", "MembersPage/List/Rows")]
    [InlineData("Wnd_Ostrel_Main", "applications", "Applications/Content/List/Rows")]
    [InlineData("Wnd_Ostrel_Create", "guilds", "Guilds/Rows")]
    [InlineData("creeps/wnd_monster", "open", "Sheet/List")]
    public void Whoever_is_chosen_at_the_top_of_a_list_moves_nobody(string name, string state, string list)
    {
        // Assert.Single also hands back what it found, so a name that fits no window or two of
        // them fails here.
        var window = Assert.Single(Sources.Windows(name));
        var opened = OpenWindow.Open(window, Sources.SampleOf(window), state);
        wait(() => opened.Ready, $"{window}:{state} never opens");
        Frame.Step(0.5f);
        // Opened windows are found under the last part of their name: "creeps/wnd_monster" becomes
        // "wnd_monster(Clone)/Sheet/List".
        var rows = UI_Root.Instance.go.ChildByPath($"{Path.GetFileName(name)}(Clone)/{list}").Found();
        var before = rows.Position;
        rows.Children.First(static row => row.Get<TouchArea>() != null).Need<TouchArea>().Tap();
        // Two frames, so that a shift that comes one frame after the tap is caught too.
        Frame.Step(0.05f);
        Frame.Step(0.05f);
        Assert.Equal(before, rows.Position);
    }

    /// <summary>Where it leads nowhere, its second press ends the game.</summary>
    [Theory]
    [InlineData("BoxEffect")]
    [InlineData("Msg_Diamond_Lack_To_mall")]
    [InlineData("wnd_tolv_tmp_info_panel")]
    [InlineData("wnd_final")]
    [InlineData("Wnd_Ostrel_Create")]
    [InlineData("Wnd_Ostrel_Main")]
    public void The_back_key_leads_out_of_what_has_no_cross(string name)
    {
        var window = Assert.Single(Sources.Windows(name));
        var sample = Sources.SampleOf(window);
        foreach (var state in sample.States)
        {
            var opened = OpenWindow.Open(window, sample, state);
            wait(() => opened.Ready, $"{window}:{state} never opens");
            var left = false;
            // The success is kept in a variable because wait asks once more after its loop.
            // Without it, that last question would press the back key again after the window had
            // been left.
            wait(() => left = left || UI_WayOut.GoBack(), $"{window}:{state} has no way out");
            OpenWindow.CloseAll();
            Frame.Step(0.05f);
        }
    }

    /// <summary>
    /// Steps the game by 0.05 seconds until the condition holds, for about 30 seconds of game time
    /// or 600 frames. It asks before the first step, so what holds already costs no frame, and once
    /// more at the end. A condition with side effects must therefore bear being asked again after
    /// it has been true.
    /// </summary>
    private static void wait(Func<bool> done, string failure)
    {
        for (var time = 0f; time < 30 && !done(); time += 0.05f)
        {
            Frame.Step(0.05f);
        }

        Assert.True(done(), failure);
    }
}
