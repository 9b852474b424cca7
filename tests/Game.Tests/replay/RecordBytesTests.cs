/*
 * Checks the byte form of battle records: the size of each part, that filled fields survive
 * packing and unpacking, and that changed or cut bytes are refused. Most tests build a Record in
 * memory, turn it into bytes with pack and back with read; both helpers assert success, so
 * refusals are tested by calling Record itself. Reflection finds the event lists and fill gives
 * their fields running numbers, so a new list or field is covered without a change here. Tests
 * that need other game data swap the static ComputeContext.scriptDataManager and must put it back.
 */
using System.Reflection;

namespace Ostrel.Game.Tests;

public sealed class RecordBytesTests
{
    /// <summary>
    /// 58 bytes, for a record without any details; each empty detail adds another 52. The size
    /// tests add their events to these sums, so a change of the format has to be followed here.
    /// </summary>
    private const int BareBytes = 4 + 25 + 2 + 13 + 2 + 2 + 10;
    private const int EmptyDetailBytes = 52;

    [Fact]
    public void An_empty_battle_has_its_fixed_size()
    {
        Faults.Expect("the battle isn't over");
        var bare = new Record { startInfo = new(), showdown = new() { frame = 64 } };

        Assert.Equal(BareBytes, pack(bare).Length);
        bare.details_.Add(new RecordDetail());
        Assert.Equal(BareBytes + EmptyDetailBytes, pack(bare).Length);
        // Nobody set a duration: 7 is what comes back for a showdown at frame 64.
        Assert.Equal(7, read(pack(bare)).duration);
        // Without startInfo pack returns false instead of throwing, which is why the helper isn't
        // used here.
        Assert.False(new Record { showdown = new() }.pack(new NetBuf()));
    }

    [Theory]
    [InlineData("cmList", 22)]
    [InlineData("rmpms", 14)]
    [InlineData("rsmps", 14)]
    [InlineData("dmList", 8)]
    [InlineData("cwmList", 11)]
    [InlineData("rwmList", 6)]
    [InlineData("rfList", 7)]
    [InlineData("rres", 24)]
    [InlineData("rbes", 15)]
    [InlineData("rgs", 7)]
    [InlineData("rfs", 6)]
    [InlineData("rwmps", 7)]
    [InlineData("rps", 12)]
    [InlineData("dms", 18)]
    [InlineData("rwws", 3)]
    public void Each_event_has_its_fixed_size(string list, int bytes)
    {
        var detail = new RecordDetail();
        // The list is found by the name of its public field and the event is made from the list's
        // element type. With one cmList event the record has 58 + 52 + 22 = 132 bytes.
        var events = (IList)typeof(RecordDetail).GetField(list).Found().GetValue(detail).Found();
        events.Add(Activator.CreateInstance(events.GetType().GenericTypeArguments[0]));
        var record = new Record { startInfo = new(), showdown = new() };
        record.details_.Add(detail);

        Assert.Equal(BareBytes + EmptyDetailBytes + bytes, pack(record).Length);
    }

    /// <summary>Each field gets a value of its own, so one that is left out is noticed.</summary>
    [Fact]
    public void Every_field_comes_back()
    {
        var next = 1;
        var detail = new RecordDetail { round = 7, step = 3, rsm = new() };
        // Takes the fields that are an IList and not null. rsm is no list, and fill skips nested
        // objects and linked lists, so those are set by hand below.
        foreach (var list in typeof(RecordDetail).GetFields().Select(field => field.GetValue(detail)).OfType<IList>())
        {
            list.Add(fill(Activator.CreateInstance(list.GetType().GenericTypeArguments[0]).Found(), ref next));
        }

        fill(detail.rsm, ref next);
        detail.cmList[0].equipment = (RecordDetail.HeroEuipment)fill(new RecordDetail.HeroEuipment(), ref next);
        detail.rps[0].canBuildMonsters = new LinkedList<string>(["1_kulou", "2_shishigui"]);
        var record = new Record { startInfo = (RecordDetail.RecStart)fill(new RecordDetail.RecStart(), ref next), showdown = new() { allEscaped = 1 } };
        record.startInfo.recPlayers.Add((RecordDetail.RecPlayer)fill(new RecordDetail.RecPlayer(), ref next));
        record.startInfo.collectedMonsters.Add(5);
        record.showdown.showdownPlayers.Add((RecordDetail.RecShowdownPlayer)fill(new RecordDetail.RecShowdownPlayer(), ref next));
        record.details_.Add(detail);

        // Strict comparison also fails on members that only one side has. The round and step stay
        // 7 and 3, as fill is given the events and not the detail itself.
        Assert.Equivalent(record.details_, read(pack(record)).details_, strict: true);
        Assert.Equivalent(record.startInfo, read(pack(record)).startInfo, strict: true);
        Assert.Equivalent(record.showdown, read(pack(record)).showdown, strict: true);
    }

