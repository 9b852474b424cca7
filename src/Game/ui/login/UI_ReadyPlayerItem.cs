namespace Ostrel.Game;

/// <summary>A seat in the room before a battle, or in the list of those whose battle loads.</summary>
public class UI_ReadyPlayerItem : Component
{
    public Image playerIco, vipFream;
    public Label userNick;

    /// <summary>Who sits there has arrived in the battle.</summary>
    public SceneObject goOnline;

    /// <summary>It stands on light ground.</summary>
    public bool onPaper;

    /// <summary>What an empty seat and one's own show; both may be missing.</summary>
    public SceneObject? emptyGo, meGo;
    public PlayerInfoPack? info;
    public UI_WndReadyControler? host;
    public byte position;

    private int vip;

    public void SetContent(string icoName, string nick, long playerId, int level, int vipLv)
    {
        vip = vipLv;
        NameLengthHelper.Show(userNick, nick);
        var players = VipInfoHelper.GetInstance();
        if (onPaper)
        {
            userNick.Colour = players.ColourOnPaper(vipLv);
        }
        else
        {
            players.SetVipNameFontColor(vipLv, userNick, true, false, false);
        }

        playerIco.Object.Active = vipFream.Object.Active = true;
        players.PlayerImageNameAndImageFrame(icoName, playerIco, vipFream, false);
        show(emptyGo, false);
        show(meGo, playerId == PlayerManager.player?.playerID);
    }

    public void ClearItemContent()
    {
        info = null;
        userNick.Text = "";
        playerIco.Object.Active = vipFream.Object.Active = false;
        show(emptyGo, true);
        show(meGo, false);
    }

    /// <summary>Invites somebody to an empty seat, or tells of who sits there.</summary>
    public void OnTapped()
    {
        if (host == null)
        {
            return;
        }

        if (info is { } player)
        {
            UIManager.ShowPlayerHintInfo(player.goodatmst_, 1, player.level_, player.name_, player.playerid_, player.power_, player.winrate_, player.mvplv_,
                player.troopslv_, player.killlv_, player.woodlv_, player.spiritlv_, player.image_, vip, false, 0, null);
        }
        else if (host.isInvitePinAlwaysDisabed)
        {
            UI_TolvManager._instance.ToastInfo(Texts.Get("readyInviteError_OwnerOnly"));
        }
        else if (!host.matchStartSend)
        {
            host.ShowReadyInvite(position);
        }
    }

    private static void show(SceneObject? part, bool visible)
    {
        if (part.Alive())
        {
            part.Active = visible;
        }
    }
}
