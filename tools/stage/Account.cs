using System.Runtime.CompilerServices;
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>What windows find when somebody has logged in: game data and an account. There is no server, so what they ask for is answered by samples only.</summary>
internal static class Account
{
    /// <summary>Files name the game's components, which are known once its assembly is there.</summary>
    internal static void KnowGame() => RuntimeHelpers.RunModuleConstructor(typeof(App).Module.ModuleHandle);

    /// <summary>Each time anew, so that no window sees what the one before it did.</summary>
    internal static void LogIn()
    {
        ComputerBattle.loadTables();
        var context = ComputeContext.getInstance();
        context.begin();
        LocalProfile.load().logIn();
        context.fixedUpdate();
    }
}
