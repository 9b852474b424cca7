namespace Ostrel.Game.Tests;

// One invites the other to a battle. Who wins it is chance: the one's first gold doesn't buy much.
internal sealed partial class Friend
{
    /// <summary>What he reads at its end.</summary>
    internal const string Won = "Victory!", Lost = "Defeat";

    private void inviteAndFight()
    {
        acceptFriend();
        openRoom(Guest);

        // Once the guest sits there the list makes way.
        press("Start the battle");
        until(static () => PlayedBattle.mayBuild);
        for (var card = 0; card < FirstFighters; card++)
        {
            hand.Drag(hud.btnCreatMonster[card].Object, new Vector2(Screen.Width * (0.4f + 0.06f * card), Screen.Height / 2));
        }

        fight();
        press("Play again");
        until(static () => buttonThatSays("Start the battle") != null);
    }

    private void followAndLose()
    {
        askToBeFriends(Host);
        acceptInvitation();
        fight();
        press("Lobby");
        until(static () => UI_PrefabMgr.getCurState() == UISTATE.LOBBY);
    }

    /// <summary>Time flies while nothing is drawn.</summary>
    private void fight()
    {
        until(static () => UI_PrefabMgr.isBattle() != null);
        window.Draws = false;
        until(static () => reads("Continue"));
        window.Draws = true;
        press("Continue");
        until(static () => reads(Won) || reads(Lost));
        Console.WriteLine(reads(Won) ? Won : Lost);
    }
}
