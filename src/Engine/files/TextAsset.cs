namespace Ostrel.Engine;

/// <summary>A packaged file as it is.</summary>
public sealed class TextAsset : Asset
{
    public byte[] Bytes = [];

    static TextAsset() => Register(name => Files.ReadAsset(name) is { } bytes ? new TextAsset { Name = name, Bytes = bytes } : null);
}
