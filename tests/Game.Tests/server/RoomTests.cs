/*
 * Brings players together in rooms and in the search, and checks who meets whom, who is refused
 * and what happens to a room when somebody leaves. Each player is a connected peer: requests go
 * through the helpers at the end, and what the server sends unasked is fetched with hear. A usual
 * course is create, invite, join and match, after which every player hears FinishMatch with the
 * room of the battle and can go to that table with askTable. Waiting times and the hours of races
 * are reached by moving Clock.Ahead, which is shared and set back in Dispose.
 */
using Ostrel.Server;
using Mode = Ostrel.ModelType;

namespace Ostrel.Game.Tests;

/// <summary>Players gather for a battle, by invitation or by chance.</summary>
public sealed class RoomTests : IDisposable
{
    private const byte Gathering = 1, Matching = 2;

    private readonly TestServer server = new();

    public void Dispose()
    {
        Clock.Ahead = TimeSpan.Zero;
        server.Dispose();
    }

    [Fact]
    public void A_host_gathers_both_sides_and_starts_the_battle()
    {
        var (ann, bob, cid) = (server.Connect("ann"), server.Connect("bob"), server.Connect("cid"));
        var room = create(ann, OstrelTable.OneAgainstOne, Mode.Custom);
        Assert.Equal((Gathering, ann.PlayerID), (room.status_, room.creator_));
        // Whoever already has such a room gets the same one again, and not a second.
        Assert.Equal(room.teamgroupid_, create(ann, OstrelTable.OneAgainstOne, Mode.Custom).teamgroupid_);
        // A duel in a custom room needs its second player before the host can start.
        Assert.Equal(400, match(ann, room).getErrorCode());

        // Without an invitation the door is closed; the same request succeeds further down, once
        // bob has been invited.
        Assert.Equal(515, join(bob, room).getErrorCode());
        invite(ann, room, bob);
        var invitation = InviteToTeam.Notice.read(hear(bob, InviteToTeam.ID));
        Assert.Equal(room.teamgroupid_, invitation.team.teamgroupid_);
        var joined = JoinTeam.Answer.read(join(bob, invitation.team)).team;
        // Host and guest of a custom duel sit on opposite sides, at positions 1 and 7.
        Assert.Equal([(ann.PlayerID, (byte)1), (bob.PlayerID, (byte)7)], joined.playerinfolist_.Select(member => (member.playerid_, member.position_)));
        // The host is told the same state of the room that the guest got as his answer, down to
        // its sequence number.
        Assert.Equal(joined.opseq_, JoinTeam.Notice.read(hear(ann, JoinTeam.ID)).team.opseq_);

        // Full, and the guest is no host.
        invite(ann, room, cid);
        // An invitation keeps no place free: cid has one, but bob has filled the room.
        Assert.Equal(515, join(cid, room).getErrorCode());
        Assert.Equal(515, match(bob, joined).getErrorCode());

        Assert.Equal(Matching, MatchTeam.Answer.read(match(ann, joined)).team.status_);
        var calls = new[] { ann, bob }.Select(player => FinishMatch.Notice.read(hear(player, FinishMatch.ID))).ToArray();
        Assert.Equal(calls[0].roomID, calls[1].roomID);
        Assert.Equal(server.Host.Compute.Port, calls[0].node.port_);

        // Whoever still writes must not lose the battle by it.
        Assert.Equal(0, bob.Ask(new SendTeamChat(bob.PlayerID, joined, 1, [1])).getErrorCode());
    }

