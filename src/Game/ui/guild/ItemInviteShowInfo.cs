/*
 * Fills a row from a player and keeps the pack in info. The flag from the caller decides which of
 * the two button objects is active, so exactly one shows.
 */
namespace Ostrel.Game;

/// <summary>A player without a guild, who can be invited.</summary>
public class ItemInviteShowInfo : Component
{
    public OstrelPerson person;
    public SceneObject GoBtnInvite, GoBtnHadInvite;

    public PlayerInfoPack info { get; private set; }

    public void ShowInviteInfo(PlayerInfoPack player, bool isInvited)
    {
        info = player;
        person.ShowUI(player.name_, player.image_, player.viplv_, player.level_, player.power_, isAway: false);
        (GoBtnInvite.Active, GoBtnHadInvite.Active) = (!isInvited, isInvited);
    }
}
