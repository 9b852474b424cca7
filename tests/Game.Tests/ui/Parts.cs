namespace Ostrel.Game.Tests;

internal static class Parts
{
    /// <summary>A component of what lies at that path of a window. A test that looks for it fails when it is missing.</summary>
    internal static T Part<T>(this SceneObject window, string path)
        where T : Component => window.ChildByPath(path).Found(path).Need<T>();
}
