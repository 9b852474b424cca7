/*
 * Fills a row from an application and keeps the pack in info. The row's marker gets the player's
 * id to follow, and person draws the rest, with online_ 0 passed as away.
 */
namespace Ostrel.Game;

/// <summary>Somebody who wants to join the guild.</summary>
public class ItemApplyShowInfo : Component
{
    public OstrelPerson person;

    public ApplicationPack info { get; private set; }

    public void ShowApplyInfo(ApplicationPack application)
    {
        info = application;
        Need<ItemApplyClickStyle>().Follow(application.playerid_);
        person.ShowUI(application.playername_, application.image_, application.viplv_, application.level_, application.combatpower_, application.online_ == 0);
    }
}
