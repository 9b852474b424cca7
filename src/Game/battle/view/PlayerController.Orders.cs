using LabelId = Ostrel.Game.UIManager.EM_BATTLEFIELD_LABEL_ID;

namespace Ostrel.Game;

// What can be done with a fighter, and what else is ordered at a seat.
public sealed partial class PlayerController
{
    private static readonly MsgTable<PlayerController, MsgID> orderMessages = new MsgTable<PlayerController, MsgID>()
        .on<string, V2>(MsgID.AutoBuild, (seat, monsterName, point) => seat.autoBuild(monsterName, point));

    /// <summary>The player has been told that fighters were built for him.</summary>
    private bool autoBuild_;

    private Fighter selectedFighter => current_selected_obj_.Alive() ? current_selected_obj_.Get<Fighter>() : null;

    /// <summary>The player may build now.</summary>
    public bool checkBuildAvailable() =>
        player_ != null && table_room_?.isBuilding() == true;

    /// <returns>False when the player may not have one more.</returns>
    public bool buildLumberjack() => player_ != null && logic_?.fellerSpawnerLogic?.spawn(player_.playerID, null) != null;

    public void onUICreateSummonerEvent(string monsterName)
    {
        if (ui_controller_ && player_ != null)
        {
            logic_.summonerSpawnerLogic?.summoning(player_.playerID, monsterName, null, table_room_.roundInfo.step_);
        }
    }

    /// <summary>Makes the selected fighter a stronger kind, or the selected hero a level better.</summary>
    /// <returns>None when that isn't possible.</returns>
    public Monster onUIMonsterUpgradeEvent(string targetName)
    {
        if (!checkBuildAvailable() || selectedFighter is not { monster_data: { } old, fighterLogic: { } place } fighter)
        {
            return null;
        }

        var upgraded = !canAfford(old, targetName) ? null
            : old.isHero ? UIAction.Instance.upgradeHero(old) : UIAction.Instance.upgradeMonster(player_.playerID, old.monsterID, targetName);
        if (upgraded == null)
        {
            return null;
        }

        var at = place.OriginalPositionV3;
        upgraded.setPosition(place.OriginalPositionV2, false);
        showNew(upgraded, place.OriginalEulerAngleY);
        clearSelection();
        fighter.Object.ReleaseNow();
        PlayersHelper.showUpgradeEffectAt(at);
        PlayersHelper.showRangeEfffect(UIAction.Instance.getRange(targetName) * 2, at, null);
        updateMonsterOPPos(at, upgraded.eulerAngleY);
        return upgraded;
    }

    /// <summary>Sells the selected fighter. Heroes stay.</summary>
    public void onUIMonsterSaleEvent()
    {
        if (!checkBuildAvailable() || !current_selected_obj_.Alive())
        {
            return;
        }

        if (selectedFighter is not { } fighter)
        {
            Logger.LogError($"failed to sale monster, playerID={ID} monsterName:{current_selected_obj_.Name}, current select no fighter controller.");
        }
        else if (fighter.monster_data is not { } monster)
        {
            Logger.LogError($"failed to get monster data on monster sale event, monsterName:{fighter.Name}, playerID={ID}");
        }
        else if (monster.isHero)
        {
            Logger.LogError($"failed to sale monster. monsterName:{monster.name} is hero. playerID={ID}");
        }
        else if (!UIAction.Instance.destoryMonster(player_.playerID, monster.monsterID))
        {
            Logger.LogError($"failed to destroy monster data on monster sale event, monsterName:{fighter.Name}, playerID={ID}");
        }
        else
        {
            PlayersHelper.showSaleEffectAt(monster.transformPosition);
            clearSelection();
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
            UIManager.ShowMonsterPropertyMenu(monster.monsterID, UIAction.Instance.getDestroyGold(monster.monsterID), upgradePrices(monster));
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
    public void readLogicMessages() => player_?.readMsgs(MsgDir.Logic2UI, orderMessages, this);

    /// <returns>By kind; none for a unit that can't become more.</returns>
    private static Dictionary<string, int> upgradePrices(Monster monster)
    {
        if (UIAction.Instance.getUpgradeMonsterInfo(monster) is not { } kinds || (monster.isHero && monster.level >= monster.monsterBasic.upgradeInfo?.hps?.Length))
        {
            return null;
        }

        return kinds.ToDictionary(static kind => kind.name, kind => costAt(monster.isHero ? kind.upgradeInfo?.golds : null, monster.level, kind.gold));
    }

    /// <summary>A hero's costs by level; beyond the table the last ones count.</summary>
    private static int costAt(int[] costs, int level, int plain) => costs is { Length: > 0 } ? costs[Math.Min(level, costs.Length - 1)] : plain;

    /// <summary>Says what is short.</summary>
    private bool canAfford(Monster monster, string targetName)
    {
        if (ComputeContext.scriptDataManager.getMonsterBasic(targetName) is not { } kind)
        {
            return false;
        }

        var costs = monster.isHero ? kind.upgradeInfo : null;
        int level = monster.level;
        var troops = costAt(costs?.troops, level, 0);
        var gold = costAt(costs?.golds, level, kind.gold);
        var food = costAt(costs?.foods, level, kind.food);
        return !isShort(player_.troops, troops, LabelId.TROOPS) && !isShort(player_.golds, gold, LabelId.GAME_MONEY)
            && !isShort(player_.maxFoods - player_.foods, food, LabelId.POPULATION);

        static bool isShort(long has, int needs, LabelId label)
        {
            if (has < needs)
            {
                UIManager.AlertLabel(label, needs);
            }

            return has < needs;
        }
    }

    private void autoBuild(string monsterName, V2 point)
    {
        var monster = UIAction.Instance.createMonster(player_.playerID, monsterName, point.x, point.z);
        if (monster == null)
        {
            return;
        }

        player_.postMsg(MsgDir.UI2Logic, MsgID.GeneratePlayerMonster, MsgLevel.CannotDiscard, false, monster, point);
        if (!autoBuild_ && UI_PrefabMgr.isBattle() != null)
        {
            autoBuild_ = true;
            UIManager.ShowAlertMsg(Texts.Get("BtlAutoAddMstAlert"));
        }
    }
}
