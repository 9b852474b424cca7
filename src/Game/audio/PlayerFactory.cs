/*
 * Turns a play mode into a new player for one sound name; each call that knows the mode builds
 * another player under the parent.
 */
namespace Ostrel.Game;

public static class PlayerFactory
{
    /// <summary>None for a way of playing that doesn't exist.</summary>
    public static IAudioPlayer? createPlayer(AudioPlayMode mode, string audioName, SceneObject parent) => mode switch
    {
        AudioPlayMode.k3DAudio => new AudioPlayer(audioName, parent),
        AudioPlayMode.k2DAudio => new UIAudioPlayer(audioName, parent),
        AudioPlayMode.kBackground => new BackgroundPlayer(audioName, parent),
        _ => null,
    };
}
