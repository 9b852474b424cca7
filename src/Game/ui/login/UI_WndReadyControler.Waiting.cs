using ModelType = Ostrel.ModelType;

namespace Ostrel.Game;

// How long it still takes.
public partial class UI_WndReadyControler
{
    private const int ContinueOrQuickStart = 3, YesAndNo = 0;

    /// <summary>No computer comes to a race, so its host is asked after these whether he waits on.</summary>
    private const int RaceWait = 60;

    /// <summary>
    /// The computer may come so many seconds after its time, as the server looks at the rooms once a second and its call takes a moment. Until then nobody
    /// is asked whether he waits on.
    /// </summary>
    private const int ComputerIsLate = 2;

    /// <summary>A race that can begin says so for a second at least.</summary>
    private const long LeastRaceMS = 1000;

    /// <summary>Milliseconds until the race team may begin.</summary>
    private long raceRemaining;
    private float firstWndWaitLblSec;
    private bool selfWaitForMatch, SelfWiatTimeoutMsgBoxShow;
    private float selfWaitForMatchTime;

    /// <summary>Whether he waits on.</summary>
    private UI_MessageBoxBtnHandler? waitQuestion;

    private int longestWait
    {
        get
        {
            if (mode == ModelType.Race && cachedTeam is { istrain_: 0 })
            {
                return RaceWait;
            }

            var limits = ComputeContext.scriptDataManager.comData?.jointeamwaitingsec_?.ToArray() ?? [];
            var at = ruleId switch { UI_Controler_Enter.RL_2V2 => 1, UI_Controler_Enter.RL_4V4 => 2, _ => 0 };
            return at < limits.Length ? limits[at] : 90;
        }
    }

    private void beginWait() => (selfWaitForMatch, selfWaitForMatchTime) = (true, 0);

    /// <summary>
    /// The battle has come, or the room has gone. The next screen would answer an open question with no, and that leads the player out of where
    /// he is by then.
    /// </summary>
    private void endWait()
    {
        selfWaitForMatch = false;
        waitAgain();
        if (waitQuestion.Alive())
        {
            waitQuestion.Object.ReleaseNow();
        }
    }

    private void takeRaceTimes(TeamGroupPack? team, RaceReadyInfoPack? raceInfo)
    {
        if (raceInfo == null)
        {
            raceRemaining = 0;
            return;
        }

        UIManager.getLobbyData().takeReadyTimes(raceInfo);
        var left = team?.istrain_ != 0 ? raceInfo.readytimeleft4train_ : raceInfo.readytimeleft_;
        raceRemaining = Math.Max(LeastRaceMS, raceRemaining <= 0 ? left : Math.Min(left, raceRemaining));
    }

    private void countRaceTime(float seconds)
    {
        // Once the host has begun the room tells how the search goes.
        if (raceRemaining <= 0 || selfWaitForMatch)
        {
            return;
        }

        raceRemaining = Math.Max(1, raceRemaining - (long)(seconds * 1000));
        if (raceRemaining >= LeastRaceMS)
        {
            lblWaiting.Text = string.Format(Texts.Get("SecRemaining"), raceRemaining / 1000);
            firstWndWaitLblSec = 0;
        }
        else
        {
            lblWaiting.Text = Texts.Get("ReadyWaitFinding") + dots(firstWndWaitLblSec);
            firstWndWaitLblSec += seconds;
        }
    }

    /// <summary>One more each second, up to three.</summary>
    private static string dots(float seconds) => new('.', (int)seconds % 3 + 1);

    private void countWait(float seconds)
    {
        if (!selfWaitForMatch || SelfWiatTimeoutMsgBoxShow)
        {
            return;
        }

        selfWaitForMatchTime += seconds;

        // His own battle is there at once. Only where it isn't he has to see that it is looked for.
        PvcWaiteWnd.Active |= IsCalledBack && selfWaitForMatchTime > 1;
        var left = longestWait - (int)selfWaitForMatchTime;
        if (left < -ComputerIsLate)
        {
            SelfWiatTimeoutMsgBoxShow = true;
            var canSwitch = mode is ModelType.Group or ModelType.Race && !IsInvitedHere();
            waitQuestion = UIManager.CreatMessageBox(true, Texts.Get(canSwitch ? "MatchWaitTooLong_GoFastReady" : "MatchWaitTooLong"),
                canSwitch ? SelfWaitTimeoutMsgBoxResult_GoFastReady : SelfWaitTimeoutMsgBoxResult, canSwitch ? ContinueOrQuickStart : YesAndNo);
            return;
        }

        var looking = Texts.Get("ReadyFindingGame") + dots(selfWaitForMatchTime);
        (pvcWaitLbl.Text, pvcWaitTimeLbl.Text) = (looking, TimeText.Minutes(Math.Max(0, left)));
        lblWaiting.Text = $"{looking}\n{pvcWaitTimeLbl.Text}" + (mode == ModelType.Group ? "\n" + Texts.Get("ready.computer") : "");
    }

    private void SelfWaitTimeoutMsgBoxResult(bool ok)
    {
        waitAgain();
        if (!ok)
        {
            OnLeaveBtnClicked();
        }
    }

    /// <summary>Who doesn't want to wait for his group any longer looks for a battle alone.</summary>
    private void SelfWaitTimeoutMsgBoxResult_GoFastReady(bool ok)
    {
        waitAgain();
        if (ok)
        {
            return;
        }

        Logger.Log("user confirmed switch to fast ready and clearAllCmdResend");
        joinTableFaileDataNeedSendToServer = null;
        UIAction.Instance.clearAllCmdResend();
        UIAction.Instance.leave();
        (UI_Controler_Enter.prevOperation, UI_Controler_Enter.ruleID, UI_Controler_Enter.saveTypeID) = ((int)ModelType.Personal, ruleId, ModelType.Personal);
        Setup(ruleId, ModelType.Personal, null);
    }

    private void waitAgain() => (SelfWiatTimeoutMsgBoxShow, selfWaitForMatchTime) = (false, 0);
}
