/*
 * Fills a guild's card in up to two rounds. When the component starts, it shows what the
 * OstrelGloalData beside it holds, if anything. Later a caller such as OtherOstrelManager
 * overwrites that with the server's figures through ShowOstrelInfo and adds the place through
 * ShowRank.
 */
namespace Ostrel.Game;

/// <summary>How a guild stands: its badge, name, level, power and place.</summary>
public class ShowOstrelGlobalInfo : Component
{
    public Image Ostrelbadge;
    public Label OstrelName, level, exper, combat, rank, person;
    public ProgressBar SliderExp;

    public void ShowOstrelInfo(OstrelGlobalInfo guild)
    {
        Ostrelbadge.Picture = guild.badgepath_;
        OstrelName.Text = Markup.Literal(guild.name_);
        combat.Text = UIManager.amount(guild.combatpower_);
        person.Text = $"{guild.persons_}/{guild.personsthr_}";
        ShowLevel(guild, level, exper, SliderExp);
    }

    /// <summary>
    /// A missing pack and a rank of 0 or less both give the text for no place.
    /// </summary>
    public void ShowRank(RankOstrelInfoPack ranked) => rank.Text = ranked is { rank_: > 0 } ? $"{ranked.rank_}" : Texts.Get("rankNoIn");

    /// <summary>The guild's level, and how far the next one is.</summary>
    public static void ShowLevel(OstrelGlobalInfo guild, Label level, Label exper, ProgressBar slider)
    {
        level.Text = string.Format(Texts.Get("gameLevelLv"), guild.level_);
        exper.Text = $"{guild.experience_:N0}/{guild.experiencethr_:N0}";
        // The cast comes before the division: 150 of 600 is 0.25 here, but 0 in ints. A threshold
        // of 0 gives an empty bar.
        slider.Value = guild.experiencethr_ > 0 ? (float)guild.experience_ / guild.experiencethr_ : 0;
    }

    protected override void OnStarted()
    {
        if (Get<OstrelGloalData>()?.info is { } known)
        {
            ShowOstrelInfo(known);
        }
    }
}
