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
    /// <summary>Guilds like to write their realm in brackets.</summary>
    [Fact]
    public void Whoever_writes_a_sign_that_nobody_may_use_hears_which()
    {
        var refusal = Assert.Throws<Refusal>(static () => Words.Check("Owls [EU]", 2, 30));
        Assert.Equal((ErrorCodes.Ec_Exists_Bad_Word, "["), (refusal.Code, refusal.Message));
    }
}
