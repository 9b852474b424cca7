namespace Ostrel.Game;

/// <summary>The studies of a guild, the own one or another.</summary>
public class OstrelTechPage : Component
{
    public const byte Experience = 1, Growth = 2, Harvest = 3;

    /// <summary>From the left: experience, harvest, growth.</summary>
    public SciTechEachController[] TechCards = [];

    /// <summary>How far this guild can bring them.</summary>
    public Label LabelCurOstrelMaxLevel;

    private long ostrelID;
    private Action<GetGuildTechs.Answer>? learned;

    public SciTechEachController? CardOf(byte type) => type switch
    {
        Experience => TechCards[0],
        Harvest => TechCards[1],
        Growth => TechCards[2],
        _ => null,
    };

    /// <param name="learned">Also hears of studies that are done later.</param>
    public void Ask(long ostrel, Action<GetGuildTechs.Answer>? learned = null)
    {
        (ostrelID, this.learned) = (ostrel, learned);
        ask();
    }

    public void ShowUI(IEnumerable<OstrelTechPack> techs)
    {
        foreach (var tech in techs)
        {
            CardOf(tech.type_)?.ShowUI(tech, ostrelID == PlayerManager.Instance.group?.id_);
        }
    }

    protected override void OnCreated()
    {
        foreach (var card in TechCards)
        {
            card.completed += ask;
        }
    }

    private void ask() => this.Ask(new GetGuildTechs(Lobby.Me, ostrelID), answer =>
    {
        learned?.Invoke(answer);
        if (answer.techs != null)
        {
            ShowUI(answer.techs);
            var most = answer.techs.FirstOrDefault(static tech => tech.type_ == Experience)?.maxlv_ ?? 0;
            LabelCurOstrelMaxLevel.Text = string.Format(Texts.Get("guild.studies.most"), answer.guild.level_, most);
        }
    });
}
