/*
 * Checks how events of the window system turn into Input, and how the picture sits in a window
 * that is too wide for it. Each test opens a hidden window of 1000 x 240, in which the picture is
 * 560 wide with bars of (1000 - 560) / 2 = 220. Push puts events into SDL's queue, and the next
 * Frame.Step reads them.
 */
using SDL;
using static SDL.SDL3;

namespace Ostrel.Engine.Tests;

public sealed unsafe class WindowInputTests : IDisposable
{
    private readonly Window window = Window.OpenHidden(1000, 240);

    public void Dispose() => window.Dispose();

    [Fact]
    public void EventsOfTheWindowSystemBecomeInput()
    {
        // The game's picture is 560 wide and begins behind a bar of 220.
        Push(new SDL_Event { button = new SDL_MouseButtonEvent { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, down = true, x = 230, y = 40 } });
        Push(new SDL_Event { key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_BACKSPACE, down = true } });
        Push(new SDL_Event { key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_BACKSPACE, down = true, repeat = true } });
        Push(new SDL_Event { tfinger = new SDL_TouchFingerEvent { type = SDL_EventType.SDL_EVENT_FINGER_DOWN, fingerID = (SDL_FingerID)7, x = 0.5f, y = 0.5f } });
        fixed (byte* text = "你"u8)
        {
            Push(new SDL_Event { text = new SDL_TextInputEvent { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = text } });
            // The event holds a pointer to the text and not the text itself, so the step has to
            // run while the bytes are still fixed.
            Frame.Step(0.1f);
        }

        Assert.Equal(new Vector2(10, 200), Input.Pointer);
        Assert.True(Input.WentDown(Key.MouseLeft));
        // The mouse is at 230 - 220 = 10 and, as y counts from the bottom, at 240 - 40 = 200. The
        // finger comes in fractions of the whole window: 0.5 * 1000 - 220 = 280 and 0.5 * 240 =
        // 120.
        Assert.Equal([new Vector2(10, 200), new Vector2(280, 120)], Input.Touches.Select(touch => touch.Position));
        Assert.Equal([new Typed("", Key.Backspace), new Typed("", Key.Backspace), new Typed("你", Key.None)], TextEntry.Typed);

        // What is let go while another window has the focus is never reported.
        Push(new SDL_Event { window = new SDL_WindowEvent { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } });
        Frame.Step(0.1f);
        Assert.True(Input.WentUp(Key.MouseLeft) && Input.WentUp(Key.Backspace) && Input.Touches.All(touch => touch.WentUp));
        // Touches that have ended stay for one frame, so that their end can be seen.
        Frame.Step(0.1f);
        Assert.Empty(Input.Touches);
    }

    /// <summary>Both are stamped when they are read, at once one after the other.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(10, 2)]
    public void AnEchoIsNoClickButWhoClicksTwiceDuringALongFrameHasClickedTwice(int secondsSinceLastFrame, int clicks)
    {
        var read = SDL_GetTicksNS() + ((ulong)secondsSinceLastFrame * SDL_NS_PER_SECOND);
        Frame.Step(0.1f);
        foreach (var pressed in new[] { true, false, true, false })
        {
            var type = pressed ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;
            // The stamps are one nanosecond apart and can't tell an echo from a second click. What
            // differs between the cases is how long after the last frame they lie.
            Push(new SDL_Event { button = new SDL_MouseButtonEvent { type = type, timestamp = read++, button = 1, down = pressed } });
        }

        Frame.Step(0.1f);
        Assert.Equal(clicks, Input.Touches.Count);
    }

    [Fact]
    public void BeyondTheWidestShapeBarsFillTheSides()
    {
        var view = new SceneObject("Camera").Add<Camera>();
        (view.IsMain, view.Background) = (true, Vector4.One);
        var light = view.Object.Add<Daylight>();
        light.ShowsSky = false;
        Frame.Step(0.1f);
        var picture = window.Capture();
        view.Object.ReleaseNow();
        Assert.Equal((560, 240), (Screen.Width, Screen.Height));
        // A pixel takes four bytes, so these are the first and the last of the top row. Both are
        // white like the background, so the captured picture contains no bar.
        Assert.Equal((560, 255, 255), (picture.Width, picture.Pixels[0], picture.Pixels[559 * 4]));
    }

    /// <summary>
    /// SDL copies the event into its queue, so the address of a parameter is enough.
    /// </summary>
    private static void Push(SDL_Event happened) => SDL_PushEvent(&happened);
}