    [Fact]
    public void A_group_stays_together_against_players_who_came_alone()
    {
        Peer[] players = [.. new[] { "ann", "bob", "cid", "dan" }.Select(server.Connect)];
        var room = create(players[0], OstrelTable.TwoAgainstTwo, Mode.Group);
        invite(players[0], room, players[2]);
        // Bob already searches when the group starts, so the server has to keep the place beside
        // him for another single player, and not tear the group apart.
        search(players[1], OstrelTable.TwoAgainstTwo);
        join(players[2], room);
        match(players[0], room);
        search(players[3], OstrelTable.TwoAgainstTwo);

        var seats = FinishMatch.Notice.read(hear(players[3], FinishMatch.ID)).team.playerinfolist_.ToDictionary(player => player.playerid_, player => player.position_);

        Assert.Equal(new byte[] { 1, 3, 5, 7 }, seats.Values.Order());
        // Positions below 5 are in the west: of 1, 3, 5 and 7 the first two make one side.
        bool isWest(Peer player) => seats[player.PlayerID] < 5;
        Assert.Equal(isWest(players[0]), isWest(players[2]));
        Assert.Equal(isWest(players[1]), isWest(players[3]));
    }

    /// <summary>The guest may be there before his host.</summary>
    [Fact]
    public void Friends_whose_opponents_go_before_the_battle_find_their_room_again()
    {
        var (ann, bob, cid, dan) = (server.Connect("ann"), server.Connect("bob"), server.Connect("cid"), server.Connect("dan"));
        var room = create(ann, OstrelTable.TwoAgainstTwo, Mode.Group);
        invite(ann, room, bob);
        join(bob, room);
        match(ann, room);
        search(cid, OstrelTable.TwoAgainstTwo);
        search(dan, OstrelTable.TwoAgainstTwo);
        var table = FinishMatch.Notice.read(hear(dan, FinishMatch.ID)).roomID;
        foreach (var opponent in (Peer[])[cid, dan])
        {
            // The opponents go after the battle was called but before anybody has come to the
            // table.
            opponent.Ask(new LeaveTeam(opponent.PlayerID, OstrelTable.TwoAgainstTwo, (byte)Mode.Personal, null, 2));
        }

        TeamGroupPack comeBack(Peer player)
        {
            // The table no longer holds a battle for those who come; its answer carries the team
            // to go back to, and joining that team brings the player into the room.
            var answer = JoinTable.Answer.read(askTable(player, table, new JoinTable(1, "", 0, "", 0, 0, 0, null)));
            return JoinTeam.Answer.read(join(player, answer.team.Found())).team;
        }

        // Bob comes back first. Ann still has to be the creator at position 1, so the room can't
        // simply belong to whoever arrives first.
        foreach (var team in (TeamGroupPack[])[comeBack(bob), comeBack(ann)])
        {
            Assert.Equal((ann.PlayerID, Gathering), (team.creator_, team.status_));
            Assert.Equal([(ann.PlayerID, (byte)1), (bob.PlayerID, (byte)3)], team.playerinfolist_.Select(static member => (member.playerid_, member.position_)));
        }

        // The room is fit for use again: its host can start another search from it.
        Assert.Equal(0, match(ann, room).getErrorCode());
    }

    [Fact]
    public void Who_finds_a_room_full_keeps_his_battle()
    {
        var (ann, bob, cid, dan) = (server.Connect("ann"), server.Connect("bob"), server.Connect("cid"), server.Connect("dan"));
        var room = create(ann, OstrelTable.OneAgainstOne, Mode.Custom);
        // Both are invited, so that cid fails below for want of a place and not of an invitation.
        invite(ann, room, bob, cid);
        join(bob, room);
        search(cid, OstrelTable.OneAgainstOne);
        search(dan, OstrelTable.OneAgainstOne);
        var table = FinishMatch.Notice.read(hear(cid, FinishMatch.ID)).roomID;
        // The refusal must come before cid is taken out of his own battle. The next line shows
        // that the table still lets him in.
        Assert.Equal(515, join(cid, room).getErrorCode());
        Assert.Equal(1, JoinTable.Answer.read(askTable(cid, table, new JoinTable(1, "", 0, "", 0, 0, 0, null))).status);
    }

