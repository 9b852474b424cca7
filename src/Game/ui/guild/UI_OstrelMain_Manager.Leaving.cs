/*
 * Takes the player out of the guild, or ends it when he is its only member; one LeaveGuild request
 * serves both.
 */
using OstrelRank = Ostrel.OstrelRank;

namespace Ostrel.Game;

// The way out of the guild. With its last member the guild ends.
public partial class UI_OstrelMain_Manager
{
    public Label LabelExit;

    private bool isJieSan => CurrOstrelPeople == 1;

    private void showExit() => LabelExit.Text = Texts.Get(isJieSan ? "guild.dissolve" : "guild.leave");

    private void exit()
    {
        // A head with 4 others is turned away; alone, he passes and gets the question about
        // dissolving.
        if (palyerPos == OstrelRank.ArmyCommander && !isJieSan)
        {
            hub.ToastInfo(Texts.Get("OstrelMainHeadCannotExit"));
            return;
        }

        var (question, deed) = isJieSan ? ("guild.dissolve.ask", "guild.dissolve") : ("MsgBoxExitOstrelConfirm", "guild.leave");
        UIManager.Ask(Texts.Get(question), OnExitOstrelConfirmMsgBoxResult, deed);
    }

    private void OnExitOstrelConfirmMsgBoxResult(bool ok)
    {
        if (ok)
        {
            // Set before the request, so it already holds when the answer arrives.
            hub.OstrelIsSelfLeave = true;
            this.Ask(new LeaveGuild(Lobby.Me, guildID), static () => UI_PrefabMgr.setState(UISTATE.OSTREL_CREATE, false));
        }
    }
}
