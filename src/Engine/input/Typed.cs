namespace Ostrel.Engine;

/// <summary>Either a piece of text or a key, with what was held when it was pressed: a slow frame brings Ctrl+A and the next word at once.</summary>
public readonly record struct Typed(string Text, Key Key, bool WithControl = false, bool WithShift = false);
