using Ostrel.Server;

namespace Ostrel.Game.Tests;

public sealed class LedgerTests
{
    /// <summary>The medal for it would go to whoever saves.</summary>
    [Fact]
    public void Wood_counts_as_cut_whether_it_was_spent_or_not()
    {
        var data = new ScriptDataManager();
        var ledger = new Ledger(data, Economy.Load().Battle, OstrelTable.OneAgainstOne, []);
        var sent = data.monsterBasicDic.Values.First(static kind => kind.isWoodMonster);
        Assert.True(ledger.Spend(5, 1));

        ledger.Take(new SyncPack { lumber_ = 7 }, Seat.WithLists(new MonsterSyncReqPack { mywoodmonsters_ = new([new WoodMonsterPack { name_ = sent.name }]) }));
        Assert.Equal(5 + 7 + sent.lumber, ledger.LumberCut);
    }
}
