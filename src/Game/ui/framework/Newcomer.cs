namespace Ostrel.Game;

/// <summary>How far a new player is since he logged in. The names that screens use stand in <see cref="UIManager"/>.</summary>
internal sealed class Newcomer
{
    public bool enteredBattle, noviceGainedTag;
    public bool novicePacksStateInLogin, oldNovicePacksStateInLogin;

    /// <summary>The guided battle was started once more from the choice of modes.</summary>
    public bool isClickGuildBtn;

    /// <summary>He came without an account.</summary>
    public bool guestLogin;

    /// <summary>A first login is followed by the question for a name.</summary>
    public bool showSetNick;

    /// <summary>The beginner's gift, until it is shown.</summary>
    public List<Goods>? gift;
}
