/*
 * Checks what becomes of battle news that arrives while no screen observes it. The tests send news
 * through `UIDelegate.Instance` and attach observers with `Listen`, which writes what arrives into
 * `heard` as short texts. `LogicEventListener` keeps its state statically, so the constructor ends
 * any earlier battle before it begins one, and `Dispose` ends it again.
 */
namespace Ostrel.Game.Tests;

/// <summary>What a battle tells before its screen is there.</summary>
public sealed class BattleNewsTests : IDisposable
{
    private readonly List<string> heard = [];

    public BattleNewsTests()
    {
        // A battle that was played before may still have its own.
        LogicEventListener.finiListener();
        LogicEventListener.initListener();
    }

    public void Dispose() => LogicEventListener.finiListener();

    private void Listen() => LogicEventListener.addObserver(
        (names, cards) => heard.Add($"cards {cards}"),
        (report, escaped, op, team) => heard.Add($"report {op}"),
        (player, type, context, whom) => heard.Add($"chat {player} to {whom}"),
        (type, values) => heard.Add($"{type} {(values.Count > 0 ? values.getProperty<string>(0) : "")}"),
        (experience, op) => heard.Add($"showdown {experience}"));

    [Fact]
    public void Messages_wait_for_the_screen_and_results_only_with_their_last()
    {
        var news = UIDelegate.Instance;
        news.showProphesyResult([], 1);
        news.showProphesyResult([], 2);
        foreach (var skill in new[] { "a", "b" })
        {
            news.showMsg([(int)MsgType.KingSkill, skill]);
        }

        news.showChart(7, 1, [], 1);
        Assert.Empty(heard);
        Listen();
        // Both skills arrive in the order they were sent, but of the two results only the second
        // is left.
        Assert.Equal(["cards 2", "KingSkill a", "KingSkill b", "chat 7 to 2"], heard);

        heard.Clear();
        news.showChart(8, 1, [], 1);
        Assert.Equal(["chat 8 to 1"], heard);
    }

    [Fact]
    public void News_that_nobody_heard_do_not_come_with_the_next_ones()
    {
        LogicEventListener.finiListener();
        UIDelegate.Instance.showMsg([(int)MsgType.PKResult, 1, 100]);
        LogicEventListener.initListener();
        Listen();
        UIDelegate.Instance.showMsg([(int)MsgType.KingSkill, "a"]);
        // The PKResult was sent between two battles, so it must not be kept and delivered ahead of
        // the skill.
        Assert.Equal(["KingSkill a"], heard);
    }

    [Fact]
    public void A_new_battle_hears_nothing_of_the_last_one()
    {
        UIDelegate.Instance.pvcShowDownRes(5, 1);
        LogicEventListener.finiListener();
        // Neither an observer added between the battles nor one added in the new battle may
        // receive the old showdown.
        Listen();
        LogicEventListener.initListener();
        Listen();
        Assert.Empty(heard);
    }
}
