namespace Ostrel.Engine;

/// <summary>Names a field that holds listeners, for <see cref="Component.Listen"/>.</summary>
public delegate ref T EventField<T>() where T : Delegate;
