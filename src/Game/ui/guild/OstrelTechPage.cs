using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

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

    private static UI_TolvManager hub => UI_TolvManager._instance;

    public SciTechEachController? CardOf(byte type) => type switch
    {
        Experience => TechCards[0],
        Harvest => TechCards[1],
        Growth => TechCards[2],
        _ => null,
    };

    public void Ask(long ostrel)
    {
        ostrelID = ostrel;
        hub.Await(CmdId.OstrelMainOstrelTechsCmdId, ref hub.isOstrelTechsRes);
        OstrelAction.Instance.getOstrelTechs(ostrelID);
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
        Listen(() => ref OstrelDelegate.Instance.getOstrelTechsResponse, getOstrelTechsRes);
        foreach (var card in TechCards)
        {
            card.completed += () => Ask(ostrelID);
        }
    }

    private void getOstrelTechsRes(LinkedList<OstrelTechPack> ostreltechList, long contribution, OstrelPack ostrel)
    {
        if (!hub.Answered(CmdId.OstrelMainOstrelTechsCmdId, ref hub.isOstrelTechsRes) || ostreltechList == null)
        {
            return;
        }

        ShowUI(ostreltechList);
        var most = ostreltechList.FirstOrDefault(static tech => tech.type_ == Experience)?.maxlv_ ?? 0;
        LabelCurOstrelMaxLevel.Text = string.Format(Texts.Get("guild.studies.most"), ostrel.level_, most);
    }
}
