using System.Diagnostics.CodeAnalysis;

namespace Ostrel;

public enum OrderRefusal
{
    None,

    /// <summary>No build step, or its end is reported already.</summary>
    NotNow,

    /// <summary>No such fighter, or none that the unit can become.</summary>
    NoSuchKind,
    HighestLevel,

    /// <summary>A player has one hero at a time.</summary>
    HasHero,
    HeroesAreNotSold,

    /// <summary>The unit belongs to another player.</summary>
    NotYours,

    /// <summary>The unit is dead, sold or replaced.</summary>
    Gone,

    /// <summary>Outside the player's build areas, or on the other ground, lane or aisle, for a unit that moves.</summary>
    NoPlace,
    Gold,
    Food,
    Troops,

    /// <summary>The guided battle wants something else first.</summary>
    Guide,
}

/// <param name="Unit">What was built, came of an upgrade, was sold or moves; none for a refused order.</param>
/// <param name="Needed">The gold, food or troops that the player has to have.</param>
public readonly record struct OrderAnswer(Monster? Unit, OrderRefusal Refusal = OrderRefusal.None, int Needed = 0)
{
    public bool isDone => Refusal == OrderRefusal.None;

    public static implicit operator OrderAnswer(OrderRefusal refusal) => new(null, refusal);
}

/// <summary>
/// What a player can order while he builds, each as one operation: checked, paid, reported, and passed on to the seat's logic
/// and view. For screens on the main thread and for computer players on the logic's. The seat makes the model of a new unit;
/// a screen that has one already gives it to the unit before its frame ends.
/// </summary>
public static class BattleOrders
{
    private static Table? table => ComputeContext.battleManager.table;

    [MemberNotNullWhen(true, nameof(table))]
    private static bool isBuildTime => table is { roundInfo: not null, waitingForBuildEndResponse: false } current && current.isBuilding();

    /// <summary>
    /// While a battle against the computer is halted nobody reads what the player orders. In the time to build that can be done between
    /// two frames; in a fight an order would come before the blows of the next frame, and a replay would show it after them.
    /// </summary>
    public static void carryOutWhileHalted()
    {
        if (isBuildTime && !ComputeContext.battleManager._replay)
        {
            table.swapCacheMonster();
            ComputeContext.battleManager.serverAgent.answer();
        }
    }

    /// <summary>Whether the blocks at the place are free is the footprint's to say.</summary>
    public static OrderAnswer build(Player player, string kindName, AstarDef.V2 place)
    {
        if (!isBuildTime)
        {
            return OrderRefusal.NotNow;
        }

        if (UIAction.Instance.getMonsterBasic(kindName) is not { isWoodMonster: false } kind)
        {
            return OrderRefusal.NoSuchKind;
        }

        if (kind.isHero && table.hasHero(player.position))
        {
            return OrderRefusal.HasHero;
        }

        if (PlayerControllerLogic.ofSeat(player.position)?.isBuildGround(place) != true)
        {
            return OrderRefusal.NoPlace;
        }

        var price = canPay(player, kind.gold, kind.food);
        if (!price.isDone)
        {
            return price;
        }

        var unit = UIAction.Instance.createMonster(player.playerID, kindName, place.x, place.z);
        if (unit == null)
        {
            return isBuildTime ? OrderRefusal.Guide : OrderRefusal.NotNow;
        }

        enter(player, unit);
        return new OrderAnswer(unit);
    }

    /// <param name="kindName">What a fighter becomes. A hero gains a level and needs none.</param>
    public static OrderAnswer upgrade(Player player, Monster? unit, string? kindName = null)
    {
        if (!mayOrder(player, unit, out var refusal))
        {
            return refusal;
        }

        var price = unit.isHero ? priceOfLevel(player, unit) : priceOfKind(player, unit, kindName);
        if (!price.isDone)
        {
            return price;
        }

        var upgraded = unit.isHero ? UIAction.Instance.upgradeHero(unit)
            : kindName == null ? null : UIAction.Instance.upgradeMonster(player.playerID, unit.monsterID, kindName);
        if (upgraded == null)
        {
            return OrderRefusal.NotNow;
        }

        enter(player, upgraded);

        // Views belong to the main thread, and the order may come from the logic's.
        player.postMsg(MsgDir.Logic2UI, MsgID.UIDestroyMonster, MsgLevel.CannotDiscard, false, unit, ComputeContext.battleManager.runningTable.roundInfo.step_);
        return new OrderAnswer(upgraded);
    }

