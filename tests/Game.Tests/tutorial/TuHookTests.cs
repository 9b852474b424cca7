/*
 * Checks how the tutorial's hooks let a guide forbid or limit what a player does. Handlers are
 * added to a UITutorialHook, and the methods ending in Action ask them and give the answer, or a
 * default when no handler is left.
 */
namespace Ostrel.Game.Tests;

public sealed class TuHookTests
{
    private static readonly Monster unit = new(1, new MonsterBasic { attackRange = 1 }, KingPos.West, 1);
    private readonly UITutorialHook hook = new();

    [Fact]
    public void Without_a_guide_all_is_allowed()
    {
        // Each of these handlers forbids or changes something, so the answers below can come only
        // from clearHook having removed them.
        hook.preWoodWndOpen += static () => false;
        hook.preMonsterOpMenuOpen += static _ => new ItemsOnOpMenu(ItemsOnOpMenu.NoUpgrade, false, false, false);
        hook.preRoundBuildSecond = static _ => 9;

        hook.clearHook(endTutorial: true);

        Assert.True(hook.preWoodWndOpenAction() && hook.preMonsterSelectAction(null));
        Assert.True(hook.preMonsterOpMenuOpenAction(unit) is { showDelete: true, showMove: true, showInfo: true } menu && menu.showUpgrade("1_kulou"));
        Assert.Equal(0, hook.preRoundBuildSecondAction(1));
        Assert.Null(hook.preShowKingOpMenuAction());
    }

    [Fact]
    public void The_last_one_answers_and_only_one_rules_a_menu()
    {
        var asked = 0;
        hook.preDragToBuild += count;
        hook.preDragToBuild += count;
        hook.preDragToBuild += static name => name == "1_kulou";
        hook.preMonsterOpMenuOpen += static _ => new ItemsOnOpMenu("1_kulou", true, false, false);
        hook.preMonsterOpMenuOpen += static _ => new ItemsOnOpMenu("1_kulouwang", false, false, false);

        Assert.True(hook.preDragToBuildAction("1_kulou"));
        Assert.False(hook.preDragToBuildAction("1_jiaoying"));
        // Two questions went to two counting handlers each. All handlers are called, but only the
        // answer of the last counts.
        Assert.Equal(4, asked);
        Assert.True(hook.preMonsterOpMenuOpenAction(unit) is { showDelete: false } menu && menu.showUpgrade("1_kulouwang") && !menu.showUpgrade("1_kulou"));

        // Whoever leaves makes room for the rule between two steps.
        hook.preMonsterOpMenuOpen -= static _ => null!;
        Assert.True(hook.preMonsterOpMenuOpenAction(unit) is { noUpgrade: true, showMove: true, showDelete: false });

        // Counts a call and answers false, since the count is above 0 from the first call on. It
        // would forbid the drag if its answer were used.
        bool count(string name) => ++asked < 0;
    }
}
