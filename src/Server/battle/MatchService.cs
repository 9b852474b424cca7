using System.Buffers.Binary;

namespace Ostrel.Server;

/// <summary>Brings players who look for a battle of the same kind to one table.</summary>
internal sealed class MatchService
{
    private const string ServiceNode = "A00000";
    private const int TwoAgainstTwo = 72;
    private const byte Matching = 2;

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

    public MatchService(CommandTable commands, Sessions sessions, Players players, BattleService battles, Node compute)
    {
        this.sessions = sessions;
        this.players = players;
        this.battles = battles;
        this.compute = compute;
        commands.TakePlayer<JoinTeam>(Join);
        commands.AnswerPlayer((long player, SyncTeam sync) =>
            new SyncTeam.Answer(SyncTeam.ID, player, sync.ruleID, sync.modeID, Find(player) ?? throw new Refusal(ClientRequest.NotAvailable), null));
        commands.TakePlayer<LeaveTeam>((request, _) =>
        {
            Forget(request.Client.PlayerID);
            request.Answer();
        });
    }

    /// <summary>The seats of a rule, west and east in turn.</summary>
    private static byte[] SeatsOf(int rule) => rule switch
    {
        OstrelTable.OneAgainstOne => [1, 7],
        TwoAgainstTwo => [1, 5, 3, 7],
        _ => [1, 5, 2, 6, 3, 7, 4, 8],
    };

    private TeamGroupPack Find(long player) => waiting.Values.SelectMany(teams => teams).FirstOrDefault(team => team.creator_ == player);

    private void Forget(long player)
    {
        foreach (var teams in waiting.Values)
        {
            teams.RemoveAll(team => team.creator_ == player);
        }
    }

    private void Join(ClientRequest request, JoinTeam join)
    {
        var player = request.Client.PlayerID;
        if (join.modeID != (byte)TeamAction.ModelType.Personal || !waiting.TryGetValue(join.ruleID, out var teams))
        {
            throw new Refusal(ClientRequest.NotAvailable, "This server has no such rooms yet.");
        }

        var team = Find(player);
        if (team?.ruleid_ != join.ruleID)
        {
            Forget(player);
            battles.Leave(player);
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

        request.Answer(new JoinTeam.Answer(JoinTeam.ID, player, join.ruleID, join.modeID, team, null));
        Match(join.ruleID, teams);
    }

    private void Match(int rule, List<TeamGroupPack> teams)
    {
        teams.RemoveAll(team => sessions.ClientOf(team.creator_)?.IsHere != true);
        var seats = SeatsOf(rule);
        if (teams.Count < seats.Length)
        {
            return;
        }

        var matched = teams.Take(seats.Length).ToArray();
        teams.RemoveRange(0, seats.Length);
        var together = new LinkedList<PlayerInfoPack>(matched.SelectMany(team => team.playerinfolist_));
        foreach (var (info, position) in together.Zip(seats))
        {
            info.position_ = position;
        }

        var room = battles.Open(rule, together);
        foreach (var team in matched)
        {
            var client = sessions.ClientOf(team.creator_);
            client.Tell(ServiceNode, new FinishMatch.Notice(rule, room, NodeFor(client), new TeamGroupPack
            {
                teamgroupid_ = room,
                creator_ = matched[0].creator_,
                opseq_ = 2,
                status_ = Matching,
                ruleid_ = rule,
                modeid_ = team.modeid_,
                playerinfolist_ = together,
            }, null));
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
