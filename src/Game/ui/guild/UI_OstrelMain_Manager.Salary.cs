using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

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
    }

    private void SetBtnSalaryState(byte cashSalaryFlag) => GoBtnCashGalary.Usable = cashSalaryFlag != SalaryTaken;

    private static void cashSalary()
    {
        hub.Await(CmdId.OstrelMainCashOstrelSalaryCmdId, ref hub.isOstrelMaincashGalaryRes);
        OstrelAction.Instance.cashOstrelSalary();
    }

    private void CashOstrelSalaryResponse(long spiritsoul, int salary)
    {
        if (!hub.Answered(CmdId.OstrelMainCashOstrelSalaryCmdId, ref hub.isOstrelMaincashGalaryRes))
        {
            return;
        }

        SetBtnSalaryState(SalaryTaken);
        if (spiritsoul > 0)
        {
            UI_TolvManager.ShowEffectContent("UsrAtlas_1", "jingpo", Texts.Get("jingposelfName"), salary, null);
        }
        else
        {
            hub.ToastInfo(Texts.Get("OstrelMainNoGalary"));
        }
    }
}
