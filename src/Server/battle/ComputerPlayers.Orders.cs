/*
 * Carries out the orders that the computer opponent gives for its players: fighters, wood
 * monsters, technologies, lumberjacks and food. A paid order looks up the player, lets his Purse
 * decide whether he can afford it, changes what he owns and then tells the table the new totals. A
 * refused one returns early and tells nobody. Fighters gather in Army, wood monsters in
 * WoodMonsters, until Report hands both over to the fight.
 */
namespace Ostrel.Server;

/// <summary>What computer players order. Everybody hears of it as of a human player's orders.</summary>
internal sealed partial class ComputerPlayers
{
    public int buildMonster(long playerID, string monsterName, int posX, int posZ)
    {
        // Only seats with a level are in the dictionary, so the ID of anybody else throws here.
        var player = players[playerID];
        var kind = data.getMonsterBasic(monsterName);
        // Pay stands last in the chain, so an order that is refused for its step, its kind or a
        // second hero never reaches the purse.
        if (!table.IsBuilding || kind == null || (kind.isHero && player.Army.Values.Any(unit => data.needMonsterBasic(unit.name_).isHero)) || !player.Purse.Pay(kind.gold, kind.food))
        {
            return 0;
        }

        var unit = Enter(player, new PlayerMonsterPack { name_ = monsterName, xpoint_ = posX, zpoint_ = posZ, level_ = 1 });
        var purse = player.Purse;
        table.TellAll(new BuildFighter.Notice(playerID, unit, table.RoundNow(), purse.Gold, purse.Food, purse.Troops));
        return unit.id_;
    }

    /// <summary>A hero keeps its kind and gains a level.</summary>
    public int upgradeMonster(long playerID, string toMonsterName, int fromMonsterID, string fromMonsterName)
    {
        var player = players[playerID];
        if (!table.IsBuilding || !player.Army.TryGetValue(fromMonsterID, out var old) || data.getMonsterBasic(toMonsterName) is not { } kind)
        {
            return 0;
        }

        // Other kinds start anew at level 1 and cost the new kind's own price. Only heroes replace
        // both values below.
        var level = (byte)1;
        var (gold, food) = ((int)kind.gold, (int)kind.food);
        if (kind.isHero)
        {
            level = old.level_;
            var costs = data.needHeroUpgradeInfo(toMonsterName);
            // Prices stand at the index of the present level: a hero of level 1 pays golds[1] and
            // becomes level 2. With five entries, level 5 is the last. The length is tested before
            // anything is read at that index.
            if (level >= costs.golds.Length || player.Purse.Troops < costs.troops[level])
            {
                return 0;
            }

            (gold, food) = (costs.golds[level], costs.foods[level]);
            level++;
        }

        if (!player.Purse.Pay(gold, food))
        {
            return 0;
        }

        // The new unit takes the old one's place on the field but gets an ID of its own, so the
        // notice has to name both.
        player.Army.Remove(fromMonsterID);
        var unit = Enter(player, new PlayerMonsterPack { name_ = toMonsterName, xpoint_ = old.xpoint_, zpoint_ = old.zpoint_, level_ = level });
        var purse = player.Purse;
        table.TellAll(new UpgradeFighter.Notice(playerID, fromMonsterID, unit, table.RoundNow(), purse.Gold, purse.Food, purse.Troops));
        return unit.id_;
    }

    public int createWoodMonster(long playerID, string monsterName)
    {
        var player = players[playerID];
        // Lumber is the price here; the kind's gold is what the purchase adds to his income. No
        // building step is needed, as the monster waits for the next Report.
        if (data.getMonsterBasic(monsterName) is not { } kind || !player.Purse.Invest(kind.lumber, kind.gold))
        {
            return -1;
        }

        var monster = new WoodMonsterPack { id_ = NewID(player), name_ = monsterName };
        player.WoodMonsters.Add(monster);
        table.TellAll(new SendWoodMonster.Notice(
            playerID, new LinkedList<WoodMonsterPack>([table.Send(player.Seat, monster)]), table.RoundNow(), player.Purse.Lumber, player.Purse.Income));
        return monster.id_;
    }

    public void changeCanBuildMonsters(long playerID)
    {
        var seat = players[playerID].Seat;
        seat.Fighters = table.DrawFighters(seat, 0);
    }

    /// <summary>The strongest draw their fighters from these; none for the others.</summary>
    public string[]? BestFightersOf(Seat seat) =>
        seat.Level == OstrelDef.DifficultyLevel.Hard ? robotData.goodMonsters : null;

    public int upgradeTech(long playerID)
    {
        var purse = players[playerID].Purse;
        if (!purse.AddTechnology())
        {
            return -1;
        }

        table.TellAll(new UpgradeTech.Notice(playerID, purse.Technology, purse.Gold, purse.Lumber));
        return purse.Technology;
    }

    public int buildFeller(long playerID)
    {
        var purse = players[playerID].Purse;
        if (!purse.AddLumberjack())
        {
            return -1;
        }

        table.TellAll(new RecruitWoodCutter.Notice(playerID, purse.Lumberjacks, purse.Gold, purse.Food));
        return purse.Lumberjacks;
    }

    public int upgradeFood(long playerID)
    {
        var purse = players[playerID].Purse;
        if (!purse.AddFood())
        {
            return -1;
        }

        table.TellAll(new AddFood.Notice(playerID, purse.FoodLimit, purse.Gold, purse.Lumber));
        // The caller gets the food still free, while the notice tells the new limit.
        return purse.FreeFood;
    }

    /// <summary>It keeps what it has.</summary>
    public bool sell(long playerID, int monsterID) => false;

    private PlayerMonsterPack Enter(Computer player, PlayerMonsterPack unit)
    {
        unit.id_ = NewID(player);
        player.Army.Add(unit.id_, unit);
        return unit;
    }

    /// <summary>
    /// Fighters and wood monsters share this counter, so two units of a player never get the same
    /// number. It goes up before use: the first is 1.
    /// </summary>
    private int NewID(Computer player) => Table.idOf(player.Seat.Position, table.Round, ++player.LastUnit);
}
