namespace Ostrel;

/// <summary>The local server: reads each logic frame what the players asked for and answers as the game's servers would.</summary>
public class ServerAgent : LogicBehaviour
{
    /// <summary>The round goes on a little over a second after its battle was reported over.</summary>
    private const int RoundEndDelayMS = 1000;

    /// <summary>What is asked for comes first, then its values.</summary>
    private static readonly MsgTable<ServerAgent, ServerHelper.PvcID> requests = new MsgTable<ServerAgent, ServerHelper.PvcID>(1)
        .on(ServerHelper.PvcID.Join, server => server.join())
        .on<int, short>(ServerHelper.PvcID.Prophesy, (_, index, kind) => PvcResponseListener.Instance.prophesyResult(index, kind))
        .on(ServerHelper.PvcID.BuildFinish, _ => PvcResponseListener.Instance.buildEnd())
        .on<int, int>(ServerHelper.PvcID.BattleInfo, (server, mine, enemies) => server.endRoundSoon(mine, enemies))
        .on<byte, long>(ServerHelper.PvcID.LvUp, (_, type, playerID) => PvcResponseHandler.Instance.lvUp(type, playerID))
        .on<KingBattle.KingPos, long>(ServerHelper.PvcID.Treatment, (_, side, playerID) => PvcResponseHandler.Instance.treatKing(side, playerID))
        .on<int>(ServerHelper.PvcID.KingControl, (_, round) => PvcResponseHandler.Instance.kingControl(round))
        .on<long, int, RoundInfoPack, int, int, int>(ServerHelper.PvcID.DestoryMonster, (_, playerID, monsterID, round, gold, food, troops) =>
            PvcResponseListener.Instance.monsterDestroyed(playerID, monsterID, round, gold, food, troops));

    private static readonly MsgTable<ServerAgent, MsgID> messages = new MsgTable<ServerAgent, MsgID>()
        .onMsg(MsgID.Pvc, (server, request) => requests.handle(server, (ServerHelper.PvcID)request.args[0]!, request));

    private BattleManager bm = null!;
    private bool isDoRoundEnd;
    private int myCount;
    private int enemyCount;
    private int lastFrame;

    public void init(BattleManager bm) => this.bm = bm;

    /// <summary>After the path search (9), before skills (14) and pending effects (15).</summary>
    public BehaviourID logicBehaviourID() => BehaviourID.LeakMon;

    public void logicDestroy()
    {
    }

    public void fixedUpdate(LogicObject lo)
    {
        if (bm._replay && Record.Instance is { isOfLocalServer: true } record)
        {
            // The same place in the frame where the answers were given.
            record.fixedUpdate();
            return;
        }

        if (isDoRoundEnd && (LogicTime.frameCount - lastFrame) * ComputeContext.FIX_UPDATE_TIME > RoundEndDelayMS)
        {
            isDoRoundEnd = false;
            PvcResponseListener.Instance.roundEnd(myCount, enemyCount);
        }

        answer();
    }

    public void answer() => bm.readMsgs(MsgDir.UI2Logic, messages, this);

    private void join()
    {
        isDoRoundEnd = false;
        PvcResponseListener.Instance.buildStart();
    }

    private void endRoundSoon(int mine, int enemies)
    {
        isDoRoundEnd = true;
        myCount = mine;
        enemyCount = enemies;
        lastFrame = LogicTime.frameCount;
    }
}
