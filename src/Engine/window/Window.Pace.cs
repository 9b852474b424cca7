using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Ostrel.Engine;

// How soon one frame follows the other.
public sealed unsafe partial class Window
{
    private const float CommonRate = 60;

    /// <summary>
    /// Frames a second where no picture changes or nobody touches the game, and where none is seen: whatever happens behind the picture goes on.
    /// </summary>
    private const float RestingRate = 30, UnseenRate = 15;

    /// <summary>Some animations change the picture only with every second or third frame, and must not be slowed down between.</summary>
    private const int FramesBeforeRest = 20;

    /// <summary>So much more than the display shows, the wait for the display itself sets the pace, and two clocks don't get in each other's way.</summary>
    private const float Ahead = 1.25f;

    private int stillFrames;
    private bool driverWaits;

    /// <summary>Its user has put it away, or others cover it.</summary>
    private bool Unseen => !Hidden && Has(SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED);

    /// <summary>Pictures a second.</summary>
    private float DisplayRate
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            return mode == null || mode->refresh_rate <= 0 ? CommonRate : mode->refresh_rate;
        }
    }

    /// <summary>Waits for the next frame's time, counted from the beginning of this one.</summary>
    private void Rest(long begun)
    {
        if (Hidden || !Screen.VerticalSync)
        {
            return;
        }

        var seen = !Unseen;
        var rate = !seen || !Has(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) ? DisplayRate / 2
            : driverWaits ? DisplayRate * Ahead
            : DisplayRate;
        if (Left(begun, rate) is var left && left > TimeSpan.Zero)
        {
            SDL_DelayNS((ulong)left.TotalNanoseconds);
        }

        if (seen && ((stillFrames < FramesBeforeRest && !Camera.AllCalm) || Requests.Any))
        {
            return;
        }

        if (stillFrames == FramesBeforeRest)
        {
            NativeHeap.GiveAllBack();
        }

        // Whoever touches the game ends its rest.
        left = Left(begun, seen ? RestingRate : UnseenRate);
        if (left > TimeSpan.Zero)
        {
            SDL_WaitEventTimeout(null, (int)left.TotalMilliseconds);
        }
    }

    private static TimeSpan Left(long begun, float rate) => TimeSpan.FromSeconds(1 / rate) - Stopwatch.GetElapsedTime(begun);

    private bool Has(SDL_WindowFlags any) => (SDL_GetWindowFlags(window) & any) != 0;
}
