namespace Ostrel.Game;

/// <summary>
/// A battle in which the computer plays every seat, from its seed to its end the same each time.
/// A view may look on, but changes nothing.
/// </summary>
public sealed class ComputerBattle : SteppedBattle
{
    /// <param name="Kind">Only for a plain player: the one fighter that it builds; none for whatever it can pay.</param>
    /// <param name="Equipment">The set that its heroes wear.</param>
    /// <param name="Grade">Of all six pieces.</param>
    /// <param name="WasTaught">Only for a plain player: it does what the guide shows.</param>
    public sealed record Side(OstrelDef.DifficultyLevel? Level, string? Kind = null, Equipment.EquipmentType Equipment = default, Equipment.EquipmentLevel Grade = default, bool WasTaught = false)
    {
        public static readonly Side Normal = new(OstrelDef.DifficultyLevel.Normal);
        public static readonly Side Plain = new((OstrelDef.DifficultyLevel?)null);
    }

    public sealed record Setup(bool FourAgainstFour, int Seed, Side West, Side East, bool Recorded = false);

    private const byte OneAgainstOne = 1;
    private const byte FourAgainstFour = 2;

    private readonly Setup setup;
    private readonly bool hasView;
    private readonly List<PlainPlayer> plainPlayers = [];
    private DateTime clock;

    public ComputerBattle(Setup setup, bool hasView)
    {
        this.setup = setup;
        this.hasView = hasView;
        begin();
    }

    public override bool isOver => table.roundInfo.step_ == (byte)CommandLayer.RoundStep.Showdown;

    /// <summary>The battle as a record, once it is over; none when it wasn't to be recorded.</summary>
    public byte[]? record => Battle.Current.finishedRecord;

    /// <summary>Reads the tables beside the program; once for the process.</summary>
    public static void loadTables()
    {
        ComputeContext.loadTables();
    }

    /// <summary>What the players do between two logic frames, and then the frame.</summary>
    public override void fixedUpdate()
    {
        if (!isOver)
        {
            frame++;
            clock = clock.AddMilliseconds(1000.0 / FrameManager.kFixedFrameCount);
            letPlayersAct();
        }

        ComputeContext.getInstance().fixedUpdate();
    }

    private void letPlayersAct()
    {
        foreach (var view in App.Instance.players)
        {
            view.readLogicMessages();
        }

        ServerHelper.Instance.robotUpdate();
        foreach (var player in plainPlayers)
        {
            player.update(table.roundInfo.step_);
        }

        if (!hasView && frame % DropFrames == 0)
        {
            table.dropViewMessages();
        }
    }

    public override void end()
    {
        base.end();
        ServerHelper.Instance.recordsBattles = true;
    }

    private void begin()
    {
        var random = new Random(setup.Seed);
        clock = new DateTime(2000, 1, 1).AddMilliseconds(random.Next(24 * 3600 * 1000));

        ComputeContext.getInstance().begin();
        Battle.Current.robotClock = () => clock;
        ServerHelper.Instance.seed(random.Next());
        ServerHelper.Instance.recordsBattles = setup.Recorded;
        App._pvc = true;
        App.robotTest = true;
        App.pvcDifficulty = setup.FourAgainstFour ? FourAgainstFour : OneAgainstOne;
        LocalProfile.load().logIn();
        ComputeContext.getInstance().fixedUpdate();
        if (PlayerManager.myPlayer == null)
        {
            throw new InvalidDataException("the game data can't be used; the log tells why");
        }

        SceneSwitcher.changeNow(setup.FourAgainstFour ? SceneSwitcher.k4V4 : SceneSwitcher.k1V1);
        while (!KingLoad.loadOK)
        {
            Frame.Step(1f / FrameManager.kFixedFrameCount);
        }

        PvcRequestListener.post(ServerHelper.PvcID.Join);
        ComputeContext.getInstance().fixedUpdate();
        App.Instance.seatPlayers(table);
        seatComputers();
    }

    /// <summary>Every seat is played by its side's rules, the local one too.</summary>
    private void seatComputers()
    {
        var helper = ServerHelper.Instance;
        var robots = new OstrelRobot();
        var rule = setup.FourAgainstFour ? OstrelTable.FourAgainstFour : OstrelTable.OneAgainstOne;
        foreach (var player in table.players)
        {
            if (player == null)
            {
                continue;
            }

            var side = player.eastOrWest == KingBattle.KingPos.West ? setup.West : setup.East;
            player.robotLevel = side.Level ?? OstrelDef.DifficultyLevel.Normal;
            player.robotEquipment = wornBy(side);
            player.buildMonsterNames = helper.getBuildMonsterNames(player, 0, 1);
            if (side.Level == null)
            {
                plainPlayers.Add(new PlainPlayer(helper.lt!, player, rule, side));
            }
            else
            {
                robots.addPlayer(helper.lt!, player.playerID, player.position, rule, player.robotLevel);
            }
        }

        helper.ostrelRobot = robots;
    }

    private static HeroEquipmentPack wornBy(Side side)
    {
        return new HeroEquipmentPack
        {
            helmet_ = piece(Equipment.EquipmentPosition.Helmet),
            ring_ = piece(Equipment.EquipmentPosition.Necklace),
            weapon_ = piece(Equipment.EquipmentPosition.Weapon),
            armor_ = piece(Equipment.EquipmentPosition.Armor),
            belt_ = piece(Equipment.EquipmentPosition.Belt),
            caliga_ = piece(Equipment.EquipmentPosition.Caliga),
        };

        int piece(Equipment.EquipmentPosition position) =>
            side.Equipment == default ? 0 : new Equipment { type = (byte)side.Equipment, level = (byte)side.Grade, position = (byte)position, name = "" }.getID();
    }
}
