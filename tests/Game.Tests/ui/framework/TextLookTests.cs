/*
 * Checks two readers of text: ColorHelper.ParseColor for colours and UISymbolLabel.withPictures
 * for emoticons.
 */
namespace Ostrel.Game.Tests;

public sealed class TextLookTests
{
    [Theory]
    [InlineData("#FFFFFF7C", 1f, 124 / 255f)]
    [InlineData("#000000", 0f, 1f)]
    [InlineData("FFFFFF", -1f, 0f)]
    [InlineData("#fffff", -1f, 0f)]
    [InlineData("#-1ffff", -1f, 0f)]
    public void A_colour_is_six_or_eight_digits(string text, float red, float alpha)
    {
        Assert.Equal(red >= 0, ColorHelper.ParseColor(text, out var colour));
        // A negative red marks a text that must be refused, so no colour is compared. 7C gives an
        // alpha of 124 / 255; six digits alone give 1.
        if (red >= 0)
        {
            Assert.Equal((red, alpha), (colour.X, colour.W));
        }
    }

    [Theory]
    [InlineData("hi #01", "hi [=#01]")]
    [InlineData("a#15#02b", "a[=#15][=#02]b")]
    [InlineData("##05 #16 #1a #00 #", "#[=#05] #16 #1a #00 #")]
    public void Emoticons_become_pictures(string text, string shown) => Assert.Equal(shown, UISymbolLabel.withPictures(text));
}
