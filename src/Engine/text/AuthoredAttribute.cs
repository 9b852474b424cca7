namespace Ostrel.Engine;

/// <summary>
/// On a field that is not public, or on a property: scene files can set it and copies take it over, as with public fields.
/// On a class or struct: such records can stand in fields, and each copy gets its own.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class AuthoredAttribute : Attribute;
