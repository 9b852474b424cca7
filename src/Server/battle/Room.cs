using Mode = Ostrel.ModelType;

namespace Ostrel.Server;

/// <summary>
/// Players who go into their next battle together: gathered by a host, or one alone who looks for a fast match. Every change
/// has a new number, by which clients know the newest state.
/// </summary>
internal sealed class Room
{
    private const byte Gathering = 1, Looking = 2;

    /// <summary>In the order in which they are given away.</summary>
    private readonly byte[] places;

    private readonly HashSet<long> invited = [];

    /// <summary>Since when members have had no link.</summary>
    private readonly Dictionary<long, DateTime> lost = [];

    public Room(long id, int rule, Mode mode, PlayerInfoPack host, bool isTraining = false, RaceTeam? raceTeam = null)
    {
        places = mode == Mode.Custom ? Lineup.Both(rule) : Lineup.West(rule);
        host.position_ = places[0];
        Team = new TeamGroupPack
        {
            teamgroupid_ = id,
            creator_ = host.playerid_,
            opseq_ = 1,
            status_ = Gathering,
            ruleid_ = rule,
            modeid_ = (byte)mode,
            istrain_ = (byte)(isTraining ? 1 : 0),
            playerinfolist_ = new LinkedList<PlayerInfoPack>([host]),
            raceteamid_ = raceTeam?.ID ?? 0,
            teamnamewest_ = raceTeam?.Name ?? "",
        };
    }

    /// <summary>As clients see it.</summary>
    public TeamGroupPack Team { get; }

    public long Host => Team.creator_;

    public int Rule => Team.ruleid_;

    public Mode Mode => (Mode)Team.modeid_;

    /// <summary>0 outside the races.</summary>
    public long RaceTeam => Team.raceteamid_;

    public bool IsTraining => Team.istrain_ != 0;

    public LinkedList<PlayerInfoPack> Members => Team.playerinfolist_;

    public bool IsFull => Members.Count == places.Length;

    public bool IsLooking => Team.status_ == Looking;

    public DateTime LookingSince { get; private set; }

    /// <summary>Of all members, as it was last weighed.</summary>
    public int Equipment { get; private set; }

    public bool Has(long player) => Members.Any(member => member.playerid_ == player);

    public void Invite(long player) => invited.Add(player);

    public bool Expects(long player) => invited.Contains(player) || Has(player);

    /// <summary>Into a room that isn't full. Who comes in ends the search: the host starts it anew.</summary>
    public void Enter(PlayerInfoPack guest, byte wanted)
    {
        var free = places.Except(Members.Select(member => member.position_)).ToArray();
        guest.position_ = free.Contains(wanted) ? wanted : free[0];
        Members.AddLast(guest);
        Change(Gathering);
    }

    /// <summary>Without its host a room is empty.</summary>
    public void Leave(long player)
    {
        if (player == Host)
        {
            Members.Clear();
        }
        else
        {
            Members.Remove(Members.First(member => member.playerid_ == player));
        }

        Change(Gathering);
    }

    /// <summary>Its battle never began: whoever hasn't left sits as before.</summary>
    public void GatherAgain(Predicate<long> isHere)
    {
        foreach (var gone in Members.Select(member => member.playerid_).Where(player => !isHere(player)).ToArray())
        {
            if (Has(gone))
            {
                Leave(gone);
            }
        }

        if (Mode != Mode.Custom)
        {
            foreach (var (member, place) in Members.Zip(places))
            {
                member.position_ = place;
            }
        }

        Change(Gathering);
    }

    /// <returns>Whether they wear something else now.</returns>
    public bool Weigh(int equipment)
    {
        var before = Equipment;
        Equipment = equipment;
        return equipment != before;
    }

    public void Look(int equipment)
    {
        if (!IsLooking)
        {
            Weigh(equipment);
            LookingSince = Clock.Steady;
            Change(Looking);
        }
    }

    /// <summary>Who has had no link for longer than that.</summary>
    public List<long> Lost(Predicate<long> isHere, TimeSpan patience)
    {
        foreach (var member in Members)
        {
            if (isHere(member.playerid_))
            {
                lost.Remove(member.playerid_);
            }
            else
            {
                lost.TryAdd(member.playerid_, Clock.Steady);
            }
        }

        return [.. Members.Select(member => member.playerid_).Where(player => lost.TryGetValue(player, out var since) && Clock.Steady - since > patience)];
    }

    private void Change(byte status)
    {
        Team.status_ = status;
        Team.opseq_++;
    }
}
