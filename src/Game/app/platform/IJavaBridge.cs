namespace Ostrel.Game;

/// <summary>The Java side of a phone, through which partners' plugins are reached. A desktop has none.</summary>
public interface IJavaBridge
{
    /// <summary>What plugins get first: the phone's window of the game.</summary>
    object Activity { get; }

    /// <summary>The game's, as stores know it.</summary>
    string PackageName { get; }

    bool HasClass(string javaClass);

    /// <summary>Calls a static method. Plugins call back on threads of their own.</summary>
    T Call<T>(string javaClass, string method, params object[] arguments);
}
