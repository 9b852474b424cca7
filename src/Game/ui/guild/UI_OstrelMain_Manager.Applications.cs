/*
 * Keeps the list of applicants in step with the server. askApplications fetches a page,
 * Applications brings it into the local list, and showApplications redraws what depends on that
 * list: rows, red dot, clear button and empty sign. Admitting and clearing change the list only
 * once the server has answered. Whoever changes applications has to call showApplications
 * afterwards, or dot and button go stale.
 */
namespace Ostrel.Game;

// Who wants to join: head and generals take them in one by one, or send all away.
public partial class UI_OstrelMain_Manager
{
    public SceneObject GoApply, CtlNoContent, applyRedToastDot;
    public RecordList GridApplyList;
    public Button SpriteClear;

    private readonly List<ApplicationPack> applications = [];

    /// <summary>The next applicant moves up below the finger.</summary>
    private SecondTap secondTap;

    /// <summary>The server says that somebody has applied, or has changed his mind.</summary>
    public void MessageTriggerRedDot() => askApplications(1, quietly: true);

    private ScrollViewDragHandler applicationPages => GridApplyList.Need<ScrollViewDragHandler>();

    private void askApplications(int page, bool quietly = false) => this.getApplications(page, Applications, quietly);

    private void Applications(GetGuildApplications.Answer answer)
    {
        applicationPages.TakePage(applications, answer.page, answer.applications ?? [], static application => application.playerid_);
        showApplications();
    }

    private void showApplications()
    {
        var isAny = applications.Count > 0;
        applyRedToastDot.Active = SpriteClear.Usable = isAny;
        CtlNoContent.Active = !isAny;
        GridApplyList.Fill(applications, static (ItemApplyShowInfo row, ApplicationPack application) => row.ShowApplyInfo(application),
            static application => application.playerid_);
    }

    private void admit(ApplicationPack application)
    {
        // The double-tap test stands first, so a dropped tap doesn't raise the toast that the
        // guild is full.
        if (secondTap.isDue || isFull())
        {
            return;
        }

        this.Ask(new AdmitToGuild(Lobby.Me, guildID, application.playerid_), _ => PermitJoinOstrelResponse(application.playerid_));
    }

    /// <summary>Tells the player so.</summary>
    private bool isFull()
    {
        var isFull = CurrOstrelPeople >= group.personsthr_;
        if (isFull)
        {
            hub.ToastInfo(Texts.Get("OstrelMainPerThr"));
        }

        return isFull;
    }

    private void PermitJoinOstrelResponse(long applicant)
    {
        // Removed by id, since the list may have been loaded again while the request was under
        // way.
        applications.RemoveAll(application => application.playerid_ == applicant);
        showApplications();
        secondTap.Expect();
        if (applications.Count == 0)
        {
            close(GoApply);
        }

        // The members have to be asked for again, as the admission has changed them.
        askMembers();
    }

    private void clearApplications() => UIManager.Ask(
        Texts.Get("guild.applications.clear.ask"),
        () => this.Ask(new ClearGuildApplications(Lobby.Me, guildID), () =>
        {
            // Runs only after the server's answer; until then the applicants stay in the list.
            applicationPages.FirstPageReset(applications);
            showApplications();
        }), "guild.applications.clear");
}
