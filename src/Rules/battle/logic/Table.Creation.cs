/*
 * Creates monsters, or brings known ones back, and enters them in the table's registry. Fighters
 * and heroes are first looked for among the removed ones, then in the registry, and only then
 * built anew. Wood monsters may wait in the staging area before they fight, and an id that was
 * dispatched once is refused from then on. Creeps and PK monsters share one routine that sets them
 * against the given player's side. Kings and summoned monsters are added directly, under the table
 * lock that their caller holds.
 */
using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>New monsters from the server's records, the round table and the skills.</summary>
public sealed partial class Table
{
    /// <summary>A fighter or hero of a server record. One that was sold in this build step is taken back instead.</summary>
    /// <returns>None when the monster is on the table already.</returns>
    public Monster? createMonster_i(Player player, PlayerMonsterPack monsterPack, MonsterBasic basic, AstarDef.V2 posV2)
    {
        if (posV2 == AstarDef.v2Zero)
        {
            Logger.Assert(false, "monster no position:" + monsterPack.id_ + "_" + basic.name);
        }

        if (basic.isWoodMonster)
        {
            Logger.Assert(false, "This function cannot create wood monster:" + monsterPack.id_ + "_" + basic.name);
        }

        // Runs before the checks below, so ids that are taken back or turned down pass through it
        // as well.
        countOn(monsterPack.id_);
        if (basic.isHero)
        {
            addHero(monsterPack.id_, player.position);
        }

        // Must come before the registry check: a sold monster returns as the same object, under
        // its old id.
        var monster = takeBackRemoved(monsterPack.id_);
        if (monster != null)
        {
            // A round's reset keeps the lasting bonuses, so a fighter's buff is dropped by hand.
            // With its skill computers gone too, place() sets them up afresh; a hero keeps both
            // and goes through upgrade instead.
            monster.resetField();
            if (!basic.isHero)
            {
                monster.buff = null;
                monster.skillComputers = null;
            }

            place();
            if (monster.getLogicBehaviour<FighterLogic>() is { } fighter)
            {
                // A returning fighter may already have its logic, which would otherwise still hold
                // the place where it stood before the sale.
                fighter.OriginalPositionV2 = posV2;
            }

            return monster;
        }

        if (getMonster_i(monsterPack.id_) != null)
        {
            return null;
        }

        monster = basic.isHero
            ? new Hero(monsterPack.id_, basic, player.eastOrWest, player.position)
            : new Monster(monsterPack.id_, basic, player.eastOrWest, player.position);
        place();
        Logger.Log($"createMonster_i:{monster.name}");
        return monster;

        // Works on the captured monster, whether taken back or new, so that variable must be set
        // before the call. Registration comes last, when position and skills are in place.
        void place()
        {
            if (basic.isHero)
            {
                monster.upgrade(monsterPack.level_, monsterPack.equipment_, posV2, false);
            }
            else
            {
                monster.setPosition(posV2, false);
                monster.addSkillComputer();
            }

            addMonster_p(monster.monsterID, monster, true);
        }
    }

    /// <returns>None when the monster is on the table already, or was dispatched before.</returns>
    public Monster? createWoodMonsterInStagingArea_i(int monsterID, string monsterName, Player player, byte battletowhompos)
    {
        if (isDispatched(monsterID, monsterName))
        {
            return null;
        }

        // A repeated record only redirects the waiting monster. The null tells the caller that
        // nothing new was made.
        if (woodMonstersInStagingArea_.TryGetValue(monsterID, out var waiting))
        {
            waiting.changeToPlayerPos(battletowhompos, 3, true);
            return null;
        }

        var monster = newMonster(monsterID, monsterName, player);
        if (monster == null)
        {
            return null;
        }

        monster.changeToPlayerPos(battletowhompos, 4, false);
        addWoodMonster_p(monsterID, monster, true);
        Logger.Log($"createWoodMonsterInStagingArea_i:{monster.name}");
        return monster;
    }

    /// <summary>A wood monster that already fights. Dispatch takes it out of the staging area.</summary>
    public void createWoodMonsterInField_i(int monsterID, string monsterName, Player player, byte battletowhompos)
    {
        countOn(monsterID);
        if (isDispatched(monsterID, monsterName))
        {
            return;
        }

        // Four cases follow. Waiting and in the field: only the target seat changes. Waiting only:
        // it is registered too, and stays in the staging area until dispatch. In the field only:
        // again just the seat changes. Known nowhere: it is created and registered.
        var inField = monsterDic_.TryGetValue(monsterID, out var fielded);
        if (woodMonstersInStagingArea_.TryGetValue(monsterID, out var monster))
        {
            monster.changeToPlayerPos(battletowhompos, 5, true);
            if (inField)
            {
                return;
            }

            addMonster_p(monsterID, monster, false);
        }
        else if (fielded != null)
        {
            fielded.changeToPlayerPos(battletowhompos, 6, true);
            return;
        }
        else
        {
            monster = newMonster(monsterID, monsterName, player);
            if (monster == null)
            {
                return;
            }

            addMonster_p(monsterID, monster, true);
            monster.changeToPlayerPos(battletowhompos, 7, true);
        }

        Logger.Log($"createWoodMonsterInField_i:{monster.name}");
    }

    /// <summary>The caller holds the table lock. The king's id is its side.</summary>
    public King addKing_i(string monsterName, KingPos pos)
    {
        // Because the side serves as the id, Showdown.fall can look up the losing king by casting
        // the side to int.
        var king = new King((int)pos, dataManager.needMonsterBasic(monsterName), pos, 0);
        addMonster_p(king.monsterID, king, false);
        Logger.Log($"monsterDic.Add:{king.name} type:{king.basicType} monsterID:{king.monsterID}");
        return king;
    }

