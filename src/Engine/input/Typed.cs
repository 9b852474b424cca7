namespace Ostrel.Engine;

/// <summary>Either a piece of text or a key.</summary>
public readonly record struct Typed(string Text, Key Key);
