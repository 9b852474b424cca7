/*
 * Checks the lobby requests of the server, from fields, goods and names to friends, chat, teams,
 * draws and gift codes. A test connects one or more peers by name, often puts rows straight into
 * the database with server.Change to reach a state that would take long to play, then sends
 * requests with Ask. It judges the outcome by the error code, where 0 means success, or by the
 * values that the request's Answer type reads. Time is moved through the static Clock.Ahead
 * instead of being waited for. xUnit builds a new instance for each test case, so each starts with
 * a server of its own.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>What players do in the lobby beside fighting, alone and together.</summary>
public sealed class LobbyServicesTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose()
    {
        // Clock.Ahead is static and outlives this instance. Without the reset the next test would
        // start with the clock still moved.
        Clock.Ahead = TimeSpan.Zero;
        server.Dispose();
    }

    [Fact]
    public void A_seed_grows_by_the_clock_and_is_harvested_once()
    {
        var farmer = server.Connect("ann");
        var seed = new ScriptDataManager().goodsData.seeds.First(seed => seed.type != 0);
        Assert.Equal(ErrorCodes.Ec_Diamond_Not_Enough, farmer.Ask(new UnlockField(farmer.PlayerID, 9)).getErrorCode());

        server.Change(store =>
        {
            store.Change("UPDATE player SET level = 40");
            // IGNORE leaves an existing row of this seed as it is, so the insert can't fail on it.
            // One seed is enough, for the test plants once.
            store.Change("INSERT OR IGNORE INTO goods (player, type, id, quantity) VALUES ($1, $2, $3, 1)", farmer.PlayerID, (int)Goods.GoodsType.Seed, seed.getID());
        });
        Assert.Equal(0, farmer.Ask(new UnlockField(farmer.PlayerID, 1)).getErrorCode());
        // Planting and answering take a moment themselves, so the remaining time may differ from
        // growsec by up to five seconds.
        Assert.Equal(seed.growsec, PlantSeed.Answer.read(farmer.Ask(new PlantSeed(farmer.PlayerID, seed.getID(), 1))).farm.remainsec_, 5.0);
        Assert.Equal(400, farmer.Ask(new HarvestField(farmer.PlayerID, 1)).getErrorCode());

        // Moves the ripening time back by the whole growing time, which makes the plant ripe at
        // once: planted at 1000 with a growsec of 600, it was due at 1600 and is now due at 1000.
        server.Change(store => store.Change("UPDATE field SET ripe = ripe - $1", seed.growsec));
        var harvest = HarvestField.Answer.read(farmer.Ask(new HarvestField(farmer.PlayerID, 1)));
        // A harvest with no theft before it brings the seed's full quantity in a single entry, and
        // uses up one of the seed's harvests.
        Assert.Equal((seed.quantity, seed.harvesttimes - 1), (Assert.Single(harvest.fruits).harvestquantity_, harvest.farm.remaintimes_));
        Assert.Equal(400, farmer.Ask(new HarvestField(farmer.PlayerID, 1)).getErrorCode());

        // A plant can be given up while it still bears.
        Assert.Equal(0, ClearField.Answer.read(farmer.Ask(new ClearField(farmer.PlayerID, 1))).farm.seedid_);
    }

    /// <summary>The lobby's mark at the smithy.</summary>
    [Fact]
    public void The_lobby_hears_what_the_smithy_can_make()
    {
        var (smith, data) = (server.Connect("ann"), new ScriptDataManager());
        var (fruit, recipe) = data.fruitSmeltDic.First();
        var piece = data.goodsData.equipments.First(static piece => piece.level == (byte)Equipment.EquipmentLevel.Bronze);
        var upgrade = data.getEquipmentUpgrade(piece.level);
        // The three cases stand on both sides of each threshold: one item fewer than needed leaves
        // a mark at 0, the exact quantity sets it to 1. The last two cases also show that neither
        // mark follows the other's goods.
        Assert.Equal((0, 0), marks((fruit, recipe.quantity - 1), (piece.getID(), upgrade.Found().quantity - 1)));
        Assert.Equal((1, 0), marks((fruit, recipe.quantity), (piece.getID(), upgrade.quantity - 1)));
        Assert.Equal((0, 1), marks((fruit, recipe.quantity - 1), (piece.getID(), upgrade.quantity)));

        (int, int) marks(params (int id, int quantity)[] held)
        {
            // Zip pairs these types with the arguments by position, so callers must pass the fruit
            // first and the equipment second.
            Goods.GoodsType[] types = [Goods.GoodsType.Fruit, Goods.GoodsType.Equipment];
            server.Change(store =>
            {
                // Removes what the player started with or got from the previous call, so that the
                // two rows below alone decide the marks.
                store.Change("DELETE FROM goods WHERE player = $1", smith.PlayerID);
                foreach (var (type, (id, quantity)) in types.Zip(held))
                {
                    store.Change("INSERT INTO goods (player, type, id, quantity) VALUES ($1, $2, $3, $4)", smith.PlayerID, (int)type, id, quantity);
                }
            });
            var tags = GetLobbyTags.Answer.read(smith.Ask(new GetLobbyTags(smith.PlayerID, 0, 0))).tags;
            return (tags.newfruitsmelt_, tags.newequipmentupgrade_);
        }
    }

    /// <summary>The gallery told her that he would go again.</summary>
    [Fact]
    public void Nobody_is_lent_a_fighter_whom_he_has()
    {
        var ann = server.Connect("ann");
        var kind = new ScriptDataManager().scriptData.playerMonsterBasics.First(static kind => kind is { ethnicID: 2, level: 1 }).mID;
        server.Change(store => store.Change("INSERT INTO fighter (player, kind) VALUES ($1, $2)", ann.PlayerID, kind));
        var lent = GetNovicePack.Answer.read(ann.Ask(new GetNovicePack(ann.PlayerID, ""))).trialFighters.Select(static fighter => fighter.mid_).ToArray();
        // The count matters for the next check too, which an empty list would pass as well.
        Assert.Equal(3, lent.Length);
        Assert.DoesNotContain(kind, lent);
    }

    [Fact]
    public void All_that_there_is_of_a_thing_can_be_sold_at_once()
    {
        const byte Fruit = (byte)Goods.GoodsType.Fruit;
        var ann = server.Connect("ann");
        var fruit = new ScriptDataManager().goodsData.fruits[0].getID();
        server.Change(store => store.Change("INSERT OR REPLACE INTO goods (player, type, id, quantity) VALUES ($1, $2, $3, 1200)", ann.PlayerID, (int)Fruit, fruit));
        // The four sales run in this order against the same 1200 pieces. Zero is no valid amount
        // and gets 400; 1201 and long.MaxValue are more than she has, and the latter must not wrap
        // round to a small or negative number. The last sale succeeds only if the refused ones
        // took nothing.
        Assert.Equal([400, ErrorCodes.Ec_Goods_Not_Enough, ErrorCodes.Ec_Goods_Not_Enough, 0], new[] { 0, 1201, long.MaxValue, 1200 }.Select(sell));

        int sell(long quantity) => ann.Ask(new SellGoods(1, ann.PlayerID, new GoodsPack { type_ = Fruit, id_ = fruit, quantity_ = quantity })).getErrorCode();
    }

    [Fact]
    public void Only_friends_take_fruits_from_a_field_and_each_once()
    {
        var (ann, bob) = (server.Connect("ann"), server.Connect("bob"));
        var seed = new ScriptDataManager().goodsData.seeds.First(static seed => seed.totalsteal > 0);
        // A ripening time of 0 lies far in the past, so the field can be robbed at once and the
        // first refusal comes from the missing friendship alone.
        server.Change(store => store.Change("INSERT INTO field (player, number, seed, harvests, ripe) VALUES ($1, 1, $2, 1, 0)", ann.PlayerID, seed.getID()));
        Assert.Equal(400, steal());

        // A friendship is two rows, one for each direction, which is why both numbers are used
        // twice.
        server.Change(store => store.Change("INSERT INTO friend (player, friend) VALUES ($1, $2), ($2, $1)", ann.PlayerID, bob.PlayerID));
        // The elements are evaluated from left to right: the first theft succeeds, and the second
        // finds that Bob has already been here.
        Assert.Equal([0, ErrorCodes.Ec_Already_Handled], [steal(), steal()]);

        // Another friend has been there, too, and the rest is hers.
        var carl = server.Connect("carl").PlayerID;
        // Turns Bob's theft into one by Carl that takes all that may be stolen. Bob has no theft
        // of his own now, so the refusal below must come from the used-up share and not from his
        // earlier visit.
        server.Change(store => store.Change("UPDATE field_theft SET thief = $1, quantity = $2", carl, seed.totalsteal));
        Assert.Equal(ErrorCodes.Ec_Already_Handled, steal());

        int steal() => bob.Ask(new StealFruit(bob.PlayerID, ann.PlayerID, 1)).getErrorCode();
    }

    [Fact]
    public void Whoever_fertilizes_harvests_before_his_friends_can()
    {
        var (ann, bob) = (server.Connect("ann"), server.Connect("bob"));
        var seed = new ScriptDataManager().goodsData.seeds.First(static seed => seed.totalsteal > 0);
        server.Change(store =>
        {
            // The plant has a minute left to grow, so that the fertilizer has something to
            // shorten.
            store.Change("INSERT INTO field (player, number, seed, harvests, ripe) VALUES ($1, 1, $2, 1, $3)", ann.PlayerID, seed.getID(), Clock.Seconds + 60);
            store.Change("INSERT INTO goods (player, type, id, quantity) VALUES ($1, $2, $3, 1)", ann.PlayerID, (int)Goods.GoodsType.Prop, (int)PropInfo.PropID.HighFertilizer);
            store.Change("INSERT INTO friend (player, friend) VALUES ($1, $2), ($2, $1)", ann.PlayerID, bob.PlayerID);
        });
        Assert.Equal(0, ann.Ask(new SpeedUpField(ann.PlayerID, 1, (int)PropInfo.PropID.HighFertilizer)).getErrorCode());
        // Bob is a friend and the seed allows theft, yet he asks right after the fertilizer has
        // worked and must still come away empty-handed.
        Assert.Equal(ErrorCodes.Ec_Already_Handled, bob.Ask(new StealFruit(bob.PlayerID, ann.PlayerID, 1)).getErrorCode());
    }

    [Fact]
    public void Friends_find_each_other_and_no_line_is_lost()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        // Builds a line of text, which is context type 1; type 2 below is a voice and needs audio.
        // The sender puts the receiver's number into playerid_.
        SendFriendChat line(Peer from, Peer to) => new(from.PlayerID, to.PlayerID, new FriendChartPack { playerid_ = to.PlayerID, contexttype_ = 1, context_ = "hello" });

        Assert.Equal(403, ann.Ask(line(ann, bob)).getErrorCode());
        Assert.Equal(1, ApplyForFriend.Answer.read(ann.Ask(new ApplyForFriend(ann.PlayerID, bob.PlayerID, "play?"))).result);
        Assert.Equal(1, AnswerFriendApplication.Answer.read(bob.Ask(new AnswerFriendApplication(bob.PlayerID, 1, ann.PlayerID))).result);
        // The recursive query counts from 1 to 200 and so leaves 200 lines from Ann waiting for
        // Bob. That many for one receiver are enough for the next one to be refused with 400.
        server.Change(store => store.Change(
            "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 200) INSERT INTO friend_chat (time, sender, receiver, type) SELECT i, $1, $2, 1 FROM n",
            ann.PlayerID, bob.PlayerID));
        Assert.Equal(400, ann.Ask(line(ann, bob)).getErrorCode());
        server.Change(static store => store.Change("DELETE FROM friend_chat"));

        // Whoever has written much to friends who never came back still reaches the others. Of voices fewer wait: they are large.
        server.Change(store => store.Change(
            "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 2000) INSERT INTO friend_chat (time, sender, receiver, type) SELECT i, $1, $1, 1 FROM n", ann.PlayerID));
        // The 2000 lines above go from Ann to herself, so they count for her as a sender but don't
        // fill Bob's share, and her voices to him have to be accepted.
        SendFriendChat voice = new(ann.PlayerID, bob.PlayerID, new FriendChartPack { contexttype_ = 2, context_ = "", audio_ = new byte[13_000] });
        Assert.All(Enumerable.Range(0, 101), _ => Assert.Equal(0, ann.Ask(voice).getErrorCode()));
        server.Change(static store =>
        {
            // 2000 lines and 101 voices went in, and 2000 rows are left, 100 of them with audio.
            // So the surplus was removed instead of the new voice being refused. In SQL
            // count(audio) skips rows where audio is NULL, which makes it the number of voices.
            Assert.Equal((2000, 100), (store.Number("SELECT count(*) FROM friend_chat"), store.Number("SELECT count(audio) FROM friend_chat")));
            store.Change("DELETE FROM friend_chat");
        });
        Assert.Equal(0, ann.Ask(line(ann, bob)).getErrorCode());
        // An empty recording is refused even between friends with nothing waiting.
        Assert.Equal(400, ann.Ask(new SendFriendChat(ann.PlayerID, bob.PlayerID, new FriendChartPack { contexttype_ = 2, context_ = "", audio_ = [] })).getErrorCode());

        // The receiver gets it turned round, and again until he has acknowledged it.
        var chat = Assert.Single(GetOfflineChats.Answer.read(bob.Ask(new GetOfflineChats(bob.PlayerID, 1))).chats);
        // Ann sent the line with Bob's number in playerid_; he reads hers there, with receiver_
        // set to 1.
        Assert.Equal((ann.PlayerID, (byte)1, "hello"), (chat.playerid_, chat.receiver_, chat.context_));
        bob.Ask(new AcknowledgeFriendChats(bob.PlayerID, new LinkedList<FriendChartPack>([chat])));
        Assert.Empty(GetOfflineChats.Answer.read(bob.Ask(new GetOfflineChats(bob.PlayerID, 1))).chats);

        // Who is a friend isn't suggested as one, but a number names anybody.
        int found(string text) => SearchPlayers.Answer.read(bob.Ask(new SearchPlayers(bob.PlayerID, text))).players?.Count ?? 0;
        Assert.Equal((0, 1, 1), (found("ann"), found($"{ann.PlayerID}"), found($"{bob.PlayerID}")));

        bob.Ask(new Logout(new ClientStatusPack()));
        // Hear gets a condition because other messages may reach Ann first. Only the news that
        // Bob, and no one else, has gone to state 0 will do.
        ann.Hear(values => FriendOnlineMessage.read(values) is { type: (int)MessageType.FriendOnlineOffline, state: 0 } news && news.playerID == bob.PlayerID);
    }

    [Fact]
    public void An_application_waits_until_both_have_room_for_a_friend()
    {
        var (ann, bob) = (server.Connect("ann"), server.Connect("bob"));
        // The application has to be made before Ann's list is filled, because the test is about
        // what happens to one that is already waiting.
        ann.Ask(new ApplyForFriend(ann.PlayerID, bob.PlayerID, "play?"));
        server.Change(store =>
        {
            // Adds a hundred players with the numbers 1001 to 1100, whom the next statement makes
            // friends of Ann. Only her direction is written, since only her list has to be full.
            store.Change(
                """
                WITH RECURSIVE number (i) AS (SELECT 1001 UNION ALL SELECT i + 1 FROM number WHERE i < 1100)
                INSERT INTO player (id, name, registered) SELECT i, 'Somebody' || i, 0 FROM number
                """);
            store.Change("INSERT INTO friend (player, friend) SELECT $1, id FROM player WHERE id <= 1100", ann.PlayerID);
        });
        // Result 3 means that there is no room. The application must outlive this answer, or the
        // same call couldn't return 1 once her friends are deleted.
        Assert.Equal(3, accept());

        server.Change(store => store.Change("DELETE FROM friend WHERE player = $1", ann.PlayerID));
        Assert.Equal(1, accept());

        // Ann has accepted Bob's application meanwhile, and the list that he reads doesn't show it yet.
        Assert.Equal(1, accept());

        int accept() => AnswerFriendApplication.Answer.read(bob.Ask(new AnswerFriendApplication(bob.PlayerID, 1, ann.PlayerID))).result;
    }

    [Fact]
    public void A_host_gathers_guests_and_starts_the_battle()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        var eve = server.Connect("eve");
        const byte custom = (byte)ModelType.Custom;
        JoinTeam join(Peer guest, TeamGroupPack team) => new(guest.PlayerID, OstrelTable.OneAgainstOne, custom, "", team, 0, 0, "", 11, 0, 1);
        MatchTeam match(Peer player) => new(player.PlayerID, OstrelTable.OneAgainstOne, custom, "", null, 0, 1);

        var room = CreateTeam.Answer.read(ann.Ask(new CreateTeam(ann.PlayerID, OstrelTable.OneAgainstOne, custom, 0, "", 0, "", 1, 0))).team;
        // The host is still alone in the room, so there is nobody to fight and the start is
        // refused.
        Assert.Equal(400, ann.Ask(match(ann)).getErrorCode());
        ann.Ask(new InviteToTeam(ann.PlayerID, OstrelTable.OneAgainstOne, custom, "", room, new LinkedList<long>([bob.PlayerID]), 0));

        // Eve holds the same room data as Bob, but only he was invited.
        Assert.Equal(515, eve.Ask(join(eve, room)).getErrorCode());
        // In a duel the two players sit at positions 1 and 7, not 1 and 2. The host keeps 1 and
        // the guest gets 7.
        Assert.Equal([1, 7], JoinTeam.Answer.read(bob.Ask(join(bob, room))).team.playerinfolist_.Select(player => (int)player.position_));
        // A guest can't start the battle, even when the room is full. The same request from the
        // host succeeds on the next line.
        Assert.Equal(515, bob.Ask(match(bob)).getErrorCode());
        Assert.Equal(0, ann.Ask(match(ann)).getErrorCode());
        foreach (var player in new[] { ann, bob })
        {
            // A notice carries its command number under KEY1, by which it is told from other
            // messages. Both players must get it, with both of them in the team.
            Assert.Equal(2, FinishMatch.Notice.read(player.Hear(values => values.getInt(NetBeanKVMap.KEY1) == FinishMatch.ID)).team.playerinfolist_.Count);
        }
    }

    [Fact]
    public void Only_what_needs_the_outside_world_is_not_available()
    {
        var ann = server.Connect("ann");
        // Each command gets a tag of its own, and the tag is the key, so that an answer can be
        // traced back to its command whatever the order of arrival.
        var commands = CommandCatalogue.Requests.Where(request => request.Target == CommandTarget.Service).ToDictionary(request => ann.NextTag());
        foreach (var (tag, command) in commands)
        {
            // The values are left empty, so many commands may fail for that reason. Such errors
            // don't matter here, as only the code NotAvailable is counted below.
            ann.Send(command.ID, new NetBeanKVMap(), "A00000", tag);
        }

        // Answers come in any order, and are read together with the next one.
        SpinWait.SpinUntil(
            () =>
            {
                ann.Ask(new GetBackpack(ann.PlayerID));
                return refused().Count() > 1;
            },
            TimeSpan.FromSeconds(20));
        // If the wait above runs out of time, this comparison fails and shows which names did
        // arrive.
        Assert.Equal([nameof(PayThroughPartner), nameof(PayWithReceipt)], refused().Order());

        // Works on a snapshot of what has arrived and leaves out requests that the server itself
        // sent. The error code is checked before the tag is looked up, because the answers to
        // GetBackpack have tags that commands doesn't contain.
        IEnumerable<string> refused() => ann.Heard.ToArray().Where(packet => !packet.isRequest()).Select(packet => NetBeanKVMap.unpack(NetBuf.wrap(packet.getCommandData())))
            .Where(answer => answer.Found().getErrorCode() == ClientRequest.NotAvailable).Select(answer => commands[answer.Found().getEtag()].Name);
    }

    [Fact]
    public void The_world_hears_the_true_speaker()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        // Ann's packet claims to come from Bob. The server has to put in the number of the
        // connection's own player, which Bob then reads.
        ann.Ask(new SendChannelChat(4, new ChartPack { playerid_ = bob.PlayerID, name_ = "bob", contexttype_ = 1, context_ = "hi" }));

        // Answers don't wait until the whole world has heard a line.
        Assert.Empty(ann.Heard);
        Assert.Equal(ann.PlayerID, ChannelChat.read(bob.Hear(values => ChannelChat.read(values).messages.Count > 0)).chat.Found().playerid_);
    }

    [Fact]
    public void Who_only_looks_on_for_an_hour_still_hears_the_others()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        Clock.Ahead = TimeSpan.FromHours(1);
        ann.Ask(new SendChannelChat(4, new ChartPack { contexttype_ = 1, context_ = "hi" }));
        ann.Ask(new SendChannelChat(4, new ChartPack { contexttype_ = 1, context_ = "still there?" }));
        // The second line is the one that counts: if the first only made the server strike off the
        // silent listener, this one would no longer reach him.
        bob.Hear(values => ChannelChat.read(values).chat?.context_ == "still there?");
    }

    [Fact]
    public void Who_comes_back_hears_the_others_before_he_says_a_word()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        bob.Dispose();
        // The new connection takes Bob's ID and sends no request of its own, so whatever it hears
        // comes from the server recognising him.
        using var back = new Peer(server.Host.Gateway.Port, bob.ID);

        // The server may take a while to see him, and Ann has twenty lines a minute.
        Assert.Contains(Enumerable.Range(1, 20), _ =>
        {
            ann.Ask(new SendChannelChat(4, new ChartPack { contexttype_ = 1, context_ = "hi" }));
            return SpinWait.SpinUntil(() => back.HasNews, 1000);
        });
    }

    /// <summary>Many a machine starts with a wrong time, and puts it right a minute later.</summary>
    [Fact]
    public void What_began_while_the_clock_was_ahead_doesnt_wait_for_that_time()
    {
        var ann = server.Connect("ann");
        var seed = new ScriptDataManager().goodsData.seeds.First(static seed => seed.type != 0);
        server.Change(store => store.Change("UPDATE player SET level = 40, diamonds = 1000, spirit_souls = 1000"));
        // All that follows is stamped three days ahead: the draw, the planting, the guild and the
        // contribution.
        Clock.Ahead = TimeSpan.FromDays(3);
        ann.Ask(new DrawFighters(1, ann.PlayerID, 1, 1));
        ann.Ask(new UnlockField(ann.PlayerID, 1));
        ann.Ask(new BuyGoods(1, ann.PlayerID, (short)Goods.GoodsType.Seed, seed.getID(), 1, 0));
        Assert.Equal(0, ann.Ask(new PlantSeed(ann.PlayerID, seed.getID(), 1)).getErrorCode());
        var guild = CreateGuild.Answer.read(ann.Ask(new CreateGuild(ann.PlayerID, "Wolves", ""))).guild.id_;
        Assert.Equal(0, ann.Ask(new ContributeToGuild(ann.PlayerID, guild, 1)).getErrorCode());

        Clock.Ahead = TimeSpan.Zero;
        // By its stored time the plant would be ripe only in three days plus its growing time.
        // With the clock set back it must be ripe now, and likewise the free draw below has no
        // seconds left to wait.
        Assert.Equal(0, ann.Ask(new HarvestField(ann.PlayerID, 1)).getErrorCode());
        Assert.Equal(0, ann.Ask(new GetGuildMembers(ann.PlayerID, guild, 1)).getErrorCode());
        Assert.Equal(0, ann.LogIn("ann").player.freemstcspiritsoulsec_);
    }

    /// <summary>
    /// The rows try the whole stock of 1500, one piece more, and none. Lacking goods has an error
    /// code of its own, while an amount of zero is simply a bad request.
    /// </summary>
    [Theory]
    [InlineData(1500, 0)]
    [InlineData(1501, ErrorCodes.Ec_Goods_Not_Enough)]
    [InlineData(0, 400)]
    public void One_sells_all_that_one_has_and_no_more(int quantity, int error)
    {
        var (ann, fruit) = (server.Connect("ann"), new ScriptDataManager().goodsData.fruits[0].getID());
        server.Change(store => store.Change(
            "INSERT INTO goods (player, type, id, quantity) VALUES ($1, $2, $3, 1500)", ann.PlayerID, (int)Goods.GoodsType.Fruit, fruit));
        Assert.Equal(error, ann.Ask(new SellGoods(1, ann.PlayerID, new GoodsPack { type_ = (byte)Goods.GoodsType.Fruit, id_ = fruit, quantity_ = quantity })).getErrorCode());
    }

    [Fact]
    public void Nobody_takes_a_name_that_cant_be_seen()
    {
        var ann = server.Connect("ann");
        // These are zero-width spaces, a zero-width joiner inside a word, a right-to-left override
        // and Hangul fillers. Unicode classes the filler as a letter, so a check for format
        // characters alone would let it through.
        Assert.All(["\u200b\u200b", "An\u200dn", "\u202eAnn", "\u3164\u3164"], name =>
            Assert.Equal(ErrorCodes.Ec_Exists_Bad_Word, ann.Ask(new ChangeNameOrImage(ann.PlayerID, name, "")).getErrorCode()));
    }

    [Fact]
    public void A_name_may_be_as_long_as_its_field()
    {
        var ann = server.Connect("ann");
        // The name has 16 characters with its space. Comparing the answer shows that it is neither
        // refused nor cut short.
        Assert.Equal("Northern Unicorn", ChangeNameOrImage.Answer.read(ann.Ask(new ChangeNameOrImage(ann.PlayerID, "Northern Unicorn", ""))).name);
    }

    /// <summary>
    /// The second and third image differ only in the word before the colon, and both are refused.
    /// The check has to go by the frame's name, since the word before it comes from the client.
    /// </summary>
    [Theory]
    [InlineData("h_dafashi,frame:lobby_fream_vip", 0)]
    [InlineData("h_dafashi,frame:VIPFrame1", 400)]
    [InlineData("h_dafashi,-----:VIPFrame1", 400)]
    public void A_VIP_frame_is_earned_whatever_stands_before_its_name(string image, int error)
    {
        var ann = server.Connect("ann");
        Assert.Equal(error, ann.Ask(new ChangeNameOrImage(ann.PlayerID, "", image)).getErrorCode());
    }

    /// <summary>The answer to the first name may get lost, and then he says it once more.</summary>
    [Fact]
    public void Who_says_his_own_name_again_pays_nothing()
    {
        var ann = server.Connect("ann");
        // Returns what is left after the change, so equal results mean that nothing was paid.
        long diamonds(string name) => ChangeNameOrImage.Answer.read(ann.Ask(new ChangeNameOrImage(ann.PlayerID, name, ""))).diamonds;
        var before = diamonds("Annabel");
        Assert.Equal(before, diamonds("Annabel"));
        Assert.True(diamonds("Annika") < before);
    }

    [Theory]
    [InlineData(1000, 0)]
    [InlineData(1001, 400)]
    public void One_buys_as_many_as_the_shop_counts_to(int quantity, int error)
    {
        var ann = server.Connect("ann");
        // With a million diamonds the price is no obstacle, and the quantity alone decides between
        // 1000 and 1001.
        server.Change(store => store.Change("UPDATE player SET diamonds = 1000000"));
        var seed = new ScriptDataManager().goodsData.seeds.First(static seed => seed.diamond > 0);
        Assert.Equal(error, ann.Ask(new BuyGoods(1, ann.PlayerID, (short)Goods.GoodsType.Seed, seed.getID(), quantity, 0)).getErrorCode());
    }

    [Fact]
    public void A_draw_is_free_as_soon_as_its_button_says_so()
    {
        var ann = server.Connect("ann");
        DrawFighters.Answer draw(int frame) => DrawFighters.Answer.read(ann.Ask(new DrawFighters(frame, ann.PlayerID, 1, 1)));
        var first = draw(1);
        // Stops one second before the announced time: if 600 seconds were reported, the clock goes
        // ahead by 599. The draw must already be free then, which the unchanged number of spirit
        // souls shows.
        Clock.Ahead = TimeSpan.FromSeconds(first.nextSpiritSoulDraw - 1);
        Assert.Equal(first.spiritSouls, draw(2).spiritSouls);
    }

    [Fact]
    public void Equipment_comes_off_only_into_a_backpack_that_has_room()
    {
        var ann = server.Connect("ann");
        var piece = new ScriptDataManager().goodsData.equipments.First(static piece => piece.position == (int)Equipment.EquipmentPosition.Helmet).getID();
        server.Change(store =>
        {
            store.Change("UPDATE hero SET helmet = $1", piece);
            // Fills the backpack with 200 different items of one piece each. A taken-off helmet
            // would need an entry of its own and finds no room.
            store.Change(
                "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 200) INSERT INTO goods (player, type, id, quantity) SELECT $1, 99, i, 1 FROM n", ann.PlayerID);
        });
        Assert.Equal(ErrorCodes.Ec_Backpack_Pack_Idlequantity_Not_Enough, takeOff());
        Assert.Equal(piece, worn());

        // There is room beside another one of its kind.
        server.Change(store => store.Change("INSERT INTO goods (player, type, id, quantity) VALUES ($1, $2, $3, 1)", ann.PlayerID, (int)Goods.GoodsType.Equipment, piece));
        // The tuple is evaluated from left to right, so worn is asked after takeOff has succeeded,
        // and 0 stands for no helmet. The piece joins the existing entry of its kind and needs no
        // new one.
        Assert.Equal((0, 0), (takeOff(), worn()));

        string hero() => GetHeroEquipments.Answer.read(ann.Ask(new GetHeroEquipments(ann.PlayerID))).heroes.Single().heroname_;
        int worn() => GetHeroEquipments.Answer.read(ann.Ask(new GetHeroEquipments(ann.PlayerID))).heroes.Single().helmet_;
        int takeOff() => ann.Ask(new TakeOffEquipment(ann.PlayerID, piece, hero())).getErrorCode();
    }

    [Fact]
    public void A_login_brings_the_time_online_the_proven_name_and_a_code_until_it_is_used()
    {
        // Only Hello may show up at login: OLD has expired although it is meant for the login, and
        // SECRET isn't marked with atLogin.
        File.WriteAllText(Path.Combine(server.Folder, "codes.json"), """
            { "OLD": { "until": "2020-01-01", "goods": {}, "atLogin": true }, "SECRET": { "goods": {} }, "Hello": { "goods": { "diamonds": 5 }, "atLogin": true } }
            """);
        var ann = server.Connect("ann");
        Assert.Equal(("", 0, "Hello"), found());
        server.Change(store => new Tallies(store).Add(ann.PlayerID, Tallies.Online, 3660));

        // The first character of this name takes two of a text's letters.
        ann.Ask(new VerifyRealName(ann.PlayerID, "110101199003070134", "\U00020BB7野"));
        // The code is written as Hello in the file, so case must not matter.
        Assert.Equal(0, ann.Ask(new CashGiftCode(1, ann.PlayerID, "hello")).getErrorCode());
        // A cut after one char would split the surrogate pair; the first character has to come
        // back whole, followed by two stars. The code is gone because she has cashed it.
        Assert.Equal(("\U00020BB7**", 3660, ""), found());

        (string, int, string) found()
        {
            var player = ann.LogIn("ann").player;
            return (player.realname_, (int)player.onlinesec_, player.cdkey_);
        }
    }

    [Fact]
    public void Who_brings_friends_is_thanked_for_the_days_on_which_they_play()
    {
        var ann = server.Connect("ann");
        Assert.Equal((0, ""), (ann.LogIn("ann").player.shareappenabled_, status().link));
        var rules = Path.Combine(server.Folder, "invitations.json");
        // These rules lack the daily and weekly limits and the power and level to reach, and
        // without them sharing stays switched off.
        File.WriteAllText(rules, """{ "link": "https://example.org/?code={0}", "loginDiamonds": 5, "risenDiamonds": 50 }""");
        Assert.Equal(0, ann.LogIn("ann").player.shareappenabled_);
        File.WriteAllText(rules, """
            { "link": "https://example.org/?code={0}", "loginDiamonds": 5, "mostADay": 8, "mostAWeek": 12, "power": 100, "level": 3, "risenDiamonds": 50 }
            """);
        Assert.Equal(1, ann.LogIn("ann").player.shareappenabled_);
        var before = status().diamonds;
        var (bob, carl) = (server.Connect("bob"), server.Connect("carl"));
        // Ann can't use her own code (481), Bob can do so once (0, then 482), and Carl once as
        // well.
        Assert.Equal([481, 0, 482, 0], new[] { ann, bob, bob, carl }.Select(type));
        // Bob and Carl are worth 5 diamonds each, but mostADay holds the sum of 10 down to 8.
        Assert.Equal((8, 8, before + 8), earned());

        // Whoever runs the server may call a gift as he likes.
        File.WriteAllText(Path.Combine(server.Folder, "codes.json"), $$"""{ "FRIEND{{ann.PlayerID}}": { "goods": { "diamonds": 1 } } }""");
        // Bob has used this code as an invitation already, yet gets 0 again: a gift of the same
        // name in codes.json goes first, and can itself be cashed once.
        Assert.Equal([0, 482], new[] { bob, bob }.Select(type));

        Clock.Ahead = TimeSpan.FromDays(1);
        server.Change(store => store.Change("UPDATE player SET power = 100, level = 3 WHERE id = $1", bob.PlayerID));
        bob.Ask(new Logout(null));
        bob.LogIn("bob");
        // Bob's login on the second day would bring 5, but 8 of the 12 for the week are spent and
        // 4 remain. The 50 for his rise come on top, beyond both limits. That makes 54 today and
        // 62 in all.
        Patience.Until(() => earned() == (4 + 50, 8 + 4 + 50, before + 8 + 4 + 50));

        // The code is what follows the last equals sign of Ann's link.
        int type(Peer player) => player.Ask(new CashGiftCode(1, player.PlayerID, status().link.Split('=')[^1])).getErrorCode();
        GetShareStatus.Answer status() => GetShareStatus.Answer.read(ann.Ask(new GetShareStatus(ann.PlayerID, "", 0, "", 0, 10)));
        (long, long, long) earned() => (status().earnedToday, status().earned, status().diamonds);
    }

    [Fact]
    public void Draws_tasks_and_codes_pay_once()
    {
        File.WriteAllText(Path.Combine(server.Folder, "codes.json"), """
            { "Welcome1": { "goods": { "diamonds": 50 } }, "OLD": { "until": "2020-01-01", "goods": {} }, "TYPO": { "goods": { "diamond": 50 } } }
            """);
        var ann = server.Connect("ann");
        int code(string text) => ann.Ask(new CashGiftCode(1, ann.PlayerID, text)).getErrorCode();

        // TYPO names goods that don't exist and is answered like an unknown code. An expired one
        // gets 481. The last two are the same code in different case, so the second is refused as
        // used.
        Assert.Equal([480, 480, 481, 0, 482], new[] { "NONE", "TYPO", "OLD", "welcome1", "WELCOME1" }.Select(code));
        var free = DrawFighters.Answer.read(ann.Ask(new DrawFighters(1, ann.PlayerID, 2, 1)));
        var paid = DrawFighters.Answer.read(ann.Ask(new DrawFighters(2, ann.PlayerID, 2, 1)));
        // The 150 include the 50 from the code, and the free draw has taken none of them. The paid
        // one has to cost something.
        Assert.True(free.diamonds == 150 && paid.diamonds < 150 && free.nextDiamondDraw > 0);
        Assert.True(free.fighter != "" && free.goods.Count == 0, "the first draw of all brings somebody");
        // A draw brings either a fighter or one kind of goods, never both and never nothing.
        Assert.Equal(1, (paid.fighter == "" ? 0 : 1) + paid.goods.Count);

        var tasks = GetDailyTasks.Answer.read(ann.Ask(new GetDailyTasks(ann.PlayerID, 0, "", 10))).tasks;
        Assert.All(tasks, task => Assert.Equal(2, task.cashstatus_));
        // The same error answers a task that isn't fulfilled yet and, at the end, one that has
        // been cashed.
        Assert.Equal(ErrorCodes.Ec_Already_Handled, ann.Ask(new CashDailyTask(ann.PlayerID, 3, "", 10)).getErrorCode());
        // Counts a battle without fighting one, which fulfils task 3. Connecting under the same
        // name again gives the same player.
        server.Change(store => new Tallies(store).Add(ann.PlayerID, Tallies.Battle));
        var again = server.Connect("ann");
        Assert.Equal(20, CashDailyTask.Answer.read(again.Ask(new CashDailyTask(again.PlayerID, 3, "", 10))).score);
        Assert.Equal(ErrorCodes.Ec_Already_Handled, again.Ask(new CashDailyTask(again.PlayerID, 3, "", 10)).getErrorCode());
    }
}
