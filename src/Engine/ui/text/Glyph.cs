namespace Ostrel.Engine;

/// <summary>A character as its font shows it; lengths are shares of the font size.</summary>
internal readonly record struct Glyph(FontFace? Face, ushort Id, float Advance, Vector2 Offset, bool Blank);
