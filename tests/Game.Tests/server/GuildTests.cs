/*
 * Plays the life of guilds against a running TestServer, from founding and admission to ranks,
 * pay, letters and expulsion. xUnit builds the class anew for each test, so each begins with an
 * empty list and a server that only Ann has joined. Players connect first and prepare() then lifts
 * them, as its UPDATE reaches only rows that exist. Ask returns the answer to a request, checked
 * by error code or decoded with Answer.read, while Hear waits for what the server sends unasked.
 * States that would take days or hundreds of players to reach are written into the database with
 * server.Change.
 */
using System.Threading.Tasks;
using Ostrel.Server;
using Notice = Ostrel.MessageType;

namespace Ostrel.Game.Tests;

/// <summary>A guild of two: Ann leads it, Bob is a whole client with the services behind the guild screens.</summary>
public sealed class GuildTests : IDisposable
{
    /// <summary>
    /// Expected when the asker has no right to an order, by rank or because the guild isn't his.
    /// What breaks a rule although the leader herself asks, such as a fourth general, is expected
    /// to give 400 instead.
    /// </summary>
    private const int Forbidden = 403;

    private readonly TestServer server = new();
    private readonly Peer ann;
    /// <summary>
    /// Filled by the callback of GetGuilds, so that WaitFor can watch for a name in it.
    /// </summary>
    private readonly List<string> seen = [];

    public GuildTests() => ann = server.Connect("ann");

