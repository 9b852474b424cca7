/*
 * Shows the account on the first of four pages that share one window, with turnTo switching
 * between them. OnCreated fills that page from what is already known, then asks the server quietly
 * and fills it again when the answer comes. SetCurrentUIPlayerInfo does the filling and also runs
 * after a saved change, so a new account value on the first page belongs there.
 */
namespace Ostrel.Game;

/// <summary>Who the player is and what he has done; he can change his picture, its frame and his name.</summary>
public partial class PlayerImageManager : UI_Window
{
    /// <summary>A line that has just begun can still be seen.</summary>
    private const float LeastProgress = 0.02f;

    /// <summary>A line to write in needs no more.</summary>
    private static readonly Vector2 nameSize = new(680, 430);

    public SceneObject FirstUIGo, SecondUIGo, ThirdUIGO, UpdateVipFrameUIGo;
    public Image SpriteFirstUIImage, SpriteFirstUIVipFrame, SpriteCombat, badgeSprite;
    public Label PlayerName, PlayerLevel, ComPower, LableVip, LabelVipLevel, winRate, totalBatLabel, MvpLabel, troopLabel, killLabel, woodLabel, spritLabel, PlayerId, labelOstrel;
    public ProgressBar SliderGo;

    /// <summary>What he has of what the next level takes.</summary>
    public Label experience;
    public GridLayout gridGoodMst;
    public SceneObject NoGoodMstGo;

    /// <summary>The back key closes the window from the first page only. The others have a way back of their own.</summary>
    public UI_WayOut cross;

    /// <summary>
    /// Read from the widget in OnCreated before the first turnTo. Were it read later, turnTo would
    /// already have set the window to a zero size.
    /// </summary>
    private Vector2 wholeSize;

    /// <summary>
    /// Looked up at each use, so a redraw after an answer reads whatever myPlayer holds by then.
    /// </summary>
    private static Player player => PlayerManager.myPlayer;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    private static VipInfoHelper vipHelper => VipInfoHelper.GetInstance();

    public void OnFirstWndCloseEffectFinish() => UI_PrefabMgr.setState(UISTATE.LOBBY, false);

    public void ShowFirstUI() => turnTo(FirstUIGo);

    protected override void OnCreated()
    {
        UpdateNameNeedDiamond.Text = UIManager.amount(hub.changenamediamond);
        SetCurrentUIPlayerInfo();
        // A missing list is treated as an empty one, which brings up NoGoodMstGo.
        var masters = PlayerManager.Instance.getMasterMonsters() ?? [];
        UIManager.showKinds(gridGoodMst, masters);
        NoGoodMstGo.Active = masters.Count == 0;
        wholeSize = Need<Widget>().Size;
        turnTo(FirstUIGo);

        // A battle that he has left can have ended meanwhile.
        this.Ask(new RefreshPlayer(Lobby.Me), _ => SetCurrentUIPlayerInfo(), quietly: true);
    }

    /// <summary>
    /// Expects one of the four pages listed here, with a parent that carries the effect. Another
    /// object would leave the four hidden. A new page must join the list, or it stays visible
    /// beside the others.
    /// </summary>
    private void turnTo(SceneObject page)
    {
        foreach (var other in new[] { FirstUIGo, SecondUIGo, ThirdUIGO, UpdateVipFrameUIGo })
        {
            other.Active = other == page;
        }

        cross.Enabled = page == FirstUIGo;
        // Set on every turn, so leaving the name page brings the full size back.
        Need<Widget>().Size = page == ThirdUIGO ? nameSize : wholeSize;
        page.Parent!.Need<EffectBkgInAndOut>().ShowEffectIn();
    }

    private void SetCurrentUIPlayerInfo()
    {
        vipHelper.PlayerImageNameAndImageFrame(player.avatarName, SpriteFirstUIImage, SpriteFirstUIVipFrame, false);
        NameLengthHelper.Show(PlayerName, player.playerName);
        vipHelper.SetVipNameFontColor(player.vipLv, PlayerName, true, false, false);
        PlayerLevel.Text = string.Format(Texts.Get("gameLevelLv"), player.level);
        ComPower.Text = UIManager.amount(player.power);
        UI_TolvManager.XunZhang(SpriteCombat, player.power);
        // At VIP level 0 this label is hidden, while LabelVipLevel still gets the text with a 0.
        LableVip.Object.Active = player.vipLv > 0;
        LableVip.Text = LabelVipLevel.Text = Texts.Get("LobbyVip").Replace("{0}", player.vipLv.ToString());
        winRate.Text = $"{player.winRate}%";
        totalBatLabel.Text = string.Format(Texts.Get("imageResouceTotalCombat"), player.winRate, UIManager.amount(player.wins + player.losts));
        (MvpLabel.Text, troopLabel.Text, killLabel.Text) = (UIManager.amount(player.mvpLv), UIManager.amount(player.troopsLv), UIManager.amount(player.killLv));
        (woodLabel.Text, spritLabel.Text) = (UIManager.amount(player.woodLv), UIManager.amount(player.spiritLv));
        PlayerId.Text = string.Format(Texts.Get("profile.number"), player.playerID);
        // The check on expthr also keeps the division from a zero divisor. The cast gives a
        // fraction: 50 of 200 fills 0.25 of the bar, while 0 of 200 shows LeastProgress.
        SliderGo.Value = player.exp < 1 || player.expthr < 1 ? LeastProgress : (float)player.exp / player.expthr;
        experience.Text = player.expthr < 1 ? "" : $"{UIManager.amount(player.exp)} / {UIManager.amount(player.expthr)}";
        showGuild(PlayerManager.Instance.group);
    }

    private void showGuild(OstrelPack? guild)
    {
        // A guild without a badge path gets the same icon as no guild at all, but in colour, since
        // the grey depends on the guild alone.
        badgeSprite.Picture = guild?.badgepath_ ?? "icon_guild";
        badgeSprite.Grey = guild == null;
        labelOstrel.Text = guild == null ? Texts.Get("imageToastOstrel") : Markup.Literal(guild.name_.Trim());
    }
}
