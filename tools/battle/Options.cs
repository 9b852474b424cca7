/*
 * Turns the command line into an unchangeable record, and the names of sides into computer
 * players. Parse takes the arguments in pairs of name and value, and each pair yields a changed
 * copy of the options. What it doesn't understand ends in an ArgumentException whose message says
 * what was wrong. West and East stay text: Parse only checks them through ToSide, and whoever sets
 * up a battle calls ToSide again for the player itself.
 */
namespace Ostrel.Battles;

/// <summary>What the command line asks for.</summary>
public sealed record Options
{
    /// <summary>
    /// Nothing ties this text to the code: an option added to the switch in Parse has to be
    /// described here by hand.
    /// </summary>
    public const string Usage = """
        battle [--map 1v1|4v4] [--seed N] [--rounds N] [--west SIDE] [--east SIDE]
               [--pictures DIR [--lines on]] [--details on] [--save FILE] [--compare FILE] [--many N] [--weigh KIND|race:N|all] [--record FILE]
        battle --table on [--map 1v1|2v2|4v4] [--west SIDE] [--east SIDE] [--many N]
        battle --replay FILE [--compare FILE] [--pictures DIR] [--details on]
        battle --compare FILE --with FILE
        battle --diary BATTLES,...
        battle --orders fighter:KIND,creep:KIND,food,lumber
        battle --run SCENARIO[:VALUE],... [--server HOST:PORT [--name NAME]]
        battle --server HOST:PORT [--name NAME] [--map 1v1|2v2|4v4] [--west SIDE] [--pace N] [--record FILE] [--offline ROUND] [--seats N [--trouble on]]

          SIDE        idiot, easy, normal or hard: the computer's own rules; plain: builds what it can pay;
                      plain:KIND: builds that fighter only; taught: does what the guide shows, too;
                      behind any of them +blood.gold or the like: its heroes wear that whole set
          --pictures  the field from above, every 10 seconds of battle
          --lines     on: the pictures show how units find their ways, and how fighters would cross their build areas
          --details   on: a line a side for every step: what stands, what leaked, how the king fares
          --save      keeps the run, unit by unit
          --compare   plays against a kept run and names the first difference
          --with      the other kept run; at a server, --save names a folder that takes a run for each fight of the seat
          --record    keeps the battle as players keep theirs, once it is over
          --replay    plays such a record; against the kept run of its battle it names the first difference
          --diary     players live through two weeks at a server of their own, with so many battles each day, "4,3" for four and three in turn:
                      what they have in the evenings, and from where, when they do what the daily tasks ask and when they don't
          --orders    gives them at the beginning of a battle, and tells what each costs or why it fails
          --run       runs what stands in src/Game/pvc/scenarios, or any other TYPE.METHOD, in a battle that begins or at a server:
                      CreateMonsterTest:1_kulou, KingRec.test, NetTest
          --rounds    ends the battle after so many; otherwise it lasts until a king falls
          --seeds     plays a battle of each, "1,2,3", one after the other
          --many      plays N seeds from both sides, or 2N when both are equal, and tells how the battles went
          --table     on: at a game server's table, in its time but as fast as it computes: the server's own computer players play,
                      who see less of a fight than those of a practice, and its referee judges; seeds don't count
          --weigh     what a fighter is worth for its gold, "all" for every final form: how much more of its strength an army
                      keeps against waves and against another army, in percent, with a third of its gold in that kind;
                      "gold" is an army that is a tenth dearer, "race:1" one of nothing but that race's final forms
          --pace      plays so many times as fast as people do; all seats of a battle need the same, and their server, too
          --server    takes a seat in the next battle there, under that name; a certificate's fingerprint may follow
                      after a blank
          --offline   loses its link for ten seconds in that round's fight
          --seats     takes so many seats, a process each, and compares what they see of each fight
          --trouble   on: one of them is slow, one loses its link, and two of eight are killed and come back
        """;

    public string Map { get; init; } = "1v1";
    /// <summary>
    /// False for 2v2 as well, so a battle set up by this flag alone would take it for 1v1. Parse
    /// therefore lets 2v2 through only with a server or a table.
    /// </summary>
    public bool FourAgainstFour => Map == "4v4";
    public int Seed { get; init; } = 1;
    /// <summary>
    /// Empty when none were named; Seed stays apart from it and keeps its own value.
    /// </summary>
    public int[] Seeds { get; init; } = [];
    /// <summary>
    /// The last round that is played: Match goes on while the current round isn't above it.
    /// </summary>
    public int Rounds { get; init; } = 100;
    public string West { get; init; } = "normal";
    public string East { get; init; } = "normal";
    /// <summary>
    /// True only for the word "on"; any other value leaves it off without complaint. The same holds
    /// for Lines, Table and Trouble.
    /// </summary>
    public bool Details { get; init; }
    public string? Pictures { get; init; }
    public bool Lines { get; init; }
    public string? Save { get; init; }
    public string? Compare { get; init; }
    public string? With { get; init; }
    public string? Record { get; init; }
    public string? Replay { get; init; }
    /// <summary>
    /// 0 means that it wasn't asked for. Number refuses 0, so nobody can give it by hand; the same
    /// goes for Offline and Seats.
    /// </summary>
    public int Many { get; init; }
    public bool Table { get; init; }
    public string? Weigh { get; init; }
    /// <summary>
    /// Null when no diary is wanted. Here alone 0 may be given, for a day without battles: "4,0"
    /// becomes 4 and 0, and the Diary goes through them in turn.
    /// </summary>
    public int[]? Diary { get; init; }
    public string? Orders { get; init; }
    public string? Run { get; init; }
    public string? Server { get; init; }
    /// <summary>
    /// 1 is the pace of people; only whole multiples can be given, so nothing plays slower.
    /// </summary>
    public int Pace { get; init; } = 1;
    public int Offline { get; init; }
    public int Seats { get; init; }
    public bool Trouble { get; init; }
    /// <summary>
    /// The process id keeps apart several players started on one machine without names.
    /// </summary>
    public string Name { get; init; } = "player" + Environment.ProcessId;

