/*
 * Loads the packed word lists and checks them for use: the filter has to catch a bad word but
 * spare harmless ones, and the parts of random nicknames must be neither empty, too long nor
 * caught by the filter.
 */
namespace Ostrel.Game.Tests;

public class TextFilterReaderTests
{
    [Fact]
    public void The_packed_word_lists_are_read_and_hold_no_empty_word()
    {
        // The lists come from this asset, so it has to be loaded before getContent is called.
        AssetManager.Instance.loadNow(MonsterDefine.kTextFilterTypeName);

        var filter = new FilterWord(TextFilterReader.getContent(TextFilterReader.filterName).Found().Split('。'));
        Assert.True(filter.check("you BASTARD!"));
        // Harmless words that contain shorter rude ones, and a plain Chinese greeting.
        Assert.False(filter.check("a classic assassin from Scunthorpe; 你好，勇敢的骑士"));
        foreach (var list in new[] { TextFilterReader.firstNickName, TextFilterReader.secondNickName, TextFilterReader.firstNickEnglishName, TextFilterReader.secondNickEnglishName })
        {
            var parts = TextFilterReader.getContent(list).Found().Split('\n');
            Assert.True(parts.Length > 20);
            Assert.All(parts, part => Assert.False(part.Trim() == "" || filter.check(part)));

            // Two of them and a blank are a name of 16 letters at most.
            Assert.All(parts, part => Assert.InRange(part.Trim().Length, 1, list == TextFilterReader.firstNickEnglishName ? 8 : 7));
        }

        Assert.Null(TextFilterReader.getContent("nothing.txt"));
    }
}
