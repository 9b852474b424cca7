namespace Ostrel.Engine;

/// <summary>A scene or template file that can't be used, with everything that is wrong in it: file, line and name.</summary>
public sealed class SceneFileException(IReadOnlyList<string> problems) : Exception(string.Join('\n', problems))
{
    public IReadOnlyList<string> Problems => problems;
}
