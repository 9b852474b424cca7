namespace Ostrel.Game;

/// <summary>
/// A client without a window: logs in at the game's servers, takes the next battle and plays its seat by the computer
/// player's rules. Servers are tried out with it. The game's state is the process's, so there is one to a process, and its
/// owner calls it once a logic frame, in the battle's own time.
/// </summary>
public sealed class NetworkPlayer
{
    /// <summary>The player only logs in.</summary>
    public const int NoBattle = 0;

    /// <param name="Login">None for a player whose owner logs in himself.</param>
    /// <param name="Rule">The seats' rule, such as <see cref="OstrelTable.OneAgainstOne"/>.</param>
    public sealed record Setup(LoginPack? Login, int Rule, OstrelDef.DifficultyLevel Level);

    public enum Stage
    {
        LoggingIn,
        Matching,
        Playing,

        /// <summary>The battle's report has come.</summary>
        Over,

        /// <summary>The server wants nothing of this player, or no more.</summary>
        Refused,
    }

    private readonly Setup setup;
    private readonly OstrelRobot robots = new();
    private DateTime clock = DateTime.Now;
    private int frames;

    /// <summary>The first round has begun, and the player isn't on the field yet.</summary>
    private bool isCalled;

    /// <summary>The server to use was chosen before, in <see cref="NetComManager"/>.</summary>
    public NetworkPlayer(Setup setup)
    {
        this.setup = setup;
        App._pvc = false;
        ComputeContext.getInstance().begin();
        App.robotTest = true;
        Battle.Current.robotClock = () => clock;
        var answers = new ComputeResponseListener();
        CommandLayer.Instance.setResponseListener(answers, answers);
        NetComManager.Instance.initNetCom();

        var screens = UIDelegate.Instance;
        screens.loginOK_ += takeAccount;
        screens.start_ += hearStart;
        screens.battleReport_ += endBattle;
        screens.kickOutPlayer_ += leaveGame;
        screens.playerLeave_ += leaveTable;
        screens.errorResponse += noteError;
        TeamDelegate.Instance.teamInfo += watchRoom;

        // Requests of an earlier login may still be waiting for a link.
        UIAction.Instance.clearAllCmdResend();
        if (setup.Login != null)
        {
            UIAction.Instance.userLogin(setup.Login);
        }
    }

    public Stage stage { get; private set; }

    /// <summary>What the server last refused, or why it did.</summary>
    public string refusal { get; private set; } = "";

    public Table? table => ComputeContext.battleManager.table;

    /// <summary>How the battle ended for each player; none before its end.</summary>
    public IReadOnlyCollection<ShowDownPack> report { get; private set; } = [];

    /// <summary>The battle as a record, once it is over; none when somebody has left it.</summary>
    public byte[]? record => Battle.Current.finishedRecord;

    /// <summary>One logic frame, and what the player does in it.</summary>
    public void update()
    {
        ComputeContext.getInstance().fixedUpdate();
        if (stage == Stage.Playing)
        {
            clock = clock.AddMilliseconds(1000.0 / FrameManager.kFixedFrameCount);
            foreach (var view in App.Instance.players)
            {
                view.readLogicMessages();
            }

            if (knowsField())
            {
                ServerHelper.Instance.robotUpdate();
            }
        }

        ComputeContext.battleManager.computerRcv.update();
        if (table is not { } battle)
        {
            return;
        }

        if (isCalled)
        {
            enterBattle(battle);
        }

        if (battle.roundInfo.step_ == (byte)CommandLayer.RoundStep.Showdown)
        {
            // The report waits in the scene for the fall of the king.
            Frame.Step(1f / FrameManager.kFixedFrameCount);
        }

        if (stage == Stage.Playing && ++frames % ComputerBattle.DropFrames == 0)
        {
            battle.dropViewMessages();
        }
    }

    /// <summary>Logs out, and takes the battle and the links down.</summary>
    public void end()
    {
        var screens = UIDelegate.Instance;
        screens.loginOK_ -= takeAccount;
        screens.start_ -= hearStart;
        screens.battleReport_ -= endBattle;
        screens.kickOutPlayer_ -= leaveGame;
        screens.playerLeave_ -= leaveTable;
        screens.errorResponse -= noteError;
        TeamDelegate.Instance.teamInfo -= watchRoom;
        App.Instance.gameOverLogic("network player", App.QuitMode.AppQuit);
        App.Instance.gameOverUI("network player");
        CommandLayer.Instance.setRequestListener(null);
        CommandLayer.Instance.setResponseListener(null, null);
        App.robotTest = false;
    }

    private void takeAccount(Player? player, int errorCode, PlayerLPack? login, long raceTeamID)
    {
        if (player == null)
        {
            refuse($"login refused with {errorCode}");
            return;
        }

        // A login that is repeated after a lost link changes nothing.
        if (stage == Stage.LoggingIn)
        {
            stage = Stage.Matching;
            if (setup.Rule == NoBattle)
            {
                return;
            }

            TeamAction.Instance.joinTeam(setup.Rule, (byte)ModelType.Personal, null, 0);
        }
    }

    private void hearStart(LevelInfo round, byte step) => isCalled |= stage == Stage.Matching && round.level == 1;

    private void enterBattle(Table table)
    {
        isCalled = false;
        SceneSwitcher.changeNow(table.is1V1Map ? SceneSwitcher.k1V1 : SceneSwitcher.k4V4);
        while (!KingLoad.loadOK)
        {
            Frame.Step(1f / FrameManager.kFixedFrameCount);
        }

        App.Instance.seatPlayers(table);
        var me = PlayerManager.player;
        me.robotLevel = setup.Level;
        var helper = ServerHelper.Instance;
        helper.lt = new OstrelTable();
        robots.addPlayer(helper.lt, me.playerID, me.position, setup.Rule, setup.Level);
        helper.ostrelRobot = robots;
        stage = Stage.Playing;
    }

    /// <summary>Who comes back hears what he has paid for before he sees it, and would build where it stands.</summary>
    private bool knowsField()
    {
        if (table is not { } battle || !battle.isBuilding())
        {
            return true;
        }

        var me = PlayerManager.player;
        var isEmpty = true;
        foreach (var monster in battle.monsters)
        {
            if (monster.isPlayerMonster && monster.builderPos == me.position && !monster.isSold)
            {
                isEmpty = false;
                var place = Table.placeOfReplacement(monster);
                robots.takeOver(me.playerID, monster.monsterID, monster.basicName, place.x, place.z, monster.level);
            }
        }

        return !isEmpty || me.troops == 0;
    }

    private void endBattle(LinkedList<ShowDownPack> players, byte allEscaped, long op, ShowDownTeamPack? team)
    {
        report = players;
        stage = Stage.Over;
    }

    private void leaveGame() => refuse("the account is in use elsewhere");

    /// <summary>Without a player the news is of the table itself. After the battle its report is on the way.</summary>
    private void leaveTable(Player? player, bool isGone)
    {
        if (player == null && stage == Stage.Playing && table?.roundInfo.step_ != (byte)CommandLayer.RoundStep.Showdown)
        {
            refuse("the server has ended the battle");
        }
    }

    private void noteError(int command, int errorCode, string text) => refusal = $"command {command} refused with {errorCode} {text}";

    private void refuse(string reason)
    {
        refusal = reason;
        stage = Stage.Refused;
    }

    /// <summary>Room news counts only while somebody watches the room.</summary>
    private static void watchRoom(TeamAction.TeamActionType type, TeamGroupPack team, RaceReadyInfoPack? race)
    {
    }
}
