/*
 * Pins the exact output of small conversion and checking helpers: texts, numbers, hex, IPv4
 * addresses, daily times, word masking and identity numbers. Each test calls a helper with fixed
 * input and compares the result, so no test depends on another.
 */
namespace Ostrel.Game.Tests;

public class ConvertTests
{
    [Fact]
    public void Texts()
    {
        Assert.Equal("//u0041//u4E2D", ConvertHelper.ToUnicode("A中"));
        Assert.Equal("ab", ConvertHelper.filterCRLF("a\r\nb\n"));
        Assert.Equal("3,15,", ConvertUtil.convertIntArrayToString([3, 15]));
        Assert.Null(ConvertUtil.convertStrArrayToString(null));
        // The second argument caps how many bytes are written: 1 stops after 0x0A, and 9 is cut
        // down to the two bytes there are. The flag chooses capital letters.
        Assert.Equal("0a", ConvertUtil.getHexStr([0x0A, 0xFF], 1, false));
        Assert.Equal("0AFF", ConvertUtil.getHexStr([0x0A, 0xFF], 9, true));
    }

    [Theory]
    [InlineData("192.168.1.2", -1062731518)]
    [InlineData(" 127.0.0.1 ", 2130706433)]
    [InlineData("1.2.3", 0)]
    [InlineData("1.2.3.256", 0)]
    public void Addresses(string text, int address)
    {
        Assert.Equal(address, ConvertUtil.ipv4Str2Int(text));
        if (address != 0)
        {
            Assert.Equal(text.Trim(), ConvertUtil.ipv4Int2Str(address));
        }
    }

    [Theory]
    [InlineData(1, "05:00", "22:00", 2)]
    [InlineData(1, "23:50", "16:50", 3)]
    [InlineData(9, "23:30", "00:30", 4)]
    [InlineData(8, "23:30", "23:30", 3)]
    public void DailyTimesMoveToTheLocalZone(int zone, string china, string local, byte day)
    {
        var span = TimeSpan.Parse(china);
        byte counter = 3;
        // The input is UTC+8. At zone 1, 05:00 moves back seven hours to 22:00 of the day before,
        // so day 3 becomes 2.
        BJTimeAsStandardHelper.convert(ref span, ref counter, TimeSpan.FromHours(zone));
        Assert.Equal((TimeSpan.Parse(local), day), (span, counter));
    }

    [Fact]
    public void WordsAreMaskedInListOrder()
    {
        var text = "abcabc";
        Assert.True(new FilterWord(["bc", "", null]).filter(ref text, '*'));
        Assert.Equal("a**a**", text);
        text = "abcabc";
        // "abc" comes first and masks everything. With "bca" first the result would be "a***bc".
        new FilterWord(["abc", "bca"]).filter(ref text, '*');
        Assert.Equal("******", text);
        Assert.True(new FilterWord(["bc"]).check("abc"));
        Assert.False(new FilterWord(["bc"]).check("aBC"));
        Assert.False(new FilterWord(["bc"]).check(""));
        Assert.False(new FilterWord().check("abc"));
    }

    [Theory]
    [InlineData("11010519491231002X", true)]
    [InlineData("11010519491231002x", true)]
    [InlineData("110105194912310021", false)]
    [InlineData("11010519490230002X", false)]
    [InlineData("99010519491231002X", false)]
    [InlineData("1101051949123100", false)]
    [InlineData(null, false)]
    public void IdentityNumbers(string? number, bool isValid) => Assert.Equal(isValid, IdentityCardVerifier.verify18(number));

    [Fact]
    public void AgesCountCalendarYears()
    {
        // Born on the last day of the year, this person counts as 18 even before the birthday, as
        // only the years are subtracted.
        var born = $"110105{DateTime.Now.Year - 18}1231002X";
        Assert.True(IdentityCardVerifier.checkLegalAge(born, 18));
        Assert.False(IdentityCardVerifier.checkLegalAge(born, 19));
        Assert.False(IdentityCardVerifier.checkLegalAge("11010520050230002X", 0));
    }
}
