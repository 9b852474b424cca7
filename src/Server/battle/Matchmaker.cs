using KingPos = Ostrel.KingBattle.KingPos;
using Mode = Ostrel.ModelType;

namespace Ostrel.Server;

/// <summary>Brings rooms that look for a battle of the same kind to one table. Where players are missing for long, the computer plays.</summary>
internal sealed class Matchmaker(Sessions sessions, BattleService battles, Economy economy, Node compute)
{
    private const byte Matched = 2;

    private readonly TimeSpan patience = TimeSpan.FromSeconds(economy.Battle.ComputersAfterSeconds);

    /// <summary>The rooms whose battle has begun; none when all have to wait.</summary>
    /// <param name="weigh">Tells how well a room's players are equipped now.</param>
    public IReadOnlyCollection<Room>? Match(IEnumerable<Room> looking, Func<Room, int> weigh)
    {
        // A room with both sides is complete by itself. Race teams meet each other.
        foreach (var kind in looking.GroupBy(room => (room.Rule, room.Mode == Mode.Race, room.IsTraining, room.Mode == Mode.Custom ? room : null)))
        {
            var (rule, isRace, isTraining, custom) = kind.Key;
            if (custom != null)
            {
                Begin(custom, custom.Members, []).Rooms = [custom];
                return [custom];
            }

            // A team that has changed its members may have two rooms. Against itself it would win each race.
            var (west, east) = !isRace ? Choose(Lineup.West(rule).Length, kind)
                : Pair(Lineup.West(rule).Length, isTraining ? kind : kind.DistinctBy(static room => room.RaceTeam));
            Room[] matched = [.. west, .. east];
            var first = matched.OrderBy(room => room.LookingSince).First();
            var mayHaveComputers = (!isRace || isTraining) && Clock.Steady - first.LookingSince > patience;
            if (matched.Sum(room => room.Members.Count) == Lineup.Both(rule).Length || mayHaveComputers)
            {
                // Who has dressed during the search would meet those who are equipped as he was before it.
                if (matched.Count(room => room.Weigh(weigh(room))) > 0)
                {
                    return Match(looking, weigh);
                }

                PlayerInfoPack[] together = [.. Sit(west, Lineup.West(rule)), .. Sit(east, Lineup.East(rule))];
                var table = Begin(first, together, Lineup.Both(rule).Except(together.Select(player => player.position_)));
                table.Rooms = matched;
                if (isRace && !isTraining)
                {
                    table.RaceTeams = new Dictionary<KingPos, long> { [KingPos.West] = west[0].RaceTeam, [KingPos.East] = east[0].RaceTeam };
                }

                return matched;
            }
        }

        return null;
    }

    /// <summary>Who is equipped much better or worse than all others waits for a while, and they meet without him.</summary>
    private (List<Room> West, List<Room> East) Choose(int size, IEnumerable<Room> looking)
    {
        List<Room> all = [.. looking];
        while (true)
        {
            var (west, east) = Pair(size, all);
            var first = all.MinBy(static room => room.LookingSince)!;
            if (!WaitsForEquals(west, east, first))
            {
                return (west, east);
            }

            all.Remove(first);
        }
    }

    /// <summary>Others may come soon, whose heroes are as well equipped as those of the one who has looked the longest.</summary>
    private bool WaitsForEquals(List<Room> west, List<Room> east, Room first) =>
        Count(west) == Count(east)
        && Math.Abs(west.Sum(static room => room.Equipment) - east.Sum(static room => room.Equipment)) > economy.Battle.MostEquipmentLead * Count(west)
        && Clock.Steady - first.LookingSince < TimeSpan.FromSeconds(economy.Battle.EqualsForSeconds);

    /// <summary>
    /// Groups stay together. The large ones come first, as the others fit in anywhere, and then those who are equipped like the one who has
    /// looked the longest.
    /// </summary>
    internal static (List<Room> West, List<Room> East) Pair(int size, IEnumerable<Room> looking)
    {
        List<Room> west = [], east = [];
        Room[] all = [.. looking];
        var first = all.MinBy(static room => room.LookingSince)!;
        int leadOf(Room room) => Math.Abs((room.Equipment / room.Members.Count) - (first.Equipment / first.Members.Count));
        foreach (var room in all.OrderByDescending(static room => room.Members.Count).ThenBy(leadOf).ThenBy(static room => room.LookingSince))
        {
            var side = (Count(west), west.Sum(static other => other.Equipment)).CompareTo((Count(east), east.Sum(static other => other.Equipment))) <= 0 ? west : east;
            if (Count(side) + room.Members.Count <= size)
            {
                side.Add(room);
            }
        }

        return (west, east);
    }

    private static int Count(List<Room> side) => side.Sum(room => room.Members.Count);

    private static IEnumerable<PlayerInfoPack> Sit(List<Room> side, byte[] seats)
    {
        foreach (var (player, seat) in side.SelectMany(room => room.Members).Zip(seats))
        {
            player.position_ = seat;
            yield return player;
        }
    }

    /// <summary>Lays the table and calls everybody to it. The computer is as strong as those whom it joins.</summary>
    private BattleTable Begin(Room first, IReadOnlyCollection<PlayerInfoPack> together, IEnumerable<byte> free)
    {
        var rule = first.Rule;
        var strength = (OstrelDef.DifficultyLevel)Math.Round(together.Average(player => (int)ServerHelper.levelFor(player.totalcount_, player.winrate_)));

        // Whoever plays on meets another one, by name and face.
        var names = economy.Battle.ComputerNames;
        var (heroes, stranger) = (battles.Heroes, Random.Shared.Next(names.Length));
        var level = (short)together.Average(player => player.level_);
        var table = battles.Open(rule, together, free.Select(seat => ComputerPlayers.Invite(seat, names[(stranger + seat) % names.Length], heroes[(stranger + seat) % heroes.Length].name, level)), strength);
        var team = new TeamGroupPack
        {
            teamgroupid_ = table.Room,
            creator_ = first.Host,
            opseq_ = 1,
            status_ = Matched,
            ruleid_ = rule,
            modeid_ = first.Team.modeid_,
            raceteamid_ = first.RaceTeam,
            playerinfolist_ = new LinkedList<PlayerInfoPack>(table.Seats.Select(seat => seat.Player)),
            recordpose_ = table.RecordingSeat(KingPos.East),
            recordposw_ = table.RecordingSeat(KingPos.West),
        };
        table.Team = team;
        foreach (var seat in table.Seats.Where(seat => seat.Level == null))
        {
            seat.Call = () =>
            {
                if (sessions.ClientOf(seat.PlayerID) is { Link: { } link } client)
                {
                    client.Tell(Sessions.ServiceNode, new FinishMatch.Notice(rule, table.Room, link.PlaceOf(compute), team, null));
                }
            };
            seat.Call();

            // Whoever accepts looks for a fast match, and finds this one. The team says that he wants no other.
            var caller = table.Seats.Where(other => other != seat).OrderBy(other => (other.Level != null, other.Side != seat.Side)).First();
            seat.Invite = () => sessions.Tell(
                seat.PlayerID, new InviteToTeam.Notice(caller.PlayerID, caller.Player.name_, rule, (byte)Mode.Personal, "", team, 0));
        }

        return table;
    }
}
