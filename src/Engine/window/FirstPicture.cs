using SDL;
using static SDL.SDL3;

namespace Ostrel.Engine;

/// <summary>
/// Fills a new window by way of the window system alone: the first picture drawn with the graphics card has to wait for its
/// driver, or, where there is no card, for a whole compiler.
/// </summary>
internal static unsafe class FirstPicture
{
    /// <summary>False where the window system itself draws with the graphics card.</summary>
    public static bool Show(SDL_Window* window, Texture picture)
    {
        if (SDL_GetCurrentVideoDriver() != "x11")
        {
            return false;
        }

        SDL_SetHint("SDL_FRAMEBUFFER_ACCELERATION", "0");
        var surface = SDL_GetWindowSurface(window);
        if (surface == null)
        {
            return false;
        }

        fixed (byte* pixels = picture.Pixels)
        {
            var source = SDL_CreateSurfaceFrom(picture.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, (nint)pixels, picture.Width * 4);
            SDL_SetSurfaceBlendMode(source, SDL_BlendMode.SDL_BLENDMODE_NONE);
            var scale = Math.Max((float)surface->w / picture.Width, (float)surface->h / picture.Height);
            SDL_Rect part = new() { w = (int)(surface->w / scale), h = (int)(surface->h / scale) };
            (part.x, part.y) = ((picture.Width - part.w) / 2, (picture.Height - part.h) / 2);
            SDL_BlitSurfaceScaled(source, &part, surface, null, SDL_ScaleMode.SDL_SCALEMODE_LINEAR);
            SDL_DestroySurface(source);
        }

        var shown = (bool)SDL_UpdateWindowSurface(window);
        SDL_DestroyWindowSurface(window);
        return shown;
    }
}
