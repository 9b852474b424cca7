/*
 * Answers what players ask about race teams: AddTo binds each request to a handler, which checks
 * the player's right to it, changes the store and tells the mates. Finding, joining and ranking
 * teams is left to RaceTeams, the opening hours to RaceRules. Joining takes two requests: Invite
 * stores a token and sends it to the invited player, and Accept lets in only a player who brings
 * it back. The figures of an area are kept in memory for a minute, and forgotten early when a team
 * is founded, dropped or moved.
 */
using System.Security.Cryptography;

namespace Ostrel.Server;

/// <summary>Race teams: founding one, gathering mates, and what the calendar allows.</summary>
internal sealed class RaceService(Store store, Sessions sessions, Players players, Presence presence, RaceTeams teams, RaceRules rules) : Service
{
    /// <summary>
    /// Clients get these as refusal codes beside 652 in RaceTeams and 653 and 654 in RaceBattles,
    /// so a new one must not collide with those.
    /// </summary>
    private const int NoTeam = 650, InAnotherTeam = 657, Offline = 658, Locked = 659;
    private const int LeastName = 2, MostName = 30, MostBadge = 64, MostRanked = 50, TokenBytes = 16;
    /// <summary>
    /// The last three are bits that Step joins: 3 while races are closed, 7 while they are open.
    /// LeftByHimself is no such bit but the reason that Leave answers with.
    /// </summary>
    private const byte LeftByHimself = 1, Enabled = 1, TrainingOpen = 2, RacesOpen = 4;
    private const int WrongTeam = 1;

    private static readonly TimeSpan figuresLife = TimeSpan.FromMinutes(1);

    private readonly Dictionary<int, (DateTime Until, (int Teams, int Racers, int Most, int Average) Figures)> figures = [];

