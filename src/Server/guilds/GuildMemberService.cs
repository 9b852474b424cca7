/*
 * Answers the requests about membership: listing members and applicants, admitting, inviting,
 * appointing, handing over, expelling, leaving and disbanding. Most handlers take the same path:
 * Guilds checks the caller's rank, the tables are changed, the deed is logged, and those concerned
 * are told. Applications and invitations wait in tables of their own until Admit or
 * AnswerInvitation deletes the row and has Guilds.Admit make the player a soldier. GuildMember
 * records are snapshots, so after a change of rank the handlers pass on a copy with the new one.
 */
using Event = Ostrel.Server.Guilds.Event;
using Notice = Ostrel.MessageType;
using Rank = Ostrel.OstrelRank;

namespace Ostrel.Server;

/// <summary>Who is in a guild, how he came in, what he is there, and how he leaves.</summary>
internal sealed class GuildMemberService(
    Store store, Players players, Presence presence, Economy economy, Holdings holdings, Guilds guilds, GuildWorkService work, GuildRules rules) : Service
{
    /// <summary>Of one player into one guild: each invitation opens a window.</summary>
    private readonly TryLimit invitations = new(1, TimeSpan.FromSeconds(5));

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<GetGuildMembers, GetGuildMembers.Answer>(List);
        commands.AnswerPlayer<GetGuildApplications, GetGuildApplications.Answer>(ListApplications);
        commands.AnswerPlayer<AdmitToGuild, AdmitToGuild.Answer>(Admit);
        // Clears the applications of the whole guild at once. The rank is checked first, and the
        // officers are told afterwards so that their lists follow.
        commands.TakePlayer<ClearGuildApplications>((request, clear) =>
        {
            guilds.Need(request.Client.PlayerID, clear.guildID, Rank.General);
            store.Change("DELETE FROM guild_application WHERE guild = $1", clear.guildID);
            guilds.TellOfficers(clear.guildID);
            request.Answer();
        });
        commands.AnswerPlayer<GetPlayersToInvite, GetPlayersToInvite.Answer>(Propose);
        commands.AnswerPlayer<InviteToGuild, InviteToGuild.Answer>(Invite);
        commands.AnswerPlayer<AnswerGuildInvitation, AnswerGuildInvitation.Answer>(AnswerInvitation);
        commands.AnswerPlayer<AppointInGuild, AppointInGuild.Answer>(Appoint);
        commands.AnswerPlayer<TransferGuild, TransferGuild.Answer>(Transfer);
        commands.AnswerPlayer<ExpelFromGuild, ExpelFromGuild.Answer>(Expel);
        commands.TakePlayer<LeaveGuild>(Leave);
        commands.TakePlayer<DisbandGuild>(Disband);
    }

    /// <summary>The own guild comes whole with the first page; others page by page.</summary>
    private GetGuildMembers.Answer List(long player, GetGuildMembers request)
    {
        // Clients only ask for all members of their own guild. This one has missed how he lost it.
        if (request.page == GetGuildMembers.All && guilds.FindMember(player)?.Guild != request.guildID)
        {
            guilds.TellLost(player, request.guildID);
        }

        var guild = guilds.Find(request.guildID);
        var isMine = guilds.FindMember(player)?.Guild == guild.ID;
        var all = guilds.Members(guild.ID);
        // Outsiders get the page they ask for. A member has had everybody with the first page, so
        // later pages are empty for him; repeating the list there would show members twice.
        var shown = !isMine ? economy.Cut(all, request.page) : request.page <= 1 ? all : [];
        // Both flags are reversed: 0 where HasSalary holds, and 0 for the player's own guild. The
        // page is reckoned from the full count, not from what is shown.
        return new GetGuildMembers.Answer(
            guilds.ToPacks(shown), guilds.ToPack(guild), economy.Page(request.page, all.Count), holdings.GuildPoints(player), (byte)(work.HasSalary(player) ? 0 : 1),
            guilds.ToRankRow(guild, guilds.RankOf(guild)), (byte)(isMine ? 0 : 1), Clock.Seconds * Clock.MillisecondsPerSecond);
    }

    /// <summary>Clients of soldiers ask too; for them nobody waits.</summary>
    private GetGuildApplications.Answer ListApplications(long player, GetGuildApplications request)
    {
        // The rank only picks the list here: a member who isn't an officer gets an empty one
        // instead of a refusal. Ordering by player after time keeps applicants of the same second
        // in a fixed order, so pages don't overlap.
        var all = guilds.Need(player, request.guildID).IsOfficer
            ? store.List(
                "SELECT player, time FROM guild_application WHERE guild = $1 ORDER BY time, player", row => (Player: row.GetInt64(0), Time: row.GetInt64(1)), request.guildID)
            : [];
        return new GetGuildApplications.Answer(
            new LinkedList<ApplicationPack>(economy.Cut(all, request.page).Select(application => ToPack(application.Player, application.Time))),
            economy.Page(request.page, all.Count));
    }

    /// <summary>
    /// Describe makes the pack from the profile, and the fields that belong to an application are
    /// set here. The table keeps seconds while the client gets milliseconds.
    /// </summary>
    private ApplicationPack ToPack(long player, long time)
    {
        var profile = players.Find(player);
        var applicant = players.Describe<ApplicationPack>(profile);
        applicant.playername_ = profile.Name;
        applicant.combatpower_ = profile.Power;
        applicant.online_ = presence.Of(player);
        applicant.applytime_ = time * Clock.MillisecondsPerSecond;
        return applicant;
    }

    private AdmitToGuild.Answer Admit(long player, AdmitToGuild request)
    {
        guilds.Need(player, request.guildID, Rank.General);
        // Deleting comes first and its row count decides. If the applicant has withdrawn or
        // another officer was quicker, 0 rows go and nobody is admitted; so one application can't
        // admit a player twice.
        if (store.Change("DELETE FROM guild_application WHERE player = $1 AND guild = $2", request.applicantID, request.guildID) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled, "He has changed his mind.");
        }

        var member = guilds.Admit(request.applicantID, request.guildID, Rank.Soldier);
        // Log, notice and mail follow the admission, so none of them speaks of a member whom
        // Guilds.Admit has refused.
        guilds.Log(request.guildID, Event.Admitted, player, players.Find(member.Player).Name);
        guilds.Tell(Notice.PermitJoinOstrel, member);
        guilds.WriteToAbsent(member, MailTexts.GuildAdmitted);
        guilds.TellMembers(request.guildID, player);
        return new AdmitToGuild.Answer(guilds.ToPack(guilds.Find(request.guildID)));
    }

    /// <summary>Players without a guild out of those who fought last, the latest in front.</summary>
    private GetPlayersToInvite.Answer Propose(long player, GetPlayersToInvite request) => new(new LinkedList<PlayerInfoPack>(store.List(
        $"""
        SELECT {Profile.Columns} FROM player WHERE id IN (
            SELECT id FROM (SELECT id, level FROM player WHERE last_battle > 0 ORDER BY last_battle DESC, id DESC LIMIT {NameSearch.Most})
            WHERE id <> $1 AND level >= $2 AND NOT EXISTS (SELECT 1 FROM guild_member WHERE guild_member.player = id) LIMIT $3 OFFSET $4)
        ORDER BY last_battle DESC, id DESC
        """,
        Profile.Read, player, rules.JoinLevel, (int)economy.PageSize, economy.FirstOf(request.page)).Select(players.ToInfo)));

    private InviteToGuild.Answer Invite(long player, InviteToGuild request)
    {
        // The guild is taken from the caller's own membership, as the request names only the
        // invited player. A caller without a guild is refused here, before his rank is looked at.
        var officer = guilds.FindMember(player) ?? throw new Refusal();
        guilds.Need(player, officer.Guild, Rank.General);
        // Refuses players below the level that the rules ask of every guild, and those who are in
        // a guild already.
        if (players.Find(request.invitedID).Level < rules.JoinLevel || guilds.FindMember(request.invitedID) != null)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        // The key joins guild and invited player, so the officers of one guild share the limit.
        // For guild 7 and player 42 it is "7 42", whichever officer asks.
        var who = $"{officer.Guild} {request.invitedID}";
        // Once the limit is reached, nothing is stored or sent, yet the officer gets the usual
        // answer.
        if (!invitations.IsReached(who))
        {
            invitations.Count(who);
            // Replacing lets a later invitation take the place of an earlier one, with the new
            // inviter and time.
            store.Change("INSERT OR REPLACE INTO guild_invitation (player, guild, inviter, time) VALUES ($1, $2, $3, $4)", request.invitedID, officer.Guild, player, Clock.Seconds);
            guilds.TellInvitation(request.invitedID, officer.Guild, player);
        }

        return new InviteToGuild.Answer(guilds.ToPacks(guilds.Members(officer.Guild)), guilds.ToPack(guilds.Find(officer.Guild)));
    }

    /// <summary>The client takes the answer's guild for its own, so it tells the one that he is in, whatever he said.</summary>
    private AnswerGuildInvitation.Answer AnswerInvitation(long player, AnswerGuildInvitation request)
    {
        // Runs before the lookup, so an invitation that it removes can't be accepted any more.
        guilds.EndInvitations(player);
        // The inviter is read before the row is deleted, since he is named in the log and proves
        // that there was an invitation.
        var inviter = store.Number("SELECT inviter FROM guild_invitation WHERE player = $1 AND guild = $2", player, request.guildID);
        // Yes and no both use the invitation up.
        store.Change("DELETE FROM guild_invitation WHERE player = $1 AND guild = $2", player, request.guildID);
        if (request.isAgreed != 0)
        {
            // An inviter of 0 is taken for no invitation. That matters only to a player who
            // agrees; declining one that is gone passes without a refusal.
            if (inviter == 0)
            {
                throw new Refusal(ErrorCodes.Ec_Already_Handled);
            }

            guilds.Admit(player, request.guildID, Rank.Soldier);
            guilds.Log(request.guildID, Event.Invited, inviter, players.Find(player).Name);
            guilds.TellMembers(request.guildID, player);
        }

        // Looks up the guild the player is in now, which needn't be the one he was asked into: one
        // who declines but has a guild gets that guild. Without any, the list is empty and both
        // packs are null.
        return guilds.Of(player) is { } mine
            ? new AnswerGuildInvitation.Answer(guilds.ToPacks(guilds.Members(mine.Guild.ID)), guilds.ToPack(mine.Guild), guilds.ToPack(mine.Member))
            : new AnswerGuildInvitation.Answer([], null, null);
    }

    /// <summary>
    /// Only the head appoints, and only to general or soldier. The head's own rank changes hands
    /// through Transfer alone.
    /// </summary>
    private AppointInGuild.Answer Appoint(long player, AppointInGuild request)
    {
        var member = guilds.NeedOther(guilds.Need(player, request.guildID, Rank.ArmyCommander), request.memberID);
        var rank = (Rank)request.rank;
        // The member himself is left out of the count, so naming a general again works even when
        // all places are filled. With 3 places and 3 generals, one of them counts 2 others and
        // passes, while a soldier counts 3 and is refused. The comparison is by value, as these
        // are records.
        if (rank is not (Rank.General or Rank.Soldier)
            || (rank == Rank.General && guilds.Members(request.guildID).Count(other => other.Rank == Rank.General && other != member) >= rules.Generals))
        {
            throw new Refusal();
        }

        SetRank(member.Player, rank);
        guilds.Log(request.guildID, rank == Rank.General ? Event.MadeGeneral : Event.MadeSoldier, player, players.Find(member.Player).Name);
        // The record was read before the update, so notice and answer need a copy with the new
        // rank.
        member = member with { Rank = rank };
        guilds.Tell(Notice.AppointMember, member);
        guilds.TellMembers(request.guildID, player);
        return new AppointInGuild.Answer(guilds.ToPack(member));
    }

    /// <summary>
    /// Both memberships are checked before the first update. The two updates belong together:
    /// Guild.Columns finds the head by his rank, so a guild must end up with exactly one member who
    /// has it.
    /// </summary>
    private TransferGuild.Answer Transfer(long player, TransferGuild request)
    {
        var head = guilds.Need(player, request.guildID, Rank.ArmyCommander);
        var heir = guilds.NeedOther(head, request.toPlayerID);
        SetRank(head.Player, Rank.Soldier);
        SetRank(heir.Player, Rank.ArmyCommander);
        guilds.Log(request.guildID, Event.Transferred, player, players.Find(heir.Player).Name);
        guilds.Tell(Notice.TransferOstrel, heir with { Rank = Rank.ArmyCommander });
        guilds.TellMembers(request.guildID, player);
        // The guild is read again, so that the pack names the heir as head. The caller's own pack
        // is made from a copy with his new rank.
        return new TransferGuild.Answer(guilds.ToPack(guilds.Find(request.guildID)), guilds.ToPack(head with { Rank = Rank.Soldier }));
    }

    /// <summary>
    /// Finds the row by player alone, so callers must have made sure that he belongs to the guild
    /// in question.
    /// </summary>
    private void SetRank(long player, Rank rank) => store.Change("UPDATE guild_member SET rank = $2 WHERE player = $1", player, (int)rank);

    private ExpelFromGuild.Answer Expel(long player, ExpelFromGuild request)
    {
        // NeedOther gets the caller's membership along with the wanted member, which keeps the
        // head from being handled as somebody else. Leaving is a matter for Leave.
        var member = guilds.NeedOther(guilds.Need(player, request.guildID, Rank.ArmyCommander), request.memberID);
        guilds.Log(request.guildID, Event.Expelled, player, players.Find(member.Player).Name);
        // The second argument is who brings the removal about: the head here and in Disband, the
        // member himself in Leave.
        guilds.Remove(member, player);
        guilds.TellMembers(request.guildID, player);
        return new ExpelFromGuild.Answer(guilds.ToPack(guilds.Find(request.guildID)));
    }

    /// <summary>A head with others below him must name another one first.</summary>
    private void Leave(ClientRequest request, LeaveGuild leave)
    {
        var member = guilds.Need(request.Client.PlayerID, leave.guildID);
        // Counted before the removal, hence the 1 taken off for himself. A head alone gets 0 and
        // may leave; with one more member he gets 1 and is refused.
        var others = guilds.Find(member.Guild).Members - 1;
        if (member.IsHead && others > 0)
        {
            throw new Refusal();
        }

        guilds.Remove(member, member.Player);
        // When the last one goes, there is nobody left to read the log or to be told.
        if (others > 0)
        {
            guilds.Log(member.Guild, Event.Left, member.Player);
            guilds.TellMembers(member.Guild, member.Player);
        }

        request.Answer();
    }

    private void Disband(ClientRequest request, DisbandGuild disband)
    {
        var head = guilds.Need(request.Client.PlayerID, disband.guildID, Rank.ArmyCommander);
        // False sorts before true, so the head goes last and the others never stand in a guild
        // without one. Sorting also copies the list before the first removal.
        foreach (var member in guilds.Members(disband.guildID).OrderBy(member => member.IsHead))
        {
            guilds.Remove(member, head.Player);
        }

        request.Answer();
    }
}
