/*
 * Checks the queue of monsters that wait for the picture to show them. A small Owner stands in for
 * a player; tests put monsters in with addUIPending and collect them with getUIPendings, changing
 * their state in between. What counts is who is handed out, in which order, and who stays behind
 * for a later call.
 */
namespace Ostrel.Game.Tests;

public class PendingMonstersTests
{
    /// <summary>
    /// Always visible and outside a PK, so that visibility can't hold a monster back. The
    /// constructor's flag alone decides whether it behaves as a summoner.
    /// </summary>
    private sealed class Owner(bool isSummoner) : UIPendingMonsters
    {
        public override bool visibleToMe(out bool pk)
        {
            pk = false;
            return true;
        }

        protected override bool summoning() => isSummoner;
    }

    [Fact]
    public void The_newest_come_first_and_only_once()
    {
        using var battle = new TestBattle();
        var kind = battle.kind("fighter");
        Monster first = battle.put(kind), dead = battle.put(kind), last = battle.put(kind);
        // Destroyed before it is queued, and yet it must not be handed out.
        dead.logicDestroy("test");
        var owner = new Owner(false);
        List<Monster> taken = [];
        Assert.False(owner.getUIPendings(taken, true, ""));
        foreach (var monster in new[] { first, dead, last })
        {
            owner.addUIPending(monster, "");
        }

        Assert.True(owner.getUIPendings(taken, true, ""));
        // Queued as first, dead, last: the order is turned round and the destroyed one drops out.
        Assert.Equal([last, first], taken);
        Assert.False(owner.getUIPendings(taken, true, ""));
    }

    /// <summary>The picture may have stood still, or the player has come back into the fight.</summary>
    [Fact]
    public void A_fighter_who_falls_unseen_is_shown_when_he_stands_again()
    {
        using var battle = new TestBattle();
        var fighter = battle.put(battle.kind("fighter"));
        var owner = new Owner(false);
        owner.addUIPending(fighter, "");
        // A dead fighter, unlike a destroyed one, keeps its place in the queue: the call below
        // leaves it there, and after resetField the next one hands it out.
        fighter.setDead(Monster.DeadCaller.Network);
        List<Monster> taken = [];
        owner.getUIPendings(taken, true, "");
        Assert.Empty(taken);

        fighter.resetField();
        owner.getUIPendings(taken, true, "");
        Assert.Equal([fighter], taken);
    }

    [Fact]
    public void A_summoned_monster_keeps_its_dot_until_it_is_sent()
    {
        using var battle = new TestBattle();
        var kind = battle.kind("wood");
        kind.type = MonsterBasic.Type.LOWER_WOOD_MONSTER;
        Monster shown = battle.put(kind), sent = battle.put(kind);
        var owner = new Owner(true);
        owner.addUIPending(shown, "");
        owner.addUIPending(sent, "");
        // Leaves the staging area before it was ever collected, so it gets neither a picture nor a
        // dot.
        sent.removeFromStagingArea();
        List<Monster> taken = [];
        owner.getUIPendings(taken, true, "");
        Assert.Equal([shown], taken);

        // The monster has been collected by now, but its dot depends on the staging area and not
        // on the queue.
        Assert.Equal([shown.monsterID], dots());
        shown.removeFromStagingArea();
        Assert.Empty(dots());

        IEnumerable<int> dots()
        {
            var dots = new PlayerControllerLogic.MapInfo[4];
            var count = 0;
            // The array has room for four dots; count tells how many were written, and the rest is
            // cut off.
            owner.saveMapInfo(2, dots.Length, dots, ref count);
            return dots.Take(count).Select(dot => dot.monsterID);
        }
    }
}
