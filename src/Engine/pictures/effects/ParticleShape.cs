namespace Ostrel.Engine;

/// <summary>Where particles begin and where they fly: along the object's forward direction, spread by an angle, or outwards.</summary>
public enum ParticleShape { Cone, Ball, Ring }
