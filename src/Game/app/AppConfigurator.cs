namespace Ostrel.Game;

/// <summary>The player's settings for whoever must obey them. In a program that has none everything is off.</summary>
public static class AppConfigurator
{
    public static bool isBackgroundEnable() => AudioConfigurator.Current?.Background ?? false;

    public static bool isSoundEnable() => AudioConfigurator.Current?.Sound ?? false;

    public static bool isVOIPEnable() => AudioConfigurator.Current?.VOIP ?? false;

    /// <summary>From 1 for few to 3 for all.</summary>
    public static int getParticlesLevel() => Math.Clamp(AudioConfigurator.Current?.ParticlesLevel ?? AudioConfigurator.kMaxParticlesLevel, 1, AudioConfigurator.kMaxParticlesLevel);
}
