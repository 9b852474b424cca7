using System.Runtime.CompilerServices;

namespace Ostrel.Game;

internal static class ComponentRegistration
{
    /// <summary>Scene files name the game's components, whichever program loads them: the game, a tool or a test.</summary>
#pragma warning disable CA2255 // Nothing else is sure to run before the first scene is loaded.
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void Register()
    {
        ComponentTypes.Register(typeof(ComponentRegistration).Assembly);
        ComponentTypes.Register(typeof(Battle).Assembly);
    }
}
