/*
 * Checks which names the server accepts, calling NameRules and Words directly with no server or
 * store behind them. A refused text shows up as a thrown Refusal, whose code and message the tests
 * compare.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

public class NameRulesTests
{
    [Theory]
    [InlineData(ClientInfo.English, "guest7", "Guest8")]
    [InlineData(ClientInfo.Chinese, "游客7", "游客8")]
    public void A_newcomer_is_called_a_guest_in_his_language_and_nobody_takes_that_name(byte language, string name, string another)
    {
        // Both lists are empty, so only the rule about guest names can refuse here. Number 7 may
        // hold its own "guest7", but not the name that belongs to number 8.
        var rules = new NameRules([], []);
        Assert.Equal(name, NameRules.GuestName(7, language), ignoreCase: true);
        Assert.True(rules.Allows(name, 7));
        Assert.False(rules.Allows(another, 7));
    }

    /// <summary>The store lets both have their names. What is sent to one isn't the other's.</summary>
    [Theory]
    [InlineData("ann", "ANN", true)]
    [InlineData("j\u00f6rg", "J\u00d6RG", false)]
    [InlineData("ann@home", "ann`home", false)]
    [InlineData(null, "ann", false)]
    public void Names_are_told_apart_as_the_store_does(string? name, string other, bool areSame) => Assert.Equal(areSame, NameRules.IsAmong(["bob", name!], other));

    /// <summary>Guilds like to write their realm in brackets.</summary>
    [Fact]
    public void Whoever_writes_a_sign_that_nobody_may_use_hears_which()
    {
        // The text has 9 characters, well within 2 to 30, so only the sign can be the reason. Of
        // the two brackets the first is named.
        var refusal = Assert.Throws<Refusal>(static () => Words.Check("Owls [EU]", 2, 30));
        Assert.Equal((ErrorCodes.Ec_Exists_Bad_Word, "["), (refusal.Code, refusal.Message));
    }

    /// <summary>In Chinese one character would make a name.</summary>
    [Theory]
    [InlineData("云")]
    [InlineData("Owls of the North")]
    public void Whoever_writes_too_little_or_too_much_hears_how_much_it_may_be(string name)
    {
        // The names have 1 and 17 characters, one too few and one too many for 2 to 16.
        var refusal = Assert.Throws<Refusal>(() => Words.Check(name, 2, 16));
        Assert.Equal((ErrorCodes.Ec_Exists_Bad_Word, "2 16"), (refusal.Code, refusal.Message));
    }
}
