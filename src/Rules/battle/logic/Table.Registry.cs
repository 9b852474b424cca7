using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>
/// Monsters by id: how they enter the table and leave it. Removing and destroying are two things: the table
/// forgets a monster here, the caller marks it dead or destroys it after the lock is released.
/// </summary>
public sealed partial class Table
{
    private const int SeatShift = 27, IDTypeShift = 22, RoundShift = 14;

    public int monsterDicCount => monsterDic_.Count;

    /// <summary>Every live monster in the order that all clients share: foreach, or MoveNext and Current.</summary>
    public MonsterWalk monsters => new(monsterDic_.GetEnumerator());

    /// <summary>What players have ordered since the last frame; it comes into the battle with the next one.</summary>
    public IEnumerable<Monster> ordered => newBuildMonsters_.Concat(newWoodMonsters_);

    /// <summary>A walk over monsters that tolerates changes; those removed on the way are skipped.</summary>
    public struct MonsterWalk
    {
        private StableTable<int, Monster, StableIPair<Monster>>.Enumerator pairs;

        internal MonsterWalk(StableTable<int, Monster, StableIPair<Monster>>.Enumerator pairs) => this.pairs = pairs;

        public readonly Monster Current => pairs.Current.Value;

        public bool MoveNext() => pairs.MoveNext();

        public readonly MonsterWalk GetEnumerator() => this;
    }

    public void addMonster_p(int monsterID, Monster monster, bool isSaveRecord)
    {
        monsterDic_.Add(monsterID, monster);
        if (isSaveRecord)
        {
            recorder?.saveCreateMonster(monster);
        }
    }

    /// <summary>Registers a wood monster in the staging area.</summary>
    public void addWoodMonster_p(int monsterID, Monster monster, bool isSave)
    {
        woodMonstersInStagingArea_.Add(monsterID, monster);
        if (isSave)
        {
            recorder?.saveCreateWoodMonster(monster);
        }
    }

    public void removeMonster_p(int monsterID) => monsterDic_.Remove(monsterID);

    public void removeWoodMonster_p(int monsterID, bool isSave)
    {
        woodMonstersInStagingArea_.Remove(monsterID);
        if (isSave)
        {
            recorder?.saveRemoveWoodMonster(monsterID);
        }
    }

    /// <param name="monster">The monster, or none to look it up by its id.</param>
    /// <param name="desc">Names the call site in the log.</param>
    /// <returns>The removed monster, not destroyed; none for an unknown id.</returns>
    public Monster? removeMonster_i(Monster? monster, int monsterID, bool woodMonsterToStagingArea, string desc, bool isSave)
    {
        monster ??= getMonster_i(monsterID);
        if (monster == null)
        {
            Logger.Log($"{desc} removeMonster failed, monsterID:{monsterID}");
            return null;
        }

        Logger.Log($"{desc} removeMonster OK, monsterID:{monsterID}");
        foreach (var computer in monster.skillComputers ?? [])
        {
            computer.removeAura(monster);
        }

        monster.skillComputers = null;
        removeMonster_p(monsterID);
        newBuildMonsters_.Remove(monster);
        if (isSave && !monster.isComputerMonster && isBuilding())
        {
            recorder?.saveDestoryMonster(monsterID, monster.isUpgrade, woodMonsterToStagingArea);
        }

        if (monster.isWoodMonster)
        {
            if (woodMonsterToStagingArea)
            {
                addWoodMonster_p(monsterID, monster, false);
            }
            else
            {
                removeWoodMonster_p(monsterID, true);
            }
        }
        else if (monster.isHero)
        {
            removeHero(monsterID);
        }

        return monster;
    }

    /// <summary>A fighter that was sold leaves the table.</summary>
    /// <param name="monsterID">Whom the server's answer names.</param>
    /// <param name="paid">Who gets his price. None for somebody whose purse the server tells.</param>
    /// <returns>False when he isn't there any more.</returns>
    public bool sell(int monsterID, Player? paid)
    {
        Monster? sold;
        int price;
        lock (_tl)
        {
            // The price first: the removal takes the skills away that have a say in it.
            price = getMonster_i(monsterID)?.saleCompute() ?? 0;
            sold = removeMonster_i(null, monsterID, false, "destroyed", true);
        }

        if (sold == null)
        {
            return false;
        }

        sold.logicDestroy(" ");
        paid?.changeGold(price, false, true);
        paid?.changeFoods(-sold.monsterBasic.destroyFood, false, true);
        paid?.changeTroops(-sold.monsterBasic.destroyGold, false);
        return true;
    }

    /// <summary>Settles the sales of a build step with the server's answer; the caller destroys the listed monsters.</summary>
    public void removeMonsters(ref List<Monster> destoryMonsters)
    {
        destoryMonsters ??= [];
        foreach (var monster in removeMonsters_)
        {
            removeMonster_i(null, monster.monsterID, false, "DoSyncResult", true);
            destoryMonsters.Add(monster);
        }

        removeMonsters_.Clear();
    }

