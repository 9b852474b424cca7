using Notice = Ostrel.MessageType;
using Rank = Ostrel.OstrelRank;

namespace Ostrel.Server;

/// <summary>All guilds and who belongs to them, the rights that come with a rank, and the records that clients know them by.</summary>
internal sealed class Guilds(Store store, Sessions sessions, Players players, Presence presence, Tallies tallies, MailService mails, GuildRules rules)
{
    public const string ContributionTally = "contribution";

    /// <summary>Clients word a guild that is full or gone as closed.</summary>
    private const int Closed = ErrorCodes.Ec_Ostrel_Locked;

    private const int MostLogged = 500;

    /// <summary>Of each member's contributions: today and two weeks.</summary>
    private const int ShownDays = 15;

    private static readonly TimeSpan TimeToChange = TimeSpan.FromSeconds(2);

    /// <summary>Whose list of members has changed, when to tell it, and who knows it already; 0 for nobody.</summary>
    private readonly Dictionary<long, (DateTime Due, long Except)> changed = [];

    /// <summary>The entries of a guild's log, by the numbers that clients know.</summary>
    public enum Event { Admitted = 1, Invited, Left, Expelled, Transferred, MadeGeneral, MadeSoldier, Slogan, Badge, JoinLevel, Name }

    public Guild Find(long id) =>
        store.List($"SELECT {Guild.Columns} FROM guild WHERE id = $1", Guild.Read, id).SingleOrDefault() ?? throw new Refusal(Closed);

    /// <summary>The player's guild and his place in it; none without one.</summary>
    public (Guild Guild, GuildMember Member)? Of(long player) => FindMember(player) is { } member ? (Find(member.Guild), member) : null;

    /// <summary>The guilds of those who are in one, by player: a page of them at once.</summary>
    public Dictionary<long, string> NamesOf(IEnumerable<long> players) => store.List(
        "SELECT player, guild.name FROM guild_member JOIN guild ON guild.id = guild WHERE player IN (SELECT value FROM json_each($1))",
        row => (Player: row.GetInt64(0), Name: row.GetString(1)), Numbers.ToJson(players)).ToDictionary(row => row.Player, row => row.Name);

    public GuildMember? FindMember(long player) =>
        store.List($"SELECT {GuildMember.Columns} FROM guild_member WHERE player = $1", GuildMember.Read, player).SingleOrDefault();

    public List<GuildMember> Members(long guild) => store.List(
        $"SELECT {GuildMember.Columns} FROM guild_member WHERE guild = $1 ORDER BY rank, contribution DESC, joined, player", GuildMember.Read, guild);

    /// <summary>The player's place in the guild that he names, if his rank allows what he wants there.</summary>
    public GuildMember Need(long player, long guild, Rank least = Rank.Soldier) =>
        FindMember(player) is { } member && member.Guild == guild && member.Rank <= least ? member : throw new Refusal(Refusal.Forbidden, "Your rank doesn't allow that.");

    /// <summary>A place in the same guild that the head or a general acts upon.</summary>
    public GuildMember NeedOther(GuildMember officer, long player) =>
        player != officer.Player && FindMember(player) is { } member && member.Guild == officer.Guild ? member : throw new Refusal(Refusal.Forbidden, "He isn't in your guild.");

    public GuildMember Admit(long player, long guild, Rank rank)
    {
        var entered = Find(guild);
        if (entered.Members >= rules.MembersAt(entered.Level))
        {
            throw new Refusal(Closed, "The guild is full.");
        }

        if (store.Change("INSERT OR IGNORE INTO guild_member (player, guild, rank, joined) VALUES ($1, $2, $3, $4)", player, guild, (int)rank, Clock.Seconds) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled, "He is in a guild.");
        }

        var others = AppliedBy(player).Where(other => other != guild).ToArray();
        store.Change("DELETE FROM guild_application WHERE player = $1", player);
        store.Change("DELETE FROM guild_invitation WHERE player = $1", player);
        foreach (var other in others)
        {
            TellOfficers(other);
        }

