/*
 * Holds the rooms in which players gather or search, and feeds those that search to the
 * matchmaker. Requests create, join, leave or start a room; a fast match is a room of one that
 * searches from the start. Match runs after joins and starts and on each tick of a timer, and
 * takes matched rooms off the list. If their battle is cancelled, Reopen puts the groups back. A
 * player is kept to one room: whatever brings him into a new one also takes him out of the old one
 * and out of his battle.
 */
using Mode = Ostrel.ModelType;

namespace Ostrel.Server;

/// <summary>Rooms in which players gather for a battle, and the search for a fast match.</summary>
internal sealed class RoomService : IDisposable
{
    /// <summary>
    /// Also sent when a room is full, when somebody other than the host gives orders, and when a
    /// battle is over; the text tells them apart.
    /// </summary>
    private const int RoomGone = 515;
    private const int MostInvited = 50;
    private const int LookMS = 1000;

    /// <summary>Clients leave a room themselves when they have had no link for ten seconds.</summary>
    private static readonly TimeSpan LongestAbsence = TimeSpan.FromSeconds(30);

    private readonly GameServer server;
    private readonly Sessions sessions;
    private readonly Players players;
    private readonly BattleService battles;
    private readonly RaceBattles races;
    private readonly Matchmaker matchmaker;
    /// <summary>
    /// Gathering and searching rooms. Those whose battle has begun are not here, so their members
    /// count as being in no room.
    /// </summary>
    private readonly List<Room> rooms = [];
    private readonly Timer timer;
    /// <summary>
    /// Raised before use, so listed rooms count from 1, and 0 is left for the room that Search
    /// makes up.
    /// </summary>
    private long lastRoom;

    /// <summary>Of one guest by one host: each invitation opens a window.</summary>
    private readonly TryLimit invitations = new(1, TimeSpan.FromSeconds(5));

    /// <summary>Of one guest by all whom he doesn't know. Somebody with twenty accounts could cover his screen with windows.</summary>
    private readonly TryLimit invitationsOfStrangers = new(5, TimeSpan.FromMinutes(1));

    public RoomService(GameServer server, Players players, BattleService battles, RaceBattles races, Matchmaker matchmaker)
    {
        this.server = server;
        sessions = server.Sessions;
        this.players = players;
        this.battles = battles;
        this.races = races;
        this.matchmaker = matchmaker;
        var commands = server.Commands;
        commands.AnswerPlayer<CreateTeam, CreateTeam.Answer>(Create);
        commands.TakePlayer<JoinTeam>(Join);
        commands.TakePlayer<SyncTeam>(Sync);
        commands.TakePlayer<LeaveTeam>((request, _) =>
        {
            Leave(request.Client.PlayerID);
            battles.LeaveEarly(request.Client.PlayerID);
            request.Answer();
        });
        commands.TakePlayer<InviteToTeam>(Invite);
        commands.AnswerPlayer<MatchTeam, MatchTeam.Answer>(Start);
        commands.TakePlayer<SendTeamChat>(Chat);
        sessions.Moved += Leave;
        battles.Cancelled += Reopen;
        // The timer's thread does no more than post, so Look runs where the server runs its posted
        // work and not beside it.
        timer = new Timer(_ => server.Post(Look), null, LookMS, LookMS);
    }

    public void Dispose() => timer.Dispose();

    private Room? RoomOf(long player) => rooms.Find(room => room.Has(player));

    private Room Need(long player) => RoomOf(player) ?? throw new Refusal(RoomGone, "That room is gone.");

    /// <summary>
    /// Whoever is in no room is refused by Need already, with its own text.
    /// </summary>
    private Room NeedHosted(long player) =>
        Need(player) is { } room && room.Host == player ? room : throw new Refusal(RoomGone, "Only the host may do that.");

    private CreateTeam.Answer Create(long player, CreateTeam request)
    {
        var mode = (Mode)request.modeID;
        var isTraining = request.isTraining != 0;
        var isKnown = mode switch
        {
            Mode.Custom => Lineup.Knows(request.ruleID),
            Mode.Group => Lineup.Knows(request.ruleID) && request.ruleID != OstrelTable.OneAgainstOne,
            Mode.Race => request.ruleID == OstrelTable.FourAgainstFour,
            _ => false,
        };
        if (!isKnown)
        {
            throw new Refusal(ClientRequest.NotAvailable, "This server has no such rooms.");
        }

        // Clients ask again until they hear of the room.
        var room = RoomOf(player);
        // Asking again for the same room returns it unchanged. A guest who asks for a group or
        // custom room gets one of his own, but in a race any member may ask, as the team shares
        // one room.
        if (room == null || (room.Host != player && mode != Mode.Race) || room.Mode != mode || room.Rule != request.ruleID || room.IsTraining != isTraining)
        {
            room = mode == Mode.Race ? EnterRace(player, isTraining) : Open(player, request.ruleID, mode);
        }

        return new CreateTeam.Answer(room.Team, CalendarFor(room));
    }

