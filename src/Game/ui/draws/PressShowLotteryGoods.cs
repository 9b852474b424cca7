/*
 * A press looks the picture's name up among the player's monster basics: a match opens the
 * fighter's hint, any other name the item's.
 */
namespace Ostrel.Game;

/// <summary>Explains what a picture shows, a fighter or goods.</summary>
public class PressShowLotteryGoods : Component
{
    public Image longClickedSprite;

    public void OnPress()
    {
        var name = longClickedSprite.Picture;
        if (Array.Exists(ComputeContext.scriptDataManager.scriptData.playerMonsterBasics, kind => kind.name == name))
        {
            UIManager.OnShowBuildupMonsterHint(name);
        }
        else
        {
            // Both texts are keyed by the picture: "gem" would need "gemselfName" and
            // "gemdescription".
            UIManager.OnShowItemHint(Texts.Get(name + "selfName"), Texts.Get(name + "description"));
        }
    }
}