    /// <summary>Each of them opens a window.</summary>
    [Fact]
    public void Strangers_keep_no_friend_from_inviting_a_player()
    {
        var (ann, bob) = (server.Connect("ann"), server.Connect("bob"));
        // The friendship is entered in both directions.
        server.Change(store => store.Change("INSERT INTO friend (player, friend) VALUES ($1, $2), ($2, $1)", ann.PlayerID, bob.PlayerID));
        // Seven strangers invite first and the friend comes last, when the strangers have used up
        // what they are allowed.
        foreach (var host in Enumerable.Range(0, 7).Select(number => server.Connect("stranger" + number)).Append(bob))
        {
            invite(host, create(host, OstrelTable.OneAgainstOne, Mode.Custom), ann);
        }

        // The answer to this request comes after the notices sent before it, so Heard is complete
        // when it is read.
        ann.Ask(new GetBackpack(ann.PlayerID));
        var hosts = ann.Heard.Where(static packet => packet.isRequest()).Select(static packet => NetBeanKVMap.unpack(NetBuf.wrap(packet.getCommandData())).Found())
            .Where(static values => values.getInt(NetBeanKVMap.KEY1) == InviteToTeam.ID).Select(static values => InviteToTeam.Notice.read(values).playerID).ToArray();
        // Of eight invitations six arrive: five from strangers, and at the end the friend's.
        Assert.Equal((6, bob.PlayerID), (hosts.Length, hosts[^1]));
    }

    /// <param name="isEarly">He dresses before he looks for a battle, and not meanwhile.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_much_better_equipped_meets_others_only_after_a_while(bool isEarly)
    {
        var (ann, bob, cid, dan) = (server.Connect("ann"), server.Connect("bob"), server.Connect("cid"), server.Connect("dan"));
        if (!isEarly)
        {
            // Here bob is already searching when his equipment changes below, so the server has to
            // look at it again while he waits.
            search(bob, OstrelTable.OneAgainstOne);
        }

        // One piece for each position; ToDictionary would fail if two pieces of this type and
        // level shared one.
        var pieces = new ScriptDataManager().goodsData.equipments.Where(static piece => piece.type == 1 && piece.level == 3).ToDictionary(static piece => (Equipment.EquipmentPosition)piece.position, static piece => piece.getID());
        server.Change(store => store.Change("UPDATE hero SET helmet = $2, armor = $3, weapon = $4 WHERE player = $1",
            bob.PlayerID, pieces[Equipment.EquipmentPosition.Helmet], pieces[Equipment.EquipmentPosition.Armor], pieces[Equipment.EquipmentPosition.Weapon]));
        if (isEarly)
        {
            search(bob, OstrelTable.OneAgainstOne);
        }

        search(ann, OstrelTable.OneAgainstOne);
        search(cid, OstrelTable.OneAgainstOne);
        // Bob has searched longest, and still the two who came after him meet each other.
        Assert.Equal([ann.PlayerID, cid.PlayerID], opponents(ann));

        // After 11 seconds of waiting his better equipment no longer keeps bob apart, and the next
        // player who searches gets him.
        Clock.Ahead += TimeSpan.FromSeconds(11);
        search(dan, OstrelTable.OneAgainstOne);
        Assert.Equal([bob.PlayerID, dan.PlayerID], opponents(bob));

        // The list holds the player himself too, sorted by number. The expected pairs therefore
        // rely on the order in which the four were connected.
        static IEnumerable<long> opponents(Peer player) => FinishMatch.Notice.read(hear(player, FinishMatch.ID)).team.playerinfolist_.Select(static member => member.playerid_).Order();
    }

    /// <summary>Who reads a longer time looks away, and misses his first building time.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_search_counts_down_to_the_computer(bool isForOne)
    {
        // The server for one player is started beside the usual one, in a folder of its own;
        // otherwise this stays null and the common host is used.
        using var alone = isForOne ? ServerHost.StartForOne(Path.Combine(server.Folder, "alone")) : null;
        using var ann = new Peer((alone ?? server.Host).Gateway.Port);
        // The waiting time is taken from the answer to the login, because this is what the client
        // shows as its countdown.
        var seconds = ann.LogIn("ann").common.jointeamwaitingsec_.First();
        var begin = Clock.Steady;
        search(ann, OstrelTable.OneAgainstOne);
        // The clock jumps to two seconds before the end, so the test waits for these two and not
        // for the whole time.
        Clock.Ahead = TimeSpan.FromSeconds(seconds - 2);
        hear(ann, FinishMatch.ID);
        // The battle may not come before the announced time, and at most two seconds after it.
        // With 30 seconds announced, 30 to 32 would pass.
        Assert.InRange((Clock.Steady - begin).TotalSeconds, seconds, seconds + 2);
    }

