using System.Text;
using System.Text.Json;

namespace Ostrel.Game;

/// <summary>The player's switches for music, sounds and voices, kept in a file of their own. Trouble with the file never reaches who asks.</summary>
public sealed class AudioConfigurator
{
    private const string kAudioConfiguratorName = "audio.cfg";
    public const int kMaxParticlesLevel = 3;
    private const int kMinParticlesLevel = 1;

    private static readonly JsonSerializerOptions format = new() { IncludeFields = true };

    private static AudioConfigurator? kConfigurator_;

    private readonly ConfiguratorRoot impl_;

    private AudioConfigurator() => impl_ = readData();

    /// <summary>Hears whether music is on, whenever somebody sets it.</summary>
    public event Action<bool>? onBackgroundEvent;

    public static AudioConfigurator Instance => kConfigurator_ ??= new AudioConfigurator();

    /// <summary>None before somebody has asked for it: a program without sound never does.</summary>
    internal static AudioConfigurator? Current => kConfigurator_;

    public bool Background
    {
        get => impl_.background_;
        set
        {
            impl_.background_ = value;
            commitData(impl_);
            onBackgroundEvent?.Invoke(value);
        }
    }

    public bool Sound
    {
        get => impl_.sound_;
        set
        {
            impl_.sound_ = value;
            commitData(impl_);
        }
    }

    public bool VOIP
    {
        get => impl_.voip_;
        set
        {
            impl_.voip_ = value;
            commitData(impl_);
        }
    }

    /// <summary>From 1 to 3; anything else changes nothing.</summary>
    public int ParticlesLevel
    {
        get => impl_.level;
        set
        {
            if (value is >= kMinParticlesLevel and <= kMaxParticlesLevel)
            {
                impl_.level = value;
                commitData(impl_);
            }
        }
    }

    /// <summary>The next one who asks reads the file again.</summary>
    [NoCaller("for another description after the start")]
    internal static void forget() => kConfigurator_ = null;

    private static string path => PathManager.getPersistentPathName(kAudioConfiguratorName);

    private static ConfiguratorRoot readData()
    {
        try
        {
            if (!File.Exists(path))
            {
                ConfiguratorRoot settings = new();
                if (GetSettingsInfo.isThere)
                {
                    (settings.background_, settings.sound_, settings.voip_) =
                        (GetSettingsInfo.GetvolumeGroundMusic() > 0, GetSettingsInfo.GetvolumeEffectMusic() > 0, GetSettingsInfo.GetvolumeChat() > 0);
                    settings.level = Math.Clamp(GetSettingsInfo.GetQualityPaticle(), kMinParticlesLevel, kMaxParticlesLevel);
                }

                commitData(settings);
                return settings;
            }

            // Older versions wrote over a longer text and left its end behind the object.
            var reader = new Utf8JsonReader(File.ReadAllBytes(path));
            return JsonSerializer.Deserialize<ConfiguratorRoot>(ref reader, format) ?? new ConfiguratorRoot();
        }
        catch (Exception failure)
        {
            Logger.Log($"failed read audio configs.msg={failure.Message}");
            return new ConfiguratorRoot();
        }
    }

    private static void commitData(ConfiguratorRoot settings)
    {
        try
        {
            Files.Replace(path, Encoding.UTF8.GetBytes(JsonSerializer.Serialize(settings, format)));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Logger.Log($"failed to save audio configs.msg:{failure.Message}");
        }
    }

    /// <summary>The names and their order are those of the file.</summary>
    private sealed class ConfiguratorRoot
    {
        public bool background_ = true;
        public bool sound_ = true;
        public bool voip_ = true;
        public int level = 3;
    }
}
