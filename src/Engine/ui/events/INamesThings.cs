namespace Ostrel.Engine;

/// <summary>A component whose fields name pictures or texts. Checks of template files ask it.</summary>
public interface INamesThings
{
    /// <summary>What is wrong with the name in that field; none when it exists.</summary>
    string? Fault(string field);
}
