namespace Ostrel.Engine;

/// <summary>What particles move along with: the system's object, nothing, or another object.</summary>
public enum ParticleSpace { Local, World, Custom }
