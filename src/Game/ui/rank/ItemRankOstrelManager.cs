/*
 * Fills a guild's row in the ranking; the button to apply is only for a player without a guild who
 * hasn't applied to this one, while the applied mark depends on the application alone.
 */
namespace Ostrel.Game;

/// <summary>A guild in the ranking.</summary>
public class ItemRankOstrelManager : Component
{
    public RankPlaceBadge place;
    public Image image;
    public Label ostrelName, LabelLevel, power, person;
    public SceneObject GoBtnApply, GoApplied;

    /// <summary>It is the player's own guild.</summary>
    public SceneObject mine;

    /// <summary>
    /// Null until the first ShowUI, in spite of its type.
    /// </summary>
    public RankOstrelInfo Info { get; private set; }

    public void ShowUI(RankOstrelInfo info)
    {
        Info = info;
        var guild = info.guild;
        // For a player without a guild the right side is null, so no row is marked as his.
        mine.Active = guild.id_ == PlayerManager.Instance.group?.id_;
        place.ShowUI(guild.rank_);
        image.Picture = guild.badgepath_;
        NameLengthHelper.Show(ostrelName, guild.name_);
        LabelLevel.Text = string.Format(Texts.Get("gameLevelLv"), guild.level_);
        person.Text = $"{guild.persons_}/{guild.personsthr_}";
        power.Text = UIManager.amount(guild.power_);
        (GoBtnApply.Active, GoApplied.Active) = (!info.isApplied && PlayerManager.Instance.group == null, info.isApplied);
        UI_OstrelCreate_Manager.ShowWhetherOpen(GoBtnApply, guild.persons_, guild.personsthr_, guild.joinlevel_);
    }
}