    /// <summary>The first member of a race team opens its room, the next ones come in.</summary>
    private Room EnterRace(long player, bool isTraining)
    {
        var team = races.Enter(player, isTraining);
        // Training and real races of one team have separate rooms, and a full room is passed over,
        // so a team can have several.
        var room = rooms.Find(room => room.RaceTeam == team.ID && room.IsTraining == isTraining && !room.IsFull);
        if (room == null)
        {
            return Open(player, OstrelTable.FourAgainstFour, Mode.Race, isTraining, team);
        }

        // No seat has the number 0, so he gets the first free one.
        Enter(room, player, 0);
        return room;
    }

    private RaceReadyInfoPack? CalendarFor(Room room) => room.Mode == Mode.Race ? races.Calendar : null;

    private Room Open(long player, int rule, Mode mode, bool isTraining = false, RaceTeam? raceTeam = null)
    {
        // Checked before anything is given up, so a refusal here leaves the player in his room and
        // battle.
        if (battles.IsClosed)
        {
            throw new Refusal(ErrorCodes.EC_Service_Unavailable, Services.TimeToReturn);
        }

        GiveUpBattle(player);
        Leave(player);
        var room = new Room(++lastRoom, rule, mode, players.ToInfo(players.Find(player)), isTraining, raceTeam);
        rooms.Add(room);
        return room;
    }

    /// <summary>Where a battle waits for the player, the call to it takes the place of an answer.</summary>
    private void Sync(ClientRequest request, SyncTeam sync)
    {
        var player = request.Client.PlayerID;
        // A room goes before a waiting battle. Whoever has neither gets the refusal from Need.
        if (RoomOf(player) != null || !battles.Awaits(player))
        {
            var room = Need(player);
            request.Answer(new SyncTeam.Answer(SyncTeam.ID, player, sync.ruleID, sync.modeID, room.Team, CalendarFor(room)));
            return;
        }

        // It may have been lost with his link.
        battles.CallBack(player, sync.ruleID);
    }

    private void Join(ClientRequest request, JoinTeam join)
    {
        var player = request.Client.PlayerID;
        // Personal mode searches by rule; the other modes look for the room named in the request.
        var room = (Mode)join.modeID == Mode.Personal ? Search(player, join) : Enter(player, join);
        request.Answer(new JoinTeam.Answer(JoinTeam.ID, player, room.Rule, join.modeID, room.Team, CalendarFor(room)));

        // The call names everybody at the table. What comes after it would take its place.
        battles.CallBack(player, room.Rule);
        // Posted and not called, so the answer and the call above go out before a new battle can
        // be found.
        server.Post(Match);
    }

    /// <summary>Alone, for a fast match. Whoever has lost his battle finds that one again.</summary>
    private Room Search(long player, JoinTeam join)
    {
        var rule = join.ruleID;
        if (!Lineup.Knows(rule))
        {
            throw new Refusal(ClientRequest.NotAvailable, "This server has no such battles.");
        }

        // The battle at this rule still expects him, so he gets no new search. The room returned
        // is never listed and merely fills the answer; the call that Join sends next leads him
        // back.
        if (battles.IsAwaitedAt(player, rule))
        {
            Leave(player);
            return new Room(0, rule, Mode.Personal, players.ToInfo(players.Find(player)));
        }

        // He was called back and has taken his time. Whose battle never began looks for another.
        if (join.team != null && !battles.Awaits(player))
        {
            throw new Refusal(RoomGone, "That battle is over.");
        }

        var room = RoomOf(player);
        // Without a room the mode is null and differs too. A repeated request for the same rule
        // keeps the room, and with it the time since when he has looked.
        if (room?.Mode != Mode.Personal || room.Rule != rule)
        {
            room = Open(player, rule, Mode.Personal);
            Look(room);
        }

        return room;
    }