    [Fact]
    public void The_kings_part_follows_and_comes_back()
    {
        var next = 1;
        var kings = new KingRec();
        kings.skillInfos_.AddLast(new KingRec.SkillInfo { saveRound = 1, eSkillNames = new(["k_xianji_xp"]), wSkillNames = new(["k_jianta_xp", "unknown"]), startRounds = new([5]) });
        var detail = new DetailInStep { round = 2, step = 5 };
        kings.details_.Add(detail);
        // Both sides draw from the same counter, so their texts differ and a mix-up of East and
        // West shows.
        foreach (var side in new[] { KingPos.East, KingPos.West }.Select(detail.side))
        {
            foreach (var list in typeof(DetailInStep.Side).GetFields().Select(field => (IList)field.GetValue(side).Found()))
            {
                list.Add(fill(Activator.CreateInstance(list.GetType().GenericTypeArguments[0]).Found(), ref next));
            }
        }

        var buf = new NetBuf();
        kings.pack(buf);
        // 1 + 14 + 4 + 5 + 24 + 2 * 70 = 188 bytes, the last term being six sizes for each of the
        // two sides. The position is read before flip, while it still tells how much was written.
        Assert.Equal(1 + (4 + 2 + 3 + 5) + 4 + 5 + 24 + (2 * (10 + 12 + 6 + 21 + 11 + 10)), buf.pos);
        buf.flip();
        var back = new KingRec();
        back.unpack(buf, Record.Version);

        // A skill name that isn't known keeps its place in the list but comes back empty.
        Assert.Equal(["k_jianta_xp", ""], back.skillInfos_.First.Found().Value.wSkillNames);
        Assert.Equivalent(detail.side(KingPos.East), back.details_[0].side(KingPos.East), strict: true);
        Assert.Equivalent(detail.side(KingPos.West), back.details_[0].side(KingPos.West), strict: true);
        var empty = new NetBuf();
        new KingRec().pack(empty);
        // Without skills and details the kings' part is five zero bytes; the damage test appends
        // just these to its records.
        Assert.Equal(new byte[5], empty.copy());
    }

    [Fact]
    public void Other_versions_are_refused_and_cut_ones_fail()
    {
        var bytes = pack(new Record { startInfo = new(), showdown = new() });
        // The range makes a shortened copy, so the next check still starts from whole bytes. A cut
        // record throws, while a changed fourth byte makes unpack return false.
        Assert.ThrowsAny<Exception>(() => read(bytes[..^3]));
        bytes[3]++;
        Assert.False(new Record().unpack(NetBuf.wrap(bytes)));
    }

    /// <summary>Computed with other numbers it would be another battle.</summary>
    [Theory]
    [InlineData("", "", true)]
    [InlineData(" ", "", false)]
    [InlineData("", " ", false)]
    public void After_any_change_of_the_game_data_a_battle_is_refused(string battleChange, string goodsChange, bool isRead)
    {
        var before = ComputeContext.scriptDataManager;
        ComputerBattle.loadTables();
        try
        {
            ComputeContext.scriptDataManager = new();
            var bytes = pack(new Record { startInfo = new(), showdown = new() });
            // The tables are loaded again from their text. A single space at the end changes no
            // value in the JSON, yet the record is refused: the text counts, not what it means.
            // The unchanged pair shows that loading again does no harm.
            ComputeContext.scriptDataManager = new(
                JsonLoader.readTable(ScriptDataManager.dataFileName) + battleChange, JsonLoader.readTable(ScriptDataManager.equipmentFileName) + goodsChange);
            Assert.Equal(isRead, new Record().unpack(NetBuf.wrap(bytes)));
        }
        finally
        {
            // The manager is static, so without this later tests would compute with the changed
            // tables.
            ComputeContext.scriptDataManager = before;
        }
    }

