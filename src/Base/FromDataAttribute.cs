namespace Ostrel;

/// <summary>
/// <see cref="JsonMapper"/> fills the fields of this class and of those derived from it. A text that leaves a field out which has neither a "?" nor a
/// value of its own is refused, so that nobody needs to ask whether it is there.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FromDataAttribute : Attribute;
