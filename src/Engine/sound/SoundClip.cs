namespace Ostrel.Engine;

/// <summary>A sound to play: samples from -1 to 1, those of all channels for one moment next to each other.</summary>
public sealed class SoundClip : Asset
{
    /// <summary>What the engine mixes and records at, in samples a second. Clips of other rates play as well.</summary>
    public const int CommonRate = 48000;

    private static readonly Dictionary<string, SoundClip?> loaded = new();

    private readonly float[] samples;

    public int Channels { get; }
    public int Rate { get; }

    /// <summary>Counted in samples of one channel.</summary>
    public int Length => samples.Length / Channels;
    public float Seconds => (float)Length / Rate;

    /// <summary>Can be changed at any time, also while the clip plays.</summary>
    public Span<float> Samples => samples;

    static SoundClip() => Register(Find);

    /// <summary>Silence to be filled.</summary>
    public SoundClip(int length, int channels = 1, int rate = CommonRate) : this(new float[length * channels], channels, rate) { }

    /// <summary>Keeps the array.</summary>
    public SoundClip(float[] samples, int channels = 1, int rate = CommonRate)
    {
        if (channels is not (1 or 2) || rate <= 0 || samples.Length % channels != 0)
            throw new ArgumentException($"{samples.Length} samples in {channels} channels at {rate} a second make no clip");
        (this.samples, Channels, Rate) = (samples, channels, rate);
    }

    /// <summary>The packaged clip of that name, like "sounds/click", read when it is first asked for.</summary>
    public static SoundClip? Find(string name)
    {
        if (!loaded.TryGetValue(name, out var clip))
            loaded.Add(name, clip = Files.ReadAsset(name + ".wav") is { } content ? SoundFiles.Read(name, content) : null);
        return clip;
    }

    /// <summary>Makes a clip known that is no packaged file.</summary>
    public static void Add(SoundClip clip) => loaded[clip.Name] = clip;

    /// <summary>Reads changed files again.</summary>
    public static void Forget() => loaded.Clear();
}
