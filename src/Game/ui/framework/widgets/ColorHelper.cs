using System.Globalization;

namespace Ostrel.Game;

/// <summary>Colours as texts, "#rrggbb" or "#rrggbbaa", and those of equipment.</summary>
public static class ColorHelper
{
    /// <summary>Of the frames around equipment, by its level.</summary>
    private static readonly string[] levels = ["#027f11ff", "#027f11ff", "#0056f0ff", "#8c07d5ff", "#f38e00ff"];

    /// <summary>Anything else is no colour, and changes nothing.</summary>
    public static bool ParseColor(string colorValue, out Vector4 retColor)
    {
        retColor = default;
        if (colorValue is not { Length: 7 or 9 } || colorValue[0] != '#'
            || !uint.TryParse(colorValue.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
        {
            return false;
        }

        if (colorValue.Length == 7)
        {
            bits = bits << 8 | 0xff;
        }

        retColor = new Vector4(bits >> 24, bits >> 16 & 0xff, bits >> 8 & 0xff, bits & 0xff) / 255;
        return true;
    }

    public static void setLevelFrame(int level, Image iconFrame)
    {
        if (level >= 0 && level < levels.Length)
        {
            UISpriteEffectHelper.SetUISpriteEffect(iconFrame, levels[level]);
        }
    }
}
