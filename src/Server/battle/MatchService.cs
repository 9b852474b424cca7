/*
 * Queues single players by rule and seats them at a table as soon as a queue holds enough of them.
 * A join for personal mode puts a team of one into its queue, answers, and then lets Match see
 * whether the seats can be filled; a join for custom mode goes to the rooms instead. Both ways end
 * in Begin, which opens the table and tells the players where to find it. LeaveEverything runs
 * before a player is put anywhere new, so he is in one queue or one room at a time.
 */
using System.Buffers.Binary;

namespace Ostrel.Server;

/// <summary>Brings players who look for a battle of the same kind to one table.</summary>
internal sealed partial class MatchService
{
    private const string ServiceNode = "A00000";
    public const int TwoAgainstTwo = 72;
    /// <summary>
    /// Marks a team in a queue, a room whose host has started, and the team of a battle that
    /// begins.
    /// </summary>
    private const byte Matching = 2;

    private readonly GameServer server;
    private readonly Sessions sessions;
    private readonly Players players;
    private readonly BattleService battles;
    private readonly Node compute;

    /// <summary>By rule, whoever came first in front.</summary>
    private readonly Dictionary<int, List<TeamGroupPack>> waiting = new()
    {
        [OstrelTable.OneAgainstOne] = [],
        [TwoAgainstTwo] = [],
        [OstrelTable.FourAgainstFour] = [],
    };

    public MatchService(GameServer server, Players players, BattleService battles, Node compute)
    {
        var commands = server.Commands;
        this.server = server;
        sessions = server.Sessions;
        this.players = players;
        this.battles = battles;
        this.compute = compute;
        // Joining and leaving serve queues and rooms alike, so they are registered here and not
        // among the room commands.
        commands.TakePlayer<JoinTeam>(Join);
        commands.TakePlayer<SyncTeam>(Sync);
        commands.TakePlayer<LeaveTeam>((request, _) =>
        {
            LeaveEverything(request.Client.PlayerID);
            request.Answer();
        });
        AddRoomCommands(commands);
    }

    /// <summary>The seats of a rule, west and east in turn.</summary>
    private static byte[] SeatsOf(int rule) => rule switch
    {
        OstrelTable.OneAgainstOne => [1, 7],
        TwoAgainstTwo => [1, 5, 3, 7],
        _ => [1, 5, 2, 6, 3, 7, 4, 8],
    };

    /// <summary>
    /// A queued team has one player, its creator, so comparing creators is enough there. Rooms are
    /// searched by member. Null means that he is in neither.
    /// </summary>
    private TeamGroupPack Find(long player) =>
        waiting.Values.SelectMany(teams => teams).FirstOrDefault(team => team.creator_ == player) ?? RoomOf(player)?.Team;

    private void LeaveEverything(long player)
    {
        LeaveRoom(player);
        battles.Leave(player);
        foreach (var teams in waiting.Values)
        {
            teams.RemoveAll(team => team.creator_ == player);
        }
    }

    private void Join(ClientRequest request, JoinTeam join)
    {
        var player = request.Client.PlayerID;
        if (join.modeID == (byte)TeamAction.ModelType.Custom)
        {
            JoinRoom(request, join);
            return;
        }

        // Besides checking the rule, this fetches the queue that is used below.
        if (join.modeID != (byte)TeamAction.ModelType.Personal || !waiting.TryGetValue(join.ruleID, out var teams))
        {
            throw new Refusal(ClientRequest.NotAvailable, "This server has no such rooms yet.");
        }

        var team = Find(player);
        // A player in no team gives null, which differs from any rule, so the second half isn't
        // read then. Whoever asks again for the same battle keeps his team and his place in the
        // queue.
        if (team?.ruleid_ != join.ruleID || team.modeid_ != join.modeID)
        {
            LeaveEverything(player);
            team = new TeamGroupPack
            {
                teamgroupid_ = player,
                creator_ = player,
                opseq_ = 1,
                status_ = Matching,
                ruleid_ = join.ruleID,
                modeid_ = join.modeID,
                playerinfolist_ = new LinkedList<PlayerInfoPack>([players.ToInfo(players.Find(player))]),
            };
            teams.Add(team);
        }

        // Answered before Match, which may call him to a table at once: he hears of his team first
        // and of the battle after it.
        request.Answer(new JoinTeam.Answer(JoinTeam.ID, player, join.ruleID, join.modeID, team, null));
        Match(join.ruleID, teams);
    }

    private void Sync(ClientRequest request, SyncTeam sync)
    {
        var player = request.Client.PlayerID;
        if (Find(player) is { } team)
        {
            request.Answer(new SyncTeam.Answer(SyncTeam.ID, player, sync.ruleID, sync.modeID, team, null));
        }
        else if (!battles.Has(player))
        {
            throw new Refusal(RoomGone, "That room is gone.");
        }

        // Otherwise the call to the table is on its way, and takes the place of an answer.
    }

    private void Match(int rule, List<TeamGroupPack> teams)
    {
        // Whoever has no client, or one that isn't here, loses his place for good and has to join
        // again.
        teams.RemoveAll(team => sessions.ClientOf(team.creator_)?.IsHere != true);
        var seats = SeatsOf(rule);
        // Each team is one player, so teams are compared with seats: 2, 4 or 8 by rule.
        if (teams.Count < seats.Length)
        {
            return;
        }

        var matched = teams.Take(seats.Length).ToArray();
        teams.RemoveRange(0, seats.Length);
        var together = new LinkedList<PlayerInfoPack>(matched.SelectMany(team => team.playerinfolist_));
        // Seats go out in the order of the queue. For two against two, the first four get 1, 5, 3
        // and 7, so the first and third play together against the second and fourth.
        foreach (var (info, position) in together.Zip(seats))
        {
            info.position_ = position;
        }

        Begin(rule, (byte)TeamAction.ModelType.Personal, matched[0].creator_, together);
    }

    /// <summary>Lays the table and calls everybody to it.</summary>
    private void Begin(int rule, byte mode, long host, LinkedList<PlayerInfoPack> together)
    {
        // Opened first, as the team below takes its number and its recording seats from the table.
        var table = battles.Open(rule, together);
        var team = new TeamGroupPack
        {
            teamgroupid_ = table.Room,
            creator_ = host,
            opseq_ = 2,
            status_ = Matching,
            ruleid_ = rule,
            modeid_ = mode,
            playerinfolist_ = together,
            recordpose_ = table.RecordingSeat(KingBattle.KingPos.East),
            recordposw_ = table.RecordingSeat(KingBattle.KingPos.West),
        };
        foreach (var player in together)
        {
            // Whoever has gone in the meantime keeps his seat in the team but gets no call.
            if (sessions.ClientOf(player.playerid_) is { IsHere: true } client)
            {
                client.Tell(ServiceNode, new FinishMatch.Notice(rule, table.Room, NodeFor(client), team, null));
            }
        }
    }

    /// <summary>The compute node at the address at which the client has found this server.</summary>
    private NodeInfoPack NodeFor(Client client) => new()
    {
        nodeid_ = compute.ID,
        ip_ = BinaryPrimitives.ReadInt32BigEndian(client.Link.LocalAddress.Address.MapToIPv4().GetAddressBytes()),
        port_ = compute.Port,
    };
}