    [Fact]
    public void Who_leaves_is_missed_and_without_its_host_a_room_is_gone()
    {
        Peer[] players = [.. new[] { "ann", "bob", "cid" }.Select(server.Connect)];
        var room = create(players[0], OstrelTable.FourAgainstFour, Mode.Group);
        invite(players[0], room, players[1], players[2]);
        join(players[1], room);
        join(players[2], room);
        match(players[0], room);

        // One who comes back with another client, or doesn't, is no member any more.
        using var another = new Peer(server.Host.Gateway.Port);
        // The same name on a new connection takes the place of the old one, and the room has to
        // treat bob as gone.
        another.LogIn("bob");
        var left = LeaveTeam.Notice.read(hear(players[2], LeaveTeam.ID));
        // The search was on. With a member missing it stops, and the room gathers again with the
        // two who are left.
        Assert.Equal((players[1].PlayerID, Gathering, 2), (left.playerID, left.team.status_, left.team.playerinfolist_.Count));

        Assert.Equal(0, players[0].Ask(new LeaveTeam(players[0].PlayerID, room.ruleid_, room.modeid_, room, 2)).getErrorCode());
        // When the host goes, the others hear of a team without members, and the list may be null
        // then.
        Assert.Empty(LeaveTeam.Notice.read(hear(players[2], LeaveTeam.ID)).team.playerinfolist_ ?? []);
        // The room is gone for those who were in it, not just empty.
        Assert.Equal(515, players[2].Ask(new SyncTeam(players[2].PlayerID, room.ruleid_, room.modeid_, "", room, 0, 3)).getErrorCode());
    }

