namespace Ostrel.Game;

/// <summary>A sound of the description as files name it.</summary>
public sealed class SoundName : Asset
{
    public int ID => AudioElement.idOf(Name);

    /// <summary>The game takes any name; the pack tool knows which ones the description holds.</summary>
    static SoundName() => Register(static name => new SoundName { Name = name });
}
