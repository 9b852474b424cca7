namespace Ostrel.Game;

/// <summary>A moving effect that takes its own particles along and lets a collector draw them.</summary>
public interface IMotionImitator
{
    /// <summary>Lets time pass for the effect's particles of one system.</summary>
    /// <param name="needDeltaPosition">The first system of a frame: the effect looks how far it has come.</param>
    /// <param name="particles">They stand first in it.</param>
    /// <returns>How many they are.</returns>
    int simulateParticle(int index, bool needDeltaPosition, ParticleSystem particleSystem, out Particle[] particles);
    Vector3 getPosition();
    Quaternion getRotation();
}