    [Fact]
    public void Race_teams_meet_while_races_are_open_and_the_result_counts()
    {
        Peer[] players = [.. Enumerable.Range(0, 8).Select(number => server.Connect("racer" + number))];
        server.Change(store =>
        {
            store.Change("INSERT INTO race_team (id, name, badge, area, creator, created, season) VALUES (1, 'Foxes', '', 1, $1, 0, 999999), (2, 'Wolves', '', 1, $2, 0, 999999)",
                players[0].PlayerID, players[4].PlayerID);
            foreach (var (number, player) in players.Index())
            {
                // The first four are Foxes and the last four Wolves; later steps rely on this
                // order.
                store.Change("INSERT INTO race_member (player, team, joined) VALUES ($1, $2, 0)", player.PlayerID, number < 4 ? 1 : 2);
            }
        });

        // Races are open from noon and from 19 o'clock on, 8 hours ahead of UTC.
        var sinceMidnight = DateTime.UtcNow.AddHours(8).TimeOfDay;
        // 34 hours after the last midnight at UTC+8 is 10 in the morning of the next day, when
        // races are closed. Three hours more make it 13 o'clock, after the opening at noon.
        Clock.Ahead = TimeSpan.FromHours(34) - sinceMidnight;
        Assert.Equal(653, createRace(players[0]).getErrorCode());
        Clock.Ahead += TimeSpan.FromHours(3);
        var rooms = players.Select(player => CreateTeam.Answer.read(createRace(player))).ToArray();
        // Mates who ask for a race room come into the one their team already has, so the count
        // rises to four and starts again at one for the Wolves.
        Assert.Equal([1, 2, 3, 4, 1, 2, 3, 4], rooms.Select(room => room.team.playerinfolist_.Count));
        Assert.Equal(0, rooms[0].raceInfo.Found().readytimeleft_);

        match(players[0], rooms[0].team);
        match(players[4], rooms[4].team);
        var calls = players.Select(player => FinishMatch.Notice.read(hear(player, FinishMatch.ID))).ToArray();
        foreach (var player in players)
        {
            atTable(player, new JoinTable(1, "", 0, "", 0, 0, 0, null));
        }

        // All have the free prophecy and three more, however many cards they own.
        Assert.Equal(3, ReadyForBattle.Notice.read(hear(players[0], ReadyForBattle.ID)).table.racepredictionlimit_);
        // Four prophecies pass, the free one and the three of the limit; the fifth is refused.
        Assert.Equal([0, 0, 0, 0, ErrorCodes.Ec_Prop_Not_Enough], Enumerable.Range(0, 5).Select(index => atTable(players[0], new Prophesy(index, 0, null, 0)).getErrorCode()));

        // The wolves have had their last race of the day in another room meanwhile.
        server.Change(static store => store.Change("UPDATE race_team SET races = 5, race_day = $1 WHERE id = 2", Clock.Day));
        // All Wolves leave the table, which makes the Foxes the winners.
        foreach (var player in players[4..])
        {
            Assert.Equal(0, atTable(player, new ExitTable()).getErrorCode());
        }

        var result = EndBattle.Notice.read(hear(players[0], EndBattle.ID)).raceTeam;
        Assert.Equal((1, 30, 30, 1), (result.Found().teamid_, result.score_, result.addscore_, result.todayracecount_));
        // The Wolves had their five races already, so this defeat must count neither in their
        // score nor in their losses.
        server.Change(static store => Assert.Equal(0, store.Number("SELECT score + losses FROM race_team WHERE id = 2")));

        server.Change(static store => store.Change("UPDATE race_team SET races = 1000"));
        // With too many races for the day a team gets no room. Set back to one race, it may have
        // another.
        Assert.Equal(654, createRace(players[0]).getErrorCode());
        server.Change(static store => store.Change("UPDATE race_team SET races = 1"));

        // The next race begins too late.
        createRace(players[0]);
        createRace(players[1]);
        // It is 15 o'clock now, and the open hours are over. Those who wait in the room are told
        // with 653, without having asked, and the room is closed.
        Clock.Ahead += TimeSpan.FromHours(2);
        players[1].Hear(static values => values.getErrorCode() == 653);
        Assert.Equal(515, match(players[0], rooms[0].team).getErrorCode());

        NetBeanKVMap atTable(Peer player, Message request) => askTable(player, calls[0].roomID, request);
    }

    /// <summary>Members may change while some of those before still sit in the team's room.</summary>
    [Fact]
    public void No_race_team_meets_itself()
    {
        Peer[] players = [.. Enumerable.Range(0, 8).Select(number => server.Connect("racer" + number))];
        server.Change(store =>
        {
            store.Change("INSERT INTO race_team (id, name, badge, area, creator, created, season) VALUES (1, 'Foxes', '', 1, $1, 0, 999999)", players[0].PlayerID);
            foreach (var player in players)
            {
                store.Change("INSERT INTO race_member (player, team, joined) VALUES ($1, 1, 0)", player.PlayerID);
            }
        });

        // One o'clock in the afternoon, 8 hours ahead of UTC: races are open.
        Clock.Ahead = TimeSpan.FromHours(37) - DateTime.UtcNow.AddHours(8).TimeOfDay;
        // Eight members of one team fill two rooms in the order in which they ask: players 0 to 3
        // the first, 4 to 7 the second. So players 0 and 4 are the hosts who start the search.
        var rooms = players.Select(player => CreateTeam.Answer.read(createRace(player)).team).ToArray();
        Assert.Equal([0, 0], [match(players[0], rooms[3]).getErrorCode(), match(players[4], rooms[7]).getErrorCode()]);
        // The answer comes after anything sent before it, so a battle called by the two searches
        // would be among what was heard.
        players[0].Ask(new GetBackpack(players[0].PlayerID));
        Assert.DoesNotContain(players[0].Heard, static packet => packet.isRequest()
            && NetBeanKVMap.unpack(NetBuf.wrap(packet.getCommandData())).Found().getInt(NetBeanKVMap.KEY1) == FinishMatch.ID);
    }

