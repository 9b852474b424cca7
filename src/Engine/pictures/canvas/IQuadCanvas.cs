namespace Ostrel.Engine;

/// <summary>
/// Draws flat pictures over the scene, in the order of the calls. Points are pixels of the game's picture, from its lower left
/// corner. Quads in a row that share a texture cost one draw call together, whatever else differs between them.
/// </summary>
public interface IQuadCanvas
{
    int Width { get; }
    int Height { get; }

    /// <summary>
    /// Four vertices a quad, going around it. <paramref name="place"/> turns their points into pixels, so that quads can be
    /// kept while the thing that they show moves. No texture means plain colour.
    /// </summary>
    /// <param name="grey">Without colours, only as bright as they are.</param>
    void Draw(Texture? texture, ReadOnlySpan<QuadVertex> vertices, in Matrix3x2 place, float alpha, in ClipArea clip, bool grey = false);
}