    public static Options Parse(string[] arguments)
    {
        var options = new Options();
        // Two steps at a time, as each option has a value, even those that are just on.
        for (var i = 0; i < arguments.Length; i += 2)
        {
            // Reached without a value only by the last argument: in "--seed 7 --lines" the third
            // has no fourth, and the message names --lines.
            var value = i + 1 < arguments.Length ? arguments[i + 1] : throw new ArgumentException(arguments[i] + " needs a value");
            // Each arm copies the options as they are so far, so of an option given twice the last
            // counts: "--seed 1 --seed 2" leaves 2. Names must match exactly, in lower case.
            options = arguments[i] switch
            {
                "--map" => value is "1v1" or "2v2" or "4v4" ? options with { Map = value } : throw new ArgumentException("no map is called " + value),
                "--seed" => options with { Seed = Number(value) },
                "--seeds" => options with { Seeds = [.. value.Split(',').Select(Number)] },
                "--rounds" => options with { Rounds = Number(value) },
                "--west" => options with { West = Checked(value) },
                "--east" => options with { East = Checked(value) },
                "--details" => options with { Details = value == "on" },
                "--lines" => options with { Lines = value == "on" },
                "--pictures" => options with { Pictures = value },
                "--save" => options with { Save = value },
                "--compare" => options with { Compare = value },
                "--with" => options with { With = value },
                "--record" => options with { Record = value },
                "--replay" => options with { Replay = value },
                "--many" => options with { Many = Number(value) },
                "--table" => options with { Table = value == "on" },
                "--weigh" => options with { Weigh = value },
                "--diary" => options with { Diary = [.. value.Split(',').Select(static battles => battles == "0" ? 0 : Number(battles))] },
                "--orders" => options with { Orders = value },
                "--run" => options with { Run = value },
                "--server" => options with { Server = value },
                "--pace" => options with { Pace = Number(value) },
                "--offline" => options with { Offline = Number(value) },
                "--seats" => options with { Seats = Number(value) },
                "--trouble" => options with { Trouble = value == "on" },
                "--name" => options with { Name = value },
                _ => throw new ArgumentException("unknown: " + arguments[i]),
            };
        }

        // Checked after all pairs, as --map may stand before the --server or --table that allows
        // it.
        return options is { Map: "2v2", Server: null, Table: false } ? throw new ArgumentException("two play against two at a server") : options;
    }

    /// <summary>
    /// Splits at the first plus sign. "hard+blood.gold" gives the player "hard" and the worn
    /// "blood.gold", which must have exactly one dot between set and grade; both are matched
    /// without regard to case. Without a plus the whole name is the player, and his equipment stays
    /// as ToPlayer leaves it.
    /// </summary>
    public static ComputerBattle.Side ToSide(string name) => name.Split('+', 2) switch
    {
        [var player, var worn] => worn.Split('.') is [var set, var grade]
            && Enum.TryParse<Equipment.EquipmentType>(set, true, out var type) && Enum.TryParse<Equipment.EquipmentLevel>(grade, true, out var level)
            ? ToPlayer(player) with { Equipment = type, Grade = level }
            : throw new ArgumentException("no equipment is called " + worn),
        _ => ToPlayer(name),
    };

    /// <summary>
    /// Splits at the first colon, and only "plain" may have something behind it: "plain:KIND"
    /// builds that kind, "easy:KIND" matches no arm and throws. The kind itself isn't checked here.
    /// "plain" and "taught" must be in lower case, while a difficulty may be written in any.
    /// </summary>
    private static ComputerBattle.Side ToPlayer(string name) => name.Split(':', 2) switch
    {
        ["plain"] => ComputerBattle.Side.Plain,
        ["taught"] => ComputerBattle.Side.Plain with { WasTaught = true },
        ["plain", var kind] => new ComputerBattle.Side(null, kind),
        [var level] when Enum.TryParse<OstrelDef.DifficultyLevel>(level, true, out var known) => new ComputerBattle.Side(known),
        _ => throw new ArgumentException("no player is called " + name),
    };

    /// <summary>
    /// Called for the exception alone: a wrong name fails while the command line is read, not when
    /// the battle is set up. The text is returned as it came, since the record keeps text.
    /// </summary>
    private static string Checked(string side)
    {
        ToSide(side);
        return side;
    }

    /// <summary>
    /// For counts that make no sense at 0. "0", "-3" and "x" are refused, and so is "3000000000",
    /// which doesn't fit an int; the message repeats what was typed.
    /// </summary>
    private static int Number(string text) => int.TryParse(text, out var number) && number > 0 ? number : throw new ArgumentException("not a number above 0: " + text);
}
