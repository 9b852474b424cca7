namespace Ostrel.Engine;

/// <summary>There is no display, or nothing that can draw on it.</summary>
public sealed class WindowException(string message) : Exception(message);