    /// <summary>Of one player into one team: each invitation opens a window.</summary>
    private readonly TryLimit invitations = new(1, TimeSpan.FromSeconds(5));

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long _, GetRaceRule request) => new GetRaceRule.Answer(ToPack(request.language), Areas(request.language)));
        // Best sorts by score and then by id, as RankOf counts, so the position in the list is the
        // rank and needs no query for each team.
        commands.AnswerPlayer((long _, GetRaceRanking request) => new GetRaceRanking.Answer(
            new LinkedList<RaceTeamPack>(teams.Best(request.areaCode, MostRanked).Select((team, i) => teams.ToPack(team, i + 1)))));
        commands.AnswerPlayer<CreateRaceTeam, CreateRaceTeam.Answer>(Create);
        commands.AnswerPlayer((long _, GetRaceMembers request) =>
        {
            // Any player may look at any team here, whereas GetRaceReadyInfo goes through Need and
            // refuses whoever isn't a member.
            var team = teams.Find(request.teamID);
            return new GetRaceMembers.Answer(teams.ToMembers(team), teams.ToPack(team));
        });
        commands.AnswerPlayer<InviteToRaceTeam, InviteToRaceTeam.Answer>(Invite);
        commands.AnswerPlayer<AnswerRaceInvitation, AnswerRaceInvitation.Answer>(Accept);
        commands.TakePlayer<DropRaceTeam>(Drop);
        commands.AnswerPlayer<LeaveRaceTeam, LeaveRaceTeam.Answer>(Leave);
        commands.AnswerPlayer((long player, GetRaceReadyInfo request) => new GetRaceReadyInfo.Answer(Ready(), teams.ToMembers(teams.Need(player, request.teamID))));
        commands.AnswerPlayer<UpdateRaceTeam, UpdateRaceTeam.Answer>(Update);

        // No client shows a log, or asks a mate to go.
        commands.TakePlayer<GetRaceLog>((request, _) => request.Answer());
        commands.TakePlayer<SuggestLeavingRaceTeam>((request, _) => request.Answer());
    }

    /// <summary>What the login says of races.</summary>
    public byte Step => (byte)(Enabled | TrainingOpen | (rules.SecondsToRace() == 0 ? RacesOpen : 0));

    /// <summary>
    /// The time left is 0 while races are open, and otherwise runs to the nearest opening hour.
    /// </summary>
    public RaceReadyInfoPack Ready() => new() { racestep_ = Step, readytimeleft_ = (long)rules.SecondsToRace() * Clock.MillisecondsPerSecond };

    private RaceRulePack ToPack(byte language)
    {
        var words = language == ClientInfo.Chinese ? rules.Chinese : rules.English;
        // The new array of minutes holds only zeros, one for each hour, which fits SecondsToRace:
        // it counts from the full hour too.
        return new RaceRulePack
        {
            matchstarthours_ = rules.Hours,
            matchstartminutes_ = new byte[rules.Hours.Length],
            racetimeperday_ = rules.RacesADay,
            winscore_ = rules.WinScore,
            lostscore_ = rules.LossScore,
            clientdesc_ = rules.Tell(words.Rule),
            clientinfo_ = rules.Tell(words.Info),
        };
    }

    private LinkedList<RaceAreaPack> Areas(byte language) => new(rules.Areas.Select(area =>
    {
        var (teamCount, racers, most, average) = FiguresOf(area.Code);
        return new RaceAreaPack
        {
            areacode_ = area.Code,
            areaname_ = language == ClientInfo.Chinese ? area.Chinese : area.English,
            teamcount_ = teamCount,
            racercount_ = racers,
            maxscore_ = most,
            avgscore_ = average,
        };
    }));

    /// <summary>Like rankings they end at a last place, and they are a little old: whoever asks for them keeps nobody waiting.</summary>
    private (int Teams, int Racers, int Most, int Average) FiguresOf(int area)
    {
        // Someone joining or leaving doesn't clear the entry, so the number of racers may lag by
        // up to a minute.
        if (!figures.TryGetValue(area, out var known) || Clock.Steady > known.Until)
        {
            // Teams, racers and the highest score cover the whole area, but the average takes in
            // only its best teams, down to Store.LastPlace.
            figures[area] = known = (Clock.Steady + figuresLife, (
                store.Count("SELECT 1 FROM race_team WHERE area = $1", area),
                store.Count("SELECT 1 FROM race_member JOIN race_team ON team = race_team.id WHERE area = $1", area),
                (int)store.Number("SELECT max(score) FROM race_team WHERE area = $1", area),
                (int)store.Number("SELECT CAST(avg(score) AS INTEGER) FROM (SELECT score FROM race_team WHERE area = $1 ORDER BY score DESC LIMIT $2)", area, Store.LastPlace)));
        }

        return known.Figures;
    }

    private CreateRaceTeam.Answer Create(long player, CreateRaceTeam request)
    {
        var name = Words.Check(request.name, LeastName, MostName);
        // Without a badge the comparison with null is false, so the request passes and an empty
        // text is stored.
        if (request.badge?.Length > MostBadge)
        {
            throw new Refusal();
        }

        if (players.Find(player).Level < rules.Level)
        {
            throw new Refusal(ErrorCodes.Ec_Player_Level_Not_Enough, $"{rules.Level}");
        }

        // The order matters: teams.Create writes the team and makes the player its first member,
        // so it may run only once he is known to have no team and the area to exist.
        if (teams.TeamOf(player) != 0 || !rules.Areas.Any(area => area.Code == request.areaCode) || !teams.Create(name, request.badge ?? "", request.areaCode, player))
        {
            throw new Refusal(NoTeam, "The name is taken.");
        }

        figures.Remove(request.areaCode);
        // Read back from the store, because teams.Create returns only whether it worked, not the
        // new id.
        var team = teams.Find(teams.TeamOf(player));
        return new CreateRaceTeam.Answer(teams.ToPack(team), teams.ToMembers(team));
    }

    private InviteToRaceTeam.Answer Invite(long player, InviteToRaceTeam request)
    {
        var team = teams.Need(player, request.teamID);
        if (team.Creator != player)
        {
            throw new Refusal();
        }

        // The first reason that applies is the one told. A full team is checked again in Accept,
        // since more invitations may be open than there are places.
        var refusal = teams.TeamOf(request.invitedID) != 0 ? InAnotherTeam
            : !presence.IsHere(request.invitedID) ? Offline
            : teams.Members(team.ID).Count >= rules.Members ? Locked
            : 0;
        if (refusal != 0)
        {
            throw new Refusal(refusal);
        }

        var name = players.Find(player).Name;
        var who = $"{team.ID} {request.invitedID}";
        // A repeat within the five seconds gets the same answer as the first, but the invited
        // player sees no second window. The key holds both ids, so other invitations aren't held
        // up.
        if (!invitations.IsReached(who))
        {
            invitations.Count(who);

            // Whoever is invited again may still be answering the first time, so the token stays.
            store.Change("INSERT OR IGNORE INTO race_invitation (player, team, token) VALUES ($1, $2, $3)", request.invitedID, team.ID, RandomNumberGenerator.GetBytes(TokenBytes));
            // When the insert was ignored, the bytes just drawn were never stored; only the token
            // in the table will be accepted later.
            var token = store.List(
                "SELECT token FROM race_invitation WHERE player = $1 AND team = $2", row => row.GetFieldValue<byte[]>(0), request.invitedID, team.ID).Single();
            sessions.Tell(request.invitedID, new InviteToRaceTeam.Broadcast(player, name, team.ID, team.Name, token));
        }

        // The token is for the invited player alone.
        return new InviteToRaceTeam.Answer(player, name, team.ID, team.Name, []);
    }

    private AnswerRaceInvitation.Answer Accept(long player, AnswerRaceInvitation request)
    {
        var team = teams.Find(request.teamID);
        // The token must match the player and the team as well, so one passed on to somebody else
        // is worthless. A missing token is compared as an empty one.
        var isInvited = store.Number("SELECT count(*) FROM race_invitation WHERE player = $1 AND team = $2 AND token = $3", player, team.ID, request.token ?? []) > 0;
        if (!isInvited || request.isAgreed == 0)
        {
            throw new Refusal();
        }

        // Join comes last because it writes: it deletes all invitations of the player, and returns
        // false if he is already in a team.
        if (teams.Members(team.ID).Count >= rules.Members || !teams.Join(player, team.ID))
        {
            throw new Refusal(Locked);
        }

        // Read after Join, so that the list includes the new member. He gets it as the answer,
        // which is why the broadcast leaves him out.
        var (members, pack) = (teams.ToMembers(team), teams.ToPack(team));
        teams.Tell(team.ID, new AnswerRaceInvitation.Broadcast(members, pack), player);
        return new AnswerRaceInvitation.Answer(members, pack);
    }

    private void Drop(ClientRequest request, DropRaceTeam drop)
    {
        var player = request.Client.PlayerID;
        var team = teams.Need(player, drop.teamID);
        if (team.Creator != player)
        {
            throw new Refusal();
        }

        // Its mates take along what they have won last month, and so does one who leaves.
        teams.Renew(team.ID);
        // Tell looks up the mates in the store, so it has to come before the team is deleted.
        teams.Tell(team.ID, new DropRaceTeam.Broadcast(teams.ToPack(team)), player);
        store.Change("DELETE FROM race_team WHERE id = $1", team.ID);
        figures.Remove(team.Area);
        request.Answer();
    }

    /// <summary>The founder drops the team instead.</summary>
    private LeaveRaceTeam.Answer Leave(long player, LeaveRaceTeam request)
    {
        var team = teams.Need(player, request.teamID);
        if (team.Creator == player)
        {
            throw new Refusal();
        }

        // If a month has ended since the team was last renewed, this sends the outstanding prizes
        // first. They go to those in race_member, so it must happen before the player's row is
        // deleted.
        teams.Renew(team.ID);
        store.Change("DELETE FROM race_member WHERE player = $1", player);
        // The mates get the same message as when somebody joins: it carries the whole list, now
        // without the one who left.
        teams.Tell(team.ID, new AnswerRaceInvitation.Broadcast(teams.ToMembers(team), teams.ToPack(team)), player);
        return new LeaveRaceTeam.Answer(LeftByHimself);
    }

    /// <summary>The founder may move to another area until the first race.</summary>
    private UpdateRaceTeam.Answer Update(long player, UpdateRaceTeam request)
    {
        var wanted = request.team ?? throw new Refusal();
        var team = teams.Need(player, wanted.teamid_);
        // Wins and losses return to 0 when the team is renewed for a new month, so it may then
        // move again until it races. A wrong request gets the unchanged team back instead of a
        // refusal.
        if (team.Creator != player || team.Wins + team.Losses > 0 || !rules.Areas.Any(area => area.Code == wanted.areacode_))
        {
            return new UpdateRaceTeam.Answer(teams.ToPack(team), WrongTeam);
        }

        store.Change("UPDATE race_team SET area = $2 WHERE id = $1", team.ID, wanted.areacode_);
        // The team leaves one area's figures and enters the other's, so both are counted anew.
        figures.Remove(team.Area);
        figures.Remove(wanted.areacode_);
        // Found again, since the record read above still has the old area, and the rank depends on
        // it.
        return new UpdateRaceTeam.Answer(teams.ToPack(teams.Find(team.ID)), 0);
    }
}
