/*
 * Poll empties the window system's queue once per call, and Report passes each event on to Input,
 * TextEntry, Frame or the sound device. Positions go through ToScreen first, since the window
 * counts downwards in its own units and the game upwards in pixels. Two times outlast a call, that
 * of the last poll and that of the last release; together they sort out clicks reported twice.
 * FollowTextField goes the other way and tells the window system where text is being entered.
 */
using SDL;
using static SDL.SDL3;

namespace Ostrel.Engine;

// What the user does, as the input's reports.
public sealed unsafe partial class Window : IClipboard
{
    /// <summary>In nanoseconds: nobody presses again so soon. Under some window managers a click that takes no time is reported twice.</summary>
    private const ulong EchoTime = 5_000_000;

    /// <summary>Events are stamped when they are read: after a longer frame several clicks look like one with its echo, and all count.</summary>
    private const ulong ShortFrame = 40_000_000;

    /// <summary>
    /// The field the window system was last told about; null while text input is off.
    /// </summary>
    private Vector4? textField;

    /// <summary>When all that had happened was read.</summary>
    private ulong polled;

    /// <summary>The button that was let go last, and when; none after a long frame.</summary>
    private (byte Button, ulong Time) released;

    string IClipboard.Text
    {
        // A missing text reads as empty, so callers never get null.
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    private void Poll()
    {
        // Comes before the events, so that they are read with text input already set for the
        // current field.
        FollowTextField();
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            Report(happened);
        }

        // Taken after the loop: the next call measures from here how long its events may have lain
        // unread.
        polled = SDL_GetTicksNS();
    }

    private void Report(in SDL_Event happened)
    {
        switch ((SDL_EventType)happened.type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                Closing = true;
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED:
                SoundDevice.Connect();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.ReportPointer(ToScreen(happened.motion.x, happened.motion.y));
                break;
            // Has to stand before the general case to swallow the echo. After a release at 100 ms,
            // a press of the same button at 103 ms is dropped and one at 106 ms counts.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when happened.button.button == released.Button && happened.button.timestamp - released.Time < EchoTime:
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                if (!happened.button.down)
                {
                    // With the last poll at 1000 ms, a release stamped 1030 ms is remembered and
                    // one at 1050 ms is not. The default has button 0, which no real button
                    // matches, so the next press counts.
                    released = happened.button.timestamp < polled + ShortFrame ? (happened.button.button, happened.button.timestamp) : default;
                }

                // The pointer moves first, so that the press or release happens where the click
                // was. Buttons beyond the third do no more than this.
                Input.ReportPointer(ToScreen(happened.button.x, happened.button.y));
                var button = happened.button.button switch { 1 => Key.MouseLeft, 2 => Key.MouseMiddle, 3 => Key.MouseRight, _ => Key.None };
                if (button != Key.None)
                {
                    Input.ReportKey(button, happened.button.down);
                }

                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // A flipped wheel reports its steps with the opposite sign; turning them back
                // gives both settings the same direction.
                var turned = happened.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -happened.wheel.y : happened.wheel.y;
                Input.ReportWheel(turned);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION
                or SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                ReportFinger(happened.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_SENSOR_UPDATE:
                MotionSensor.Report(happened.sensor);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                // Repeats are not filtered out, so a key held down reaches the text entry again
                // and again, as deleting or moving through text needs.
                if (KeyNames.Find(happened.key.key) is var key && key != Key.None)
                {
                    Input.ReportKey(key, happened.key.down);
                    if (happened.key.down)
                    {
                        TextEntry.ReportKey(key);
                    }
                }

                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                // The finished text takes the place of what was being composed, which therefore
                // goes first.
                TextEntry.ReportComposing("");
                TextEntry.ReportText(PtrToStringUTF8(happened.text.text) ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                TextEntry.ReportComposing(PtrToStringUTF8(happened.edit.text) ?? "");
                break;
            case SDL_EventType.SDL_EVENT_DID_ENTER_BACKGROUND:
                Frame.Suspend(true);
                break;
            case SDL_EventType.SDL_EVENT_WILL_ENTER_FOREGROUND:
                Frame.Suspend(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                anew = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                // Keys that are let go elsewhere are never reported.
                Input.ReportAllUp();
                break;
        }
    }

    private void ReportFinger(in SDL_TouchFingerEvent finger)
    {
        int width, height;
        // Fingers are reported as shares of the window from 0 to 1, so its size in window units is
        // needed before ToScreen can convert them.
        SDL_GetWindowSize(window, &width, &height);
        // Null means moved, neither pressed nor let go. A cancelled finger counts as let go, or
        // its touch would stay held.
        bool? pressed = finger.type switch
        {
            SDL_EventType.SDL_EVENT_FINGER_DOWN => true,
            SDL_EventType.SDL_EVENT_FINGER_MOTION => null,
            _ => false,
        };
        // Ids may start at 0, which is the mouse's.
        Input.ReportTouch((long)finger.fingerID + 1, ToScreen(finger.x * width, finger.y * height), pressed);
    }

    /// <summary>From the window's own units, counted from the upper left corner, to pixels of the game's picture.</summary>
    private Vector2 ToScreen(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(window);
        var (width, height) = Size;
        // The picture is centred across the window, and y is turned over. With a window of 2000 by
        // 1000 pixels, a screen width of 1600 and a density of 2, the point (300, 100) becomes
        // (600 - 200, 1000 - 200) = (400, 800).
        return new Vector2(x * density - (width - Screen.Width) / 2, height - y * density);
    }

    private void FollowTextField()
    {
        if (TextEntry.Field == textField)
        {
            return;
        }

        if (TextEntry.Field is { } field)
        {
            var density = SDL_GetWindowPixelDensity(window);
            var (width, height) = Size;
            // ToScreen backwards, where X and Y are the field's lower left corner, Z its width and
            // W its height. With the same window, (400, 700, 600, 100) gives x 300, y 100, w 300
            // and h 50.
            var area = new SDL_Rect
            {
                x = (int)((field.X + (width - Screen.Width) / 2) / density),
                y = (int)((height - field.Y - field.W) / density),
                w = (int)(field.Z / density),
                h = (int)(field.W / density),
            };
            SDL_SetTextInputArea(window, &area, 0);
            // Going from one field straight to another only moves the area; input is already on.
            if (textField == null)
            {
                SDL_StartTextInput(window);
            }
        }
        else
        {
            // With no field left, an unfinished composition is dropped as well.
            SDL_StopTextInput(window);
            TextEntry.ReportComposing("");
        }

        // Set last, because the check above needs the previous field.
        textField = TextEntry.Field;
    }
}
