namespace Ostrel;

/// <summary>
/// Orders of the view, on the main thread. None touches the live registry: what they make or take away waits in a
/// cache until the next logic frame commits it. The callers check and charge the player.
/// </summary>
public sealed partial class Table
{
    /// <summary>Builds a fighter, or a hero of the given level.</summary>
    /// <returns>None while the answer to the build-end report is pending.</returns>
    public Monster? addMonsterFromUI(Player player, MonsterBasic basic, AstarDef.V2 posV2, int heroLevel)
    {
        if (basic.isWoodMonster)
        {
            Logger.Assert(false, "This function cannot create wood monster:" + basic.name);
        }

        if (basic.isHero)
        {
            return addHeroFromUI(player, basic, posV2, heroLevel);
        }

        Monster monster;
        lock (_tl)
        {
            if (refusesBuilding(basic.name))
            {
                return null;
            }

            monster = orderMonster(player, basic, posV2);
            newBuildMonsters_.Add(monster);
        }

        monster.addSkillComputer();
        Logger.Log($"monsterDic.Add:{monster.name} type:{monster.basicType}");
        return monster;
    }

    public Monster? addHeroFromUI(Player player, MonsterBasic basic, AstarDef.V2 posV2, int heroLevel)
    {
        Hero hero;
        lock (_tl)
        {
            if (refusesBuilding(basic.name))
            {
                return null;
            }

            var id = getMonsterID(player.position, IDType.PlayerCreatedMonster);
            hero = new Hero(id, basic, player.eastOrWest, player.position);
            newBuildMonsters_.Add(hero);
            addHero(id, hero.builderPos);

            // Within the lock: the next frame records and reports him as he stands then.
            hero.upgrade(heroLevel, player.robotEquipment ?? PlayerManager.Instance.getHeroEquipment(basic.name), posV2, false);
        }

        Logger.Log($"monsterDic.Add:{hero.name} type:{hero.basicType}");
        return hero;
    }

    /// <summary>Replaces a fighter by one of the next kind, where the player sees it.</summary>
    /// <param name="posV2">Receives the place of the new fighter.</param>
    public Monster? upgradeMonsterFromUI(Player player, int fromMonsterID, MonsterBasic basic, ref AstarDef.V2 posV2)
    {
        if (basic.isWoodMonster || basic.isHero)
        {
            Logger.Assert(false, "This function cannot create wood monster:" + basic.name);
        }

        posV2 = default;
        Monster monster;
        lock (_tl)
        {
            if (refusesRemoval(fromMonsterID) || isLeaving(fromMonsterID))
            {
                return null;
            }

            var old = getMonster_i(fromMonsterID);
            if (old == null)
            {
                Logger.Log($"upgradeMonsterFromUI failed, fromMonsterID:{fromMonsterID}");
                return null;
            }

            var id = getMonsterID(player.position, IDType.PlayerCreatedMonster);
            if (id == fromMonsterID || getMonster_i(id) != null)
            {
                Logger.LogError($"existed newMonsterID:{id} fromMonsterID:{fromMonsterID}");
                return null;
            }

            posV2 = placeOfReplacement(old);
            withdraw(old);
            old.isUpgrade = true;
            Logger.Log($"upgradeMonsterFromUI remove monster:{old.name}");

            monster = new Monster(id, basic, player.eastOrWest, player.position);
            monster.setPosition(posV2, false);
            monster.isUsed = old.isUsed;
            newBuildMonsters_.Add(monster);
        }

        monster.addSkillComputer();
        Logger.Log($"upgradeMonsterFromUI monsterDic.Add:{monster.name} type:{monster.basicType}");
        return monster;
    }

    /// <summary>
    /// Takes a hero away whose next level is built right after. Hold the table lock over both calls: a build end
    /// between them would refuse the new hero when the old one is gone.
    /// </summary>
    public Monster? removeMonsterFromUI(int monsterID)
    {
        lock (_tl)
        {
            if (refusesRemoval(monsterID) || isLeaving(monsterID))
            {
                return null;
            }

            var monster = getMonster_i(monsterID);
            if (monster == null)
            {
                Logger.Log($"removeMonster failed, monsterID:{monsterID}");
                return null;
            }

            Logger.Log($"removeMonster OK, monster:{monster.name}");
            withdraw(monster);
            if (monster.isHero)
            {
                removeHero(monsterID);
            }

            return monster;
        }
    }

    /// <summary>Marks a monster as sold. It goes when the answer to the sale comes; until then it takes no other order.</summary>
    /// <returns>None for a monster that is not there any more, or is leaving already.</returns>
    public Monster? sellMonsterFromUI(int monsterID)
    {
        lock (_tl)
        {
            if (refusesRemoval(monsterID) || isLeaving(monsterID) || getMonster_i(monsterID) is not { } monster)
            {
                return null;
            }

            monster.isSold = true;
            return monster;
        }
    }

    /// <summary>The monster stands on the table, and is neither sold nor replaced.</summary>
    public bool takesOrders(Monster monster)
    {
        lock (_tl)
        {
            return !monster.isDead && getMonster_i(monster.monsterID) == monster && !isLeaving(monster.monsterID);
        }
    }

