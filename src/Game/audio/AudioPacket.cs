namespace Ostrel.Game;

/// <summary>The list of all sounds, as the packaged description holds it.</summary>
public sealed class AudioPacket : IDisposable
{
    public string Name { get; set; } = "";
    public string Version { get; set; } = "";
    [NoCaller("a description of sounds carries it for tools")]
    public int HashCode { get; set; }
    public AudioElement[]? Elements { get; set; }

    public void clenaup() => Elements = null;

    public void Dispose() => clenaup();
}
