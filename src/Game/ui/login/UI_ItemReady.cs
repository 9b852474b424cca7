namespace Ostrel.Game;

/// <summary>A row for somebody who can be invited; its button does so at once.</summary>
public class UI_ItemReady : Component
{
    public Label nick, lv, score;
    public Button btn;
    public Label lblBtn;

    /// <summary>Why he can't be asked, in the button's place.</summary>
    public Label lblAway;
    public Image ico, vipFream, splCbtIcon;

    private ReadyInviteInfo info;
    private Action<ReadyInviteInfo> invite = static _ => { };

    /// <param name="invited">He has been asked; that can be done again.</param>
    public void ShowUI(ReadyInviteInfo info, bool invited, Action<ReadyInviteInfo> invite)
    {
        (this.info, this.invite) = (info, invite);
        NameLengthHelper.Show(nick, info.playerName);
        nick.Colour = VipInfoHelper.GetInstance().ColourOnPaper(info.vip);
        lv.Text = string.Format(Texts.Get("gameLevelLv"), info.level);
        score.Text = UIManager.amount(info.combatPower);
        UI_TolvManager.XunZhang(splCbtIcon, info.combatPower);
        var here = info.online is ReadyInviteInfo.Online or ReadyInviteInfo.InBattle;
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(info.imageName, ico, vipFream, !here);
        btn.Usable = btn.Object.Active = info.IsOnlineAndCanInvite;
        btn.Object.Need<Image>().Grey = invited;
        lblAway.Object.Active = !info.IsOnlineAndCanInvite;
        lblAway.Text = lblBtn.Text = Texts.Get(info switch
        {
            { IsOnlineAndCanInvite: true } => invited ? "ReadyInvitedBtn" : "ReadyInviteBtnOnline",
            { online: ReadyInviteInfo.Online } => "ReadyInviteVersionError",
            { online: ReadyInviteInfo.InBattle } => "ReadyInviteBtnGaming",
            _ => "ReadyInviteBtnOffline",
        });
    }

    public void OnInviteTapped() => invite(info);
}
