namespace Ostrel.Game;

// What the guild says of itself. Head and generals write it, soldiers read it.
public partial class UI_OstrelMain_Manager
{
    public InputField InputSlogan;
    public Label LabelSloganSolider;

    public void OnInputSubmit() => InputSlogan.HasFocus = false;

    /// <summary>What stands there afterwards is what everybody reads. Only Escape takes it back.</summary>
    public void OnSloganLeft()
    {
        if (group == null || Input.IsHeld(Key.Escape))
        {
            OstrelGlobalInfo();
            return;
        }

        // The field has room for several lines, a motto is a single one.
        var slogan = InputSlogan.Text.Trim().Replace('\n', ' ');
        if (slogan != (group.slogan_ ?? "") && !hub.IsRefused(ref slogan, InputSlogan))
        {
            this.Ask(new ChangeGuildSlogan(Lobby.Me, guildID, slogan), static _ => { });
        }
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
