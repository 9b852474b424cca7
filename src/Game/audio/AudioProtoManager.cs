namespace Ostrel.Game;

/// <summary>Clips out of the bundle of sounds, by name.</summary>
public static class AudioProtoManager
{
    /// <summary>Gets the clip later, or none when it is missing.</summary>
    public static void loadAudioWithAsync(string protoName, Action<SoundClip?> onCompleted) =>
        AssetManager.Instance.loadProtoAsync(MonsterDefine.kAudioTypeName, protoName, onCompleted);

    [NoCaller("for sounds that can't wait; today's load beside the game")]
    public static SoundClip? getProtoClone(string protoName)
    {
        var clip = AssetManager.Instance.getProtoClone<SoundClip>(MonsterDefine.kAudioTypeName, protoName);
        if (clip == null)
        {
            Logger.Log($"failed to get audio clip proto.Name={protoName}");
        }

        return clip;
    }
}
