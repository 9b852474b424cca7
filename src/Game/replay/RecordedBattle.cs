namespace Ostrel.Game;

/// <summary>A record that is played back frame by frame, as fast as its owner calls; without a window it needs none.</summary>
public sealed class RecordedBattle : LogicObject
{
    /// <summary>Messages for a view that does not exist are thrown away this often.</summary>
    private const int DropFrames = 32;

    private int frames;

    /// <summary>Fails with an <see cref="InvalidDataException"/> for bytes that are no record.</summary>
    public RecordedBattle(byte[] bytes)
    {
        ComputeContext.getInstance().begin();
        LocalProfile.load().logIn();
        ComputeContext.getInstance().fixedUpdate();
        if (!Record.replay(bytes))
        {
            throw new InvalidDataException("the record has another version");
        }

        var start = Record.Instance.startInfo;
        SceneSwitcher.changeNow(start.recPlayers.Exists(static player => player.position is not (1 or 7)) ? SceneSwitcher.k4V4 : SceneSwitcher.k1V1);
        while (!KingLoad.loadOK)
        {
            Frame.Step(1f / FrameManager.kFixedFrameCount);
        }

        // Lays the table.
        ComputeContext.getInstance().fixedUpdate();
        App.Instance.seatPlayers(table);
    }

    public Table table => ComputeContext.battleManager.table;

    public bool isOver { get; private set; }

    public override void fixedUpdate()
    {
        ComputeContext.getInstance().fixedUpdate();
        foreach (var view in App.Instance.players)
        {
            view.readLogicMessages();
        }

        if (++frames % DropFrames == 0)
        {
            PlayerControllerLogic.dropPendingViews();
        }

        isOver |= Record.Instance.isOver;
    }

    public void end()
    {
        App.Instance.gameOverLogic("record", App.QuitMode.BattleEnd);
        App.Instance.gameOverUI("record");
    }
}
