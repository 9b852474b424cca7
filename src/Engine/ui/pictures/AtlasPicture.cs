namespace Ostrel.Engine;

/// <summary>
/// A picture of an atlas: its size in units, how wide its unstretched borders are (left, bottom, right, top), and for each
/// scale of the atlas page, left, top, width and height in pixels.
/// </summary>
public sealed record AtlasPicture(Vector2 Size, Vector4 Border, int[][] Places);
