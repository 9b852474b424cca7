namespace Ostrel.Game;

/// <summary>A member of the race team, or a place for one.</summary>
public class UI_RaceSeat : Component
{
    public Label nick, level;
    public Image avata, vipFrame;

    /// <summary>Shown with a member, and without one.</summary>
    public SceneObject taken, free;

    /// <summary>The founder's mark.</summary>
    public SceneObject createrFlag;

    public UI_RaceTeamMgr? host;

    public RaceMemberPack? member { get; private set; }

    public void Show(RaceMemberPack? player)
    {
        member = player;
        (taken.Active, free.Active) = (player != null, player == null);
        if (player == null)
        {
            return;
        }

        var vip = VipInfoHelper.GetInstance();
        vip.PlayerImageNameAndImageFrame(player.image_, avata, vipFrame, player.online_ == 0);
        nick.Colour = vip.ColourOnPaper(player.viplv_);
        NameLengthHelper.Show(nick, player.playername_);
        level.Text = string.Format(Texts.Get("gameLevelLv"), player.level_);
        createrFlag.Active = player.position_ == 1;
    }

    public void OnClick() => host?.onPlayerItemClick(this);
}
