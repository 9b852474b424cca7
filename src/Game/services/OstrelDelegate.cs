namespace Ostrel.Game;

/// <summary>Events of the player's own guild. A screen adds its method when it opens and removes it when it closes.</summary>
public class OstrelDelegate
{
    private static OstrelDelegate? ins_;

    /// <summary>The player has accepted an invitation. The account knows the guild by now.</summary>
    public Action? agreeJoinOstrelResponse;

    public static OstrelDelegate Instance => ins_ ??= new OstrelDelegate();
}