    /// <summary>The caller holds the table lock. The summoned monster belongs to its parent's builder.</summary>
    public Monster? addSummonMonster_i(Monster parent, string monsterName)
    {
        var basic = findBasic(dataManager, monsterName);
        if (basic == null)
        {
            return null;
        }

        // The id is drawn only after the name was found, so an unknown name uses up none.
        var id = getMonsterID(parent.builderPos, IDType.SummonMonster);
        var monster = new Monster(id, basic, parent.kingPos, parent.builderPos);
        monster.addSkillComputer();
        addMonster_p(id, monster, false);
        // Dispatch counts the PK fighters that it finds on the table. One summoned later must be
        // added here, or its side's count would be one short.
        if (step == RoundStep.PK)
        {
            countPK(monster.kingPos == enemyKingPos, 1);
        }

        Logger.Log($"monsterDic.Add:{monster.name} type:{monster.basicType} monsterID:{id} eastMonsterCount:{eastMonsterCount} westMonsterCount:{westMonsterCount}");
        return monster;
    }

    /// <summary>The monsters that a PK sets against the stronger side.</summary>
    public void createPKMonster_i(Player player, string monsterName, int count)
    {
        foreach (var monster in createSystemMonsters(player, monsterName, count, IDType.PKMonster))
        {
            Logger.Log($"createPKMonster_i:{monster.name}");
        }
    }

    /// <summary>
    /// The round's creeps for one seat. Whoever guards two lanes has one purse for both and meets as many in both together as others in one: the odd
    /// one, and so every boss, comes on his own.
    /// </summary>
    public void createComputerMonsters_i(Player player, LevelInfo levelInfo)
    {
        int all = levelInfo.number;
        // Two against two, 5 creeps split into 5 / 2 = 2 for the Invisible seat and (5 + 1) / 2 =
        // 3 for the other. A single boss gives 0 and 1. In other modes the seat gets the full
        // number.
        var count = !is2V2 ? all : player.playerType == Player.PlayerType.Invisible ? all / 2 : (all + 1) / 2;
        createSystemMonsters(player, levelInfo.monsterName, count, IDType.ComputeMonster);
    }

    /// <summary>A new lumberjack for every player.</summary>
    [NoCaller("for training modes in which everybody gets a lumberjack")]
    public void addSprites()
    {
        // Seats may be empty, hence the null check.
        foreach (var player in players)
        {
            player?.addSpirit(true);
        }
    }

    /// <summary>
    /// The list is empty when the name is unknown or the count is zero.
    /// </summary>
    private List<Monster> createSystemMonsters(Player player, string monsterName, int count, IDType idType)
    {
        var created = new List<Monster>();
        var basic = findBasic(ComputeContext.scriptDataManager, monsterName);
        if (basic == null)
        {
            return created;
        }

        // The monsters fight for the side opposite to the player: a player on the enemy side meets
        // monsters of my side, and one on my side meets monsters of enemyKingPos.
        var side = player.eastOrWest == enemyKingPos ? PlayerManager.player.eastOrWest : enemyKingPos;
        // PK ids are drawn for seat 0 whoever the player is. The monster's builder seat is still
        // the player's, and for creeps dispatch picks the lane by it.
        var idSeat = idType == IDType.PKMonster ? (byte)0 : player.position;
        for (var i = 0; i < count; i++)
        {
            var monster = new Monster(getMonsterID(idSeat, idType), basic, side, player.position);
            addMonster_p(monster.monsterID, monster, false);
            monster.addSkillComputer();
            created.Add(monster);
        }

        return created;
    }

    /// <summary>
    /// Takes the monster off the removed list as well, so a second call with the same id finds
    /// nothing and the caller goes on to the registry.
    /// </summary>
    private Monster? takeBackRemoved(int monsterID)
    {
        var index = removeMonsters_.FindIndex(monster => monster.monsterID == monsterID);
        if (index < 0)
        {
            return null;
        }

        var monster = removeMonsters_[index];
        removeMonsters_.RemoveAt(index);
        return monster;
    }

    /// <summary>
    /// Dispatch enters the ids and clearDispatch empties them. Without this check, a late server
    /// record would bring a wood monster into the fight twice.
    /// </summary>
    private bool isDispatched(int monsterID, string monsterName)
    {
        if (!dispatchedWoodMonsters_.ContainsKey(monsterID))
        {
            return false;
        }

        Logger.LogError($"already dispatched wood monster:{monsterID}_{monsterName}");
        return true;
    }

    /// <summary>
    /// Side and builder seat come from the owner, not from the target. The caller has to set the
    /// target with changeToPlayerPos, since dispatch gives no lane to a wood monster whose target
    /// seat is 0.
    /// </summary>
    private Monster? newMonster(int monsterID, string monsterName, Player player)
    {
        var basic = findBasic(dataManager, monsterName);
        return basic == null ? null : new Monster(monsterID, basic, player.eastOrWest, player.position);
    }

    /// <summary>
    /// An unknown name is logged here and comes back as null, so callers only have to stop.
    /// </summary>
    private static MonsterBasic? findBasic(ScriptDataManager data, string monsterName)
    {
        var basic = data.getMonsterBasic(monsterName);
        if (basic == null)
        {
            Logger.LogError($"Not found basic:monsterName={monsterName}");
        }

        return basic;
    }
}
