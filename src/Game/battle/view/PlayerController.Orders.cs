using LabelId = Ostrel.Game.UIManager.EM_BATTLEFIELD_LABEL_ID;

namespace Ostrel.Game;

// What can be done with a fighter, and what else is ordered at a seat.
public sealed partial class PlayerController
{
    private static readonly MsgTable<PlayerController, MsgID> orderMessages = new MsgTable<PlayerController, MsgID>()
        .on<string, V2>(MsgID.AutoBuild, (seat, monsterName, point) => seat.autoBuild(monsterName, point));

    /// <summary>The player has been told that fighters were built for him.</summary>
    private bool autoBuild_;

    private Fighter? selectedFighter => current_selected_obj_.Alive() ? current_selected_obj_.Get<Fighter>() : null;

    /// <summary>The player may build now.</summary>
    public bool checkBuildAvailable() =>
        takenSeat?.table.isBuilding() == true;

    /// <returns>False when the player may not have one more.</returns>
    public bool buildLumberjack() => takenSeat is { } mine && mine.logic.fellerSpawnerLogic?.spawn(mine.player.playerID, null) != null;

    public void onUICreateSummonerEvent(string monsterName)
    {
        if (ui_controller_ && takenSeat != null)
        {
            seat.logic.summonerSpawnerLogic?.summoning(seat.player.playerID, monsterName, null, seat.table.roundInfo.step_);
        }
    }

    /// <summary>Makes the selected fighter a stronger kind, or the selected hero a level better.</summary>
    /// <returns>None when that isn't possible.</returns>
    public Monster? onUIMonsterUpgradeEvent(string targetName)
    {
        if (selectedFighter is not { monster_data: { } old, fighterLogic: { } before } fighter || ordered(BattleOrders.upgrade(seat.player, old, targetName)) is not { } upgraded)
        {
            return null;
        }

        var place = before.OriginalPositionV3;
        var yaw = before.OriginalEulerAngleY;
        clearSelection();
        fighter.Object.ReleaseNow();
        makeFigure(upgraded, yaw);
        PlayersHelper.showUpgradeEffectAt(place);
        PlayersHelper.showRangeEfffect(UIAction.Instance.getRange(upgraded.basicName) * 2, place, null);
        return upgraded;
    }

    /// <summary>Sells the selected fighter. Heroes stay.</summary>
    public void onUIMonsterSaleEvent()
    {
        if (selectedFighter?.monster_data is not { } monster)
        {
            return;
        }

        var answer = BattleOrders.sell(seat.player, monster);
        if (answer.isDone)
        {
            PlayersHelper.showSaleEffectAt(monster.transformPosition);
            clearSelection();
        }
        else
        {
            Logger.LogError($"failed to sale monster. monsterName:{monster.name} playerID={ID}: {answer.Refusal}");
        }
    }

    /// <summary>The player takes the selected fighter in hand.</summary>
    public void onUIMoveMonsterEvent()
    {
        if (selectedFighter is { } fighter)
        {
            clearSelection();
            FighterMoverManager.startMove(fighter, barracks, false);
        }
    }

    /// <summary>Opens the menu of the selected unit with its prices.</summary>
    public void showUpgradeMonsterUI()
    {
        if (!checkBuildAvailable() || isPeerTeam() || !current_selected_obj_.Alive() || current_selected_obj_.Get<Agent>()?.monster_data is not { builderPos: not 0 } monster
            || FighterMoverManager.isCurrentMonster(monster))
        {
            return;
        }

        if (isMyMonster(monster))
        {
            var salePrice = monster.isHero ? 0 : UIAction.Instance.getDestroyGold(monster.monsterID);
            UIManager.ShowMonsterPropertyMenu(monster.monsterID, salePrice, upgradePrices(monster));
        }
        else
        {
            UIManager.ShowMonsterPropertyMenu(monster.monsterID, 0, null);
        }
    }

    /// <summary>Opens what the selected unit is under.</summary>
    public void showMonsterDetailUI()
    {
        if (current_selected_obj_.Alive() && current_selected_obj_.Get<Agent>()?.monster_data is { } monster)
        {
            PlayerTips.PlayerMonsterChanged = true;
            UIManager.OnClickSceneMonster(monster);
        }
    }

    /// <summary>Once a frame. A battle that runs without frames calls it after each logic frame.</summary>
    public void readLogicMessages() => takenSeat?.player.readMsgs(MsgDir.Logic2UI, orderMessages, this);

    /// <returns>By kind; none for a unit that can't become more.</returns>
    private static Dictionary<string, int>? upgradePrices(Monster monster)
    {
        if (UIAction.Instance.getUpgradeMonsterInfo(monster) is not { } kinds || (monster.isHero && monster.level >= monster.monsterBasic.upgradeInfo?.hps?.Length))
        {
            return null;
        }

        return kinds.ToDictionary(static kind => kind.name, kind => costAt(monster.isHero ? kind.upgradeInfo?.golds : null, monster.level, kind.gold));
    }

    /// <summary>A hero's costs by level; beyond the table the last ones count.</summary>
    private static int costAt(int[]? costs, int level, int plain) => costs is { Length: > 0 } ? costs[Math.Min(level, costs.Length - 1)] : plain;

    /// <summary>Says what is short when an order was refused.</summary>
    private static Monster? ordered(OrderAnswer answer)
    {
        LabelId? shortage = answer.Refusal switch
        {
            OrderRefusal.Gold => LabelId.GAME_MONEY,
            OrderRefusal.Food => LabelId.POPULATION,
            OrderRefusal.Troops => LabelId.TROOPS,
            _ => null,
        };
        if (shortage is { } label)
        {
            UIManager.AlertLabel(label, answer.Needed);
        }

        return answer.Unit;
    }

    private void autoBuild(string monsterName, V2 point)
    {
        if (BattleOrders.build(seat.player, monsterName, point).isDone && !autoBuild_ && UI_PrefabMgr.isBattle() != null)
        {
            autoBuild_ = true;
            UIManager.ShowAlertMsg(Texts.Get("BtlAutoAddMstAlert"));
        }
    }
}
