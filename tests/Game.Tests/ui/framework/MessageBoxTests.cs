/*
 * Checks the boxes that UIManager puts up with a question or a timed notice, mainly that a
 * callback runs once or, for a notice, not at all. Ask opens a box, finds it as the newest child
 * of the root and lets its callback write the question and the result into answers. The tests then
 * tap buttons, let time pass or change the screen, and compare that list.
 */
namespace Ostrel.Game.Tests;

public sealed class MessageBoxTests : IDisposable
{
    private readonly TestInterface screen = new();
    private readonly List<string> answers = [];

    public void Dispose() => screen.Dispose();

    private SceneObject Ask(string question, bool canRefuse = true)
    {
        UIManager.CreatMessageBox(canRefuse, question, ok => answers.Add($"{question} {ok}"), 1);
        return screen.Root.Children[^1];
    }

    private static int DepthOf(SceneObject box) => box.Need<Panel>().Depth;

    [Fact]
    public void The_newest_box_lies_in_front_and_gives_its_place_back()
    {
        var boxes = new[] { Ask("a"), Ask("b"), Ask("c") };
        // Each further box lies 5 in front of the one before. Once c is answered and b released, a
        // at 660 is the foremost left, so d gets 665 again.
        Assert.Equal([660, 665, 670], boxes.Select(DepthOf));
        TestInterface.Tap(boxes[2].Below("Yes"));
        TestInterface.Wait(1);
        boxes[1].ReleaseNow();
        Assert.Equal(665, DepthOf(Ask("d")));
        Assert.Equal(["c True"], answers);
    }

    [Fact]
    public void Each_box_answers_once()
    {
        var box = Ask("a");
        TestInterface.Tap(box.Below("No"));
        TestInterface.Tap(box.Below("Yes"));
        TestInterface.Wait(1);
        Assert.False(box.Alive());
        Assert.Equal(["a False"], answers);
    }

    /// <summary>Also one whose answer changes the screen itself.</summary>
    [Fact]
    public void A_change_of_the_screen_refuses_all_questions()
    {
        UIManager.CreatMessageBox(true, "a", ok =>
        {
            answers.Add($"a {ok}");
            UI_PrefabMgr.setState(UISTATE.SETTINGS, false);
        }, 0);
        var pressed = Ask("b");
        TestInterface.Tap(pressed.Below("Yes"));
        // The change comes before b has passed on its answer, so b is refused like a although Yes
        // was pressed.
        UI_PrefabMgr.setState(UISTATE.RANKLIST, false);
        Assert.Equal(["a False", "b False"], answers.Order());
    }

    [Fact]
    public void A_timed_notice_goes_without_an_answer()
    {
        var seconds = 3;
        UIManager.CreatMessageBoxAndUpdateTitle(true, true, "", ok => answers.Add("?"), true, () => $"{seconds} left", 0.5f);
        var box = screen.Root.Children[^1];
        Assert.Equal("3 left", box.Below("Message").Found().Need<Label>().Text);
        Assert.False(box.Below("Yes").Found().Active);
        seconds = 2;
        TestInterface.Wait(0.1f);
        Assert.Equal("2 left", box.Below("Message").Found().Need<Label>().Text);
        TestInterface.Wait(0.5f);
        Assert.False(box.Alive());
        Assert.Empty(answers);
    }
}