    /// <summary>A death during a fight.</summary>
    public void monsterIsDead(Monster monster)
    {
        if (monster.isClearMonster)
        {
            lock (_tl)
            {
                removeMonster_i(monster, monster.monsterID, false, "monsterIsDead", true);
            }

            monster.logicDestroy("monsterIsDead");
        }

        var ofEnemySide = monster.kingPos == enemyKingPos;
        if (step == RoundStep.PK)
        {
            countPK(ofEnemySide, -1);
        }
        else if (monster.isSystemMonster)
        {
            countFight(ofEnemySide, -1);
        }

        Logger.Log($"monsterIsDead:{monster.name} eastMonsterCount:{eastMonsterCount} westMonsterCount:{westMonsterCount} round:{roundInfo.curround_} step:{roundInfo.step_}");
    }

    /// <summary>Takes over what the view ordered since the last logic frame.</summary>
    public void swapCacheMonster()
    {
        if (newBuildMonsters_.Count > 0 || removeMonsters_.Count > 0 || newWoodMonsters_.Count > 0)
        {
            lock (_tl)
            {
                commitOrders("swapCacheMonster");
            }

            buryRemoved();
        }

        PlayerControllerLogic.handleLoadMsgFromUI();
    }

    public void addHero(int monsterID, byte playerPos)
    {
        if (!allHeros_.Any(hero => hero.monsterID == monsterID))
        {
            allHeros_.AddLast(new MonsterIDAndPos(monsterID, playerPos));
        }
    }

    public void removeHero(int monsterID)
    {
        for (var node = allHeros_.First; node != null;)
        {
            var next = node.Next;
            if (node.Value.monsterID == monsterID)
            {
                allHeros_.Remove(node);
            }

            node = next;
        }
    }

    public bool hasHero(byte playerPos)
    {
        lock (_tl)
        {
            // The battle screen asks in each picture: nothing is made for the answer.
            foreach (var hero in allHeros_)
            {
                if (hero.playerPos == playerPos)
                {
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>
    /// Puts the cached orders into the registry; the caller holds the table lock. The sold monsters stay in their
    /// cache, because the server may bring them back.
    /// </summary>
    private void commitOrders(string desc)
    {
        foreach (var monster in newWoodMonsters_)
        {
            addWoodMonster_p(monster.monsterID, monster, true);
        }

        foreach (var monster in newBuildMonsters_)
        {
            addMonster_p(monster.monsterID, monster, true);
        }

        foreach (var monster in removeMonsters_)
        {
            if (!monster.isDead)
            {
                removeMonster_i(monster, monster.monsterID, false, desc, true);
                toDestroyMonsters_.Add(monster);
            }
        }

        newWoodMonsters_.Clear();
        newBuildMonsters_.Clear();
    }

    /// <summary>Marks what a commit removed as dead, outside the lock.</summary>
    private void buryRemoved()
    {
        foreach (var monster in toDestroyMonsters_)
        {
            monster.setDead(Monster.DeadCaller.Remove);
        }

        toDestroyMonsters_.Clear();
    }

    /// <summary>In a battle step a monster counts for the side whose lane it walks: the one that it doesn't belong to.</summary>
    private void countFight(bool ofEnemySide, int change)
    {
        if (ofEnemySide)
        {
            myMonsterCount += change;
        }
        else
        {
            enemyMonsterCount += change;
        }
    }

    /// <summary>In a PK a monster counts for its own side.</summary>
    private void countPK(bool ofEnemySide, int change) => countFight(!ofEnemySide, change);

    private int getMonsterID(byte pos, IDType idType)
    {
        int sequence = 0, type = (int)idType;
        switch (idType)
        {
            case IDType.PlayerCreatedMonster:
                sequence = ++monsterCount;
                break;
            case IDType.ComputeMonster:
                sequence = ++computerMonsterCount;
                break;
            case IDType.SummonMonster:
                sequence = ++summonMonsterCount;
                break;
            case IDType.PKMonster:
                sequence = ++pkMonsterCount;
                break;
            default:
                Logger.Assert(false, idType);
                type = (byte)type;
                break;
        }

        return idOf(pos, roundInfo.curround_, sequence, type);
    }

    /// <summary>Who comes back in the midst of a round counts on from what he has built and sent in it. The caller holds the table lock.</summary>
    private void countOn(int monsterID)
    {
        var sequence = sequenceOf(monsterID);
        if (monsterID == idOf(PlayerManager.player.position, roundInfo.curround_, sequence))
        {
            monsterCount = Math.Max(monsterCount, sequence);
        }
    }

    /// <summary>The number of the unit among those that its seat has made in its round.</summary>
    public static int sequenceOf(int monsterID) => monsterID & ((1 << RoundShift) - 1);

    /// <summary>
    /// He has been in no fight, as far as his number tells: from the second round on, whoever was upgraded may have fought as what he was before.
    /// </summary>
    public static bool isRecruit(int monsterID, MonsterBasic kind, int round, RoundStep step) =>
        step == RoundStep.Building && (round == 1 || (kind.parentBasic == null && monsterID == idOf(seatOf(monsterID), round, sequenceOf(monsterID))));

    public static IDType typeOf(int monsterID) => (IDType)(monsterID >> IDTypeShift & ((1 << (SeatShift - IDTypeShift)) - 1));

    /// <summary>The id of a seat's unit of that round; by itself one that a player built.</summary>
    public static int idOf(byte seat, int round, int sequence, int type = (int)IDType.PlayerCreatedMonster) =>
        sequence + (type << IDTypeShift) + (round << RoundShift) + (seat << SeatShift);
}
