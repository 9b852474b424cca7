/*
 * Adds to the small map what single tests ask for: fighting kings, a PK arena, and units on
 * numbered places of a lane. withKings equips the kings that the constructor has already put down,
 * and withArena sets its ground beyond the lanes, which end at z = 165. The places come from the
 * barracks' logic, so tests call seated before place or build.
 */
namespace Ostrel.Game.Tests;

/// <summary>The parts of the map that not every test needs.</summary>
public sealed partial class SmallMap
{
    /// <summary>World units along a side.</summary>
    public const int CampSize = 24;

    /// <summary>Both kings fight.</summary>
    public void withKings()
    {
        Battle.Current.side(KingPos.East).kingPlace = AstarDef.v2ToV3(kingPlace(EastX), 0);
        Battle.Current.side(KingPos.West).kingPlace = AstarDef.v2ToV3(kingPlace(0), 0);
        Battle.Current.kingsHavePlaces = true;
        battle.data.scriptData.kingUpgradeInfo = new KingInfo();
        foreach (var side in new[] { KingPos.East, KingPos.West })
        {
            var king = KingBattle.Instance.getKingMonster(side);
            king.Found().addLogicBehaviour<KingControllerLogic>();
            king.addLogicBehaviour<KingAttackerLogic>();
        }
    }

    /// <summary>A PK ground above the lanes.</summary>
    public void withArena()
    {
        const float X = 150, Z = 220, Away = 40;
        // The ground reaches from (90, 200) to (210, 240). The camps, 24 wide around x = 110 and x
        // = 190, lie fully on it.
        ground("Arena", 0, X - 60, Z - 20, X + 60, Z + 20);
        // Inactive until the centre, the camps, the waypoints and the manager are in place, so
        // that switching it on at the end finds them complete.
        var pk = new SceneObject("PK", scene) { Active = false };
        new SceneObject("Center", pk).Position = new Vector3(X, 0, Z);
        foreach (var (name, x) in new[] { ("East", X + Away), ("West", X - Away) })
        {
            new SceneObject(name, pk) { Position = new Vector3(x, 0, Z), LocalScale = new Vector3(CampSize, 1, CampSize) }.Add<AstarMoveRange>();
        }

        for (var i = 0; i < 4; i++)
        {
            // A rectangle around the centre: WP1 at (135, 210), WP2 at (165, 210), WP3 at (135,
            // 230) and WP4 at (165, 230).
            new SceneObject("WP" + (i + 1), pk).Position = new Vector3(X - 15 + 30 * (i % 2), 0, Z - 10 + 20 * (i / 2));
        }

        pk.Add<PKManager>();
        pk.Active = true;
    }

    /// <summary>The creeps of a seat's lane that are still there.</summary>
    public IEnumerable<Monster> attackersOf(byte seat)
    {
        foreach (var monster in battle.table.monsters)
        {
            // Unlike SeatTests.creeps this leaves out players' fighters. Death isn't looked at: a
            // dead creep counts for as long as the table lists it.
            if (monster.isComputerMonster && monster.sendToPlayerPos == seat)
            {
                yield return monster;
            }
        }
    }

    /// <summary>The n-th of some places on the player's lane that don't touch.</summary>
    public V2 place(Player player, int n) =>
        (player == west ? westView : eastView).barracks[0].logic.getBlockCenter(2 + 4 * (n % 4), 4 + 4 * (n / 4));

    /// <summary>
    /// Hands the unit straight to the battle logic instead of posting a message. The food limit is
    /// raised first so that it doesn't stand in the way.
    /// </summary>
    public Monster build(Player player, string kind, int n)
    {
        player.changeMaxFoods(100, true, true);
        var at = place(player, n);
        var monster = UIAction.Instance.createMonster(player.playerID, kind, at.x, at.z);
        BattleLogicDelegate.Instance.createMonster(monster.Found());
        return monster;
    }
}