        return Need(player, guild);
    }

    /// <summary>With its last member the guild goes too.</summary>
    /// <param name="member">Reads of it in a letter if others have done it while he was away.</param>
    /// <param name="by">Maybe he himself.</param>
    public void Remove(GuildMember member, long by)
    {
        Tell(Notice.KickOutOstrel, member);
        if (member.Player != by)
        {
            WriteToAbsent(member, MailTexts.GuildLeft);
        }

        store.Change("DELETE FROM guild_member WHERE player = $1", member.Player);
        store.Change("DELETE FROM guild WHERE id = $1 AND members = 0", member.Guild);
    }

    /// <summary>The oldest entries make room.</summary>
    public void Log(long guild, Event kind, long who, string whom = "")
    {
        store.Change("INSERT INTO guild_log (guild, kind, who, whom, time) VALUES ($1, $2, $3, $4, $5)", guild, (int)kind, players.Find(who).Name, whom, Clock.Seconds);
        store.Change("DELETE FROM guild_log WHERE guild = $1 AND id <= (SELECT id FROM guild_log WHERE guild = $1 ORDER BY id DESC LIMIT 1 OFFSET $2)", guild, MostLogged);
    }

    public void Tell(Notice kind, GuildMember member) => sessions.Tell(member.Player, new GuildMessage((int)kind, ToPack(Find(member.Guild)), ToPack(member)));

    public void TellLost(long player, long guild) => sessions.Tell(player, new GuildMessage((int)Notice.KickOutOstrel, new OstrelPack { id_ = guild }, null));

    /// <summary>Who isn't here finds a letter; so does who fights, for nothing comes in between there.</summary>
    public void WriteToAbsent(GuildMember member, string letter)
    {
        if (presence.Of(member.Player) != Presence.Here)
        {
            mails.Send(member.Player, MailTexts.Store(letter, Find(member.Guild).Name), []);
        }
    }

    public void TellOfficers(long guild)
    {
        foreach (var officer in Members(guild).Where(member => member.IsOfficer))
        {
            Tell(Notice.ApplicationListChange, officer);
        }
    }

    /// <summary>
    /// Everybody but the one who knows it hears soon that the list of members has changed. Who admits one after the other changes it for all once:
    /// a large guild's list goes to a hundred players.
    /// </summary>
    public void TellMembers(long guild, long except) => changed[guild] = changed.TryGetValue(guild, out var before)
        ? (before.Due, before.Except == except ? except : 0)
        : (Clock.Steady + TimeToChange, except);

    /// <param name="post">Takes each guild by itself.</param>
    public void TellChanged(Action<Action> post)
    {
        foreach (var (guild, (_, except)) in changed.Where(static change => Clock.Steady >= change.Value.Due).ToArray())
        {
            changed.Remove(guild);
            post(() => TellNow(guild, except));
        }
    }

    private void TellNow(long guild, long except)
    {
        // It may have ended meanwhile.
        if (Members(guild) is { Count: > 0 } members)
        {
            var message = new GuildMembersMessage((int)Notice.OstrelMember, ToPack(Find(guild)), ToPacks(members));
            sessions.Tell(members.Select(member => member.Player).Where(member => member != except), message);
        }
    }

    /// <summary>Ends the invitations that a player has left unanswered for long.</summary>
    public void EndInvitations(long player) => store.Change(
        "DELETE FROM guild_invitation WHERE player = $1 AND time < $2", player, Clock.Seconds - ((long)rules.InvitationDays * Clock.DaySeconds));

    /// <summary>Asks the player whether he wants to join; he may have been away when he was invited.</summary>
    public void TellInvitations(long player)
    {
        EndInvitations(player);
        foreach (var (guild, inviter) in store.List(
            "SELECT guild, inviter FROM guild_invitation WHERE player = $1", row => (row.GetInt64(0), row.GetInt64(1)), player))
        {
            TellInvitation(player, guild, inviter);
        }
    }

    public void TellInvitation(long player, long guild, long inviter) =>
        sessions.Tell(player, new GuildInviteMessage((int)Notice.OstrelInvite, players.Find(inviter).Name, ToPack(Find(guild)), inviter));

    /// <summary>0 for one that isn't among the best.</summary>
    public int RankOf(Guild guild) => store.Place("SELECT 1 FROM guild WHERE power > $1 UNION ALL SELECT 1 FROM guild WHERE power = $1 AND id < $2", guild.Power, guild.ID);

    /// <summary>The same for many: all that are ahead of them are counted once, and not for each anew. Others have no entry.</summary>
    public Dictionary<long, int> RanksOf(IEnumerable<Guild> some) => store.List(
        """
        SELECT id, rank FROM (SELECT id, row_number() OVER (ORDER BY power DESC, id) AS rank FROM guild ORDER BY power DESC, id LIMIT $2)
        WHERE id IN (SELECT value FROM json_each($1))
        """,
        static row => (row.GetInt64(0), row.GetInt32(1)), Numbers.ToJson(some.Select(static guild => guild.ID)), Store.LastPlace).ToDictionary();

    public LinkedList<long> AppliedBy(long player) =>
        new(store.List("SELECT guild FROM guild_application WHERE player = $1 ORDER BY guild", row => row.GetInt64(0), player));

    public OstrelPack ToPack(Guild guild) => ToPack(guild, RankOf(guild));

    /// <param name="number">What the list shows before the name.</param>
    public OstrelPack ToPack(Guild guild, int number) => new()
    {
        id_ = guild.ID,
        creator_ = guild.Head,
        name_ = guild.Name,
        level_ = guild.Level,
        badgepath_ = guild.Badge,
        combatpower_ = guild.Power,

        // At the highest level it only grows for a higher one to come.
        experience_ = Math.Min(guild.Experience, rules.Levels.After(guild.Level)),
        experiencethr_ = rules.Levels.After(guild.Level),
        persons_ = guild.Members,
        personsthr_ = rules.MembersAt(guild.Level),
        slogan_ = guild.Slogan,
        maxgeneralcount_ = rules.Generals,
        index_ = number,
        joinlevel_ = JoinLevelOf(guild),
    };

    /// <summary>What a guild asks of its newcomers: no less than all guilds do.</summary>
    public short JoinLevelOf(Guild guild) => (short)Math.Max(guild.JoinLevel, rules.JoinLevel);

    public RankOstrelInfoPack ToRankRow(Guild guild, int rank)
    {
        var head = players.Find(guild.Head);
        return new RankOstrelInfoPack
        {
            rank_ = rank,
            id_ = guild.ID,
            name_ = guild.Name,
            badgepath_ = guild.Badge,
            level_ = guild.Level,
            power_ = guild.Power,
            persons_ = guild.Members,
            personsthr_ = rules.MembersAt(guild.Level),
            creatorname_ = head.Name,
            creatorimage_ = head.Image,
            slogan_ = guild.Slogan,
            joinlevel_ = JoinLevelOf(guild),
        };
    }

    public OstrelMemberPack ToPack(GuildMember member) => ToPacks([member]).Single();

    /// <summary>The store is asked once for all of them: a large guild looks at itself often.</summary>
    public LinkedList<OstrelMemberPack> ToPacks(IEnumerable<GuildMember> members)
    {
        GuildMember[] all = [.. members];
        long[] ids = [.. all.Select(static member => member.Player)];
        var (profiles, work) = (players.Find(ids), tallies.Latest(ids, ContributionTally, ShownDays));
        var points = store.List("SELECT id, guild_points FROM player WHERE id IN (SELECT value FROM json_each($1))", static row => (row.GetInt64(0), row.GetInt64(1)), Numbers.ToJson(ids)).ToDictionary();
        return new(all.Select(member => ToPack(member, profiles[member.Player], points[member.Player], work[member.Player])));
    }

    /// <param name="work">What he contributed on each of the latest days, today first.</param>
    private OstrelMemberPack ToPack(GuildMember member, Profile profile, long points, long[] work)
    {
        var pack = players.Describe<OstrelMemberPack>(profile);
        pack.playername_ = profile.Name;
        pack.combatpower_ = profile.Power;
        pack.position_ = (byte)member.Rank;
        pack.online_ = presence.Of(member.Player);
        pack.logicversion_ = AccountService.LogicVersion;
        pack.jointime_ = member.Joined * Clock.MillisecondsPerSecond;
        pack.totalcontribution_ = member.Contribution;
        pack.curcontribution_ = points;

        // Two weeks, each day under a name of its own.
        var days = Array.ConvertAll(work, static count => (short)Math.Min(short.MaxValue, count));

        // Who changed guilds today gave a part of it to the old one.
        pack.todaycontribution_ = (int)Math.Min(days[0], member.Contribution);
        pack.pre01daycontribution_ = days[1];
        pack.pre02daycontribution_ = days[2];
        pack.pre03daycontribution_ = days[3];
        pack.pre04daycontribution_ = days[4];
        pack.pre05daycontribution_ = days[5];
        pack.pre06daycontribution_ = days[6];
        pack.pre07daycontribution_ = days[7];
        pack.pre08daycontribution_ = days[8];
        pack.pre09daycontribution_ = days[9];
        pack.pre10daycontribution_ = days[10];
        pack.pre11daycontribution_ = days[11];
        pack.pre12daycontribution_ = days[12];
        pack.pre13daycontribution_ = days[13];
        pack.pre14daycontribution_ = days[14];
        return pack;
    }
}
