namespace Ostrel.Engine;

/// <summary>A component whose fields or operations name pictures or texts. Checks of template files ask it.</summary>
public interface INamesThings
{
    /// <summary>What is wrong with a name that the member gets; none when it exists, or when the member takes no names.</summary>
    string? Fault(string member, string name);
}
