/*
 * Rebuilds a recorded battle from its bytes and steps it by hand. The constructor must log in,
 * start the record, enter the scene and finish loading before the players can be seated; after
 * that each fixedUpdate runs the logic first and then lets the views read its messages.
 */
namespace Ostrel.Game;

/// <summary>A record that is played back without a window.</summary>
public sealed class RecordedBattle : SteppedBattle
{
    /// <summary>Fails with an <see cref="InvalidDataException"/> for bytes that are no record.</summary>
    public RecordedBattle(byte[] bytes)
    {
        ComputeContext.getInstance().begin();
        LocalProfile.load().logIn();
        ComputeContext.getInstance().fixedUpdate();
        if (!Record.replay(bytes))
        {
            throw new InvalidDataException("the record can't be played");
        }

        var start = Record.Instance!.startInfo;
        // A record whose players sit only at positions 1 and 7 gets the 1V1 scene; one at position
        // 2, say, makes it 4V4.
        SceneSwitcher.changeNow(start.recPlayers.Exists(static player => player.position is not (1 or 7)) ? SceneSwitcher.k4V4 : SceneSwitcher.k1V1);
        while (!KingLoad.loadOK)
        {
            Frame.Step(1f / FrameManager.kFixedFrameCount);
        }

        // Lays the table.
        ComputeContext.getInstance().fixedUpdate();
        App.Instance.seatPlayers(table);
    }

    public override bool isOver => Record.Instance!.isOver;

    public override void fixedUpdate()
    {
        ComputeContext.getInstance().fixedUpdate();
        foreach (var view in App.Instance.players)
        {
            view.readLogicMessages();
        }

        if (++frame % DropFrames == 0)
        {
            PlayerControllerLogic.dropPendingViews();
        }
    }
}
