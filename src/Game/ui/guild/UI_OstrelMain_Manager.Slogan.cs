namespace Ostrel.Game;

// What the guild says of itself. Head and generals write it, soldiers read it.
public partial class UI_OstrelMain_Manager
{
    public InputField InputSlogan;
    public Label LabelSloganSolider;

    /// <summary>The server didn't take it.</summary>
    private string? refusedSlogan;

    /// <summary>The field has room for several lines, a motto is a single one.</summary>
    private string writtenSlogan => InputSlogan.Text.Trim().Replace('\n', ' ');

    public void OnInputSubmit() => InputSlogan.HasFocus = false;

    /// <summary>What stands there afterwards is what everybody reads. Only Escape takes it back.</summary>
    public void OnSloganLeft()
    {
        var slogan = writtenSlogan;
        if (group == null || Input.IsHeld(Key.Escape) || slogan == refusedSlogan)
        {
            refusedSlogan = null;
            OstrelGlobalInfo();
            return;
        }

        if (slogan != (group.slogan_ ?? "") && !hub.IsRefused(ref slogan, InputSlogan))
        {
            this.Ask(new ChangeGuildSlogan(Lobby.Me, guildID, slogan), static _ => ToastTipMsgHelper.CloseToastWhenCloseWnd());
        }
    }

    /// <summary>What he has written stays, so that he needn't write it all again. If he leaves it as it is, the old one comes back.</summary>
    private void writeAnew()
    {
        refusedSlogan = writtenSlogan;
        InputSlogan.HasFocus = true;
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
