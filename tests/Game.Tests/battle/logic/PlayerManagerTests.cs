/*
 * Checks what PlayerManager keeps for an account: seats, fighter statistics, goods and hero
 * equipment. Account is the shared Instance, used over a battle in its build step, and kind enters
 * a monster in the data tables under an id so that the account can find it. A playing record
 * matters too, because player and myPlayer are then different objects.
 */
namespace Ostrel.Game.Tests;

public sealed class PlayerManagerTests : IDisposable
{
    private readonly TestBattle battle = new(TestBattle.BuildStep);
    private readonly PlayerManager account = PlayerManager.Instance;

    public void Dispose() => battle.Dispose();

    private MonsterBasic kind(string name, short id)
    {
        var basic = battle.kind(name);
        basic.mID = id;
        battle.data.idMonsterBasicDic[id] = basic;
        return basic;
    }

    /// <summary>
    /// Partners are an odd seat and the even one after it: 3 with 4, 7 with 8, but not 2 with 3.
    /// </summary>
    [Theory]
    [InlineData(3, 3, true)]
    [InlineData(3, 4, true)]
    [InlineData(4, 3, true)]
    [InlineData(3, 2, false)]
    [InlineData(8, 7, true)]
    public void Seats_go_in_pairs(byte mine, byte other, bool together)
    {
        PlayerManager.player.position = mine;
        Assert.Equal(together, PlayerManager.partnership(other));
    }

    [Fact]
    public void The_most_used_fighters_are_the_masters_and_old_habits_fade()
    {
        foreach (var id in new short[] { 2, 7, 9, 5 })
        {
            kind("kind" + id, id);
        }

        // Each entry has the id in the upper sixteen bits and the count in the lower ones; the
        // leading 3 does not become an entry. After the change 7 has 4 + 1 = 5 and 9 has 5, and
        // the tie goes to 9.
        account.initMonsterStatistics(new([3, (7 << 16) + 4, (2 << 16) + 3, (5 << 16) + 1]), []);
        account.changeMonsterStatistics(new() { [7] = 1, [9] = 5 });
        Assert.Equal(["kind9", "kind7", "kind2"], account.getMasterMonsters().Found().Select(basic => basic.name));

        PlayerManager.player.wins = 14;
        account.reportMasterInfo();

        Assert.Equal<short>([9, 7, 2], account.masterMIDs);
        // The report takes one from each count: 5, 5, 3, 1 become 4, 4, 2, 0. An entry at 0 stays
        // in the list.
        Assert.Equal([4, 4, 2, 0], account.monsterStatistics.Select(entry => (int)entry.count));
        Assert.Equal(14, account.reportMatches);
    }

    [Fact]
    public void A_count_stays_within_its_half_of_the_number()
    {
        account.changeMonsterStatistics(new() { [7] = short.MaxValue });
        account.changeMonsterStatistics(new() { [7] = 5 });

        // The sum stops at 32767. A carry would reach the half that holds the id.
        Assert.Equal(short.MaxValue, account.monsterStatistics.Single().count);
    }

    [Fact]
    public void What_comes_while_a_record_plays_belongs_to_the_account()
    {
        battle.manager._replay = true;
        Battle.Current.recordedPlayer = new Player();

        account.changeGoods(new GoodsPack { type_ = (byte)Goods.GoodsType.Coin, id_ = (int)Goods.CoinType.Diamond, quantity_ = 9 });

        Assert.Equal((9L, 0L), (PlayerManager.myPlayer.diamonds, PlayerManager.player.diamonds));
    }

    [Fact]
    public void Rewards_reach_their_place()
    {
        kind("gift", 12);
        // Quantities are new totals, not differences: the 3 stones are gone after a pack with 0.
        account.initBackPack(new BackpackPack(), [new GoodsPack { type_ = (byte)Goods.GoodsType.Stone, id_ = 5, quantity_ = 3 }]);
        account.changeGoods(
        [
            new GoodsPack { type_ = (byte)Goods.GoodsType.Coin, id_ = 1, quantity_ = 5_000_000_000 },
            new GoodsPack { type_ = (byte)Goods.GoodsType.VipMonster, id_ = 12, quantity_ = 1 },
            new GoodsPack { type_ = (byte)Goods.GoodsType.Stone, id_ = 5, quantity_ = 0 },
            new GoodsPack { type_ = (byte)Goods.GoodsType.Prop, id_ = 2, quantity_ = 8 },
        ]);

        // The amount does not fit into an int.
        Assert.Equal(5_000_000_000, PlayerManager.player.diamonds);
        Assert.Equal([(short)12], account.getCollectedMonsters());
        Assert.Null(account.getGoods(Goods.GoodsType.Stone, 5));
        // Coins and the monster have gone elsewhere, so only the prop is in the bag.
        Assert.Equal(8, Assert.Single(account.getGoods()).quantity);
    }

    [Fact]
    public void Six_pieces_of_one_set_give_an_aura_of_the_weakest_level()
    {
        // The piece must be in equipmentDic under its id, since the pack carries only ids.
        int piece(byte type, byte level, byte position)
        {
            var equipment = new Equipment { type = type, level = level, position = position, name = "" };
            battle.data.equipmentDic[equipment.getID()] = equipment;
            return equipment.getID();
        }

        var worn = new HeroEquipmentPack
        {
            heroname_ = "hero",
            helmet_ = piece(3, 4, 1),
            ring_ = piece(3, 2, 2),
            weapon_ = piece(3, 3, 3),
            armor_ = piece(3, 4, 4),
            belt_ = piece(3, 4, 5),
            caliga_ = piece(3, 4, 6),
        };
        account.changeHeroEquipments(worn);
        // The levels are 4, 2, 3, 4, 4 and 4, and the ring with 2 decides.
        Assert.Equal(("h_3_xp", 2), (account.getHeroEquipmentAura("hero", out var level), level));

        // The account reads the same pack object, so this change counts without another call.
        worn.belt_ = piece(1, 4, 5);
        Assert.Equal((null, 0), (account.getHeroEquipmentAura("hero", out level), level));
    }
}
