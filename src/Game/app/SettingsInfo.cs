namespace Ostrel.Game;

/// <summary>What the player chose in the settings, as it is stored.</summary>
public record SettingsInfo(int particleCountQua, float volumeGroundMusic, float volumeEffectMusic, float volumeChat, float volumeVibrate);
