namespace Ostrel.Pack;

/// <summary>A finished model: as the game reads it, and unpacked for whoever draws it.</summary>
public sealed class Figure(string name, byte[] content)
{
    private readonly Lazy<Model> model = new(() => Model.Read(name, content));

    public byte[] Content => content;
    public string Hash { get; } = Store.HashOf(content);
    public Model Model => model.Value;
}
