namespace Ostrel.Game;

/// <summary>Shows the guild that the player has just founded.</summary>
public class OstrelCreateSuccessShowInfo : Component
{
    public Image image;
    public Label LabelOstrelName;

    public void Show(OstrelPack founded)
    {
        image.Picture = founded.badgepath_;
        LabelOstrelName.Text = Markup.Literal(founded.name_);
        Object.Active = true;
    }
}
