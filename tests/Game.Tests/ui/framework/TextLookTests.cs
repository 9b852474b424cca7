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
        if (red >= 0)
        {
            Assert.Equal((red, alpha), (colour.X, colour.W));
        }
    }

    [Theory]
    [InlineData("hi #01", "#01 at 2")]
    [InlineData("a #01#15b#02", "#01 at 1, #15 at 4, #02 at 8")]
    [InlineData("#16 #1a #00 #", "")]
    [InlineData("##05 #011", "#05 at 1, #01 at 4")]
    public void Emoticons_are_found_by_the_letters_before_them(string text, string found) =>
        Assert.Equal(found, string.Join(", ", UISymbolLabel.findCodes(text).Select(code => $"{code.picture} at {code.letter}")));
}
