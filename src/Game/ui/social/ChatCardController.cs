/*
 * Fills one row of the chat list from a card and keeps that card, so that taps run its open and
 * delete actions. ShowUI may be called again with the same or another card, and sets everything
 * the row shows anew.
 */
using System.Globalization;

namespace Ostrel.Game;

/// <summary>Shows a <see cref="ChatCardInfo"/>. Drawn to the left it uncovers the button that deletes it.</summary>
public class ChatCardController : Component
{
    public Image ImageCommonSprite, ImageFrame;
    public Label LabelTypeTitle, LabelContentSymbol, LabelTimeFirst, LabelCountFirst;
    public DragCardLeftToDelete slide;

    /// <summary>Where the title begins, without and with a line below it.</summary>
    private static readonly Vector2 alone = new(0.5f, 16), above = new(1, -12);

    private ChatCardInfo? Info;

    public void ShowUI(ChatCardInfo card)
    {
        // Keys are compared by reference, so only the very same key object keeps a drawn row open.
        // For another card it closes, lest the delete button stay uncovered for the wrong one.
        if (Info?.key != card.key)
        {
            slide.Close();
        }

        Info = card;
        slide.Enabled = card.delete != null;
        ImageFrame.Object.Active = card.isPlayer;
        if (card.isPlayer)
        {
            VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(card.image, ImageCommonSprite, ImageFrame, card.isAway);
        }
        else
        {
            (ImageCommonSprite.Picture, ImageCommonSprite.Grey) = (card.image, false);
        }

        LabelTypeTitle.Text = card.title;
        // VIP levels 4 to 10 have their colour even when the player is away; below that, being
        // away decides.
        LabelTypeTitle.Colour = VipInfoHelper.hasColour(card.vip) ? VipInfoHelper.GetInstance().ColourOnPaper(card.vip) : Styles.Colour(card.isAway ? "soft" : "ink");
        LabelTypeTitle.Need<Anchor>().Top = card.last == "" ? alone : above;
        LabelContentSymbol.Text = card.last;
        LabelTimeFirst.Text = card.time?.ToString("HH:mm", CultureInfo.InvariantCulture) ?? "";
        LabelCountFirst.Object.Active = card.count > 0;
        LabelCountFirst.Text = $"{card.count}";
    }

    public void OnTapped() => Info?.open();

    public void OnDeleteTapped() => Info?.delete?.Invoke();
}
