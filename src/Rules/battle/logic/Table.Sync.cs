using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>Synchronisation with the server, and the accounts that the local server keeps in computer play.</summary>
public sealed partial class Table
{
    /// <summary>Tells the server what my table holds, when it asks during a build step.</summary>
    public void sendSyncRequest()
    {
        if (!isBuilding())
        {
            Logger.Log($"no need syncTable, roundInfo.step:{roundInfo.step_}");
            return;
        }

        var listener = CommandLayer.Instance.getRequestListener();
        if (listener == null)
        {
            Logger.Log("no need syncTable, requestListener == null");
            return;
        }

        lock (_tl)
        {
            commitOrders("sendSyncRequest");
        }

        buryRemoved();

        var me = PlayerManager.player;
        var monsterIDs = new LinkedList<int>();
        var myMonsters = new LinkedList<PlayerMonsterPack>();
        var otherMonsters = new LinkedList<PlayerMonsterPosPack>();
        var myWoodMonsters = new LinkedList<WoodMonsterPack>();
        foreach (var monster in monsters)
        {
            var mine = monster.builderPos == me.position;
            if (monster.isPlayerMonster)
            {
                if (mine)
                {
                    myMonsters.AddLast(monster.toPack(monster.logicPosV2));
                }
                else
                {
                    otherMonsters.AddLast(monster.toPosPack());
                }
            }
            else if (monster.isWoodMonster && !mine && !monster.isDead)
            {
                monsterIDs.AddLast(monster.monsterID);
            }
        }

        foreach (var pair in woodMonstersInStagingArea_)
        {
            var monster = pair.Value;
            if (monster.isWoodMonster && monster.builderPos == me.position && !monster.isDead)
            {
                myWoodMonsters.AddLast(monster.toWoodPack());
            }
        }

        Logger.Log($"syncMonsters monsterIDs:{monsterIDs.Count} myPlayerMonsters:{myMonsters.Count} myWoodMonsters:{myWoodMonsters.Count} round:{roundInfo.curround_} step:{roundInfo.step_}");
        listener.syncMonsters(me.playerID, createRoundInfo(), monsterIDs, myMonsters, otherMonsters, myWoodMonsters, me.toSyncPack());
    }

    /// <summary>Makes up for the seconds of a build countdown that the player skipped.</summary>
    public void computeLumberAndKingHP(int intervalSec)
    {
        if (intervalSec < 1)
        {
            return;
        }

        PlayerManager.player.cutLumber(intervalSec * 1000);
        heal(KingPos.East);
        heal(KingPos.West);

        void heal(KingPos side)
        {
            if (KingBattle.Instance.getKingMonster(side) is { } king)
            {
                king.addResidualHP(intervalSec * king.hpChangeRate);
                king.record();
            }
        }
    }

    /// <summary>Pays every player for the round and rates him.</summary>
    /// <param name="pos">At a showdown the side whose king fell.</param>
    public void computePlayerExploit(LevelInfo levelInfo, int round, bool isShowdown, KingPos pos)
    {
        var levelTroops = levelInfo.troops * (BattleMode.isHighDifficulty ? 2 : 1);
        var maxLumber = isShowdown ? getMaxLumber(pos) : 0;
        var lumberCount = isShowdown ? getLumberCount(pos, maxLumber) : 0;
        foreach (var player in players)
        {
            if (player == null)
            {
                continue;
            }

            player.changeGold(addGoldByKingPerPlayer + RoundPay.ofWave(levelInfo, player.incomes), false, true);
            player.computeExploit(levelTroops, round, levelInfo.protectKingBonus, isShowdown, lumberCount, maxLumber);
        }
    }

    /// <summary>The most lumber that one player against that side spent in the last rounds. Leaves each one's sum in his first entry.</summary>
    public int getMaxLumber(KingPos pos)
    {
        var most = 0;
        foreach (var player in ratedAgainst(pos))
        {
            var lumber = player.roundLumber;
            lumber[0] += lumber[1] + lumber[2] + lumber[3];
            most = Math.Max(most, lumber[0]);
        }

        return most;
    }

    /// <summary>The lumber of those who spent at least half of the most.</summary>
    public int getLumberCount(KingPos pos, int maxLumber) =>
        ratedAgainst(pos).Select(player => player.roundLumber[0]).Where(lumber => lumber >= maxLumber / 2).Sum();

    private IEnumerable<Player> ratedAgainst(KingPos pos) =>
        players.OfType<Player>().Where(player => player.eastOrWest != pos && player.militaryExploit != 0);
}
