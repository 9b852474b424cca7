namespace Ostrel.Engine;

/// <summary>Where a drawn letter lies on its page, and in pixels from the letter's origin; no page for blanks.</summary>
internal readonly record struct GlyphPicture(Texture? Page, Area Part, float Left, float Bottom, float Width, float Height);
