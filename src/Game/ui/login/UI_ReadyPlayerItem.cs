namespace Ostrel.Game;

/// <summary>A player's place in the room before a battle.</summary>
public partial class UI_ReadyPlayerItem : Component
{
    public Image playerIco, vipFream;
    public Label userNick;

    /// <summary>He has arrived.</summary>
    public SceneObject goOnline;

    public PlayerInfoPack info;
    public long _playerId;
    public int myVipLv;

    /// <param name="icoName">Picture and frame, as players have them.</param>
    public void SetContent(string icoName, string nick, long playerId, int level, int vipLv)
    {
        (_playerId, myVipLv) = (playerId, vipLv);
        userNick.Text = Markup.Literal(nick);
        var players = VipInfoHelper.GetInstance();
        players.SetVipNameFontColor(vipLv, userNick, true, false, false);
        playerIco.Object.Active = vipFream.Object.Active = true;
        players.PlayerImageNameAndImageFrame(icoName, playerIco, vipFream, false);
    }
}
