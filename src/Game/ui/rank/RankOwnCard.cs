namespace Ostrel.Game;

/// <summary>The player's own place, or that of his guild.</summary>
public class RankOwnCard : Component
{
    public Label place, level, power;

    /// <summary>In place of the number.</summary>
    public SceneObject noPlace;
    public SceneObject player, guild, noGuild;
    public Image avatar, frame, badge;
    public RankPlayerName playerName;
    public Label guildName;

    /// <summary>Medal and power, which find their places when it comes into sight.</summary>
    public SceneObject tally;

    /// <summary>A medal for the power one has; an arrow for what one has won today.</summary>
    public Image medal;

    /// <summary>Another ranking was asked for, and his place there isn't known. Who he is stays, or it would blink with each tab.</summary>
    public void Clear()
    {
        turnTo(player.Active ? player : null);
        place.Object.Active = tally.Active = false;
    }

    /// <param name="mine">None for a player who isn't in the ranking.</param>
    public void ShowPlayer(RankPlayerInfoPack? mine, UI_RankManager.RankType type)
    {
        var me = PlayerManager.myPlayer;
        turnTo(player);
        showPlace(mine?.rank_ ?? 0);
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(me.avatarName, avatar, frame, false);
        playerName.ShowUI(me.playerName, me.vipLv);
        level.Text = string.Format(Texts.Get("gameLevelLv"), mine?.level_ ?? me.level);

        var isRise = type == UI_RankManager.RankType.POWCATSOAR;
        var shown = mine?.power_ ?? (isRise ? 0 : me.power);
        power.Text = UIManager.amount(shown);
        if (isRise)
        {
            medal.Picture = "icon_up";
        }
        else
        {
            UI_TolvManager.XunZhang(medal, shown);
        }
    }

    /// <param name="mine">None for a player without a guild, and for a guild that isn't in the ranking.</param>
    public void ShowGuild(RankOstrelInfoPack? mine)
    {
        if (mine == null || mine.rank_ == 0)
        {
            turnTo(noGuild);
            return;
        }

        var own = PlayerManager.Instance.group;
        turnTo(guild);
        showPlace(mine.rank_);
        badge.Picture = own?.badgepath_ ?? mine.badgepath_;
        NameLengthHelper.Show(guildName, own?.name_ ?? mine.name_);
        level.Text = string.Format(Texts.Get("gameLevelLv"), mine.level_);
        power.Text = UIManager.amount(mine.power_);
        UI_TolvManager.XunZhang(medal, mine.power_);
    }

    private void turnTo(SceneObject? shown)
    {
        foreach (var part in new[] { player, guild, noGuild })
        {
            part.Active = part == shown;
        }

        noPlace.Active = false;
        place.Object.Active = level.Object.Active = tally.Active = shown != null && shown != noGuild;
    }

    private void showPlace(int rank)
    {
        place.Text = rank > 0 ? $"{rank}" : "";
        noPlace.Active = rank < 1;
    }
}
