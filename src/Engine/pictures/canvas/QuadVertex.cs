namespace Ostrel.Engine;

/// <summary>
/// Texture coordinates go from 0 to 1 from the texture's lower left corner. The colour is 0xAABBGGRR and not premultiplied.
/// </summary>
public record struct QuadVertex(Vector2 Position, Vector2 Texture, uint Colour)
{
    public static uint Pack(Vector4 colour)
    {
        var bytes = Vector4.Clamp(colour, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return (uint)bytes.X | (uint)bytes.Y << 8 | (uint)bytes.Z << 16 | (uint)bytes.W << 24;
    }
}
