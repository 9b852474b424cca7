namespace Ostrel.Engine;

/// <summary>Names a field that holds listeners, for <see cref="Subscriptions.Listen"/>.</summary>
public delegate ref T EventField<T>() where T : Delegate;