    private Room Enter(long player, JoinTeam join)
    {
        var room = rooms.Find(room => room.Team.teamgroupid_ == join.team?.teamgroupid_);
        // Whoever is neither invited nor a member hears that the room is gone, and races isn't
        // asked. For a race room, his team must also be the one that owns it.
        if (room?.Expects(player) != true || (room.Mode == Mode.Race && races.Enter(player, room.IsTraining).ID != room.RaceTeam))
        {
            throw new Refusal(RoomGone, "That room is gone.");
        }

        // Asking again gives the same room, without a new seat or a notice to the others.
        if (room.Has(player))
        {
            return room;
        }

        Enter(room, player, join.position);
        return room;
    }

    /// <summary>Friends who lose their opponents before the battle look for others together.</summary>
    private void Reopen(BattleTable table)
    {
        foreach (var room in table.Rooms.Where(static room => room.Mode != Mode.Personal))
        {
            // Keeps those who still have a seat at the table and have found no other room. This
            // has to run before the room is listed again, or its own members would count as being
            // in a room and all be dropped. Without the host it ends up empty and isn't listed.
            room.GatherAgain(player => RoomOf(player) == null && table.Seats.Any(seat => seat.PlayerID == player && !seat.HasLeft));
            if (room.Members.Count > 0)
            {
                // It comes back gathering, not searching, so the host has to start again.
                rooms.Add(room);
            }
        }
    }

    /// <summary>Whoever leaves others for another battle has left them, and waits before it.</summary>
    private void GiveUpBattle(long player)
    {
        // Escape and Save come before CheckPenalty, so the check runs with this battle already
        // given up.
        battles.Escape(player);
        server.Save();
        battles.CheckPenalty(player);
    }

    private void Enter(Room room, long player, byte position)
    {
        // Whoever hears that still has the battle in which he is.
        if (room.IsFull)
        {
            throw new Refusal(RoomGone, "That room is full.");
        }

        GiveUpBattle(player);
        room.Enter(players.ToInfo(players.Find(player)), position);

        // He is in the new room by now, so the old one is found by leaving that one out. The copy
        // is needed because Leave may take a room off the list during the loop.
        foreach (var other in rooms.Where(other => other != room && other.Has(player)).ToArray())
        {
            Leave(other, player);
        }

        // The newcomer is left out, as his request gets an answer of its own.
        Tell(room, new JoinTeam.Notice(player, room.Rule, room.Team.modeid_, room.Team, CalendarFor(room)), player);
    }

    private void Leave(long player)
    {
        if (RoomOf(player) is { } room)
        {
            Leave(room, player);
        }
    }

    private void Leave(Room room, long player)
    {
        // Listed before he leaves: a host's going empties the room, and nobody would be left in it
        // to be told.
        var others = room.Members.Select(member => member.playerid_).Where(other => other != player).ToArray();
        room.Leave(player);
        // True when the last member goes and also when the host does, whoever else was there.
        if (room.Members.Count == 0)
        {
            rooms.Remove(room);
        }

        sessions.Tell(others, new LeaveTeam.Notice(player, room.Team, CalendarFor(room)));
    }

    private void Invite(ClientRequest request, InviteToTeam invitation)
    {
        var room = NeedHosted(request.Client.PlayerID);
        var host = players.Find(room.Host);
        // Counts the first 50 ids as sent, so those who are offline or already inside use up
        // places too. A missing list is taken as empty.
        foreach (var guest in (invitation.invited ?? []).Take(MostInvited).Where(guest => sessions.ClientOf(guest) != null && !room.Has(guest)))
        {
            // Done before the limits, so a guest who is spared the window may still come in.
            room.Invite(guest);
            var (who, whom) = ($"{room.Host} {guest}", $"{guest}");
            var isKnown = players.KnowEachOther(room.Host, guest);
            // Both limits are tested before either is counted, so an invitation held back by one
            // doesn't use up the other.
            if (invitations.IsReached(who) || (!isKnown && invitationsOfStrangers.IsReached(whom)))
            {
                continue;
            }

            invitations.Count(who);
            if (!isKnown)
            {
                invitationsOfStrangers.Count(whom);
            }

            sessions.Tell(guest, new InviteToTeam.Notice(host.ID, host.Name, room.Rule, room.Team.modeid_, invitation.version, room.Team, invitation.position));
        }

        // The host isn't told which guests were passed over.
        request.Answer();
    }

