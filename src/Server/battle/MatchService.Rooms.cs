/*
 * Keeps custom rooms in a list and lets a host open one, invite guests and start the battle.
 * AddRoomCommands, called by the constructor, registers most of the commands; joining arrives
 * through Join, which hands custom mode on to JoinRoom, and leaving through LeaveEverything.
 * Create and JoinRoom take a player out of everything else first, so he sits in one room at most.
 * A room goes off the list when its host leaves or starts, and Start then passes its members to
 * Begin.
 */
namespace Ostrel.Server;

/// <summary>Rooms of one's own, where a host gathers both sides and starts the battle.</summary>
internal sealed partial class MatchService
{
    private const byte Gathering = 1;
    private const int RoomGone = 515;
    private const int BadRequest = 400;
    private const int MostChat = 100_000;

    private readonly List<Room> rooms = [];
    /// <summary>
    /// Raised before use, so the first room gets 1.
    /// </summary>
    private long lastRoom;

    /// <summary>
    /// Wraps the very pack that is sent to clients, so a change to Members also changes what they
    /// are told next.
    /// </summary>
    private sealed record Room(TeamGroupPack Team)
    {
        /// <summary>
        /// An id stays here after its guest has come in, so he may leave and return without a new
        /// invitation.
        /// </summary>
        public HashSet<long> Invited { get; } = [];

        public LinkedList<PlayerInfoPack> Members => Team.playerinfolist_;

        public bool Has(long player) => Members.Any(member => member.playerid_ == player);
    }

    private void AddRoomCommands(CommandTable commands)
    {
        commands.AnswerPlayer<CreateTeam, CreateTeam.Answer>(Create);
        commands.TakePlayer<InviteToTeam>(Invite);
        commands.AnswerPlayer<MatchTeam, MatchTeam.Answer>(Start);
        commands.TakePlayer<SendTeamChat>(Chat);
    }

    private Room RoomOf(long player) => rooms.Find(room => room.Has(player));

    private Room RoomHostedBy(long player) =>
        RoomOf(player) is { } room && room.Team.creator_ == player ? room : throw new Refusal(RoomGone, "Only the host may do that.");

    private CreateTeam.Answer Create(long player, CreateTeam request)
    {
        // The keys of the waiting queues serve as the list of known rules. The check comes before
        // LeaveEverything, so a refused request doesn't cost the player his place.
        if (request.modeID != (byte)TeamAction.ModelType.Custom || !waiting.ContainsKey(request.ruleID))
        {
            throw new Refusal(ClientRequest.NotAvailable, "This server has no such rooms yet.");
        }

        LeaveEverything(player);
        var host = players.ToInfo(players.Find(player));
        host.position_ = SeatsOf(request.ruleID)[0];
        var room = new Room(new TeamGroupPack
        {
            teamgroupid_ = ++lastRoom,
            creator_ = player,
            opseq_ = 1,
            status_ = Gathering,
            ruleid_ = request.ruleID,
            modeid_ = request.modeID,
            playerinfolist_ = new LinkedList<PlayerInfoPack>([host]),
        });
        rooms.Add(room);
        return new CreateTeam.Answer(room.Team, null);
    }

    private void Invite(ClientRequest request, InviteToTeam invitation)
    {
        var room = RoomHostedBy(request.Client.PlayerID);
        var host = room.Members.First(member => member.playerid_ == room.Team.creator_);
        foreach (var guest in invitation.invited)
        {
            // Noted even when the guest has no client now, so he can still join later.
            room.Invited.Add(guest);
            sessions.ClientOf(guest)?.Tell(ServiceNode, new InviteToTeam.Notice(
                host.playerid_, host.name_, room.Team.ruleid_, room.Team.modeid_, invitation.version, room.Team, invitation.position));
        }

        request.Answer();
    }

    private void JoinRoom(ClientRequest request, JoinTeam join)
    {
        var player = request.Client.PlayerID;
        var room = rooms.Find(room => room.Team.teamgroupid_ == join.team?.teamgroupid_);
        // Somebody uninvited hears the same as if the room didn't exist. A request without a team
        // matches no room and ends here too.
        if (room == null || (!room.Has(player) && !room.Invited.Contains(player)))
        {
            throw new Refusal(RoomGone, "That room is gone.");
        }

        if (!room.Has(player))
        {
            // With seats 1, 5, 3, 7 and the host on 1, a guest who wants 3 gets 3, and one who
            // wants 1 gets 5, the first free seat.
            var free = SeatsOf(room.Team.ruleid_).Except(room.Members.Select(member => member.position_)).ToArray();
            if (free.Length == 0)
            {
                throw new Refusal(RoomGone, "That room is full.");
            }

            // Comes after the check for a free seat, so a full room doesn't cost him the place he
            // has.
            LeaveEverything(player);
            var guest = players.ToInfo(players.Find(player));
            guest.position_ = free.Contains(join.position) ? join.position : free[0];
            room.Members.AddLast(guest);
            room.Team.opseq_++;
            TellRoom(room, player, new JoinTeam.Notice(player, room.Team.ruleid_, room.Team.modeid_, room.Team, null));
        }

        request.Answer(new JoinTeam.Answer(JoinTeam.ID, player, room.Team.ruleid_, room.Team.modeid_, room.Team, null));
    }

    /// <summary>Without its host a room is no more.</summary>
    private void LeaveRoom(long player)
    {
        if (RoomOf(player) is not { } room)
        {
            return;
        }

        // He is taken out and the number raised before the notice, which thus shows the room
        // without him.
        room.Members.Remove(room.Members.First(member => member.playerid_ == player));
        room.Team.opseq_++;
        TellRoom(room, player, new LeaveTeam.Notice(player, room.Team, null));
        if (room.Team.creator_ == player)
        {
            rooms.Remove(room);
        }
    }

    private MatchTeam.Answer Start(long player, MatchTeam request)
    {
        var room = RoomHostedBy(player);
        // Counts the distinct sides among the taken seats: one is refused, two are enough, even if
        // other seats stay empty.
        if (room.Members.Select(member => new Seat(member, member.position_, [], []).Side).Distinct().Count() < 2)
        {
            throw new Refusal(BadRequest, "Nobody sits on the other side.");
        }

        room.Team.status_ = Matching;
        // Off the list before Begin runs, so its members no longer count as being in a room.
        rooms.Remove(room);
        server.Post(() => Begin(room.Team.ruleid_, room.Team.modeid_, room.Team.creator_, room.Members));
        return new MatchTeam.Answer(MatchTeam.ID, player, request.ruleID, request.modeID, room.Team, null);
    }

    /// <summary>The sender hears himself too.</summary>
    private void Chat(ClientRequest request, SendTeamChat line)
    {
        var room = RoomOf(request.Client.PlayerID);
        if (room == null || line.content is not { Length: > 0 and <= MostChat })
        {
            throw new Refusal(BadRequest);
        }

        TellRoom(room, 0, new SendTeamChat.Broadcast(request.Client.PlayerID, room.Team.teamgroupid_, line.contentType, line.content));
        request.Answer();
    }

    private void TellRoom(Room room, long except, Message message)
    {
        foreach (var member in room.Members.Where(member => member.playerid_ != except))
        {
            sessions.ClientOf(member.playerid_)?.Tell(ServiceNode, message);
        }
    }
}
