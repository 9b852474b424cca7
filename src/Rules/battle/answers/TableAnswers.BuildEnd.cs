namespace Ostrel;

public partial class TableAnswers
{
    /// <summary>A server's round record is late beyond so many seconds, and then counts for so many less.</summary>
    private const int LateSeconds = 3;

    private const int ProphecyCard = 1;

    public void prophesyResult(long prophesyPlayerID, int currentProphesyIndex, LinkedList<string> canBuildMonstersNames, int prophesyCardCount)
    {
        if (findTable() is not { } table || PlayerManager.player is not { } me || currentProphesyIndex == me.curProphesyIndex)
        {
            return;
        }

        me.buildMonsterNames = canBuildMonstersNames;
        me.curProphesyIndex = currentProphesyIndex;
        account.changeGoods(Goods.GoodsType.Prop, ProphecyCard, prophesyCardCount);
        tell(MsgID.ProphesyResult, canBuildMonstersNames, prophesyCardCount);
        table.recorder?.saveRecProphesy(canBuildMonstersNames, prophesyCardCount, currentProphesyIndex);
    }

    /// <summary>Closes the build step: takes over the server's table, sends the creeps and begins the fight.</summary>
    public void buildEnd(RoundInfoPack round, LinkedList<int> removedMonsters, LinkedList<PlayerMonsterPack> newPlayerMonsters,
        LinkedList<WoodMonsterPack> newWoodMonsters, LinkedList<PlayerMonsterPosPack> movedmonsters_, LinkedList<long> leavePlayers,
        LinkedList<SyncPack> syncInfo, KingSyncPack? kingSyncPack)
    {
        if (findTable() is not { } table || PlayerManager.player == null)
        {
            return;
        }

        var now = table.roundInfo;
        if (!isBuildStep(now.step_) || round.curround_ < now.curround_ || !table.waitingForBuildEndResponse)
        {
            Logger.Log($"build end refused:table.roundInfo.curround_={now.curround_} step_={now.step_}, round.curround_={round.curround_}, waiting={table.waitingForBuildEndResponse}");
            return;
        }

        doSyncResult(round, removedMonsters, newPlayerMonsters, newWoodMonsters, movedmonsters_, syncInfo, kingSyncPack, SyncStep.BuildEnd);

        table.recordWaiting();

        // A record can't tell that nobody guards a lane any more.
        table.isNeedRecord &= leavePlayers is not { Count: > 0 };
        foreach (var playerID in leavePlayers ?? [])
        {
            dismiss(table, playerID, 2);
        }

        lock (Table._tl)
        {
            createCreeps(table, round);
        }

        (var oldRound, var oldStep, var oldFrame) = (now.curround_, now.step_, Logger.frameID_);
        table.setRoundInfo(round, 3);

        // Orders for the kings name a frame, so nobody may run ahead to make up for what he lost before the fight. Whoever comes late to it has
        // to make up for what he has missed of it.
        makeUpFor(table, Math.Max(0, -round.roundtimeleft_));
        KingBattle.Instance.beginFight();
        table.startFight();
        table.recorder?.saveRecBuildEnd(oldRound, oldStep, oldFrame);
    }

    /// <summary>In a PK the side with more players meets monsters in place of the missing ones. The caller holds the table lock.</summary>
    internal static void createCreeps(Table table, RoundInfoPack round)
    {
        var inPK = round.step_ == (byte)CommandLayer.RoundStep.PK;
        var level = gameData.getLevelInfo(inPK ? -round.curround_ : round.curround_);
        if (level == null)
        {
            return;
        }

        if (!inPK)
        {
            foreach (var player in table.players)
            {
                if (player != null)
                {
                    table.createComputerMonsters_i(player, level);
                }
            }

            return;
        }

        var more = table.comparePlayers(out var enemyPlayer, out var friendPlayer);
        if (more != 0 && (more > 0 ? friendPlayer : enemyPlayer) is { } alone)
        {
            table.createPKMonster_i(alone, level.monsterName, Math.Abs(more) * level.number);
        }
    }
}