    /// <summary>Or its founder would win the month with the best players of others.</summary>
    [Fact]
    public void Only_mates_come_into_the_room_of_a_race_team()
    {
        var (ann, bob, eve) = (server.Connect("ann"), server.Connect("bob"), server.Connect("eve"));
        server.Change(store =>
        {
            store.Change("INSERT INTO race_team (id, name, badge, area, creator, created, season) VALUES (1, 'Foxes', '', 1, $1, 0, 999999), (2, 'Wolves', '', 1, $2, 0, 999999)",
                ann.PlayerID, eve.PlayerID);
            store.Change("INSERT INTO race_member (player, team, joined) VALUES ($1, 1, 0), ($2, 1, 0), ($3, 2, 0)", ann.PlayerID, bob.PlayerID, eve.PlayerID);
        });
        // This is a room for training, and the clock is left alone, unlike in the tests of real
        // races, which move it into the open hours first.
        var room = CreateTeam.Answer.read(createRace(ann, isTraining: 1)).team;
        invite(ann, room, bob, eve);
        // Eve has an invitation like bob, so it is her team that keeps her out.
        Assert.Equal(515, join(eve, room).getErrorCode());
        Assert.Equal(0, join(bob, room).getErrorCode());
    }

    private NetBeanKVMap askTable(Peer player, int table, Message request)
    {
        var values = request.toMap();
        // The header names player and table and has to be in the values before they are sent. They
        // go to the compute node, not to the lobby.
        new TableHeader(player.PlayerID, table, 1).write(values);
        return player.Ask(request.frameID, values, server.Host.Compute.ID);
    }

    private static NetBeanKVMap createRace(Peer player, byte isTraining = 0) =>
        player.Ask(new CreateTeam(player.PlayerID, OstrelTable.FourAgainstFour, (byte)Mode.Race, 0, "", 0, "", 1, isTraining));

    private static TeamGroupPack create(Peer host, int rule, Mode mode) =>
        CreateTeam.Answer.read(host.Ask(new CreateTeam(host.PlayerID, rule, (byte)mode, 0, "", 0, "", 1, 0))).team;

    /// <summary>
    /// Inviting has to succeed even when the room is full or the guest belongs elsewhere; the
    /// refusal comes when the guest tries to join.
    /// </summary>
    private static void invite(Peer host, TeamGroupPack room, params Peer[] guests) => Assert.Equal(0, host.Ask(new InviteToTeam(
        host.PlayerID, room.ruleid_, room.modeid_, "", room, new LinkedList<long>(guests.Select(guest => guest.PlayerID)), 0)).getErrorCode());

    /// <summary>
    /// The answer is returned unread, as many tests look for the error code in it.
    /// </summary>
    private static NetBeanKVMap join(Peer guest, TeamGroupPack room) =>
        guest.Ask(new JoinTeam(guest.PlayerID, room.ruleid_, room.modeid_, "", room, 0, 0, "", 11, 0, 1));

    /// <summary>
    /// Joining without a team means searching for any battle of this rule.
    /// </summary>
    private static void search(Peer player, int rule) =>
        Assert.Equal(0, player.Ask(new JoinTeam(player.PlayerID, rule, (byte)Mode.Personal, "", null, 0, 0, "", 11, 0, 1)).getErrorCode());

    private static NetBeanKVMap match(Peer host, TeamGroupPack room) =>
        host.Ask(new MatchTeam(host.PlayerID, room.ruleid_, room.modeid_, "", room, 0, 1));

    /// <summary>
    /// A message carries its kind under KEY1, so this waits for the next one of the wanted kind.
    /// </summary>
    private static NetBeanKVMap hear(Peer player, int kind) => player.Hear(values => values.getInt(NetBeanKVMap.KEY1) == kind);
}
