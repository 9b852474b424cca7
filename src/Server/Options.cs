/*
 * Turns the command line into one immutable record from which the server is started. Parsing
 * begins with a full set of defaults and reads the arguments as pairs of name and value, each
 * valid pair replacing the record by a copy with one setting changed. The first pair that fits no
 * case ends it with null, and the caller then prints the usage text.
 */
using System.Net;

namespace Ostrel.Server;

/// <summary>What the command line says.</summary>
internal sealed record Options(IPEndPoint Listen, string? Certificate, string Data, int Referees, string? Restore = null, int Pace = 1)
{
    public const string Usage = """
        server [--listen ADDRESS:PORT]   127.0.0.1:8701; battles and downloads take the next two ports. Port 0 takes any three
               [--certificate FILE]      PKCS#12 or PEM with its key; needed for other machines to come in
               [--data FOLDER]           accounts and all that players own
               [--restore BACKUP]        before it starts, puts a backup in the place of the stored data: backup.db, or any copy of it
               [--referees N]            processes that compute the fights; by default one for two processors. 0 believes the players
               [--pace N]                its players are tools that play so many times as fast as people
        """;

    private static readonly IPEndPoint here = new(IPAddress.Loopback, 8701);

    /// <summary>None when the arguments make no sense.</summary>
    public static Options? Parse(string[] arguments)
    {
        // Half the processors, rounded up: 1 gives one referee, 5 give three, 8 give four.
        var options = new Options(here, null, Path.Combine(Device.DataFolder, "server"), (Environment.ProcessorCount + 1) / 2);
        for (var i = 0; i < arguments.Length; i += 2)
        {
            // A name without a value gets an empty one, which fails every guard below, so a
            // trailing "--data" yields null and no index error.
            var value = i + 1 < arguments.Length ? arguments[i + 1] : "";
            switch (arguments[i])
            {
                // The next two ports are used as well, so 65533 is the highest allowed. An address
                // without a port parses as port 0.
                case "--listen" when IPEndPoint.TryParse(value, out var address) && address.Port < ushort.MaxValue - 1:
                    options = options with { Listen = address };
                    break;
                case "--certificate" when value != "":
                    options = options with { Certificate = value };
                    break;
                case "--data" when value != "":
                    options = options with { Data = value };
                    break;
                case "--restore" when value != "":
                    options = options with { Restore = value };
                    break;
                case "--referees" when int.TryParse(value, out var referees) && referees >= 0:
                    options = options with { Referees = referees };
                    break;
                case "--pace" when int.TryParse(value, out var pace) && pace > 0:
                    options = options with { Pace = pace };
                    break;
                default:
                    return null;
            }
        }

        return options;
    }
}
