/*
 * Carries recorded events out on the running battle, one method for each kind of event.
 * RecordDetail.play calls them in the frame of the event, and they act on the shared table, on
 * myPlayer and on the battle's messages. Monsters are made under their recorded ids, so that later
 * events can find them by the same id. An event whose seat, kind or monster can't be found is
 * passed over without an error.
 */
namespace Ostrel;

// One recorded event each.
public static partial class Replay
{
    public static void changeGold(RecordDetail.RecGold e) => table.getPlayerByPos(e.playerPos)?.changeGold(e.gold, true, true);

    public static void changeLumber(RecordDetail.RecLumber e) => table.getPlayerByPos(e.playerPos)?.changeLumber(e.lumber, true, true);

    public static void changeIncomes(RecordDetail.RecIncomes e) => table.getPlayerByPos(e.playerPos)?.changeIncomes(e.incomes, true);

    public static void changeTroops(RecordDetail.RecTroops e) => table.getPlayerByPos(e.playerPos)?.changeTroops(e.troops, true);

    public static void changeFood(RecordDetail.RecFood e) => myPlayer.changeFoods(e.food, true, true);

    public static void changeMaxFood(RecordDetail.RecMaxFood e) => myPlayer.changeMaxFoods(e.maxFood, true, true);

    /// <summary>
    /// Assigns the recorded value directly, as the next two methods do for their fields.
    /// </summary>
    public static void changeTechs(RecordDetail.RecTech e)
    {
        if (table.getPlayerByPos(e.playerPos) is { } player)
        {
            player.techs = e.tech;
        }
    }

    public static void changeCutLumberPerTimes(RecordDetail.RecLumberPerTimes e)
    {
        if (table.getPlayerByPos(e.playerPos) is { } player)
        {
            player.cutLumberPerTimes = e.cutLumber;
        }
    }

    public static void changeMilitaryExploit(RecordDetail.RecMilitaryExploit e)
    {
        if (table.getPlayerByPos(e.playerPos) is { } player)
        {
            player.militaryExploit = e.exploit;
        }
    }

    public static void createMonster(RecordDetail.CreateMonster cm)
    {
        // Both are needed below: the builder gives the side, and the kind decides between Hero and
        // Monster.
        if (table.getPlayerByPos(cm.playerPos) is not { } builder || cm.basic == null)
        {
            return;
        }

        var place = new V2(cm.xPoint, cm.zPoint);
        Monster monster;
        if (cm.basic.type == MonsterBasic.Type.HERO)
        {
            monster = new Hero(cm.monsterID, cm.basic, builder.eastOrWest, cm.playerPos);
            // The hero gets level, equipment and place in one call, so setPosition isn't called
            // for him; null equipment is passed on as null.
            monster.upgrade(cm.level, cm.equipment?.toPack(), place, false);
            table.addHero(cm.monsterID, cm.playerPos);
        }
        else
        {
            monster = new Monster(cm.monsterID, cm.basic, builder.eastOrWest, cm.playerPos);
            monster.setPosition(place, false);
            // Only fighters that aren't wood monsters get their skills here.
            if (!monster.isWoodMonster)
            {
                monster.addSkillComputer();
            }
        }

        if (table.isPVC)
        {
            // An order of its player: the table commits it in this frame, after the skills had their turn.
            table.newBuildMonsters_.Add(monster);
            BattleOrders.enter(builder, monster);
            return;
        }

        // Outside PVC there is no queue: the monster enters the table at once, and only then does
        // the delegate hear of it.
        table.addMonster_p(cm.monsterID, monster, false);
        BattleLogicDelegate.Instance.createMonster(monster);
    }

    /// <summary>A wood monster that the end of a build step takes back only misses the fight that begins with it.</summary>
    public static void destoryMonster(RecordDetail.DestroyMonster dm)
    {
        // An id that is no longer on the table is ignored, so a repeated removal does no harm.
        if (table.getMonsterFromUI(dm.monsterID) is not { } monster)
        {
            return;
        }

        // Heroes are queued even without the upgrade mark, in step with createMonster, which
        // queues new fighters in PVC.
        if (table.isPVC && (dm.isUpgrade != 0 || monster.isHero))
        {
            // The next one is ordered in this frame: the table commits both together.
            table.removeMonsters_.Add(monster);
            return;
        }

        // From here on the removal takes effect at once. A wood monster on the move is then parked
        // in hookWoodMonsters_ with its skills intact, while any other monster loses its auras and
        // is destroyed.
        table.removeMonster_p(dm.monsterID);

        // In a pause a player builds him and sells him again within one frame.
        table.newBuildMonsters_.Remove(monster);
        if (dm.isMove != 0 && monster.isWoodMonster)
        {
            // All who stand in the staging area would go into it.
            table.removeWoodMonster_p(dm.monsterID, false);
            table.hookWoodMonsters_.Add(monster);
            return;
        }

        // The auras must go before skillComputers is cleared, because the loop needs that list to
        // find them.
        foreach (var computer in monster.skillComputers ?? [])
        {
            computer.removeAura(monster);
        }

        monster.skillComputers = null;
        monster.logicDestroy("Replay");
    }

