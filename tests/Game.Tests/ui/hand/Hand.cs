namespace Ostrel.Game.Tests;

/// <summary>What a person does with mouse and keyboard: he sees a thing, goes there and presses. All of it passes through the window.</summary>
internal sealed class Hand(VirtualScreen screen)
{
    private const uint Escape = 0xff1b;

    internal void Tap(SceneObject thing) => Tap(placeOf(thing));

    /// <param name="place">In pixels from the lower left corner, as everywhere in the game.</param>
    internal void Tap(Vector2 place)
    {
        goTo(place);
        press();
        release();
    }

    internal void Drag(SceneObject thing, Vector2 to)
    {
        var from = placeOf(thing);
        goTo(from);
        press();
        goTo((from + to) / 2);
        goTo(to);
        release();
    }

    /// <summary>Into the field that waits for it: small letters, digits and spaces.</summary>
    internal void Write(string words)
    {
        // The window hears letters from the frame after that on.
        PlayedBattle.run(static () => InputField.Current != null);
        PlayedByHandTests.wait(0.2f);
        foreach (var letter in words)
        {
            screen.Type(letter);
        }

        PlayedBattle.run(() => InputField.Current?.Text.EndsWith(words, StringComparison.Ordinal) == true);
    }

    internal void GoBack()
    {
        screen.Type(Escape);
        PlayedByHandTests.wait(0.5f);
    }

    /// <summary>Speaks as long as the button is held, and turns away in the very moment in which he lets go.</summary>
    internal void Speak(SceneObject button, float seconds)
    {
        goTo(placeOf(button));
        press();
        PlayedByHandTests.wait(seconds);
        screen.Release();
        screen.Type(Escape);
        awaitScreen(static () => !Input.IsHeld(Key.MouseLeft));
    }

    internal void Hold(Vector2 place, float seconds)
    {
        goTo(place);
        press();
        PlayedByHandTests.wait(seconds);
        release();
    }

    /// <summary>Holds until it can be carried, and lets it go elsewhere.</summary>
    internal void Carry(Vector2 from, Vector2 to)
    {
        goTo(from);
        press();
        PlayedByHandTests.wait(1);
        goTo((from + to) / 2);
        goTo(to);
        release();
    }

    /// <summary>Where a point of the field is seen.</summary>
    internal static Vector2 PlaceOf(Vector3 world)
    {
        var pixel = CameraHelper.MainCamera.Found().WorldToScreen(world);
        return new Vector2(pixel.X, pixel.Y);
    }

    /// <summary>Once it has come to rest, with nothing in front of it.</summary>
    private static Vector2 placeOf(SceneObject thing)
    {
        const float restSeconds = 0.2f;
        Assert.True(thing.ActiveInTree, $"{thing.Name} can't be seen");
        var area = thing.Get<TouchArea>();
        var (place, since) = (Vector2.Zero, Frame.Time);
        PlayedBattle.run(() =>
        {
            var now = InterfaceRoot.ToPixel(thing.ToWorld(new Vector3(area.Found().Area.Middle, 0)));
            if (now != place || Touches.At(now) != area)
            {
                (place, since) = (now, Frame.Time);
            }

            return Frame.Time > since + restSeconds;
        });
        return place;
    }

    private void goTo(Vector2 place)
    {
        var (x, y) = ((int)place.X, Screen.Height - 1 - (int)place.Y);
        screen.Move(x, y);
        awaitScreen(() => Vector2.Distance(Input.Pointer, place) < 3);
    }

    private void press()
    {
        screen.Press();
        awaitScreen(static () => Input.IsHeld(Key.MouseLeft));
    }

    private void release()
    {
        screen.Release();
        awaitScreen(static () => !Input.IsHeld(Key.MouseLeft));
    }

    /// <summary>The screen tells in real time what the hand did. On a busy machine seconds of the battle would go by meanwhile.</summary>
    private static void awaitScreen(Func<bool> isTold)
    {
        const int moment = 5;
        PlayedBattle.run(() =>
        {
            if (isTold())
            {
                return true;
            }

            Thread.Sleep(moment);
            return false;
        });
    }
}
