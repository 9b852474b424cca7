/*
 * Sets a label's shadow, outline and letter colours from texts that ColorHelper.ParseColor reads.
 * The two methods that also colour the letters first pass the effect on to SetLabelEffectNoLabel.
 * Nothing is kept between calls.
 */
namespace Ostrel.Game;

/// <summary>Dresses labels by colours that stand as texts. A text that is no colour changes nothing.</summary>
public static class LabelEffectHelper
{
    /// <summary>A label of emoticons is dressed as a whole.</summary>
    public static void SetLabelEffect(Label label, LabelEffect effectStyle, string labelEffectColorString, float distanceX, float distanceY, string labelColorString)
    {
        SetLabelEffectNoLabel(label.Object.GetInAncestors<UISymbolLabel>()?.labelText ?? label, effectStyle, labelEffectColorString, distanceX, distanceY);
        if (ColorHelper.ParseColor(labelColorString, out var colour))
        {
            label.Colour = colour;
        }
    }

    /// <summary>With a colour for the letters' heads and one for their feet.</summary>
    [NoCaller("for names that fade from one colour into another")]
    public static void SetLabelEffectAddFade(Label label, LabelEffect effectStyle, string labelEffectColorString, float distanceX, float distanceY,
        string labelColorString, string labelColorFadeUp, string labelColorFadeDown)
    {
        SetLabelEffectNoLabel(label, effectStyle, labelEffectColorString, distanceX, distanceY);
        // The first text that parses wins: the fade's head, then the plain letter colour; failing
        // both, the label's present colour stays.
        var head = ColorHelper.ParseColor(labelColorFadeUp, out var up) || ColorHelper.ParseColor(labelColorString, out up) ? up : label.Colour;
        label.Colour = head;
        // The lower colour is a factor on the head's: head #ff0000 with feet #800000 gives red
        // 128/255, about 0.5. The floor of 0.01 prevents division by a channel of 0. Without a
        // colour for the feet the factor is 1.
        label.LowerColour = ColorHelper.ParseColor(labelColorFadeDown, out var down) ? down / Vector4.Max(head, new Vector4(0.01f)) : Vector4.One;
    }

    public static void SetLabelEffectNoLabel(Label label, LabelEffect effectStyle, string labelEffectColorString, float distanceX, float distanceY)
    {
        var distance = new Vector2(distanceX, distanceY);
        // Shadow and outline are both written each time, so a change of style clears the former
        // one. An outline has a single width, the larger distance: 1 and 2 give 2.
        label.Shadow = effectStyle == LabelEffect.Shadow ? distance : Vector2.Zero;
        label.Outline = effectStyle is LabelEffect.Outline or LabelEffect.Outline8 ? Math.Max(distanceX, distanceY) : 0;
        if (ColorHelper.ParseColor(labelEffectColorString, out var colour))
        {
            label.ShadowColour = label.OutlineColour = colour;
        }
    }
}