    public static void createWoodMonster(RecordDetail.CreateWoodMonster cwm)
    {
        if (gameData.getMonsterBasic(cwm.mID) is not { } kind)
        {
            return;
        }

        var monster = new Monster(cwm.monsterID, kind, (KingBattle.KingPos)cwm.kingPos, cwm.playerPos);
        // The target seat is set before the monster enters the table and the delegate hears of it,
        // so neither meets it without a target.
        monster.changeToPlayerPos(cwm.battletowhompos, 318, false);
        table.addWoodMonster_p(cwm.monsterID, monster, true);
        BattleLogicDelegate.Instance.createMonster(monster);
    }

    public static void removeWoodMonster(RecordDetail.RemoveWoodMonster e) => table.removeWoodMonster_p(e.monsterID, true);

    public static void changeBattleToPos(RecordDetail.RecWoodMonsterPos e) => table.getMonsterFromUI(e.monsterID)?.changeToPlayerPos(e.playerPos, 329, false);

    public static void setMonsterPosition(RecordDetail.RecSetMonsterPosition e)
    {
        if (table.getMonsterFromUI(e.monsterID) is not { } monster)
        {
            Logger.Log($"Not found monster:frame={e.frame} id={e.monsterID}");
            return;
        }

        var place = new V2(e.xPoint, e.zPoint);
        if (monster.getLogicBehaviour<FighterLogic>() is { } fighter)
        {
            // The fighter's logic keeps a place of its own, which has to change together with the
            // position set below.
            fighter.OriginalPositionV2 = place;
        }

        monster.setPosition(place, true);
    }

    public static void buildFeller(RecordDetail.RecFeller e)
    {
        if (table.getPlayerByPos(e.playerPos) is { } player)
        {
            // The recorded id is used again, and the player owns the feller before the delegate
            // announces it.
            var feller = new Sprite(e.spiritID, player);
            player.addSpirit_r(feller);
            BattleLogicDelegate.Instance.createSprite(feller);
        }
    }

    /// <summary>A death that the server reported.</summary>
    public static void deadFromNetwork(RecordDetail.DeadMonster dm)
    {
        // Ignores a monster that is already dead, so neither the killer's skills nor the kill
        // count below run twice for one death.
        if (table.getMonsterFromLogic(dm.deadMonsterID) is not { isDead: false } dead)
        {
            return;
        }

        dead.setDead(Monster.DeadCaller.Network);
        // The killer may be gone from the logic by now; the death stands all the same.
        var killer = dm.srcMonsterID == 0 ? null : table.getMonsterFromLogic(dm.srcMonsterID);
        killer?.tellSkillsOfKill(dead);

        // A kill is credited only for a system monster, outside the PK step, and if playerID
        // differs from the number of the local player's side.
        if (dead.isSystemMonster && table.roundInfo.step_ != (byte)CommandLayer.RoundStep.PK && dm.playerID != (long)myPlayer.eastOrWest)
        {
            table.getPlayer(dm.playerID)?.killMonster(dead);
        }
    }

    public static void notifyRoundBegin(RecordDetail.RecRoundBegin rrb)
    {
        var round = table.roundInfo;
        var level = gameData.needLevelInfo(round.curround_);
        BattleLogicDelegate.Instance.startRound(level, round.step_);
        // Set after startRound and before the message, so the view gets the recorded build time
        // while startRound was called with the level as it came from the game data.
        level.bulidSec = rrb.buildSec;
        // The stopwatch starts with the posting, so it shows the receiver how much time has passed
        // since then.
        battle.postMsg(MsgDir.Logic2UI, MsgID.RoundBegin, MsgLevel.CannotDiscard, true, level, round.step_, System.Diagnostics.Stopwatch.StartNew());
        Logger.Log($"roundInfo.curround_={round.curround_} roundInfo.step_={round.step_} levelInfo.bulidSec={(int)level.bulidSec}");
    }

    public static void prophesy(RecordDetail.RecProphesy rp)
    {
        if (rp.canBuildMonsters == null)
        {
            return;
        }

        // A copy, so changes to the player's list leave the record alone. The message below
        // carries this same copy.
        myPlayer.buildMonsterNames = new LinkedList<string>(rp.canBuildMonsters);
        myPlayer.curProphesyIndex = rp.prophesyIndex;
        battle.postMsg(MsgDir.Logic2UI, MsgID.ProphesyResult, MsgLevel.CannotDiscard, true, myPlayer.buildMonsterNames, rp.cardCount);
    }
}
