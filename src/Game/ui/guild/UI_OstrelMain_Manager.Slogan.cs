namespace Ostrel.Game;

// What the guild says of itself. Head and generals write it, soldiers read it.
public partial class UI_OstrelMain_Manager
{
    public InputField InputSlogan;
    public Label LabelSloganSolider;

    public void OnInputSubmit()
    {
        var slogan = InputSlogan.Text.Trim();
        if (slogan == (group.slogan_ ?? "") || hub.IsRefused(ref slogan, InputSlogan))
        {
            return;
        }

        InputSlogan.HasFocus = false;
        this.Ask(new ChangeGuildSlogan(Lobby.Me, guildID, slogan), static _ => { });
    }

    private void showSlogan()
    {
        LabelSloganSolider.Text = Markup.Literal(group.slogan_);
        if (!InputSlogan.HasFocus)
        {
            InputSlogan.Text = group.slogan_ ?? "";
        }
    }
}
