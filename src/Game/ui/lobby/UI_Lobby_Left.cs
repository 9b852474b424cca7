namespace Ostrel.Game;

/// <summary>Who the player is, and what he gets today.</summary>
public class UI_Lobby_Left : UI_LobbyBar
{
    public Label lblNick, lblPower, LabelVip;
    public Image PlayerImageSprite, SpriteVipFrame, XunZhangGo;

    /// <summary>The day's gift waits.</summary>
    public SceneObject giftDot;

    public void setLobbyNoUILeft()
    {
        if (PlayerManager.player is not { } player)
        {
            return;
        }

        lblNick.Text = Markup.Literal(player.playerName);
        var vip = VipInfoHelper.GetInstance();
        vip.SetVipNameFontColor(player.vipLv, lblNick, true, false, false);
        vip.PlayerImageNameAndImageFrame(player.avatarName, PlayerImageSprite, SpriteVipFrame, false);
        lblPower.Text = player.power.ToString("N0", System.Globalization.CultureInfo.InvariantCulture);
        UI_TolvManager.XunZhang(XunZhangGo, player.power);
        LabelVip.Text = Texts.Get("LobbyVip").Replace("{0}", player.vipLv.ToString());
    }

    /// <summary>What the player signs in for stays open until he closes it.</summary>
    public void GoSignUI()
    {
        UI_TolvManager._instance.IsToastSign = false;
        CorutinueState(UISTATE.DAILY_SIGN);
    }
}