    [Fact]
    public void The_longest_battle_is_kept()
    {
        using var battle = new TestBattle();
        var record = new Record { startInfo = new(), showdown = new() };
        var detail = new RecordDetail();
        detail.cmList.AddRange(Enumerable.Repeat(new RecordDetail.CreateMonster(), 20_000));
        record.details_.Add(detail);
        KingRec.Instance = new KingRec();
        // 20,000 events of 22 bytes make 440,000, so the range holds only if none of them is
        // dropped.
        Assert.InRange(record.toBytes().Found().Length, 400_000, 500_000);
    }

    [Fact]
    public void No_damage_does_more_than_a_refusal()
    {
        Faults.Expect("a record can't be played");
        Faults.Expect("Not found:mID=");
        using var battle = new TestBattle();
        var next = 1;
        var detail = new RecordDetail { round = 1, step = 5, rsm = new() };
        foreach (var list in typeof(RecordDetail).GetFields().Select(field => field.GetValue(detail)).OfType<IList>())
        {
            list.Add(fill(Activator.CreateInstance(list.GetType().GenericTypeArguments[0]).Found(), ref next));
        }

        var record = new Record { startInfo = new() { myPlayerID = 1 }, showdown = new() };
        record.startInfo.recPlayers.Add(new() { playerID = 1, position = 1, eastOrWest = 7 });
        record.details_.Add(detail);
        // A side of 7 is refused although the bytes are well formed. With West the same record is
        // played, which proves that the damage below starts from a good one.
        Assert.False(Record.replay([.. pack(record), .. new byte[5]]));
        record.startInfo.recPlayers[0].eastOrWest = (byte)KingPos.West;
        byte[] good = [.. pack(record), .. new byte[5]];
        Assert.True(Record.replay(good));

        // The fixed seed repeats the same damage in each run, so a failure can be found again.
        var chance = new Random(7);
        for (var i = 0; i < 20_000; i++)
        {
            // One copy in three is cut at a random length, even down to nothing. The range copies
            // in both cases, so good itself stays whole.
            var bad = good[..(chance.Next(3) == 0 ? chance.Next(good.Length) : good.Length)];
            // One to four changes, as the upper bound is exclusive; an empty copy has no byte to
            // change.
            for (var changes = chance.Next(1, 5); changes > 0 && bad.Length > 0; changes--)
            {
                bad[chance.Next(bad.Length)] = (byte)(chance.Next(3) == 0 ? 127 : chance.Next());
            }

            // The result isn't looked at: some damage leaves a record that can be played. What
            // fails the test is an exception.
            Record.replay(bad);
        }
    }

    private static byte[] pack(Record record)
    {
        var buf = new NetBuf();
        Assert.True(record.pack(buf));
        return buf.copy();
    }

    private static Record read(byte[] bytes)
    {
        var record = new Record();
        Assert.True(record.unpack(NetBuf.wrap(bytes)));
        return record;
    }

    /// <summary>
    /// Sets fields through reflection and returns the same object. Callers that pass a struct must
    /// use the result, since only the boxed copy is changed. Bools, enums and other nested objects
    /// keep their values.
    /// </summary>
    private static object fill(object record, ref int next)
    {
        // Private fields of a base class aren't listed for the derived type, so each level is
        // asked for its own.
        for (var type = record.GetType(); type != typeof(object); type = type.BaseType)
        {
            foreach (var field in type.Found().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.FieldType == typeof(string))
                {
                    field.SetValue(record, $"text {next++}");
                }
                else if (field.FieldType == typeof(RecordDetail.RecRound))
                {
                    fill(field.GetValue(record).Found(), ref next);
                }
                else if (field.FieldType.IsPrimitive && field.FieldType != typeof(bool))
                {
                    // Gives 1 to 120, which fits even a signed byte and is never the default 0: 1
                    // becomes 2, 119 becomes 120, and 120 starts again at 1.
                    field.SetValue(record, Convert.ChangeType(next++ % 120 + 1, field.FieldType));
                }
            }
        }

        return record;
    }
}
