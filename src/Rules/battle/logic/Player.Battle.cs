namespace Ostrel;

/// <summary>Kills, exploit, lumberjacks and the records for the server.</summary>
public sealed partial class Player
{
    /// <summary>The head start that the troops get in difficulty training, and that its level troops give back.</summary>
    private const int HighDifficultyTroops = 300;

    public void killMonster(Monster m)
    {
        if (m.builderPos == 0)
        {
            return;
        }

        var gold = m.basicGold;
        curRoundKillLeakedMonsters += gold / 2;
        if (m.isComputerMonster && m.leaked)
        {
            if (ComputeContext.battleManager.table is not { } table || table.getPlayerByPos(m.builderPos) is not { } builder)
            {
                return;
            }

            // Each player's own partner, not only mine: all clients count the same gold.
            var ofPartner = table.is2V2 && m.builderPos == position + 1;
            if (builder.playerID == playerID || ofPartner)
            {
                killMonsters++;
                return;
            }

            gold = gold * builder.bonusPercents / 100;
        }

        if (gold != 0)
        {
            changeGold(gold, false, true);
            killMonsterGolds += gold;
            if (isMyPlayer)
            {
                postMsg(MsgDir.Logic2UI, MsgID.ShowGold, MsgLevel.Animation, false, [m, gold]);
            }
        }

        killMonsters++;
    }

    /// <summary>Counts lumber spent on wood monsters and king upgrades.</summary>
    public void saveRoundLumber(int lumber) => roundLumber[^1] += lumber;

    /// <summary>The current round keeps its value: each entry is the running total at that round end.</summary>
    public void moveRoundNumber() => Array.Copy(roundLumber, 1, roundLumber, 0, roundLumber.Length - 1);

    /// <summary>The bonus percentage and the military exploit of a round.</summary>
    public void computeExploit(int levelTroops, int curRound, int protectKingBonus, bool isShowdown, int lumberCount, int maxLumber)
    {
        var extra = BattleMode.isHighDifficulty ? HighDifficultyTroops : 0;
        var army = troops + extra;
        bonusPercents = Math.Max(Math.Min(share(army * 100, levelTroops), 100) - leakedMonsters, 0);

        var exploit = armyExploit(levelTroops, army, curRound, extra)
            + share(totalCutLumbers * 5, protectKingBonus)
            + Math.Min(curRoundKillLeakedMonsters, 4 * curRound);
        totalExploit += withoutLeaks(exploit);
        militaryExploit = withoutLeaks(share(totalExploit, curRound));

        if (lumberCount >= 1 && isShowdown && roundLumber[0] > maxLumber / 2)
        {
            militaryExploit += 4 * curRound * roundLumber[0] / lumberCount;
        }

        curRoundKillLeakedMonsters = 0;
    }

    /// <summary>What an army earns in a round that asks for so many troops. In the first rounds nobody can have them all.</summary>
    public static int armyExploit(int levelTroops, int army, int curRound, int extra = 0) =>
        share((curRound < 4 ? levelTroops : army) * 80, levelTroops - extra);

    /// <summary>A round table may hold 0 here; such a term counts nothing, and the rest of the round end goes on.</summary>
    private static int share(int amount, int divisor) => divisor == 0 ? 0 : amount / divisor;

    /// <summary>Leaked creeps cost exploit, but never more than half of it.</summary>
    private int withoutLeaks(int exploit) => leakedMonsters < exploit / 2 ? exploit - leakedMonsters : exploit / 2;

    public ShowDownPack createShowDownPack() => new()
    {
        playerid_ = playerID,
        lumber_ = lumbers,
        name_ = playerName,
        position_ = position,
        spirit_ = sprits.Count,
        troops_ = troops,
        techefficiency_ = techs,
        totalincome_ = incomes,
    };

    public SyncPack toSyncPack()
    {
        var pack = new SyncPack
        {
            playerid_ = playerID,
            food_ = foods,
            foodlimit_ = maxFoods,
            gold_ = golds,
            troops_ = troops,
            lumber_ = lumbers,
            spirit_ = sprits.Count,
            techefficiency_ = techs,
            totalincome_ = incomes,
            killmonstergold_ = killMonsterGolds,
            killmonstercount_ = killMonsters,
        };
        Logger.Log($"playerid_={pack.playerid_} food_={pack.food_} foodlimit_={pack.foodlimit_} gold_={pack.gold_} lumber_={pack.lumber_} spirit_={pack.spirit_} techefficiency_={pack.techefficiency_} totalincome_={pack.totalincome_} killmonstergold_={pack.killmonstergold_} killmonstercount_={pack.killmonstercount_}");
        return pack;
    }

    /// <summary>A new lumberjack of this player.</summary>
    public Sprite addSpirit(bool isSave)
    {
        Sprite sprite;
        lock (this)
        {
            sprite = new Sprite((position << 24) + sprits.Count + 1, this);
            addSpirit_r(sprite);
        }

        if (isSave)
        {
            recording?.saveRecFeller(sprite.spriteID, position);
        }

        return sprite;
    }

    /// <summary>A lumberjack of a recorded battle.</summary>
    public void addSpirit_r(Sprite sprite)
    {
        lock (this)
        {
            sprits = [.. sprits, sprite];
        }
    }

    /// <summary>The lumber of so many seconds is in the purse already, and the frames run through them once more.</summary>
    public void skipLumber(int seconds)
    {
        foreach (var sprite in sprits)
        {
            sprite.lastCutFrame += seconds * FrameManager.kFixedFrameCount;
        }
    }

    /// <summary>What his lumberjacks have begun is in the purse already.</summary>
    public void beginCutting()
    {
        foreach (var sprite in sprits)
        {
            sprite.lastCutFrame = LogicTime.frameCount;
        }
    }

    /// <summary>Credits the lumber of a span that the player skipped.</summary>
    public void cutLumber(int intervalMS)
    {
        foreach (var sprite in sprits)
        {
            sprite.cutLumber(intervalMS);
        }
    }
}