    /// <summary>
    /// Bob's state lives in the client's singleton. Its group and member change when the client
    /// handles what the server sends, so the test waits for a change before it reads them.
    /// </summary>
    private static PlayerManager bob => PlayerManager.Instance;

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Ann's requests return their answers directly, but Bob's go through a screen and come back in
    /// callbacks. So each step of his is followed by a WaitFor on its effect, and the order of the
    /// steps matters: each builds on the guild as the last one left it.
    /// </summary>
    [Fact]
    public void Two_players_see_the_same_guild_from_its_founding_to_an_expulsion()
    {
        var answers = new ComputeResponseListener();
        using var client = new TestClient(server, answers, answers);
        client.Net.guestLogin(LoginPack.LoginType.GUEST, LoginPack.DistributeType.UNKNOWN);
        client.WaitFor(() => NetPerference.Instance.playerID != 0);
        // The ID is zero until the login has been answered. Only after that can prepare() lift Bob
        // together with Ann.
        var bobID = PlayerManager.player.playerID = NetPerference.Instance.playerID;
        prepare();
        var screen = new SceneObject("screen").Add<Panel>();
        try
        {
            var guild = CreateGuild.Answer.read(ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", "varnoktubiao4"))).guild;
            Assert.Equal(RuleFile.Read<GuildRules>("guilds").JoinLevel, guild.joinlevel_);
            screen.Ask(new GetGuilds(bobID, 1, ""), answer => seen.AddRange(answer.guilds.Select(static guild => guild.name_)));
            client.WaitFor(() => seen.Contains("Wolves"));

            screen.Ask(new ApplyForGuild(bobID, guild.id_, 0), static () => { });
            // Each turn asks the server anew through Ann, since Bob's empty callback doesn't tell
            // when his application has arrived.
            client.WaitFor(() => applications().Any());
            Assert.Equal(bobID, Assert.Single(applications()).playerid_);
            ann.Hear(values => isNotice(values, Notice.ApplicationListChange));

            Assert.Equal(2, AdmitToGuild.Answer.read(ann.Ask(new AdmitToGuild(ann.PlayerID, guild.id_, bobID))).guild.persons_);
            client.WaitFor(() => bob.group != null);
            // A newcomer has rank 3; rank 2, to which he is appointed below, is a general's.
            Assert.Equal(("Wolves", ann.PlayerID, (byte)3), (bob.group.Found().name_, bob.group.creator_, bob.member.Found().position_));

            var ranking = GetPlayerRanking.Answer.read(ann.Ask(new GetPlayerRanking(0, 1, ann.PlayerID, 10)));
            // Two rows for the two players and Ann's own row beside them: the guild's name has to
            // be filled in for all three.
            Assert.Equal(["Wolves", "Wolves", "Wolves"], ranking.rows.Append(ranking.mine).Select(static row => row.ostrelname_));

            screen.Ask(new ContributeToGuild(bobID, guild.id_, 1), static _ => { });
            client.WaitFor(() => bob.group.experience_ == 10);
            // One contribution of kind 1 brings the guild 10 experience and adds 10 to both of
            // Bob's sums. They are read from the server through Ann, not from his client.
            Assert.Equal((10, 10L), (memberSeenByAnn().todaycontribution_, memberSeenByAnn().curcontribution_));

            ann.Ask(new AppointInGuild(ann.PlayerID, guild.id_, bobID, 2));
            client.WaitFor(() => bob.member.position_ == 2);
            Assert.Equal(2, memberSeenByAnn().position_);

            ann.Ask(new ExpelFromGuild(ann.PlayerID, guild.id_, bobID));
            // Bob asks for nothing here: his client has to learn of the expulsion from the server
            // and drop the guild by itself.
            client.WaitFor(() => bob.group == null);
            Assert.Equal(ann.PlayerID, Assert.Single(members(guild.id_)).playerid_);

            LinkedList<ApplicationPack> applications() =>
                GetGuildApplications.Answer.read(ann.Ask(new GetGuildApplications(ann.PlayerID, guild.id_, 1))).applications;

            OstrelMemberPack memberSeenByAnn() => members(guild.id_).Single(member => member.playerid_ == bobID);
        }
        finally
        {
            // Runs before the client is disposed, because the using declaration ends only with the
            // method.
            screen.Object.ReleaseNow();
        }
    }

    [Fact]
    public void Whoever_is_admitted_or_sent_away_goes_from_the_lists_of_all_officers()
    {
        var (bea, eve) = (server.Connect("bea"), server.Connect("eve"));
        prepare();
        var wolves = CreateGuild.Answer.read(ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", ""))).guild.id_;
        var bears = CreateGuild.Answer.read(bea.Ask(new CreateGuild(bea.PlayerID, "Bears", ""))).guild.id_;
        apply(bears);
        apply(wolves);
        ann.Ask(new AdmitToGuild(ann.PlayerID, wolves, eve.PlayerID));
        // Eve's entry into the Wolves also ends her application to the Bears, so Bea is told
        // although neither she nor Eve did anything there.
        bea.Hear(values => isNotice(values, Notice.ApplicationListChange));

        bea.Ask(new ClearGuildApplications(bea.PlayerID, bears));
        bea.Hear(values => isNotice(values, Notice.ApplicationListChange));

        void apply(long guild)
        {
            // The notice of the application itself is awaited before the next step, so that it
            // isn't still under way when the one for an admission is expected.
            eve.Ask(new ApplyForGuild(eve.PlayerID, guild, 0));
            (guild == bears ? bea : ann).Hear(values => isNotice(values, Notice.ApplicationListChange));
        }
    }

    /// <summary>An answer or a notice gets lost with its link, and nobody sends it again.</summary>
    [Fact]
    public void Who_has_missed_that_he_joined_or_lost_a_guild_hears_it_at_its_door()
    {
        var eve = server.Connect("eve");
        prepare();
        var guild = CreateGuild.Answer.read(ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", ""))).guild.id_;
        // Whoever looks for a guild seems not to know that she has one, so the server tells Ann
        // again that she was taken in.
        ann.Ask(new GetGuilds(ann.PlayerID, 1, ""));
        ann.Hear(values => isNotice(values, Notice.PermitJoinOstrel));
        // Eve was never in the guild, which looks to the server like a member who missed her
        // expulsion. The notice has to name the guild that she asked about.
        eve.Ask(new GetGuildMembers(eve.PlayerID, guild, GetGuildMembers.All));
        Assert.Equal(guild, GuildMessage.read(eve.Hear(values => isNotice(values, Notice.KickOutOstrel))).guild.Found().id_);
    }

    /// <summary>While his battle waits, a player is away.</summary>
    [Fact]
    public void Whoever_is_sent_away_reads_it_in_a_letter_but_not_who_has_left_himself()
    {
        Peer[] two = [server.Connect("bob"), server.Connect("kim")];
        prepare();
        var guild = CreateGuild.Answer.read(ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", ""))).guild.id_;
        foreach (var player in two)
        {
            player.Ask(new ApplyForGuild(player.PlayerID, guild, 0));
            ann.Ask(new AdmitToGuild(ann.PlayerID, guild, player.PlayerID));
            Assert.Equal(0, player.Ask(new JoinTeam(player.PlayerID, OstrelTable.OneAgainstOne, 1, "", null, 0, 0, "", 11, 0, 1)).getErrorCode());
        }

        // From here on both are bound to the same battle. Bob then leaves and Kim is expelled, so
        // only the way they go differs between them.
        two[0].Hear(static values => values.getInt(NetBeanKVMap.KEY1) == FinishMatch.ID);
        Assert.Equal(0, two[0].Ask(new LeaveGuild(two[0].PlayerID, guild)).getErrorCode());
        Assert.Equal(0, ann.Ask(new ExpelFromGuild(ann.PlayerID, guild, two[1].PlayerID)).getErrorCode());
        // In the order of the array: Bob, who left, has no such letter and Kim has one.
        Assert.Equal([0, 1], two.Select(static player => GetMails.Answer.read(player.Ask(new GetMails(player.PlayerID, 10))).mails.Count(static mail => mail.title_ == "You are no longer in Wolves")));
    }

    [Fact]
    public void What_two_officers_decide_at_once_happens_once()
    {
        var (gus, eve, kim) = (server.Connect("gus"), server.Connect("eve"), server.Connect("kim"));
        prepare();
        var guild = CreateGuild.Answer.read(ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", ""))).guild.id_;
        apply(gus);
        Assert.Equal(0, ann.Ask(new AdmitToGuild(ann.PlayerID, guild, gus.PlayerID)).getErrorCode());
        // Gus needs rank 2 to admit anybody, or the race below would have only one runner.
        Assert.Equal(0, ann.Ask(new AppointInGuild(ann.PlayerID, guild, gus.PlayerID, 2)).getErrorCode());

        apply(eve);
        // Both officers admit Eve. One succeeds and the other hears that it is done already; a
        // second success would mean that she was taken in twice.
        Assert.Equal([0, ErrorCodes.Ec_Already_Handled], admit(eve, eve));
        Assert.Equal(3, members(guild).Count);

        // Who finds no place may still have the next one.
        var bob = server.Connect("bob");
        // Bob connected after the first call, so his level is still too low to join.
        prepare();
        apply(kim);
        apply(bob);
        // One below the 30 that a newly founded guild holds: of two different applicants admitted
        // at once, only one finds a place.
        server.Change(store => store.Change("UPDATE guild SET members = 29"));
        Assert.Equal([0, ErrorCodes.Ec_Ostrel_Locked], admit(kim, bob));
        // The list comes from the member rows, to which the 29 in the guild's own row adds nobody:
        // Ann, Gus, Eve and either Kim or Bob.
        Assert.Equal(4, members(guild).Count);
        Assert.Single(GetGuildApplications.Answer.read(ann.Ask(new GetGuildApplications(ann.PlayerID, guild, 1))).applications);

        void apply(Peer player) => Assert.Equal(0, player.Ask(new ApplyForGuild(player.PlayerID, guild, 0)).getErrorCode());

        int[] admit(Peer byAnn, Peer byGus)
        {
            // Gus asks on another thread while Ann asks on this one, and Result waits for him. Who
            // comes first is open, so the codes are sorted: success, being 0, stands in front.
            var other = Task.Run(() => gus.Ask(new AdmitToGuild(gus.PlayerID, guild, byGus.PlayerID)).getErrorCode());
            return [.. new[] { ann.Ask(new AdmitToGuild(ann.PlayerID, guild, byAnn.PlayerID)).getErrorCode(), other.Result }.Order()];
        }
    }

    /// <summary>Each time all of them get the list of all.</summary>
    [Fact]
    public void The_head_of_a_large_guild_admits_ten_one_after_the_other()
    {
        const int mates = 60, applicants = 10;
        using var large = new TestServer(pace: 1);
        var head = large.Connect("head");
        var others = Enumerable.Range(0, mates).Select(number => large.Connect("mate" + number)).ToArray();
        // prepare() would lift the players of the other server, so this one needs an UPDATE of its
        // own.
        large.Change(static store => store.Change("UPDATE player SET level = 10, diamonds = 500"));
        var guild = CreateGuild.Answer.read(head.Ask(new CreateGuild(head.PlayerID, "Wolves", ""))).guild.id_;
        large.Change(store =>
        {
            // A new guild is full at 30 members, and this one has to hold 71.
            store.Change("UPDATE guild SET level = 30");
            // All players so far except the head become soldiers at once. This must precede the
            // next statement, or the applicants would be members too.
            store.Change("INSERT INTO guild_member (player, guild, rank, joined) SELECT id, $1, 3, 0 FROM player WHERE id <> $2", guild, head.PlayerID);
            // The recursion counts from 1 to 10 and gives the IDs 300001 to 300010. The following
            // statement and the admissions below find the applicants by that range.
            store.Change("WITH RECURSIVE number (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM number WHERE i < $1) INSERT INTO player (id, name, level, registered) SELECT 300000 + i, 'new' || i, 10, 0 FROM number", applicants);
            store.Change("INSERT INTO guild_application (player, guild, time) SELECT id, $1, 0 FROM player WHERE id > 300000", guild);
        });

        Assert.All(Enumerable.Range(1, applicants), number => Assert.Equal(0, head.Ask(new AdmitToGuild(head.PlayerID, guild, 300_000 + number)).getErrorCode()));
        // 1 + 60 + 10 = 71 names are reached only with the last admission, so shorter lists from
        // the earlier ones are passed over.
        others[0].Hear(static values => isNotice(values, Notice.OstrelMember) && GuildMembersMessage.read(values).members.Count == 1 + mates + applicants);
    }

    [Fact]
    public void Who_never_answers_an_invitation_is_asked_for_a_week()
    {
        var (bob, eve) = (server.Connect("bob"), server.Connect("eve"));
        prepare();
        var guild = CreateGuild.Answer.read(ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", ""))).guild.id_;
        Assert.Equal([0, ErrorCodes.Ec_Already_Handled], [acceptAfter(6, bob), acceptAfter(8, eve)]);

        int acceptAfter(int days, Peer player)
        {
            Assert.Equal(0, ann.Ask(new InviteToGuild(ann.PlayerID, player.PlayerID)).getErrorCode());
            // Makes the invitation older instead of waiting: 6 days lie within the week, 8 days
            // beyond it. The statement touches every invitation, which does no harm as Bob has
            // answered his before Eve is invited.
            server.Change(store => store.Change("UPDATE guild_invitation SET time = time - $1", days * Clock.DaySeconds));
            return player.Ask(new AnswerGuildInvitation(player.PlayerID, guild, 1, ann.PlayerID)).getErrorCode();
        }
    }

    [Fact]
    public void A_guild_has_three_generals()
    {
        var others = new[] { "bea", "cid", "dan", "eve" }.Select(name => server.Connect(name).PlayerID).ToArray();
        prepare();
        var guild = CreateGuild.Answer.read(ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", ""))).guild.id_;
        server.Change(store => store.Change("INSERT INTO guild_member (player, guild, rank, joined) SELECT id, $1, 3, 0 FROM player WHERE id <> $2", guild, ann.PlayerID));

        // Appointed in this order, Bea, Cid and Dan take the three places and Eve is refused.
        Assert.Equal([0, 0, 0, 400], others.Select(other => appoint(other, 2)));
        // Elements are evaluated from left to right: Bea goes back to rank 3 first, and the place
        // she frees goes to Eve.
        Assert.Equal([0, 0], [appoint(others[0], 3), appoint(others[3], 2)]);

        int appoint(long member, byte rank) => ann.Ask(new AppointInGuild(ann.PlayerID, guild, member, rank)).getErrorCode();
    }

    [Fact]
    public void A_guild_of_the_highest_level_has_all_the_experience_that_there_is()
    {
        prepare();
        ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", ""));
        server.Change(static store => store.Change("UPDATE guild SET level = 30, experience = 1000000"));
        var wolves = GetGuilds.Answer.read(ann.Ask(new GetGuilds(ann.PlayerID, 1, ""))).guilds.Single();
        // Compares two fields of the same answer, so the test holds whatever threshold the rules
        // set, and the million in the table must not show through.
        Assert.Equal(wolves.experiencethr_, wolves.experience_);
    }

    [Fact]
    public void A_guilds_log_grows_no_longer_than_anybody_reads()
    {
        prepare();
        var guild = CreateGuild.Answer.read(ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", ""))).guild.id_;
        // 510 changes write more entries than the 500 that may stay, so the oldest have to go
        // along the way.
        for (var i = 0; i < 510; i++)
        {
            ann.Ask(new ChangeGuildSlogan(ann.PlayerID, guild, $"Day {i}"));
        }

        var entries = 0L;
        server.Change(store => entries = store.Number("SELECT count(*) FROM guild_log"));
        Assert.Equal(500, entries);
    }

    /// <summary>Who is taken in and leaves again and again gets one each time, and whoever reads thousands keeps the others waiting.</summary>
    [Fact]
    public void Old_letters_make_room_unless_something_lies_in_them()
    {
        // Bob never connects; he is only a row in the table, with an ID chosen here.
        const long bob = 300_000;
        prepare();
        var guild = CreateGuild.Answer.read(ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", ""))).guild.id_;
        server.Change(store =>
        {
            store.Change("INSERT INTO player (id, name, registered) VALUES ($1, 'Bob', 0)", bob);
            store.Change("INSERT INTO guild_member (player, guild, rank, joined) VALUES ($1, $2, 3, 0)", bob, guild);
            // A thousand empty letters with the IDs 1001 to 2000, all of the same time.
            store.Change(
                "WITH RECURSIVE number (i) AS (SELECT 1001 UNION ALL SELECT i + 1 FROM number WHERE i < 2000) INSERT INTO mail (id, player, sender, title, text, time) SELECT i, $1, '', '', '', 0 FROM number",
                bob);
            // Goods go into the letter with the lowest ID, which would otherwise be among the
            // first to make room.
            store.Change("INSERT INTO mail_goods (mail, type, id, quantity) VALUES (1001, 1, 1, 1)");
        });
        // The expulsion writes Bob a letter, and with it the old ones are cleared.
        Assert.Equal(0, ann.Ask(new ExpelFromGuild(ann.PlayerID, guild, bob)).getErrorCode());

        var letters = 0L;
        server.Change(store => letters = store.Number("SELECT count(*) FROM mail WHERE player = $1", bob));
        // Of 1000 letters and the new one, 300 stay for being the latest and letter 1001 stays for
        // its goods; the other 700 are gone.
        Assert.Equal(301, letters);
    }

    [Fact]
    public void A_soldier_decides_nothing_and_nobody_is_paid_twice()
    {
        var eve = server.Connect("eve");
        prepare();
        var guild = CreateGuild.Answer.read(ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", ""))).guild.id_;
        // Names that differ only in capitals count as the same.
        Assert.Equal(ErrorCodes.Ec_Exists_Same_Ostrel_Name, eve.Ask(new CreateGuild(eve.PlayerID, "wolves", "")).getErrorCode());
        // Each invitation opens a window, so she hears of it once.
        Assert.All(Enumerable.Range(0, 5), _ => Assert.Equal(0, ann.Ask(new InviteToGuild(ann.PlayerID, eve.PlayerID)).getErrorCode()));
        eve.Hear(values => isNotice(values, Notice.OstrelInvite));
        // The answer to this request follows whatever was sent before it, so a second invitation
        // would have arrived by now. The first is no longer in Heard, since Hear has taken it out.
        eve.Ask(new GetBackpack(eve.PlayerID));
        Assert.DoesNotContain(eve.Heard, packet => packet.isRequest() && isNotice(NetBeanKVMap.unpack(NetBuf.wrap(packet.getCommandData())).Found(), Notice.OstrelInvite));
        Assert.Equal(3, AnswerGuildInvitation.Answer.read(eve.Ask(new AnswerGuildInvitation(eve.PlayerID, guild, 1, ann.PlayerID))).member.Found().position_);

        // The last order differs from the rest: a soldier may contribute, but not to a guild that
        // isn't hers.
        Message[] orders =
        [
            new AdmitToGuild(eve.PlayerID, guild, 1), new ClearGuildApplications(eve.PlayerID, guild), new ExpelFromGuild(eve.PlayerID, guild, ann.PlayerID),
            new AppointInGuild(eve.PlayerID, guild, eve.PlayerID, 2), new TransferGuild(eve.PlayerID, guild, ann.PlayerID), new DisbandGuild(eve.PlayerID, guild),
            new ChangeGuildBadge(eve.PlayerID, guild, "varnoktubiao2", "Sheep", 1), new ChangeGuildSlogan(eve.PlayerID, guild, "I lead"),
            new ContributeToGuild(eve.PlayerID, guild + 1, 1),
        ];
        Assert.All(orders, order => Assert.Equal(Forbidden, eve.Ask(order).getErrorCode()));
        // The leader can't simply walk out, not even with another member there to follow her.
        Assert.Equal(400, ann.Ask(new LeaveGuild(ann.PlayerID, guild)).getErrorCode());

        var paid = CashGuildSalary.Answer.read(eve.Ask(new CashGuildSalary(eve.PlayerID, guild)));
        Assert.Equal(ErrorCodes.Ec_Already_Handled, eve.Ask(new CashGuildSalary(eve.PlayerID, guild)).getErrorCode());
        for (var i = 0; i < 10; i++)
        {
            Assert.Equal(0, eve.Ask(new ContributeToGuild(eve.PlayerID, guild, 1)).getErrorCode());
        }

        // Ten contributions a day are taken; the eleventh is refused and must cost nothing, as the
        // sum below shows.
        Assert.Equal(ErrorCodes.Ec_Already_Handled, eve.Ask(new ContributeToGuild(eve.PlayerID, guild, 1)).getErrorCode());
        var chest = CashGuildReward.Answer.read(eve.Ask(new CashGuildReward(eve.PlayerID, guild, 1)));
        // The first chest now counts as emptied, while the other three keep their state.
        Assert.Equal([3, 2, 2, 2], chest.cashStatus);
        // The quantity is what Eve owns afterwards, not what lay in the chest: 1000 from
        // prepare(), less ten contributions at 30, plus 40 from the chest makes 740, and her
        // salary comes on top.
        Assert.Equal(1000 + paid.salary - (10 * 30) + 40, chest.reward.quantity_);
        Assert.Equal(ErrorCodes.Ec_Already_Handled, eve.Ask(new CashGuildReward(eve.PlayerID, guild, 1)).getErrorCode());

        // A young guild hasn't all technologies yet, however much its members have earned.
        Assert.Equal(ErrorCodes.Ec_Already_Handled, eve.Ask(new UpgradeGuildTech(eve.PlayerID, guild, 2)).getErrorCode());

        // The points that she earned buy the first step of a technology once.
        Assert.Equal((0L, 28800), upgrade());
        // Her points are spent, so the same order brings nothing more.
        Assert.Equal((0L, 0), upgrade());

        (long, int) upgrade()
        {
            var answer = UpgradeGuildTech.Answer.read(eve.Ask(new UpgradeGuildTech(eve.PlayerID, guild, 1)));
            // A refused order lists no technology, which gives 0 here; a time above 0 shows that
            // the step has been started.
            return (answer.contribution, answer.techs.FirstOrDefault()?.timeleft_ ?? 0);
        }
    }

    /// <summary>
    /// The kind of a notice lies under KEY2, whereas KEY1 holds the ID of the message, by which
    /// FinishMatch is recognized above.
    /// </summary>
    private static bool isNotice(NetBeanKVMap values, Notice kind) => values.getInt(NetBeanKVMap.KEY2) == (int)kind;

    /// <summary>
    /// Ann asks because she stays in her guild throughout; somebody outside it would be told that
    /// he had been sent away.
    /// </summary>
    private LinkedList<OstrelMemberPack> members(long guild) => GetGuildMembers.Answer.read(ann.Ask(new GetGuildMembers(ann.PlayerID, guild, 0))).members;

    /// <summary>Everybody so far may found and join guilds.</summary>
    private void prepare() => server.Change(store => store.Change("UPDATE player SET level = 10, spirit_souls = 1000, diamonds = 500"));
}