    /// <param name="notifyServerNow">False when the monster is held back until the build-end answer.</param>
    public Monster createWoodMonsterFromUI(Player player, MonsterBasic basic, AstarDef.V2 posV2, out bool notifyServerNow)
    {
        lock (_tl)
        {
            var monster = orderMonster(player, basic, posV2);
            notifyServerNow = !waitingForBuildEndResponse_;
            if (notifyServerNow)
            {
                newWoodMonsters_.Add(monster);
            }
            else
            {
                hookWoodMonsters_.Add(monster);
                Logger.Log($"hookWoodMonsters_.Add:{monster.name}");
            }

            return monster;
        }
    }

    /// <summary>The seat has a fighter or hero on the field. For the logic thread.</summary>
    public bool playerMonsterBuild(byte position)
    {
        foreach (var monster in monsters)
        {
            if (monster.isPlayerMonster && monster.builderPos == position)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>All who live and fight for a side, without its king.</summary>
    public List<Monster> getSideFromUI(KingBattle.KingPos side)
    {
        var found = new List<Monster>();
        lock (_tl)
        {
            for (var field = monsterDic_.GetSafeEnumerator(); field.MoveNext();)
            {
                if (field.Current.Value is { isKing: false } monster && monster.kingPos == side && isPresent(monster))
                {
                    found.Add(monster);
                }
            }
        }

        return found;
    }

    /// <summary>Counts the dead and the sold as well, as long as they stand in the registry.</summary>
    public int getMonsterCountIgnoreState(bool mine, string monsterName)
    {
        lock (_tl)
        {
            var mySeat = PlayerManager.myPlayer.position;
            var found = newBuildMonsters_.Count(matches);
            for (var field = monsterDic_.GetSafeEnumerator(); field.MoveNext();)
            {
                if (matches(field.Current.Value))
                {
                    found++;
                }
            }

            return found;

            bool matches(Monster monster) => monster.basicName == monsterName && monster.builderPos == mySeat == mine;
        }
    }

    /// <summary>The living fighters and heroes of all seats but mine; the most expensive first.</summary>
    [NoCaller("for views that look at all that others have built")]
    public List<Monster> getOtherPlayerMonstersFromUI()
    {
        var found = new List<Monster>();
        lock (_tl)
        {
            var mySeat = PlayerManager.myPlayer.position;
            found.AddRange(newBuildMonsters_.Where(isOther));
            for (var field = monsterDic_.GetSafeEnumerator(); field.MoveNext();)
            {
                if (isOther(field.Current.Value))
                {
                    found.Add(field.Current.Value);
                }
            }

            bool isOther(Monster monster) => monster.isPlayerMonster && monster.builderPos != mySeat && isPresent(monster);
        }

        found.Sort(MonsterLGoldComp.Instance);
        return found;
    }

    /// <summary>The server's answer to a wood monster: whose lane it enters. The caller holds the table lock.</summary>
    public void saveBattleToPos(LinkedList<WoodMonsterPack> monsters)
    {
        foreach (var pack in monsters)
        {
            var monster = getMonster_i(pack.id_);
            if (monster == null)
            {
                Logger.Log($"saveBattleToPos monster:{pack.id_}_{pack.name_} not found");
                continue;
            }

            monster.changeToPlayerPos(pack.battletowhompos_, 1, true);
        }
    }

    /// <summary>The same from the local server of computer play.</summary>
    public void savePvcBattleToPos(WoodMonsterPack monsterPack)
    {
        var monster = getMonsterFromUI(monsterPack.id_);
        if (monster == null)
        {
            Logger.Log($"monster:{monsterPack.id_} not found");
            return;
        }

        monster.changeToPlayerPos(monsterPack.battletowhompos_, 2, true);
    }

    private bool refusesBuilding(string name)
    {
        if (waitingForBuildEndResponse_)
        {
            Logger.Log($"Failed to create {name} when waitingForBuildEndResponse_");
        }

        return waitingForBuildEndResponse_;
    }

    private bool refusesRemoval(int monsterID)
    {
        if (waitingForBuildEndResponse_)
        {
            Logger.Log($"Failed to remove {monsterID} when waitingForBuildEndResponse_");
        }

        return waitingForBuildEndResponse_;
    }

    private bool isLeaving(int monsterID) => withID(removeMonsters_, monsterID) != null || getMonster_i(monsterID) is { isSold: true };

    private Monster orderMonster(Player player, MonsterBasic basic, AstarDef.V2 posV2)
    {
        var id = getMonsterID(player.position, IDType.PlayerCreatedMonster);
        var monster = new Monster(id, basic, player.eastOrWest, player.position);
        monster.setPosition(posV2, false);
        return monster;
    }

    /// <summary>Moves a monster from the build orders, if it is still there, to the removals.</summary>
    private void withdraw(Monster monster)
    {
        var index = newBuildMonsters_.FindIndex(other => other.monsterID == monster.monsterID);
        if (index >= 0)
        {
            newBuildMonsters_.RemoveAt(index);
        }

        removeMonsters_.Add(monster);
    }

    /// <summary>
    /// The replacement stands where the old unit was built or has been sent: those blocks are its own. On its way there the unit
    /// itself may be anywhere between them, and where nobody sees it walk it is there already.
    /// </summary>
    internal static AstarDef.V2 placeOfReplacement(Monster old) =>
        old.getLogicBehaviour<FighterLogic>() is { OriginalPositionV2: var place } && place != AstarDef.v2Zero ? place : old.logicPosV2;
}
