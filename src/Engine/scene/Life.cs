using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Engine;

public static class Life
{
    /// <summary>False for null and for whatever was destroyed; may be asked from any thread.</summary>
    public static bool Alive([NotNullWhen(true)] this SceneObject? thing) => thing is { Gone: false };
    public static bool Alive([NotNullWhen(true)] this Component? thing) => thing is { Gone: false };
}
