namespace Ostrel.Game;

/// <summary>Who the player is, and what he gets today.</summary>
public class UI_Lobby_Left : UI_LobbyBar
{
    public Label lblNick, lblPower, LabelVip;

    /// <summary>What is unlocked goes by it.</summary>
    public Label level;
    public Image PlayerImageSprite, SpriteVipFrame, XunZhangGo;

    /// <summary>The day's gift waits.</summary>
    public SceneObject giftDot;

    /// <summary>Gifts of others wait that were not opened.</summary>
    public SceneObject packets;

    /// <summary>Where the way to the races stands.</summary>
    public SceneObject raceBtn;

    private (int level, int power, int vip) shown;

    public void setLobbyNoUILeft()
    {
        if (PlayerManager.player is not { } player)
        {
            return;
        }

        shown = (player.level, player.power, player.vipLv);
        lblNick.Text = Markup.Literal(player.playerName);
        var vip = VipInfoHelper.GetInstance();
        vip.SetVipNameFontColor(player.vipLv, lblNick, true, false, false);
        vip.PlayerImageNameAndImageFrame(player.avatarName, PlayerImageSprite, SpriteVipFrame, false);
        level.Text = string.Format(Texts.Get("gameLevelLv"), player.level);
        lblPower.Text = UIManager.amount(player.power);
        UI_TolvManager.XunZhang(XunZhangGo, player.power);
        UI_TolvManager.SpriteAnimationXunZhang(XunZhangGo.Picture, XunZhangGo);
        LabelVip.Text = Texts.Get("LobbyVip").Replace("{0}", player.vipLv.ToString());
    }

    public void GoNewYearRedPacket() => UI_Controler_Lobby._instance?.GoNewYearRedPacket();

    protected override void OnEnabled() => showRaces();

    /// <summary>Whoever leaves a battle is here before the server has said what it brought him.</summary>
    protected override void OnUpdate()
    {
        if (PlayerManager.player is { } player && (player.level, player.power, player.vipLv) != shown)
        {
            setLobbyNoUILeft();
        }

        // His team can be gone while he stands here.
        showRaces();
    }

    /// <summary>
    /// Races are offered in Chinese, and when the server has opened them to the player. Whoever was invited into a team finds back to it in any
    /// language.
    /// </summary>
    private void showRaces()
    {
        var races = UIManager.getLobbyData();
        raceBtn.Active = races.isRaceEnabled && UIManager.novicePacksStateInLogin && (Texts.Language == UIManager.CnLang || races.raceTeamID != 0);
        if (raceBtn.Active && raceBtn.GetInTree<UI_LobbyRaceBtn>() == null)
        {
            UI_PrefabMgr.getPrefab(WND.RACE_BTN_IN_LOBBY).Copy(parent: raceBtn);
        }
    }

    /// <summary>What the player signs in for stays open until he closes it.</summary>
    public void GoSignUI()
    {
        UI_TolvManager._instance.IsToastSign = false;
        CorutinueState(UISTATE.DAILY_SIGN);
    }
}
