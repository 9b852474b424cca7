namespace Ostrel.Game;

// Each member's spirit souls of the day, and the way to what members give.
public partial class UI_OstrelMain_Manager
{
    private const byte SalaryTaken = 1;

    public GxController gxController;
    public Button GoBtnCashGalary;

    /// <summary>The window of the contributions has closed: with them the guild and the member have grown.</summary>
    public void OnContributed()
    {
        gxController.Object.Active = false;
        askMembers();
        if (GoRoots[TechTab].Active)
        {
            // A higher level opens more of them.
            askStudies();
        }
    }

    private void SetBtnSalaryState(byte cashSalaryFlag) => GoBtnCashGalary.Usable = cashSalaryFlag != SalaryTaken;

    private void cashSalary() => this.Ask(new CashGuildSalary(Lobby.Me, guildID), CashOstrelSalaryResponse);

    private void CashOstrelSalaryResponse(CashGuildSalary.Answer answer)
    {
        SetBtnSalaryState(SalaryTaken);
        if (answer.spiritSouls > 0)
        {
            UI_TolvManager.ShowEffectContent("UsrAtlas_1", "jingpo", Texts.Get("jingposelfName"), answer.salary, null);
        }
        else
        {
            hub.ToastInfo(Texts.Get("OstrelMainNoGalary"));
        }
    }
}
