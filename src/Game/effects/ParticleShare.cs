namespace Ostrel.Game;

/// <summary>How many particles of an effect show, as the player has chosen in the settings. Always the same ones, or they would flicker.</summary>
internal static class ParticleShare
{
    /// <summary>An effect of so few would lose what it is to tell.</summary>
    private const int Indispensable = 3;

    internal static float part => (float)AppConfigurator.getParticlesLevel() / AudioConfigurator.kMaxParticlesLevel;

    /// <summary>How many to emit, where an effect would emit so many.</summary>
    internal static int of(int all) => all <= Indispensable ? all : Math.Max(Indispensable, (int)(all * part));

    internal static bool shows(in Particle particle, int all) =>
        all <= Indispensable || particle.Seed % AudioConfigurator.kMaxParticlesLevel < AppConfigurator.getParticlesLevel();
}
