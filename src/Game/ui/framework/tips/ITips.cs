namespace Ostrel.Game;

/// <summary>Some hints of a battle. They add their nodes to the one that is open in the builder.</summary>
public interface ITips : IDisposable;
