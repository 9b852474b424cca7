namespace Ostrel;

/// <summary>Nobody in the game calls this. Whoever begins to takes the mark away.</summary>
/// <param name="reason">Why it stays.</param>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property)]
public sealed class NoCallerAttribute(string reason) : Attribute
{
    public string Reason => reason;
}
