namespace Ostrel.Game;

/// <summary>The player's settings as numbers: the level of particles, and volumes from 0 to 1.</summary>
public sealed record SettingsInfo(int particleCountQua, float volumeGroundMusic, float volumeEffectMusic, float volumeChat, float volumeVibrate);
