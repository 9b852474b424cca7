namespace Ostrel.Engine;

/// <summary>Names a field that holds listeners, if anybody listens, for <see cref="Subscriptions.Listen"/>.</summary>
public delegate ref T? EventField<T>() where T : Delegate;