    /// <summary>A room with both sides plays at once; a group looks for another.</summary>
    private MatchTeam.Answer Start(long player, MatchTeam request)
    {
        var room = NeedHosted(player);
        if (room.Mode == Mode.Custom)
        {
            var east = Lineup.East(room.Rule);
            // The host got the first seat, which is in the west, and the room doesn't outlast him,
            // so the east alone has to be checked.
            if (!room.Members.Any(member => east.Contains(member.position_)))
            {
                throw new Refusal(Refusal.BadRequest, "Nobody sits on the other side.");
            }
        }

        if (room.Mode == Mode.Race && !room.IsFull)
        {
            throw new Refusal(Refusal.BadRequest, $"{RaceBattles.Racers} have to race.");
        }

        // Starting twice changes nothing: the search keeps its time, the others get no second
        // notice, and the answer is the same.
        if (!room.IsLooking)
        {
            Look(room);
            Tell(room, new MatchTeam.Notice(player, room.Rule, room.Team.modeid_, room.Team, CalendarFor(room)), player);
            server.Post(Match);
        }

        return new MatchTeam.Answer(MatchTeam.ID, player, request.ruleID, request.modeID, room.Team, CalendarFor(room));
    }

    /// <summary>The sender hears himself too.</summary>
    private void Chat(ClientRequest request, SendTeamChat line)
    {
        var player = request.Client.PlayerID;
        if (RoomOf(player) == null && battles.Awaits(player))
        {
            // He still spoke when the battle was found. Clients take a refusal for the loss of their room, and leave.
            request.Answer();
            return;
        }

        var room = Need(player);
        // Refuses a missing line as well as an empty or too long one.
        if (line.content is not { Length: > 0 and <= ChatService.MostAudio })
        {
            throw new Refusal();
        }

        Tell(room, new SendTeamChat.Broadcast(player, room.Team.teamgroupid_, line.contentType, line.content));
        request.Answer();
    }

    private void Tell(Room room, Message message, long except = 0) =>
        sessions.Tell(room.Members.Select(member => member.playerid_).Where(member => member != except), message);

    private void Look(Room room) => room.Look(Weigh(room));

    /// <summary>
    /// A sum, so larger groups weigh more; the matchmaker divides by the number of members or
    /// compares sides of equal size.
    /// </summary>
    private int Weigh(Room room) => room.Members.Sum(member => players.EquipmentOf(member.playerid_));

    private void Look()
    {
        // A copy, as Leave takes emptied rooms off the list.
        foreach (var room in rooms.ToArray())
        {
            // A host takes everybody along.
            foreach (var player in room.Lost(IsHere, LongestAbsence).Where(room.Has))
            {
                // Membership is tested anew before each step. If the host goes first, the room is
                // emptied and the other lost members are skipped; leaving a second time would
                // fail, as they are no longer found.
                Leave(room, player);
            }
        }

        // Whoever still waits for a race would wait until the next hour of races.
        foreach (var room in rooms.Where(room => room is { Mode: Mode.Race, IsTraining: false } && !races.AreOpen).ToArray())
        {
            Close(room, RaceBattles.Closed, "");
        }

        // Empties the list before Match, so no battle begins once they are closed.
        if (battles.IsClosed)
        {
            foreach (var room in rooms.ToArray())
            {
                Close(room, ErrorCodes.EC_Service_Unavailable, Services.TimeToReturn);
            }
        }

        Match();
    }

    private void Close(Room room, int reason, string comment)
    {
        // Members get a refusal with the reason instead of a notice that somebody has left.
        rooms.Remove(room);
        foreach (var member in room.Members)
        {
            sessions.ClientOf(member.playerid_)?.Refuse(Sessions.ServiceNode, reason, comment);
        }
    }

    private void Match()
    {
        // Each call finds one battle at most, so it is repeated until there is none. The rooms are
        // filtered anew each time; one with an absent member is passed over but goes on searching,
        // and can be matched when he is back.
        while (matchmaker.Match(rooms.Where(room => room.IsLooking && room.Members.All(member => IsHere(member.playerid_))), Weigh) is { } matched)
        {
            // Without this the next round would find the same rooms again and never end.
            rooms.RemoveAll(matched.Contains);
        }
    }

    /// <summary>
    /// Without a client the comparison is with null, which counts as not here.
    /// </summary>
    private bool IsHere(long player) => sessions.ClientOf(player)?.IsHere == true;
}