    /// <summary>The unit leaves, and its price comes, when the server has answered.</summary>
    public static OrderAnswer sell(Player player, Monster? unit)
    {
        if (!mayOrder(player, unit, out var refusal))
        {
            return refusal;
        }

        if (unit.isHero)
        {
            return OrderRefusal.HeroesAreNotSold;
        }

        return UIAction.Instance.destoryMonster(player.playerID, unit.monsterID) ? new OrderAnswer(unit) : OrderRefusal.NotNow;
    }

    /// <summary>The unit walks if it is shown, and stands there at once if it is not.</summary>
    public static OrderAnswer move(Player player, Monster unit, AstarDef.V2 place)
    {
        if (!mayOrder(player, unit, out var refusal))
        {
            return refusal;
        }

        if (PlayerControllerLogic.timeCountDown == 0)
        {
            return OrderRefusal.NotNow;
        }

        // On his way from one place of the aisle to another he may cross the lane.
        if (PlayerControllerLogic.ofSeat(player.position)?.isSameGround(Table.placeOfReplacement(unit), place) != true)
        {
            return OrderRefusal.NoPlace;
        }

        carryOut(player.playerID, unit, place);
        UIAction.Instance.moveMonster(ComputeContext.battleManager.runningTable, player, unit, place.x, place.z);
        return new OrderAnswer(unit);
    }

    /// <summary>A move that was ordered or that the server announced.</summary>
    internal static void carryOut(long playerID, Monster unit, V2 place)
    {
        if (IBattleView.Current is { } view)
        {
            view.moveFighter(playerID, unit, place);
        }
        else
        {
            stand(unit, place);
        }
    }

    /// <summary>Nobody sees the fighter, so he stands there at once.</summary>
    internal static void stand(Monster unit, V2 place)
    {
        if (!unit.isPlayerMonster)
        {
            return;
        }

        if (unit.getLogicBehaviour<FighterLogic>() is { } logic)
        {
            logic.OriginalPositionV2 = place;
        }

        unit.setPosition(place, true);
    }

    private static bool mayOrder(Player player, [NotNullWhen(true)] Monster? unit, out OrderRefusal refusal)
    {
        refusal = !isBuildTime ? OrderRefusal.NotNow
            : unit == null || !table.takesOrders(unit) ? OrderRefusal.Gone
            : unit.builderPos != player.position ? OrderRefusal.NotYours
            : OrderRefusal.None;
        return unit != null && refusal == OrderRefusal.None;
    }

    private static OrderAnswer priceOfKind(Player player, Monster unit, string? kindName)
    {
        if (unit.monsterBasic.upgradeMonsterNames is not { Length: > 0 } names)
        {
            return OrderRefusal.HighestLevel;
        }

        return kindName != null && names.Contains(kindName) && UIAction.Instance.getMonsterBasic(kindName) is { } kind
            ? canPay(player, kind.gold, kind.food)
            : OrderRefusal.NoSuchKind;
    }

    /// <summary>Whether the player can pay his hero's next level, if there is one.</summary>
    internal static OrderAnswer priceOfLevel(Player player, Monster hero)
    {
        int level = hero.level;
        var costs = hero.monsterBasic.upgradeInfo;
        if (costs == null || level >= costs.hps.Length)
        {
            return OrderRefusal.HighestLevel;
        }

        return player.troops < costs.troops[level]
            ? new OrderAnswer(null, OrderRefusal.Troops, costs.troops[level])
            : canPay(player, costs.golds[level], costs.foods[level]);
    }

    private static OrderAnswer canPay(Player player, int gold, int food) =>
        player.golds < gold ? new OrderAnswer(null, OrderRefusal.Gold, gold)
        : player.maxFoods - player.foods < food ? new OrderAnswer(null, OrderRefusal.Food, food)
        : OrderRefusal.None;

    internal static void enter(Player player, Monster unit) =>
        player.postMsg(MsgDir.UI2Logic, MsgID.GeneratePlayerMonster, MsgLevel.CannotDiscard, false, unit, unit.logicPosV2);
}
