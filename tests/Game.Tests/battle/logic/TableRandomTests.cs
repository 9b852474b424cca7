/*
 * Pins down the random table and how Table.getRandom walks through it. The start of a run follows
 * from the monster's id, the table, the round and the step, and each further draw moves one entry
 * on until resetCount.
 */
namespace Ostrel.Game.Tests;

public sealed class TableRandomTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void The_random_table_never_changes()
    {
        Assert.Equal([263, 384, 910, 843, 838, 794, 119, 487, 884, 256, 162, 202, 243, 1014, 912, 108], Table.randArr_[..16]);
        Assert.Equal(Enumerable.Range(0, 1024), Table.randArr_.Order());
        // Each step multiplies before it adds, so swapped entries change the sum, which the sorted
        // comparison above would miss.
        var sum = Table.randArr_.Aggregate(17u, (sum, entry) => sum * 31 + (uint)entry);
        Assert.Equal(TableSum, sum);
    }

    /// <summary>Records of old battles play only with the table that they were made with.</summary>
    private const uint TableSum = 1581248933;

    [Fact]
    public void Each_monster_reads_its_own_run_of_the_table()
    {
        battle.table.tableID = 5;
        battle.table.roundInfo.curround_ = 3;
        battle.table.resetCount();
        int[] drawn = [draw(100), draw(101), draw(100), draw(101)];

        // 113 * 11 = 1243 wraps to entry 219, and the next id starts 11 further on. Drawing for
        // one does not move the other.
        Assert.Equal([Table.randArr_[219], Table.randArr_[230], Table.randArr_[220], Table.randArr_[231]], drawn);
        battle.table.resetCount();
        Assert.Equal(drawn[0], draw(100));

        static int draw(int monsterID) => Table.getRandom(monsterID, 0, 1, 1);
    }

    [Fact]
    public void A_run_wraps_and_a_wrapped_id_starts_within_the_table()
    {
        battle.table.tableID = 0;
        battle.table.roundInfo.curround_ = 0;
        // Finds an id whose run starts at the last entry, so its second draw must wrap to entry 0.
        var last = Enumerable.Range(0, 1024).First(id => (id + TestBattle.FightStep) * 11 % 1024 == 1023);
        Assert.Equal([Table.randArr_[1023], Table.randArr_[0]], [Table.getRandom(last, 0, 1, 1), Table.getRandom(last, 0, 1, 1)]);
        // A remainder of a negative number is negative in C#, which would point outside the table.
        Assert.InRange(Table.getRandom(int.MinValue + 77, 0, 1, 1), 0, 1023);
    }
}
