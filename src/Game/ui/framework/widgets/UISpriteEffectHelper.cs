/*
 * Parses the text as a colour for the picture; a text that doesn't parse leaves the old colour.
 */
namespace Ostrel.Game;

/// <summary>Colours a picture by a text.</summary>
public static class UISpriteEffectHelper
{
    public static void SetUISpriteEffect(Image sprite, string uiSpriteColorString)
    {
        if (ColorHelper.ParseColor(uiSpriteColorString, out var colour))
        {
            sprite.Colour = colour;
        }
    }
}
