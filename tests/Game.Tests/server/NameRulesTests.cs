using Ostrel.Server;

namespace Ostrel.Game.Tests;

public class NameRulesTests
{
    [Theory]
    [InlineData(ClientInfo.English, "guest7", "Guest8")]
    [InlineData(ClientInfo.Chinese, "游客7", "游客8")]
    public void A_newcomer_is_called_a_guest_in_his_language_and_nobody_takes_that_name(byte language, string name, string another)
    {
        var rules = new NameRules([], []);
        Assert.Equal(name, NameRules.GuestName(7, language), ignoreCase: true);
        Assert.True(rules.Allows(name, 7));
        Assert.False(rules.Allows(another, 7));
    }
}
