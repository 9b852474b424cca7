namespace Ostrel.Game;

/// <summary>A player who wants to be a friend, or could become one.</summary>
public class ItemFriendCard : Component
{
    public Image SpriteImage, SpriteImgFrame;
    public Label LabelName, labelTipText;
    public Button agree, refuse;

    /// <param name="note">As a label shows it.</param>
    public void ShowUI(string image, string name, int vip, string note)
    {
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(image, SpriteImage, SpriteImgFrame, false);
        NameLengthHelper.Show(LabelName, name);
        LabelName.Colour = VipInfoHelper.GetInstance().ColourOnPaper(vip);
        labelTipText.Text = note;
    }
}
